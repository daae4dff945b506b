using Microsoft.Data.Sqlite;

namespace Tavoro.Server;

/// <summary>How the files of a save are opened, asked, checked and moved.</summary>
static class SaveFile
{
    const string BrokenRecord =
        "SELECT format('the record \"%s\" of the kind \"%s\" is no JSON', key, kind) FROM documents WHERE NOT json_valid(json)";

    // A row without a sum is one that an operator has changed.
    const string ChangedRow =
        """
        SELECT format('the record "%s" of the kind "%s" has changed', key, kind) FROM documents WHERE sum <> checksum(kind, key, json)
        UNION ALL
        SELECT format('the answer %d to the role %d has changed', request, role) FROM answers WHERE sum <> checksum(role, request, frames)
        """;

    // What lies beside a file that is open, or was when its server was killed. Beside another file it would change that one.
    static readonly string[] Companions = ["", "-wal", "-shm", "-journal"];

    /// <summary>Opens a file, or makes it. Nobody else can use it meanwhile.</summary>
    public static SqliteConnection Open(string path)
    {
        var settings = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 1 };
        var opened = new SqliteConnection(settings.ConnectionString);
        try
        {
            opened.Open();
            Checksum.Offer(opened);
            opened.Run("PRAGMA locking_mode = EXCLUSIVE");
            return opened;
        }
        catch
        {
            opened.Dispose();
            throw;
        }
    }

    /// <summary>Runs one statement, and gives the first value of its first row.</summary>
    public static object? Run(this SqliteConnection file, string sql)
    {
        using var command = new SqliteCommand(sql, file);
        return command.ExecuteScalar();
    }

    /// <summary>What gives a file its version. It stands there twice, so that a changed byte makes no other version of it.</summary>
    public static IEnumerable<string> VersionSql(int version) => [$"PRAGMA user_version = {version}", $"PRAGMA application_id = {version}"];

    /// <summary>The version of a file, 0 for a new one; null if it is unclear.</summary>
    public static int? FindVersion(this SqliteConnection file)
    {
        var (version, again) = (Convert.ToInt32(file.Run("PRAGMA user_version")), Convert.ToInt32(file.Run("PRAGMA application_id")));
        return version == again || (version < Upgrades.FirstWithChecksums && again == 0) ? version : null;
    }

    /// <summary>Whether a file has no tables yet.</summary>
    public static bool IsEmpty(this SqliteConnection file) => file.Run("SELECT 1 FROM sqlite_schema") is null;

    /// <summary>The first thing that is broken, or null. What only a newer server knows how to check passes for sound.</summary>
    /// <param name="file">The file to examine.</param>
    /// <param name="isNew">Whether it needs no tables yet.</param>
    public static string? FindDamage(this SqliteConnection file, bool isNew = false)
    {
        try
        {
            if (file.Run("PRAGMA integrity_check(1)") is not "ok" and var fault) return $"{fault}";
            return isNew ? null : file.FindVersion() switch
            {
                null => "its version is unclear",
                var version when version > Upgrades.Version => null,
                >= Upgrades.FirstWithChecksums => (string?)file.Run(ChangedRow),
                _ => (string?)file.Run(BrokenRecord),
            };
        }
        catch (SqliteException exception) when (SaveException.FaultOf(exception) == SaveFault.Damaged)
        {
            return exception.Message;
        }
    }

    /// <summary>Whether the system lets a file be written.</summary>
    public static bool MayBeWritten(string path)
    {
        try
        {
            File.OpenHandle(path, access: FileAccess.Write).Dispose();
            return true;
        }
        catch (Exception fault) when (FileUtils.IsFileFailure(fault))
        {
            return false;
        }
    }

    /// <summary>Puts a file in the place of another, with all that lies beside it and nothing that lay beside the other.</summary>
    public static void Move(string path, string newPath)
    {
        foreach (var part in Companions)
        {
            if (File.Exists(path + part)) File.Move(path + part, newPath + part, overwrite: true);
            else File.Delete(newPath + part);
        }
    }

    public static void Delete(string path)
    {
        foreach (var part in Companions) File.Delete(path + part);
    }
}
