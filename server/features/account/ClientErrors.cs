namespace Tavoro.Server;

/// <summary>Writes what clients report of their own failures to the server's log.</summary>
sealed class ClientErrors
{
    const int MaxLength = 4000;

    // Anybody may report, and the log must not fill the disk.
    const int MostPerMinute = 20;

    readonly Lock gate = new();
    long minute;
    int written;

    /// <summary>Logs a report with every further line indented, so that it cannot pass for lines of the server's own.</summary>
    public void Write(string report)
    {
        if (!HasRoom()) return;

        var lines = Secrets.Mask(report[..Math.Min(report.Length, MaxLength)]).ReplaceLineEndings("\n    ");
        Log.Warning($"Server: a client reports: {string.Concat(lines.Where(c => c == '\n' || !char.IsControl(c)))}");
    }

    [HttpCommand("errorLog")]
    static void Receive(Caller caller, Report report) => caller.World.Realm.ClientErrors.Write($"{report.mCode} {report.mMessage}");

    bool HasRoom()
    {
        lock (gate)
        {
            var now = Environment.TickCount64 / (long)TimeSpan.FromMinutes(1).TotalMilliseconds;
            if (now != minute)
            {
                minute = now;
                written = 0;
            }

            return ++written <= MostPerMinute;
        }
    }

    sealed record Report(int mCode, string? mMessage);
}
