using EngineLog = Tavoro.Engine.Log;

namespace Tavoro;

/// <summary>The game's own log lines. The configuration's <c>ShowAllLog</c> silences all but <see cref="Error(object?)"/>.</summary>
public static class GMDebug
{
    const string Prefix = "[Tavoro] ";

    static bool ShowsAll => GameEntryBase.GmConfig?.ShowAllLog ?? true;

    public static void Log(object? message) => Write(LogLevel.Info, message);

    public static void Log(object? message, string traceBack) => Write(LogLevel.Info, message, traceBack);

    public static void Log2(object? message) => Log(message);

    public static void LogGreen(object? message) => Log(message);

    /// <summary>Notes a failure that play survives: an information line, silenced like any other.</summary>
    public static void LogError(object? message) => Log(message);

    /// <inheritdoc cref="LogError(object?)"/>
    public static void LogError(object? message, string traceBack) => Log(message, traceBack);

    public static void LogWarning(object? message) => Write(LogLevel.Warning, message);

    public static void LogWarning(object? message, string traceBack) => Write(LogLevel.Warning, message, traceBack);

    /// <summary>Writes at error level, whatever the switch says.</summary>
    public static void Error(object? message) => Write(LogLevel.Error, message);

    /// <inheritdoc cref="Error(object?)"/>
    public static void Error(object? message, string traceback) => Write(LogLevel.Error, message, traceback);

    static void Write(LogLevel level, object? message, string? traceBack = null)
    {
        if (level != LogLevel.Error && !ShowsAll) return;

        EngineLog.Write(new(level, traceBack is null ? $"{Prefix}{message}" : $"{Prefix}{message}\n{traceBack}"));
    }
}
