namespace Tavoro.Server;

/// <summary>Writes what clients report of their own failures to the server's log.</summary>
static class ClientErrors
{
    const int MaxLength = 4000;

    /// <summary>Logs a report with every further line indented, so that it cannot pass for lines of the server's own.</summary>
    public static void Write(string report)
    {
        var lines = Secrets.Mask(report[..Math.Min(report.Length, MaxLength)]).ReplaceLineEndings("\n    ");
        Log.Warning($"Server: a client reports: {string.Concat(lines.Where(c => c == '\n' || !char.IsControl(c)))}");
    }

    [HttpCommand("errorLog")]
    static void Receive(Caller _, Report report) => Write($"{report.mCode} {report.mMessage}");

    sealed record Report(int mCode, string? mMessage);
}
