using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Tavoro.Server;

/// <summary>
/// The SQLite file, held exclusively. Writes are collected by one caller at a time and made durable by a thread of their own:
/// whatever was saved during one commit goes into the next.
/// </summary>
sealed class Database : IDisposable
{
    const int LargestGroup = 256;

    static readonly string[] SetUp = ["PRAGMA journal_mode = WAL", "PRAGMA synchronous = FULL"];

    // As a whole: a file with some tables but without these is damaged, or somebody else's.
    static readonly string[] Tables = ["BEGIN", Documents.Schema, Answers.Schema, "COMMIT"];

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> prepared = [];
    readonly BlockingCollection<Batch> batches = [];
    readonly Copier copier;
    readonly Thread writer;
    List<Statement> collected = [];
    Task lastSave = Task.CompletedTask;
    volatile SaveException? failure;

    /// <exception cref="SaveException">The file cannot be used; it is left as it is.</exception>
    public Database(string path, SaveCopy copy)
    {
        Path = path;
        (connection, Version) = Open(path);
        copier = new(connection, copy, damage => failure = new(SaveFault.Damaged, path, damage));
        writer = new Thread(WriteBatches) { Name = "Server storage", IsBackground = true };
        writer.Start();
    }

    public string Path { get; }

    /// <summary>The version that the file had when it was opened.</summary>
    public int Version { get; }

    /// <summary>Why a write has failed. Later changes build on the lost ones, so nothing is written or confirmed any more.</summary>
    public SaveException? Failure => failure;

    /// <summary>Adds a statement to the next <see cref="Save"/>. Its parameters are ?1, ?2 and so on.</summary>
    public void Write(string sql, params object[] values) => collected.Add(new(sql, values));

    /// <summary>Commits the collected statements as one. The task ends when they, and all before them, are on the disk.</summary>
    public Task Save()
    {
        if (collected.Count == 0) return lastSave;

        var batch = new Batch(collected, new(TaskCreationOptions.RunContinuationsAsynchronously));
        collected = [];
        batches.Add(batch);
        return lastSave = batch.Saved.Task;
    }

    /// <summary>The rows of a query, as texts. Only for the start: from the first save on, the file belongs to the writer.</summary>
    /// <exception cref="SaveException">It cannot be read.</exception>
    public List<string[]> Load(string sql)
    {
        try
        {
            using var command = new SqliteCommand(sql, connection);
            using var reader = command.ExecuteReader();
            var rows = new List<string[]>();
            while (reader.Read()) rows.Add([.. Enumerable.Range(0, reader.FieldCount).Select(reader.GetString)]);
            return rows;
        }
        catch (SqliteException exception)
        {
            throw SaveException.Of(exception, Path);
        }
    }

    public void Dispose()
    {
        if (!writer.IsAlive) return;

        batches.CompleteAdding();
        writer.Join();
        batches.Dispose();
        copier.Dispose();
        foreach (var command in prepared.Values) command.Dispose();
        connection.Dispose();
    }

    static (SqliteConnection, int Version) Open(string path)
    {
        SqliteConnection? opened = null;
        try
        {
            opened = SaveFile.Open(path);
            var version = opened.FindVersion();
            if (version > Upgrades.Version)
                throw new SaveException(SaveFault.OtherVersion, path, $"it has version {version}, this server knows only {Upgrades.Version}");

            var isNew = opened.IsEmpty();
            if (opened.FindDamage(isNew) is { } damage) throw new SaveException(SaveFault.Damaged, path, damage);

            // One by one: of a script, the library drops the errors behind the first statement that gives rows.
            foreach (var sql in (string[])[.. SetUp, .. isNew ? Tables : []]) opened.Run(sql);
            return (opened, version ?? 0);
        }
        catch (Exception exception)
        {
            opened?.Dispose();
            if (exception is not SqliteException fault) throw;
            throw fault.SqliteExtendedErrorCode == raw.SQLITE_READONLY && SaveFile.MayBeWritten(path)
                ? new SaveException(SaveFault.Damaged, path, "its own head forbids to write it", fault)
                : SaveException.Of(fault, path);
        }
    }

    void WriteBatches()
    {
        while (!batches.IsCompleted)
        {
            if (batches.TryTake(out var first, failure is null ? copier.Pause : Timeout.Infinite)) Write(first);
            if (failure is null) copier.Advance();
        }
    }

    void Write(Batch first)
    {
        List<Batch> group = [first];
        while (group.Count < LargestGroup && batches.TryTake(out var next)) group.Add(next);

        failure ??= TryCommit(group);
        copier.Note();
        foreach (var batch in group)
        {
            if (failure is { } fault) batch.Saved.SetException(fault);
            else batch.Saved.SetResult();
        }
    }

    SaveException? TryCommit(List<Batch> group)
    {
        try
        {
            using var transaction = connection.BeginTransaction();
            foreach (var statement in group.SelectMany(batch => batch.Statements)) Bind(statement, transaction).ExecuteNonQuery();
            transaction.Commit();
            return null;
        }
        catch (SqliteException exception)
        {
            Log.Caught(exception, "the server's storage");
            return SaveException.Of(exception, Path);
        }
    }

    SqliteCommand Bind(Statement statement, SqliteTransaction transaction)
    {
        if (!prepared.TryGetValue(statement.Sql, out var command))
        {
            prepared[statement.Sql] = command = new SqliteCommand(statement.Sql, connection);
            for (var i = 1; i <= statement.Values.Length; i++) command.Parameters.AddWithValue($"?{i}", null);
        }

        command.Transaction = transaction;
        for (var i = 0; i < statement.Values.Length; i++) command.Parameters[i].Value = statement.Values[i];
        return command;
    }

    readonly record struct Statement(string Sql, object[] Values);

    sealed record Batch(List<Statement> Statements, TaskCompletionSource Saved);
}
