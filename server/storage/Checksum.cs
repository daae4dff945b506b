using System.Numerics;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Tavoro.Server;

/// <summary>
/// The sum that each row of a save carries in its last column. A byte that has changed on the disk may leave a sound row with another
/// value in it, or with a member that only another version could know.
/// </summary>
static class Checksum
{
    /// <summary>Gives the statements on a file the function "checksum" of all other columns of a row.</summary>
    public static void Offer(SqliteConnection file) =>
        raw.sqlite3_create_function(file.Handle, "checksum", -1, raw.SQLITE_UTF8 | raw.SQLITE_DETERMINISTIC, null, Calculate);

    static void Calculate(sqlite3_context result, object data, sqlite3_value[] columns)
    {
        uint sum = 0;
        foreach (var column in columns) sum = BitOperations.RotateLeft(sum, 1) ^ Crc32.Of(raw.sqlite3_value_blob(column));
        raw.sqlite3_result_int64(result, sum);
    }
}
