using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Tavoro.Server;

/// <summary>
/// The SQLite file, held exclusively. Writes are collected by one caller at a time and made durable by a thread of their own:
/// whatever was saved during one commit goes into the next.
/// </summary>
sealed class Database : IDisposable
{
    const string FileName = "game.db";
    const int LargestGroup = 256;

    static readonly string[] SetUp =
    [
        "PRAGMA journal_mode = WAL",
        "PRAGMA synchronous = FULL",
        Documents.Schema,
        Answers.Schema,
    ];

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> prepared = [];
    readonly BlockingCollection<Batch> batches = [];
    readonly Thread writer;
    List<Statement> collected = [];
    Task lastSave = Task.CompletedTask;
    volatile Exception? failure;

    /// <exception cref="IOException">The file is damaged or of a newer version, or another server uses it.</exception>
    public Database(string folder)
    {
        Path = System.IO.Path.Combine(Directory.CreateDirectory(folder).FullName, FileName);
        (connection, Version) = Open(Path);
        writer = new Thread(WriteBatches) { Name = "Server storage", IsBackground = true };
        writer.Start();
    }

    public string Path { get; }

    /// <summary>The version that the file had when it was opened.</summary>
    public int Version { get; }

    /// <summary>Whether a write has failed. Later changes build on the lost ones, so nothing is written or confirmed any more.</summary>
    public bool HasFailed => failure is not null;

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
    /// <exception cref="IOException">The file is damaged.</exception>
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
            throw new IOException($"Cannot read {Path}. {exception.Message}", exception);
        }
    }

    public void Dispose()
    {
        if (!writer.IsAlive) return;

        batches.CompleteAdding();
        writer.Join();
        batches.Dispose();
        foreach (var command in prepared.Values) command.Dispose();
        connection.Dispose();
    }

    static (SqliteConnection, int Version) Open(string path)
    {
        var settings = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 1 };
        var opened = new SqliteConnection(settings.ConnectionString);
        try
        {
            opened.Open();
            Run("PRAGMA locking_mode = EXCLUSIVE");
            var version = Convert.ToInt32(Run("PRAGMA user_version"));
            if (version > Upgrades.Version)
                throw new IOException($"{path} has version {version}, and this server knows only {Upgrades.Version}: it is left as it is.");

            // One by one: of a script, the library drops the errors behind the first statement that gives rows.
            foreach (var sql in SetUp) Run(sql);
            return (opened, version);
        }
        catch (Exception exception)
        {
            opened.Dispose();
            if (exception is not SqliteException) throw;
            throw new IOException($"Cannot open {path}; is another server using it? {exception.Message}", exception);
        }

        object? Run(string sql)
        {
            using var command = new SqliteCommand(sql, opened);
            return command.ExecuteScalar();
        }
    }

    void WriteBatches()
    {
        foreach (var first in batches.GetConsumingEnumerable())
        {
            List<Batch> group = [first];
            while (group.Count < LargestGroup && batches.TryTake(out var next)) group.Add(next);

            failure ??= TryCommit(group);
            foreach (var batch in group)
            {
                if (failure is null) batch.Saved.SetResult();
                else batch.Saved.SetException(new IOException($"Cannot save to {Path}. {failure.Message}", failure));
            }
        }
    }

    SqliteException? TryCommit(List<Batch> group)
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
            return exception;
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
