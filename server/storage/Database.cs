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
        "PRAGMA locking_mode = EXCLUSIVE",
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

    /// <exception cref="IOException">The file is damaged, or another server uses it.</exception>
    public Database(string folder)
    {
        connection = Open(Path.Combine(Directory.CreateDirectory(folder).FullName, FileName));
        writer = new Thread(WriteBatches) { Name = "Server storage", IsBackground = true };
        writer.Start();
    }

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
            throw new IOException($"Cannot read {connection.DataSource}. {exception.Message}", exception);
        }
    }

    public void Dispose()
    {
        batches.CompleteAdding();
        writer.Join();
        batches.Dispose();
        foreach (var command in prepared.Values) command.Dispose();
        connection.Dispose();
    }

    static SqliteConnection Open(string path)
    {
        var settings = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 1 };
        var opened = new SqliteConnection(settings.ConnectionString);
        try
        {
            opened.Open();
            foreach (var sql in SetUp)
            {
                // One by one: of a script, the library drops the errors behind the first statement that gives rows.
                using var command = new SqliteCommand(sql, opened);
                command.ExecuteNonQuery();
            }
            return opened;
        }
        catch (SqliteException exception)
        {
            opened.Dispose();
            throw new IOException($"Cannot open {path}; is another server using it? {exception.Message}", exception);
        }
    }

    void WriteBatches()
    {
        Exception? failure = null;
        foreach (var first in batches.GetConsumingEnumerable())
        {
            List<Batch> group = [first];
            while (group.Count < LargestGroup && batches.TryTake(out var next)) group.Add(next);

            // Later changes build on the lost ones, so after one failure nothing is written or confirmed any more.
            failure ??= TryCommit(group);
            foreach (var batch in group)
            {
                if (failure is null) batch.Saved.SetResult();
                else batch.Saved.SetException(new IOException("The server cannot save.", failure));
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
