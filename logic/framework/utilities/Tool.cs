using System.Text.Json;

namespace Tavoro.Hotfix;

/// <summary>Small tools that every feature uses: records to JSON and back, reward lists, price and time texts, random draws.</summary>
public static partial class Tool
{
    /// <summary>A new record filled from a JSON text; none for an empty text.</summary>
    /// <exception cref="JsonException">The text is not JSON of the record's shape.</exception>
    public static T? DeSerialize<T>(string? value) =>
        string.IsNullOrEmpty(value) ? default : JsonSerializer.Deserialize<T>(value, RecordJson.Options);

    /// <summary>The JSON text of a payload; the empty text for none.</summary>
    public static string Serialize(object? value) => value is null ? "" : JsonSerializer.Serialize(value, RecordJson.PayloadOptions);

    /// <summary>The rewards of a text such as [{"gid":1,"nums":5}], whose quotes may be doubled; an empty text holds none.</summary>
    public static List<RewardData> GetRewards(string? json) => DeSerialize<List<RewardData>>(json?.Replace("\"\"", "\"")) ?? [];
}
