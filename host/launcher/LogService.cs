using System.Diagnostics;
using System.Text;

namespace Tavoro;

/// <summary>Posts each exception that passed through the game logic to the error log, once for each distinct call stack.</summary>
public sealed class LogService : ServiceInstance<LogService>
{
    const string AcceptEncodingValue = "libTavoroError";
    const int MostRememberedStacks = 100;

    readonly HashSet<string> reportedStacks = [];
    bool isEnabled = true;
    bool isEditorCreate;
    bool isCreate;
    bool armed;
    StreamWriter? localLog;

    /// <summary>Says whether the next <see cref="StartTrace"/> arms, also with <c>IsEditor</c>, and keeps a file in "OutLog".</summary>
    public void SetLogOptions(bool logEnable, bool editorCreate, bool localLog)
    {
        isEnabled = logEnable;
        isEditorCreate = editorCreate;
        isCreate = localLog;
    }

    public void StartTrace()
    {
        CloseTrace();
        armed = isEnabled && (isEditorCreate || !GameEntry.GmConfig.IsEditor);
        if (!armed) return;

        Engine.Log.Written += OnWritten;
        if (isCreate) localLog = File.AppendText($"{FileUtils.GetReadWritePath("OutLog")}{DateTime.Now:yyyyMMddHHmmss}_hotfix_log.txt");
    }

    public void CloseTrace()
    {
        Engine.Log.Written -= OnWritten;
        localLog?.Dispose();
        armed = false;
        localLog = null;
    }

    /// <summary>Reports an error, unless one with that call stack has been reported. Nothing is retried.</summary>
    public void Log(string content, string stackTrace)
    {
        if (!armed) return;

        content = Secrets.Mask(content);
        localLog?.WriteLine(content);
        localLog?.Flush();
        if (!reportedStacks.Add(stackTrace)) return;
        if (reportedStacks.Count > MostRememberedStacks) reportedStacks.Clear();

        SendErrorToServer(
            $"[Time]: {DateTime.Now} \r\n[Type]: {GameModule.Name} \r\n[Exception message]: {content} \r\n" +
            $"[Stack trace]: {stackTrace} \r\n[Device name]: {Environment.MachineName}&{Environment.OSVersion}");
    }

    /// <summary>Posts a text to the error log.</summary>
    internal static void SendErrorToServer(string message, Action<WebReply>? onDone = null) =>
        UploadLog(GameEntry.GmConfig.ErrorLogUrl, StringUtils.Base64Encode(message), onDone);

    static void UploadLog(string url, string data, Action<WebReply>? onDone)
    {
        var request = new WebRequest(url)
        {
            Body = FormEncoding.Encode(Encoding.ASCII.GetBytes(data)),
            Header = (HostConstant.NetKey.AcceptEncoding, AcceptEncodingValue),
        };
        GameEntryBase.WebRequest.AddWebRequest(request, reply => onDone?.Invoke(reply));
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
