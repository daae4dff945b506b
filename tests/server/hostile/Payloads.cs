using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Makes the JSON of payloads from their type: plain ones, and those that differ from a plain one in a single place.</summary>
static class Payloads
{
    public const int Negative = -7777;

    /// <summary>How much larger than any honest payload the long texts and lists are.</summary>
    public const int Huge = 20_000;

    const int Deepest = 4;

    static readonly string[] Numbers =
        ["0", "-1", $"{Negative}", "987654", $"{int.MaxValue}", $"{int.MinValue}", $"{long.MaxValue}", $"{long.MinValue}", "3e38", "-3e38"];

    static readonly string[] Texts =
    [
        "", " ", $"{Negative}", "{0}{", "|", "<b>\n\0", "NaN", "1e2147483647", "-1e9", "99999999999999999999",
        new('字', Huge), $"1.{new string('0', Huge)}",
    ];

    /// <summary>A payload that has this number in every member, and one entry in every list.</summary>
    public static JsonNode? Filled(Type type, long number, int depth = 0) => ContractOf(type) switch
    {
        _ when depth > Deepest => null,
        { Kind: JsonTypeInfoKind.Object } contract => new JsonObject(Members(contract)
            .Select(member => KeyValuePair.Create(member.Name, Filled(member.PropertyType, number, depth + 1)))),
        { Kind: JsonTypeInfoKind.Enumerable } contract => new JsonArray(Filled(contract.ElementType!, number, depth + 1)),
        { Kind: JsonTypeInfoKind.Dictionary } contract =>
            new JsonObject { [$"{number}"] = Filled(contract.ElementType!, number, depth + 1) },
        { Type: var scalar } when scalar == typeof(string) => $"{number}",
        { Type: var scalar } when scalar == typeof(bool) => number != 0,
        _ => number,
    };

    /// <summary>The payload with each of the ids in each of its members in turn.</summary>
    public static IEnumerable<JsonNode?> Naming(Type type, JsonNode? payload, IEnumerable<long> ids) =>
        Vary(type, payload, (member, _) => ContractOf(member).Kind == JsonTypeInfoKind.None ? ids.Select(id => Filled(member, id)) : []);

    /// <summary>The payload with each of its members in turn missing, null, negative, huge, repeated or very long.</summary>
    public static IEnumerable<JsonNode?> Spoiled(Type type, JsonNode? payload) =>
        Vary(type, payload, (member, sound) => BadValues(member, sound).Append(null));

    static IEnumerable<JsonNode?> BadValues(Type type, JsonNode? sound) => sound switch
    {
        JsonObject record => record.Select(left => (JsonNode?)Without(record, left.Key)).Append(new JsonObject()),
        JsonArray list =>
        [
            new JsonArray(),
            new JsonArray(list[0]?.DeepClone(), list[0]?.DeepClone()),
            new JsonArray([.. Enumerable.Range(0, Huge / 5).Select(i => Filled(ContractOf(type).ElementType!, 700_000 + i))]),
        ],
        _ when type == typeof(string) => Texts.Select(text => (JsonNode?)text),
        _ when type == typeof(bool) => [true, false],
        _ => Numbers.Select(number => JsonNode.Parse(number)),
    };

    static IEnumerable<JsonNode?> Vary(Type type, JsonNode? node, Func<Type, JsonNode?, IEnumerable<JsonNode?>> instead)
    {
        var contract = ContractOf(type);
        var within = node switch
        {
            JsonObject record => record.SelectMany(member =>
                Vary(TypeOf(member.Key), member.Value, instead).Select(value => (JsonNode?)With(record, member.Key, value))),
            JsonArray list => Vary(contract.ElementType!, list[0], instead).Select(entry => (JsonNode?)new JsonArray(entry)),
            _ => [],
        };
        return instead(type, node).Concat(within);

        Type TypeOf(string name) => contract.ElementType ?? contract.Properties.First(member => member.Name == name).PropertyType;
    }

    static JsonObject Without(JsonObject record, string name) =>
        new(record.Where(member => member.Key != name).Select(member => KeyValuePair.Create(member.Key, member.Value?.DeepClone())));

    static JsonObject With(JsonObject record, string name, JsonNode? value)
    {
        var changed = Without(record, name);
        changed[name] = value;
        return changed;
    }

    // Not the outcome code, nor the key "value" of an older protocol: no handler reads them.
    static IEnumerable<JsonPropertyInfo> Members(JsonTypeInfo contract) =>
        contract.Properties.Where(member => member.Name is not (nameof(NetValue.mError) or nameof(NetIntValue.value)));

    static JsonTypeInfo ContractOf(Type type) => RecordJson.Options.GetTypeInfo(Nullable.GetUnderlyingType(type) ?? type);
}
