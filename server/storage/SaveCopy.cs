using Microsoft.Data.Sqlite;

namespace Tavoro.Server;

/// <summary>The second copy of a save, which takes its place when that is damaged.</summary>
/// <param name="save">The path of the save itself.</param>
sealed class SaveCopy(string save)
{
    readonly string path = SafeFile.Beside(save, "copy");

    /// <summary>When it was made; long ago while there is none.</summary>
    public DateTimeOffset Time => File.GetLastWriteTime(path);

    public TimeSpan Age => TimeProvider.System.GetUtcNow() - Time;

    /// <summary>Where the next one is made.</summary>
    public string DraftPath => $"{path}.part";

    /// <summary>Whether a sound copy is all that there is: a save that has been emptied or lost looks like a new one.</summary>
    public bool IsAlone => (!Path.Exists(save) || new FileInfo(save) is { Exists: true, Length: 0 }) && IsSound();

    /// <summary>Puts the draft in the place of the last copy.</summary>
    public void Renew() => MoveDraft(path);

    /// <summary>Puts the copy in the place of the save, which is kept under another name. False where no sound copy is.</summary>
    /// <exception cref="SaveException">The folder can't be written.</exception>
    public bool Restore()
    {
        if (!IsSound()) return false;

        try
        {
            File.Copy(path, DraftPath, overwrite: true);
            SaveFile.Move(save, SafeFile.FreeNameBeside(save, "damaged"));
            MoveDraft(save);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new SaveException(SaveFault.OutOfReach, save, fault.Message, fault);
        }
    }

    bool IsSound()
    {
        if (!File.Exists(path)) return false;

        try
        {
            using var file = SaveFile.Open(path);
            return file.FindDamage() is null;
        }
        catch (SqliteException)
        {
            // Out of reach.
            return false;
        }
    }

    void MoveDraft(string place)
    {
        using (var draft = File.OpenWrite(DraftPath)) draft.Flush(flushToDisk: true);
        File.Move(DraftPath, place, overwrite: true);
    }
}
