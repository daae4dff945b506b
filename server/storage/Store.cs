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

    /// <summary>Opens the save of a folder. One that is damaged is replaced by its copy, with a <see cref="SaveRestored"/> in it.</summary>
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
            var restored = new SaveRestored(copy.Time);
            if (!copy.Restore(file => Note(restored, file))) throw;

            Log.Warning($"Server: {damage.Message} It goes on from the copy of {restored.CopyTime:yyyy-MM-dd HH:mm}.");
            return new(path, copy, kinds);
        }

        // In the file, so that a server which is killed before it has told the players leaves that to the next.
        void Note(SaveRestored restored, string file)
        {
            using var store = new Store(file, copy, kinds);
            store.Documents.Set("", restored);
            store.Documents.Keep();
            store.Database.Save().GetAwaiter().GetResult();
        }
    }

    /// <summary>Where the save of a folder lies.</summary>
    public static string PathIn(string folder) => Path.Combine(Path.GetFullPath(folder), FileName);

    public void Dispose() => Database.Dispose();
}
