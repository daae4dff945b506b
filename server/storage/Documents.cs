using System.Text.Json;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// Every saved record as JSON, by kind and key. Work gets fresh objects read from those texts, and ends with
/// <see cref="Keep"/> or <see cref="Undo"/>: nothing needs to say what it changed, or how to take it back.
/// </summary>
sealed class Documents
{
    public const string Schema = "CREATE TABLE IF NOT EXISTS documents (kind TEXT, key TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, key))";

    // Shorter first, so that numbers ascend.
    static readonly Comparer<string> KeyOrder =
        Comparer<string>.Create((a, b) => a.Length != b.Length ? a.Length - b.Length : string.CompareOrdinal(a, b));

    readonly Database database;
    readonly Kinds kinds;
    readonly Dictionary<string, Dictionary<string, string>> textsByKind = [];

    // What the current work has been given; null stands for a record that it removed.
    readonly Dictionary<(string Kind, string Key), object?> open = [];

    public Documents(Database database, Kinds kinds)
    {
        (this.database, this.kinds) = (database, kinds);
        foreach (var row in database.Load("SELECT kind, key, json FROM documents")) Texts(row[0])[row[1]] = row[2];
    }

    public T? Find<T>(Key key) where T : class
    {
        var id = (Kind: KindOf<T>(), Key: key.Text);
        if (open.TryGetValue(id, out var record)) return (T?)record;
        if (!Texts(id.Kind).TryGetValue(id.Key, out var json)) return null;

        return (T?)(open[id] = JsonSerializer.Deserialize<T>(json, RecordJson.Options));
    }

    /// <summary>Adds or replaces a record; null removes it.</summary>
    public void Set<T>(Key key, T? record) where T : class => open[(KindOf<T>(), key.Text)] = record;

    public List<T> All<T>() where T : class
    {
        var kind = KindOf<T>();
        var keys = Texts(kind).Keys.Union(open.Keys.Where(id => id.Kind == kind).Select(id => id.Key)).Order(KeyOrder).ToList();
        return [.. keys.Select(key => Find<T>(key)).OfType<T>()];
    }

    /// <summary>Makes the changes final and hands them to the database. The objects given out so far are void afterwards.</summary>
    public void Keep()
    {
        // All are written before the first is kept: one that cannot be written must leave the others undone.
        var written = open.Select(entry => (entry.Key, Json: entry.Value is null ? null : Frames.Json(entry.Value))).ToList();
        open.Clear();
        foreach (var (id, json) in written)
        {
            if (json == Texts(id.Kind).GetValueOrDefault(id.Key)) continue;

            if (json is null) Delete(id);
            else Store(id, json);
        }
    }

    /// <summary>Forgets the changes since the last <see cref="Keep"/>.</summary>
    public void Undo() => open.Clear();

    string KindOf<T>() => kinds.NameOf(typeof(T));

    Dictionary<string, string> Texts(string kind) => textsByKind.TryGetValue(kind, out var texts) ? texts : textsByKind[kind] = [];

    void Store((string Kind, string Key) id, string json)
    {
        Texts(id.Kind)[id.Key] = json;
        database.Write("INSERT OR REPLACE INTO documents VALUES (?1, ?2, ?3)", id.Kind, id.Key, json);
    }

    void Delete((string Kind, string Key) id)
    {
        Texts(id.Kind).Remove(id.Key);
        database.Write("DELETE FROM documents WHERE kind = ?1 AND key = ?2", id.Kind, id.Key);
    }
}
