namespace Tavoro.Engine;

/// <summary>How much a log line matters.</summary>
public enum LogLevel { Debug, Info, Warning, Error }

/// <summary>One line of the log. A defect is a caught exception or a missing asset: play goes on, but a test fails.</summary>
public readonly record struct LogEntry(LogLevel Level, string Message, Exception? Exception = null, bool IsDefect = false)
{
    /// <summary>The same defect has been reported before. It may come every step, so whoever prints or stores lines skips it.</summary>
    public bool IsRepeat { get; init; }

    public override string ToString() => Exception is null ? Message : $"{Message}: {Exception}";
}

/// <summary>The one log of the process. Safe on any thread; listeners are called on the writer's.</summary>
public static class Log
{
    const int MostRememberedDefects = 1000;

    static readonly HashSet<(string?, string?)> reported = [];

    /// <summary>Raised for every line, whatever its level.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>The lowest level that is printed to the error stream, with the time of the machine; null prints nothing.</summary>
    public static LogLevel? ConsoleLevel { get; set; } = LogLevel.Warning;

    public static void Debug(string message) => Write(new(LogLevel.Debug, message));

    public static void Info(string message) => Write(new(LogLevel.Info, message));

    public static void Warning(string message) => Write(new(LogLevel.Warning, message));

    public static void Error(string message) => Write(new(LogLevel.Error, message));

    /// <summary>Reports an exception that was caught so that the rest could go on.</summary>
    public static void Caught(Exception exception, string where) =>
        Write(new(LogLevel.Error, $"Exception in {where}", exception, IsDefect: true)
        {
            IsRepeat = IsKnown(exception.GetType().FullName, exception.StackTrace ?? where),
        });

    /// <summary>Reports an asset that was asked for and is not there.</summary>
    public static void Missing(string kind, string name, string askedBy) =>
        Write(new(LogLevel.Error, $"Missing {kind} '{name}', asked for by {askedBy}", IsDefect: true) { IsRepeat = IsKnown(kind, name) });

    public static void Write(LogEntry entry)
    {
        if (entry.Level >= ConsoleLevel && !entry.IsRepeat) Console.Error.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {entry}");
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            // Lines are written from catch blocks and from the sound card's thread, where an exception would end the program.
            try { listener(entry); }
            catch (Exception fault) { ReportListener(fault); }
        }
    }

    static void ReportListener(Exception fault)
    {
        if (!IsKnown(nameof(Written), fault.StackTrace) && ConsoleLevel != null) Console.Error.WriteLine($"The log is not kept: {fault}");
    }

    static bool IsKnown(string? kind, string? source)
    {
        lock (reported)
        {
            if (reported.Count == MostRememberedDefects) reported.Clear();
            return !reported.Add((kind, source));
        }
    }
}
