using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Tavoro.Server;

/// <summary>A copy of a save that is being made. What the same connection commits to the save meanwhile reaches it too.</summary>
sealed class SaveDraft(SqliteConnection save, string path) : IDisposable
{
    const string Main = "main";

    readonly SqliteConnection file = OpenNew(path);
    sqlite3_backup? copying;

    /// <summary>Copies some more pages, and says whether these were the last.</summary>
    public bool CopyPages(int count)
    {
        copying ??= raw.sqlite3_backup_init(file.Handle, Main, save.Handle, Main);
        var result = copying.IsInvalid ? raw.sqlite3_errcode(file.Handle) : raw.sqlite3_backup_step(copying, count);
        if (result == raw.SQLITE_DONE) copying.Dispose();
        else SqliteException.ThrowExceptionForRC(result, file.Handle);
        return result == raw.SQLITE_DONE;
    }

    /// <summary>Ends a complete draft as a single file, and gives the first thing in it that is broken, or null.</summary>
    public string? Close()
    {
        using (file)
        {
            if (file.FindDamage() is { } damage) return damage;

            file.Run("PRAGMA journal_mode = DELETE");
            return null;
        }
    }

    /// <summary>Deletes the file, unless it has been moved to its place: on a full disk it would leave no room for the save.</summary>
    public void Dispose()
    {
        copying?.Dispose();
        file.Dispose();
        try { SaveFile.Delete(path); }
        catch (Exception fault) when (FileUtils.IsFileFailure(fault)) { Log.Warning($"Server: {path} is left behind. {fault.Message}"); }
    }

    static SqliteConnection OpenNew(string path)
    {
        SaveFile.Delete(path);
        var draft = SaveFile.Open(path);

        // It is worth nothing before it is whole, so the writer need not wait for the disk.
        draft.Run("PRAGMA synchronous = OFF");
        return draft;
    }
}
