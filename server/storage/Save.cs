using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The records of the file as texts, on their way from the version that wrote them to the present one.</summary>
sealed class Save
{
    /// <summary>A member that its type no longer has is an error: dropped in silence, it would be somebody's belongings.</summary>
    public static readonly JsonSerializerOptions Format =
        new(RecordJson.Options) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    readonly List<string> alterations = [];

    Save(Dictionary<(string Kind, string Key), string> texts) => Texts = texts;

    public Dictionary<(string Kind, string Key), string> Texts { get; }

    /// <summary>Reads, upgrades and checks the whole file. Only when all of it is sound is the upgrade written, as one change.</summary>
    /// <exception cref="SaveException">It holds a kind that nothing claims, or a record that cannot be read.</exception>
    public static Save Load(Database database, Kinds kinds)
    {
        var stored = database.Load("SELECT kind, key, json FROM documents").ToDictionary(row => (row[0], row[1]), row => row[2]);
        var save = new Save(new(stored));
        if ((save.Upgrade(database.Version) ?? save.Check(kinds)) is { } fault)
        {
            // Without checksums a changed byte shows only here. Such a file is older than this server, which knows all that was in it.
            var isOlder = database.Version < Upgrades.FirstWithChecksums;
            throw new SaveException(isOlder ? SaveFault.Damaged : SaveFault.OtherVersion, database.Path, fault);
        }

        if (database.Version < Upgrades.Version) save.Write(database, stored);
        return save;
    }

    /// <summary>Has a statement change the tables before any upgraded record is written.</summary>
    public void Alter(string sql) => alterations.Add(sql);

    /// <summary>The records of a kind, by key.</summary>
    public List<(string Key, JsonObject Record)> All(string kind) =>
        [.. Texts.Where(text => text.Key.Kind == kind).Select(text => (text.Key.Key, JsonNode.Parse(text.Value) as JsonObject ?? []))];

    public void Set(string kind, string key, JsonObject record) => Texts[(kind, key)] = record.ToJsonString(Format);

    /// <summary>Changes each record of a kind in place.</summary>
    public void Edit(string kind, Action<JsonObject> change)
    {
        foreach (var (key, record) in All(kind))
        {
            change(record);
            Set(kind, key, record);
        }
    }

    public void Rename(string kind, string newKind)
    {
        foreach (var id in Texts.Keys.Where(id => id.Kind == kind).ToList())
        {
            Texts[(newKind, id.Key)] = Texts[id];
            Texts.Remove(id);
        }
    }

    static string? FaultOf(Type type, (string Kind, string Key) id, string json)
    {
        try
        {
            return JsonSerializer.Deserialize(json, type, Format) is null ? throw new JsonException("It is null.") : null;
        }
        catch (JsonException exception)
        {
            return $"the record \"{id.Key}\" of the kind \"{id.Kind}\" cannot be read. {exception.Message}";
        }
    }

    string? Upgrade(int version)
    {
        foreach (var step in Upgrades.Steps.Skip(version))
        {
            try
            {
                step(this);
            }
            catch (Exception exception)
            {
                return $"the upgrade {step.Method.Name} has failed. {exception.Message}";
            }
        }

        return null;
    }

    // On all cores: the start of the game waits for this.
    string? Check(Kinds kinds) => Texts.AsParallel().AsOrdered()
        .Select(text => kinds.TypeOf(text.Key.Kind) is { } type
            ? FaultOf(type, text.Key, text.Value)
            : $"nothing claims the kind \"{text.Key.Kind}\".")
        .FirstOrDefault(fault => fault is not null);

    void Write(Database database, Dictionary<(string Kind, string Key), string> stored)
    {
        foreach (var sql in alterations) database.Write(sql);
        foreach (var (kind, key) in stored.Keys.Except(Texts.Keys)) database.Write(Documents.DeleteSql, kind, key);
        foreach (var (id, json) in Texts.Except(stored)) database.Write(Documents.StoreSql, id.Kind, id.Key, json);
        foreach (var sql in SaveFile.VersionSql(Upgrades.Version)) database.Write(sql);
        database.Save().GetAwaiter().GetResult();
    }
}
