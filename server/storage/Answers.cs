namespace Tavoro.Server;

/// <summary>
/// The frames that answered the latest requests of each role since its last login, so that a repeat is answered and not run again.
/// They are held in memory too: no command waits for the disk to find one.
/// </summary>
sealed class Answers
{
    public const string Schema = "CREATE TABLE answers (role INTEGER, request INTEGER, frames TEXT NOT NULL, PRIMARY KEY (role, request))";

    // A client repeats only what a broken link has left open, and it stands still until the link is back.
    const int KeptPerRole = 1000;
    const int BytesPerRole = 512 * 1024;

    // Compact JSON holds no line break.
    const char Separator = '\n';

    // Stands in the file for the latest request whose answer has been dropped.
    const string Dropped = "";

    readonly Database database;
    readonly Dictionary<long, Kept> byRole = [];

    public Answers(Database database)
    {
        this.database = database;
        foreach (var row in database.Load("SELECT role, request, frames FROM answers"))
        {
            var (kept, index) = (Of(long.Parse(row[0])), int.Parse(row[1]));
            if (row[2] == Dropped) kept.LastDropped = index;
            else kept.Add(index, row[2]);
        }
    }

    public void Store(long roleId, int index, IEnumerable<string> frames)
    {
        var (kept, text) = (Of(roleId), string.Join(Separator, frames));
        kept.Add(index, text);
        Write(roleId, index, text);
        if (!kept.Trim()) return;

        Write(roleId, kept.LastDropped!.Value, Dropped);
        database.Write("DELETE FROM answers WHERE role = ?1 AND request < ?2", roleId, kept.LastDropped);
    }

    public string[]? Find(long roleId, int index) => Of(roleId).ByIndex.GetValueOrDefault(index)?.Split(Separator);

    /// <summary>Whether a request is older than all that are kept, so that nobody can tell any more if it has run.</summary>
    public bool IsTooOld(long roleId, int index) => index <= Of(roleId).LastDropped;

    public void Forget(long roleId)
    {
        byRole.Remove(roleId);
        database.Write("DELETE FROM answers WHERE role = ?1", roleId);
    }

    void Write(long roleId, int index, string text) =>
        database.Write("INSERT OR REPLACE INTO answers VALUES (?1, ?2, ?3, checksum(?1, ?2, ?3))", roleId, index, text);

    Kept Of(long roleId) => byRole.TryGetValue(roleId, out var kept) ? kept : byRole[roleId] = new();

    sealed class Kept
    {
        long bytes;

        public SortedList<int, string> ByIndex { get; } = [];

        public int? LastDropped { get; set; }

        public void Add(int index, string text)
        {
            ByIndex[index] = text;
            bytes += text.Length * sizeof(char);
        }

        /// <summary>Drops the oldest answers that are too many or too large, never the last one, and says whether there were any.</summary>
        public bool Trim()
        {
            var countBefore = ByIndex.Count;
            for (; ByIndex.Count > KeptPerRole || (bytes > BytesPerRole && ByIndex.Count > 1); ByIndex.RemoveAt(0))
            {
                LastDropped = ByIndex.GetKeyAtIndex(0);
                bytes -= ByIndex.GetValueAtIndex(0).Length * sizeof(char);
            }

            return ByIndex.Count < countBefore;
        }
    }
}
