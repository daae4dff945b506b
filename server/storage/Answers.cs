namespace Tavoro.Server;

/// <summary>
/// The frames that answered the latest requests of each role since its last login, so that a repeat is answered and not run again.
/// They are held in memory too: no command waits for the disk to find one.
/// </summary>
sealed class Answers
{
    public const string Schema =
        "CREATE TABLE IF NOT EXISTS answers (role INTEGER, request INTEGER, frames TEXT NOT NULL, PRIMARY KEY (role, request))";

    // A client repeats only what a broken link has left open, and it stands still until the link is back.
    const int KeptPerRole = 1000;

    // Compact JSON holds no line break.
    const char Separator = '\n';

    readonly Database database;
    readonly Dictionary<long, SortedList<int, string>> byRole = [];

    public Answers(Database database)
    {
        this.database = database;
        foreach (var row in database.Load("SELECT role, request, frames FROM answers")) Of(long.Parse(row[0]))[int.Parse(row[1])] = row[2];
    }

    public void Store(long roleId, int index, IEnumerable<string> frames)
    {
        var kept = Of(roleId);
        database.Write("INSERT INTO answers VALUES (?1, ?2, ?3)", roleId, index, kept[index] = string.Join(Separator, frames));
        for (; kept.Count > KeptPerRole; kept.RemoveAt(0))
            database.Write("DELETE FROM answers WHERE role = ?1 AND request = ?2", roleId, kept.GetKeyAtIndex(0));
    }

    public string[]? Find(long roleId, int index) => Of(roleId).GetValueOrDefault(index)?.Split(Separator);

    /// <summary>Whether a request is older than all that are kept, so that nobody can tell any more if it has run.</summary>
    public bool IsTooOld(long roleId, int index) => Of(roleId) is { Count: >= KeptPerRole } kept && index < kept.GetKeyAtIndex(0);

    public void Forget(long roleId)
    {
        byRole.Remove(roleId);
        database.Write("DELETE FROM answers WHERE role = ?1", roleId);
    }

    SortedList<int, string> Of(long roleId) => byRole.TryGetValue(roleId, out var kept) ? kept : byRole[roleId] = [];
}
