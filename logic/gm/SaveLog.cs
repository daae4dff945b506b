using System.Diagnostics;

namespace Tavoro.Hotfix;

/// <summary>
/// For developers: while a node carries it, the log goes to text files in batches, with secrets masked. No layout of the game does.
/// Lines reach it on the thread that logs them.
/// </summary>
public sealed class SaveLog : Component
{
    readonly Lock gate = new();
    readonly Queue<string> list = [];

    /// <summary>The kinds of line; an assertion is a defect without an exception.</summary>
    enum LogType { Error, Assert, Warning, Log, Exception }

    /// <summary>Whether a batch is written, or only dropped.</summary>
    public bool _SaveLog { get; set; } = true;

    /// <summary>The entries of a batch.</summary>
    public int _sum { get; set; } = 20;

    public bool _Log { get; set; } = true;
    public bool _Warning { get; set; } = true;
    public bool _Assert { get; set; } = true;
    public bool _Exception { get; set; } = true;
    public bool _Error { get; set; } = true;

    /// <summary>Where the files go.</summary>
    public string Folder { get; init; } = Path.GetFullPath("Log");

    static string fileName => $"{Time.UtcNow.ToLocalTime():yyyy-M-dd#HH-mm-ss}.txt";

    /// <summary>Joins the node of a layout that names it as its script.</summary>
    public void Init(BehaviourForHotfix carrier) => carrier.Node.Add(this);

    protected override void Awake()
    {
        Log.Written += CaptureLogThread;
        Log.Info("Log begin.");
    }

    protected override void OnDestroy()
    {
        Log.Written -= CaptureLogThread;
        lock (gate) Drain();
        Log.Warning("Quit");
    }

    static LogType KindOf(LogEntry entry) => entry switch
    {
        { Exception: not null } => LogType.Exception,
        { IsDefect: true } => LogType.Assert,
        { Level: LogLevel.Error } => LogType.Error,
        { Level: LogLevel.Warning } => LogType.Warning,
        _ => LogType.Log,
    };

    bool Captures(LogType kind) => kind switch
    {
        LogType.Exception => _Exception,
        LogType.Assert => _Assert,
        LogType.Error => _Error,
        LogType.Warning => _Warning,
        _ => _Log,
    };

    void CaptureLogThread(LogEntry entry)
    {
        if (entry.IsRepeat || !Captures(KindOf(entry))) return;

        var text = $"{KindOf(entry)} >> {Time.UtcNow.ToLocalTime()} \n {Secrets.Mask($"{entry}")} \n {new StackTrace()} \n";
        lock (gate)
        {
            list.Enqueue(text);
            if (list.Count >= _sum) Drain();
        }
    }

    // Written inside the lock: two batches of one second share a file.
    void Drain()
    {
        SLog(string.Concat(list));
        list.Clear();
    }

    void SLog(string log)
    {
        if (!_SaveLog) return;

        try
        {
            Directory.CreateDirectory(Folder);
            File.AppendAllText(Path.Combine(Folder, fileName), log);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A line about it would come straight back here.
        }
    }
}
