/*
 * Pairs a key with its text; GMDictionaryData lists and indexes the same object, so one Value
 * change reaches both.
 */
using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>One entry of the local dictionary.</summary>
public sealed class GMDictionary(string key, string value)
{
    public GMDictionary() : this("", "")
    {
    }

    [JsonPropertyName("mKey")] public string Key { get; set; } = key;
    [JsonPropertyName("mValue")] public string Value { get; set; } = value;
}
