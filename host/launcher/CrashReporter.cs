using System.Text;

namespace Tavoro;

/// <summary>An exception that no guard has caught ends the program. It is kept in the profile, and posted at the next start.</summary>
static class CrashReporter
{
    static string ReportFile => FileUtils.GetFileInReadWritePath("Logs/crash.txt");

    /// <summary>Watches until the stage stops.</summary>
    public static void Enable()
    {
        AppDomain.CurrentDomain.UnhandledException += OnUnhandled;
        Stage.Stopping += () => AppDomain.CurrentDomain.UnhandledException -= OnUnhandled;
    }

    /// <summary>Posts the report that an earlier run has left, if any.</summary>
    public static void SendEarlierReport()
    {
        var file = ReportFile;
        if (!File.Exists(file)) return;
        LogService.SendErrorToServer(File.ReadAllText(file), reply =>
        {
            if (reply.Succeeded) File.Move(file, Path.ChangeExtension(file, "sent.txt"), overwrite: true);
        });
    }

    internal static void Keep(object crash) =>
        SafeFile.Write(ReportFile, Encoding.UTF8.GetBytes(Secrets.Mask($"[Time]: {DateTime.Now} \r\n[Crash]: {crash}")));

    static void OnUnhandled(object sender, UnhandledExceptionEventArgs e) => Guard.Call(Keep, e.ExceptionObject);
}
