using Microsoft.Data.Sqlite;

namespace Tavoro.Server;

/// <summary>
/// Keeps the copy of a save a few minutes old at most. The writer lends it moments between its commits, in each of which some pages
/// are copied; the whole is checked on another thread.
/// </summary>
/// <param name="save">The writer's own connection.</param>
/// <param name="copy">What is renewed.</param>
/// <param name="onDamage">Hears, on any thread, of damage that has come from the save.</param>
sealed class Copier(SqliteConnection save, SaveCopy copy, Action<string> onDamage) : IDisposable
{
    const int PagesAtOnce = 100;

    static readonly TimeSpan Interval = TimeSpan.FromMinutes(3);

    /// <summary>The start of the game is left in peace.</summary>
    static readonly TimeSpan Settling = TimeSpan.FromSeconds(5);

    SaveDraft? draft;
    Task checking = Task.CompletedTask;
    bool isBehind;
    long due = After(TimeSpan.FromTicks(Math.Clamp((Interval - copy.Age).Ticks, Settling.Ticks, Interval.Ticks)));

    /// <summary>The milliseconds until there is something to copy; -1 while nothing is new.</summary>
    public int Pause =>
        draft is not null ? 0 : isBehind ? (int)Math.Max(0, due - Environment.TickCount64) : Timeout.Infinite;

    /// <summary>Says that the save has changed.</summary>
    public void Note() => isBehind = true;

    /// <summary>Copies some pages, if it is time.</summary>
    public void Advance()
    {
        if (Pause != 0) return;

        try
        {
            draft ??= Begin();
            if (!draft.CopyPages(PagesAtOnce)) return;

            var finished = draft;
            checking = Task.Run(() => Check(finished));
        }
        catch (Exception fault) when (IsMishap(fault))
        {
            draft?.Dispose();
            Report(fault);
        }

        draft = null;
        isBehind = false;
        due = After(Interval);
    }

    public void Dispose()
    {
        draft?.Dispose();
        checking.Wait();
    }

    // What has been copied must not lie in the log of writes any more: there, a changed byte takes all behind it along.
    SaveDraft Begin()
    {
        save.Run("PRAGMA wal_checkpoint(TRUNCATE)");
        return new(save, copy.DraftPath);
    }

    static long After(TimeSpan wait) => Environment.TickCount64 + (long)wait.TotalMilliseconds;

    // A disk without room for a second copy must not stop the game.
    static bool IsMishap(Exception fault) => fault is SqliteException or IOException or UnauthorizedAccessException;

    static void Report(Exception fault) => Log.Warning($"Server: the copy of the save is not renewed. {fault.Message}");

    void Check(SaveDraft finished)
    {
        using var _ = finished;
        try
        {
            if (finished.Close() is { } damage) onDamage(damage);
            else copy.Renew();
        }
        catch (Exception fault) when (IsMishap(fault))
        {
            Report(fault);
        }
    }
}
