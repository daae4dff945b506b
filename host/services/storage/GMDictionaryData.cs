using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>
/// Local flags and stamps that outlive a restart, kept as texts in one setting. Reading a missing key stores its default.
/// It is not emptied at log-out: a key that belongs to one player carries the player's id.
/// </summary>
public sealed class GMDictionaryData
{
    public const string SaveDataKey = "GMDictionaryData";

    static GMDictionaryData? instance;

    readonly Dictionary<string, GMDictionary> mDictionary = [];

    public static GMDictionaryData Instance => instance ??= Load();

    [JsonInclude, JsonPropertyName("mList")] internal List<GMDictionary> Entries { get; init; } = [];

    public GMDictionary? GetDictionary(string key) => mDictionary.GetValueOrDefault(key);

    public string GetValue(string key, string value)
    {
        if (GetDictionary(key) is { } entry) return entry.Value;

        AddData(new(key, value), isSave: true);
        return value;
    }

    public int GetInt(string key, int value = 0) => int.Parse(GetValue(key, value.ToString()));

    public long GetLong(string key, long value = 0) => long.Parse(GetValue(key, value.ToString()));

    public float GetFloat(string key, float value = 0) => float.Parse(GetValue(key, value.ToString()));

    public bool GetBool(string key, bool value = false) => GetInt(key, value ? 1 : 0) > 0;

    public void SetValue(string key, string value)
    {
        if (GetDictionary(key) is { } entry) entry.Value = value;
        else AddData(new(key, value), isSave: false);

        SaveData();
    }

    /// <summary>Stores a number, or with <paramref name="isAdd"/> adds it to the stored one.</summary>
    public void SetValue(string key, int value, bool isAdd = false) => SetValue(key, (isAdd ? GetInt(key) + value : value).ToString());

    public void SetValue(string key, long value) => SetValue(key, value.ToString());

    public void SetValue(string key, float value) => SetValue(key, value.ToString());

    public void SetValue(string key, bool value) => SetValue(key, value ? 1 : 0);

    /// <summary>Stores texts joined by commas.</summary>
    public void SetList(string key, List<string> list) => SetValue(key, string.Join(',', list));

    /// <summary>Appends an entry whose key is new.</summary>
    public void AddData(GMDictionary data, bool isSave)
    {
        mDictionary.Add(data.Key, data);
        Entries.Add(data);
        if (isSave) SaveData();
    }

    /// <summary>Hands the whole dictionary to the setting store.</summary>
    public void SaveData() => GameEntryBase.Setting.SetObject(SaveDataKey, this);

    public void CleanAllData()
    {
        Entries.Clear();
        mDictionary.Clear();
        SaveData();
    }

    /// <summary>Makes the next use read the settings again, which belong to one start of the host.</summary>
    internal static void Unload() => instance = null;

    static GMDictionaryData Load()
    {
        var data = GameEntryBase.Setting.GetObject<GMDictionaryData>(SaveDataKey) ?? new();
        data.IntDictionaryData();
        return data;
    }

    void IntDictionaryData()
    {
        foreach (var entry in Entries) mDictionary[entry.Key] = entry;
    }
}
