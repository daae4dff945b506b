using System.Text.Json;

namespace Tavoro.Server;

/// <summary>
/// Every saved record as JSON, by kind and key. Work gets fresh objects read from those texts, and ends with
/// <see cref="Keep"/> or <see cref="Undo"/>: nothing needs to say what it changed, or how to take it back.
/// </summary>
sealed class Documents
{
    public const string Schema = "CREATE TABLE documents (kind TEXT, key TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, key))";
    public const string StoreSql = "INSERT OR REPLACE INTO documents VALUES (?1, ?2, ?3, checksum(?1, ?2, ?3))";
    public const string DeleteSql = "DELETE FROM documents WHERE kind = ?1 AND key = ?2";

    // Shorter first, so that numbers ascend.
    static readonly Comparer<string> KeyOrder =
        Comparer<string>.Create((a, b) => a.Length != b.Length ? a.Length - b.Length : string.CompareOrdinal(a, b));

    readonly Database database;
    readonly Kinds kinds;
    readonly Dictionary<string, Dictionary<string, Document>> byKind = [];

    // What the current work has been given; null stands for a record that it removed.
    readonly Dictionary<(string Kind, string Key), object?> open = [];

    // How those of them began that are not worth saving unchanged.
    readonly Dictionary<(string Kind, string Key), string> drafts = [];

    public Documents(Database database, Kinds kinds)
    {
        (this.database, this.kinds) = (database, kinds);
        foreach (var (id, json) in Save.Load(database, kinds).Texts) Saved(id.Kind)[id.Key] = new(json);
    }

    /// <summary>Whether <see cref="Find"/> only peeks at present.</summary>
    public bool IsLooking { get; private set; }

    /// <summary>Rises whenever a record is handed out to be changed, or replaced.</summary>
    public long Uses { get; private set; }

    public T? Find<T>(Key key) where T : class
    {
        if (IsLooking) return Peek<T>(key);

        Uses++;
        var id = IdOf<T>(key);
        if (open.TryGetValue(id, out var record)) return (T?)record;
        return Saved(id.Kind).TryGetValue(id.Key, out var document) ? (T?)(open[id] = document.Read<T>()) : null;
    }

    /// <summary>A record that must not be changed: it is parsed once for all who peek, and never written.</summary>
    public T? Peek<T>(Key key) where T : class
    {
        var id = IdOf<T>(key);
        return open.TryGetValue(id, out var record) ? (T?)record : Saved(id.Kind).GetValueOrDefault(id.Key)?.Shared<T>();
    }

    /// <summary>Runs work with <see cref="IsLooking"/> on or off.</summary>
    public T Within<T>(bool looking, Func<T> work)
    {
        var before = IsLooking;
        IsLooking = looking;
        try
        {
            return work();
        }
        finally
        {
            IsLooking = before;
        }
    }

    /// <summary>Adds or replaces a record; null removes it.</summary>
    public void Set<T>(Key key, T? record) where T : class
    {
        Uses++;
        open[IdOf<T>(key)] = record;
        drafts.Remove(IdOf<T>(key));
    }

    /// <summary>Adds a record that is saved only if it is changed.</summary>
    public T Draft<T>(Key key, T record) where T : class
    {
        Set(key, record);
        drafts[IdOf<T>(key)] = Write(record)!;
        return record;
    }

    public List<T> All<T>() where T : class
    {
        var kind = kinds.NameOf(typeof(T));
        var keys = Saved(kind).Keys.Union(open.Keys.Where(id => id.Kind == kind).Select(id => id.Key)).Order(KeyOrder).ToList();
        return [.. keys.Select(key => Find<T>(key)).OfType<T>()];
    }

    /// <summary>The records that the current work has changed so far.</summary>
    public List<Change> Changes() =>
    [
        .. from entry in open
           let before = Saved(entry.Key.Kind).GetValueOrDefault(entry.Key.Key)?.Json
           let after = Write(entry.Value)
           where after != (before ?? drafts.GetValueOrDefault(entry.Key))
           select new Change(entry.Key.Kind, entry.Key.Key, before, after),
    ];

    /// <summary>Makes the changes final and hands them to the database. The objects given out so far are void afterwards.</summary>
    public void Keep()
    {
        // All are written before the first is kept: one that cannot be written must leave the others undone.
        Changes().ForEach(Apply);
        Undo();
    }

    /// <summary>Forgets the changes since the last <see cref="Keep"/>.</summary>
    public void Undo()
    {
        open.Clear();
        drafts.Clear();
    }

    static string? Write(object? record) => record is null ? null : JsonSerializer.Serialize(record, Save.Format);

    (string Kind, string Key) IdOf<T>(Key key) => (kinds.NameOf(typeof(T)), key.Text);

    Dictionary<string, Document> Saved(string kind) => byKind.TryGetValue(kind, out var documents) ? documents : byKind[kind] = [];

    void Apply(Change change)
    {
        if (change.After is null)
        {
            Saved(change.Kind).Remove(change.Key);
            database.Write(DeleteSql, change.Kind, change.Key);
        }
        else
        {
            Saved(change.Kind)[change.Key] = new(change.After);
            database.Write(StoreSql, change.Kind, change.Key, change.After);
        }
    }

    /// <summary>The JSON of a record as it is saved and as it has become; null where there is none.</summary>
    public sealed record Change(string Kind, string Key, string? Before, string? After);

    sealed class Document(string json)
    {
        object? shared;

        public string Json => json;

        public T? Read<T>() => JsonSerializer.Deserialize<T>(json, Save.Format);

        public T? Shared<T>() => (T?)(shared ??= Read<T>());
    }
}
