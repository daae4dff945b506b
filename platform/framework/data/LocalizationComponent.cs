namespace Tavoro.Framework;

/// <summary>The languages that a setting can name. Their numbers may be stored, so they never change.</summary>
public enum Language
{
    Unspecified = 0,
    ChineseSimplified = 8,
    ChineseTraditional = 9,
    English = 14,
    French = 18,
    German = 20,
    Japanese = 27,
    Korean = 28,
}

/// <summary>Holds the language that chooses between variants of a resource, and texts by key.</summary>
public sealed class LocalizationComponent
{
    readonly Dictionary<string, string> texts = [];

    public Language Language { get; set; }

    /// <summary>Adds the lines "key, tab, text" of a dictionary; '#' begins a remark. With a malformed line it adds none.</summary>
    public bool ParseData(string dictionary)
    {
        var entries = dictionary.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries)
            .Where(line => line[0] != '#').Select(line => line.Split('\t', 2)).ToList();
        if (entries.Exists(entry => entry.Length < 2)) return false;

        foreach (var entry in entries) texts[entry[0]] = entry[1];
        return true;
    }

    /// <summary>The text under a key, filled with the arguments; for an unknown key, the key itself.</summary>
    public string GetString(string key, params object?[] args) => texts.TryGetValue(key, out var text) ? string.Format(text, args) : key;
}
