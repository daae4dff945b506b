namespace Tavoro.Server;

/// <summary>The frames that answered each request of a role since its last login, so that a repeat is answered and not run again.</summary>
sealed class Answers(Database database)
{
    public const string Schema =
        "CREATE TABLE IF NOT EXISTS answers (role INTEGER, request INTEGER, frames TEXT NOT NULL, PRIMARY KEY (role, request))";

    // Compact JSON holds no line break.
    const char Separator = '\n';

    public void Store(long roleId, int index, IEnumerable<string> frames) =>
        database.Write("INSERT OR REPLACE INTO answers VALUES (?1, ?2, ?3)", roleId, index, string.Join(Separator, frames));

    public string[]? Find(long roleId, int index) =>
        database.Read("SELECT frames FROM answers WHERE role = ?1 AND request = ?2", roleId, index) is [[var frames]]
            ? frames.Split(Separator)
            : null;

    public void Forget(long roleId) => database.Write("DELETE FROM answers WHERE role = ?1", roleId);
}
