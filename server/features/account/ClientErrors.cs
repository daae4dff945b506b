namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Writes the failures of clients to the server's log: those that they report, and those that show in what they ask for.</summary>
sealed class ClientErrors
{
    const int MaxLength = 4000;

    // Anybody may send anything, and the log must not fill the disk.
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

    /// <summary>The refusal of a command that has no handler, which is logged as a defect: the game should not have sent it.</summary>
    public Refusal RefuseUnknown(string command)
    {
        if (HasRoom()) Log.Missing("handler of the command", command, "a client of the server");
        return new(ErrorCode.FeatureLocked);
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
