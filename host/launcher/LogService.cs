using System.Diagnostics;
using System.Text;

namespace Tavoro;

/// <summary>Posts each exception that passed through the game logic to the error log, once for each distinct call stack.</summary>
public sealed class LogService : ServiceInstance<LogService>
{
    const string AcceptEncodingValue = "libTavoroError";
    const int MostRememberedStacks = 100;

    readonly HashSet<string> reportedStacks = [];
    bool armed;

    public void StartTrace()
    {
        if (!armed) Engine.Log.Written += OnWritten;
        armed = true;
    }

    public void CloseTrace()
    {
        Engine.Log.Written -= OnWritten;
        armed = false;
    }

    /// <summary>Reports an error, unless one with that call stack has been reported. Nothing is retried.</summary>
    public void Log(string content, string stackTrace)
    {
        if (!armed || !reportedStacks.Add(stackTrace)) return;
        if (reportedStacks.Count > MostRememberedStacks) reportedStacks.Clear();

        SendErrorToServer(
            $"[Time]: {DateTime.Now} \r\n[Type]: {GameModule.Name} \r\n[Exception message]: {Secrets.Mask(content)} \r\n" +
            $"[Stack trace]: {stackTrace} \r\n[Device name]: {Environment.MachineName}&{Environment.OSVersion}");
    }

    static void SendErrorToServer(string report)
    {
        var request = new WebRequest(GameEntry.GmConfig.ErrorLogUrl)
        {
            Body = FormEncoding.Encode(Encoding.ASCII.GetBytes(Convert.ToBase64String(Encoding.UTF8.GetBytes(report)))),
            Header = (HostConstant.NetKey.AcceptEncoding, AcceptEncodingValue),
        };
        GameEntryBase.WebRequest.AddWebRequest(request, _ => { });
    }

    // Other threads are the local server's, which keeps its own log.
    void OnWritten(LogEntry entry)
    {
        if (entry.Exception is { } exception && Stage.IsMainThread && PassedThroughModule(exception))
            Log($"{exception.GetType()}: {exception.Message}", exception.StackTrace!);
    }

    static bool PassedThroughModule(Exception exception) =>
        new StackTrace(exception).GetFrames().Any(frame => frame.GetMethod()?.Module.Assembly.GetName().Name == GameModule.Name);
}
