using System.Text.Json;

namespace Tavoro.Framework;

/// <summary>Typed settings, one preference each. A stored text that does not fit the type asked for counts as absent.</summary>
public sealed class SettingComponent(Preferences preferences)
{
    public void RemoveSetting(string name) => preferences[name] = null;

    public bool GetBool(string name, bool defaultValue = false) => GetInt(name, defaultValue ? 1 : 0) != 0;

    public int GetInt(string name, int defaultValue = 0) => int.TryParse(preferences[name], out var value) ? value : defaultValue;

    public float GetFloat(string name, float defaultValue = 0) => float.TryParse(preferences[name], out var value) ? value : defaultValue;

    public string GetString(string name, string defaultValue = "") => preferences[name] ?? defaultValue;

    /// <summary>The stored object; a fresh one when there is no such setting, and none when the setting is empty.</summary>
    public T? GetObject<T>(string name) where T : class, new()
    {
        if (preferences[name] is not { } json) return new();

        try { return json.Length == 0 ? null : FieldJson.Read<T>(json); }
        catch (JsonException exception)
        {
            Log.Warning($"Setting '{name}' is no {typeof(T).Name} and starts afresh: {exception.Message}");
            return new();
        }
    }

    public void SetBool(string name, bool value) => SetInt(name, value ? 1 : 0);

    public void SetInt(string name, int value) => preferences[name] = value.ToString();

    public void SetFloat(string name, float value) => preferences[name] = value.ToString();

    public void SetString(string name, string? value) => preferences[name] = value ?? "";

    public void SetObject(string name, object value) => preferences[name] = FieldJson.Write(value);

    /// <summary>Writes the changes to disk at once; false when that failed.</summary>
    public bool Save() => preferences.Save();
}
