using Microsoft.Data.Sqlite;

namespace Tavoro.Server;

/// <summary>How the files of a save are opened, asked, checked and moved.</summary>
static class SaveFile
{
    const string BrokenRecord =
        "SELECT format('the record \"%s\" of the kind \"%s\" is no JSON', key, kind) FROM documents WHERE NOT json_valid(json)";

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

    /// <summary>The first thing that is broken, or null. The server writes only JSON: a record that is none has changed on the disk.</summary>
    public static string? FindDamage(this SqliteConnection file)
    {
        try
        {
            if (file.Run("PRAGMA integrity_check(1)") is not "ok" and var fault) return $"{fault}";
            return (string?)file.Run(BrokenRecord);
        }
        catch (SqliteException exception) when (SaveException.FaultOf(exception) == SaveFault.Damaged)
        {
            return exception.Message;
        }
    }

    public static void Move(string path, string newPath)
    {
        foreach (var part in Companions.Where(part => File.Exists(path + part))) File.Move(path + part, newPath + part);
    }

    public static void Delete(string path)
    {
        foreach (var part in Companions) File.Delete(path + part);
    }
}
