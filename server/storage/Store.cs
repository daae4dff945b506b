namespace Tavoro.Server;

/// <summary>The open file with all that is held of it in memory.</summary>
sealed class Store : IDisposable
{
    /// <exception cref="IOException">The file is in use, damaged, or not one that this server can load.</exception>
    public Store(string folder, Kinds kinds)
    {
        Database = new Database(folder);
        try
        {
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

    public void Dispose() => Database.Dispose();
}
