using System.Diagnostics;

namespace Tavoro;

/// <summary>Copies the log to a file in the profile folder while the server asks for debug logs.</summary>
public sealed class MobileLogHandler : IDisposable
{
    const int ExcerptFrames = 4;

    static MobileLogHandler? installed;

    readonly Lock gate = new();
    readonly bool mLogFormat;
    readonly bool mLogException;
    StreamWriter? mLocalWriter;

    /// <summary>Starts a new capture file that takes the log lines, the exceptions, or both.</summary>
    public MobileLogHandler(bool logFormat, bool logException)
    {
        (mLogFormat, mLogException) = (logFormat, logException);
        mLocalWriter = CreateFile();
        Log.Written += Capture;
    }

    /// <summary>Starts the capture of everything, unless it runs already.</summary>
    public static void Install() => installed ??= new(logFormat: true, logException: true);

    /// <summary>Ends the capture that <see cref="Install"/> started, if any.</summary>
    public static void Uninstall()
    {
        installed?.Dispose();
        installed = null;
    }

    public void Dispose()
    {
        Log.Written -= Capture;
        lock (gate)
        {
            mLocalWriter?.Dispose();
            mLocalWriter = null;
        }
    }

    static StreamWriter? CreateFile()
    {
        try
        {
            var name = $"{HostConstant.ProductName}_Log_{DateTime.Now:yyyy-MM-dd-HH-mm-ss}.txt";
            var path = FileUtils.GetReadWritePath("Logs") + name;
            return new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0)) { AutoFlush = true };
        }
        catch (Exception exception) when (FileUtils.IsFileFailure(exception))
        {
            Log.Warning($"The log cannot be captured: {exception.Message}");
            return null;
        }
    }

    void Capture(LogEntry entry)
    {
        if (entry.IsRepeat || !(entry.Exception is null ? mLogFormat : mLogException)) return;

        var text = Secrets.Mask(entry.Exception is null ? $"{NameOf(entry.Level)}:{entry.Message}\n{StackExcerpt()}" : entry.ToString());
        lock (gate)
        {
            try { mLocalWriter?.WriteLine(text); }
            catch (IOException) { /* A full disk must not break whoever logs. */ }
        }
    }

    static string NameOf(LogLevel level) => level >= LogLevel.Warning ? level.ToString() : "Log";

    /// <summary>The first frames below the logging itself.</summary>
    static string StackExcerpt() => string.Concat(new StackTrace().GetFrames()
        .Select(frame => frame.GetMethod())
        .SkipWhile(method => IsLogging(method?.DeclaringType))
        .Take(ExcerptFrames)
        .Select(method => $"{method?.DeclaringType?.FullName}.{method?.Name}\n"));

    static bool IsLogging(Type? type) => type == typeof(MobileLogHandler) || type == typeof(Log) || type == typeof(GMDebug);
}
