using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Tavoro.Server;

/// <summary>Why a save can't be used.</summary>
public enum SaveFault
{
    /// <summary>Another server has it, such as that of a running game.</summary>
    InUse,

    /// <summary>Some other program has it open.</summary>
    Locked,

    /// <summary>The system lets nobody read or write it here.</summary>
    OutOfReach,

    /// <summary>The disk has no room for it.</summary>
    DiskFull,

    /// <summary>It is whole, but holds what only another version of the server knows.</summary>
    OtherVersion,

    /// <summary>What it holds is broken. Only this leads back to its copy.</summary>
    Damaged,
}

/// <summary>A save can't be opened, read or written.</summary>
public sealed class SaveException(SaveFault fault, string path, string reason, Exception? cause = null)
    : IOException($"The save {path} {Words(fault)}: {reason.ReplaceLineEndings(" ")}", cause)
{
    public SaveFault Fault { get; } = fault;

    public string Path { get; } = path;

    internal static SaveException Of(SqliteException exception, string path) =>
        new(FaultOf(exception), path, exception.Message, exception);

    internal static SaveFault FaultOf(SqliteException exception) => exception.SqliteErrorCode switch
    {
        raw.SQLITE_BUSY or raw.SQLITE_LOCKED => SaveFault.Locked,
        raw.SQLITE_FULL => SaveFault.DiskFull,
        raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR => SaveFault.Damaged,
        _ => SaveFault.OutOfReach,
    };

    static string Words(SaveFault fault) => fault switch
    {
        SaveFault.InUse => "is used by another server",
        SaveFault.Locked => "is held open by another program",
        SaveFault.OutOfReach => "can't be read or written",
        SaveFault.DiskFull => "has no room on its disk",
        SaveFault.OtherVersion => "belongs to another version and is left as it is",
        _ => "is damaged",
    };
}
