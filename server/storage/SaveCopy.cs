using Microsoft.Data.Sqlite;

namespace Tavoro.Server;

/// <summary>The second copy of a save, which takes its place when that is damaged.</summary>
/// <param name="save">The path of the save itself.</param>
sealed class SaveCopy(string save)
{
    // By their roles, and when these were made: each login registers a missing account anew, and each save gives out the same ids.
    // A role that a tester has taken off its account is still there.
    const string PlayersSql =
        "SELECT format('%s %s', key, json ->> 'CreatedAt') FROM documents WHERE kind = 'role' AND json ->> 'ResidentIndex' IS NULL";

    readonly string path = SafeFile.Beside(save, "copy");

    /// <summary>When it was made; long ago while there is none.</summary>
    public DateTimeOffset Time => File.GetLastWriteTime(path);

    public TimeSpan Age => TimeProvider.System.GetUtcNow() - Time;

    /// <summary>Where the next one is made.</summary>
    public string DraftPath => $"{path}.part";

    /// <summary>Whether a copy is all that there is: a save that has been emptied or lost looks like a new one.</summary>
    public bool IsAlone => File.Exists(path) && (!Path.Exists(save) || new FileInfo(save) is { Exists: true, Length: 0 });

    /// <summary>Whether players may be in it. Of one that is damaged nobody can say.</summary>
    /// <exception cref="SaveException">It can't be read.</exception>
    public bool MayHavePlayers => File.Exists(path) && (!IsSound() || PlayersIn(path).Count > 0);

    /// <summary>Puts the draft in the place of the last copy, which is kept under another name if it has players that the draft lacks.</summary>
    public void Renew()
    {
        if (File.Exists(path) && IsSound() && PlayersIn(path).Except(PlayersIn(DraftPath)).Any())
        {
            var kept = SafeFile.FreeNameBeside(save, "replaced");
            SaveFile.Move(path, kept);
            Log.Warning($"Server: the save {save} lacks players whom its last copy had. That copy is kept as {kept}.");
        }

        PutInPlace(DraftPath, path);
    }

    /// <summary>Puts the copy in the place of the save, which is kept under another name. False where none is sound.</summary>
    /// <param name="load">Loads the file at a path, or fails.</param>
    /// <exception cref="SaveException">The copy can't be read, or the folder can't be written.</exception>
    public bool Restore(Action<string> load)
    {
        if (!IsSound()) return false;

        // Not the draft's place: while it is loaded, the next copy may already be begun.
        var restored = $"{save}.part";
        try
        {
            SaveFile.Delete(restored);
            File.Copy(path, restored);
            load(restored);
            SaveFile.Move(save, SafeFile.FreeNameBeside(save, "damaged"));
            PutInPlace(restored, save);
            return true;
        }
        catch (SaveException fault) when (fault.Fault is SaveFault.Damaged or SaveFault.OtherVersion)
        {
            return false;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new SaveException(SaveFault.OutOfReach, save, fault.Message, fault);
        }
        finally
        {
            // Still there only after a failure, and on a full disk every byte counts.
            SaveFile.Delete(restored);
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
        catch (SqliteException fault)
        {
            // One that is only out of reach may be sound, so it must not pass for lost.
            return SaveException.FaultOf(fault) == SaveFault.Damaged ? false : throw SaveException.Of(fault, path);
        }
    }

    static List<string> PlayersIn(string path)
    {
        using var file = SaveFile.Open(path);
        using var command = new SqliteCommand(PlayersSql, file);
        using var reader = command.ExecuteReader();
        List<string> players = [];
        while (reader.Read()) players.Add(reader.GetString(0));
        return players;
    }

    static void PutInPlace(string file, string place)
    {
        using (var written = File.OpenWrite(file)) written.Flush(flushToDisk: true);

        // One that was last closed on a full disk still has a part of its rows in the log beside it.
        SaveFile.Move(file, place);
    }
}
