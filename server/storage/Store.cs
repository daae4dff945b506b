namespace Tavoro.Server;

/// <summary>The open file with all that is held of it in memory.</summary>
sealed class Store : IDisposable
{
    const string FileName = "game.db";

    Store(string path, SaveCopy copy, Kinds kinds)
    {
        Database = new Database(path, copy);
        try
        {
            if (Database.Load("SELECT key FROM documents LIMIT 1").Count == 0 && copy.MayHavePlayers)
                throw new SaveException(SaveFault.Damaged, path, "it holds nothing, though its copy may have players");

            Answers = new Answers(Database);
            Documents = new Documents(Database, kinds);
        }
        catch
        {
            Database.Dispose();
            throw;
        }
    }

    public Database Database { get; }

    public Documents Documents { get; }

    public Answers Answers { get; }

    /// <summary>When the copy was made that had to take the place of a damaged save; null if that was sound.</summary>
    public DateTimeOffset? RestoredFrom { get; private init; }

    /// <summary>Opens the save of a folder. One that is damaged is replaced by its copy.</summary>
    /// <exception cref="SaveException">It cannot be used, and is left as it is.</exception>
    public static Store Open(string folder, Kinds kinds)
    {
        var path = PathIn(folder);
        var copy = new SaveCopy(path);
        try
        {
            if (copy.IsAlone) throw new SaveException(SaveFault.Damaged, path, "it is missing or empty, though it has a copy");
            return new(path, copy, kinds);
        }
        catch (SaveException damage) when (damage.Fault == SaveFault.Damaged)
        {
            var copyTime = copy.Time;
            if (!copy.Restore(file => new Store(file, copy, kinds).Dispose())) throw;

            Log.Warning($"Server: {damage.Message} It goes on from the copy of {copyTime:yyyy-MM-dd HH:mm}.");
            return new(path, copy, kinds) { RestoredFrom = copyTime };
        }
    }

    /// <summary>Where the save of a folder lies.</summary>
    public static string PathIn(string folder) => Path.Combine(Path.GetFullPath(folder), FileName);

    public void Dispose() => Database.Dispose();
}
