using System.Text.Json;

namespace Tavoro.Engine;

/// <summary>Texts by key that outlive the process. The file is whole whenever the program dies, and only its user can read it.</summary>
public sealed class Preferences
{
    readonly string file;
    readonly Dictionary<string, string> values = [];
    bool changed;

    /// <summary>Reads the file. A broken one is put aside, and the store starts empty.</summary>
    public Preferences(string file)
    {
        this.file = file;
        if (!File.Exists(file)) return;
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(file));
            foreach (var entry in document.RootElement.EnumerateObject()) values[entry.Name] = entry.Value.ToString();
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} can't be read and is kept as {Path.GetFileName(file)}.broken; starting with defaults: {fault.Message}");
            Try("put aside", () => File.Move(file, file + ".broken", overwrite: true));
        }
    }

    public IReadOnlyCollection<string> Keys => values.Keys;

    /// <summary>The text under a key; null stands for none, and setting null removes it.</summary>
    public string? this[string key]
    {
        get => values.GetValueOrDefault(key);
        set
        {
            if (this[key] == value) return;
            if (value is null) values.Remove(key);
            else values[key] = value;
            changed = true;
        }
    }

    /// <summary>Writes what has changed. A failure is logged and answered with false; the next call tries again.</summary>
    public bool Save()
    {
        if (changed) changed = !Try("saved", () => SafeFile.Write(file, ToJson()));
        return !changed;
    }

    byte[] ToJson()
    {
        using var bytes = new MemoryStream();
        using (var json = new Utf8JsonWriter(bytes, new() { Indented = true }))
        {
            json.WriteStartObject();
            foreach (var (key, value) in values) json.WriteString(key, value);
            json.WriteEndObject();
        }
        return bytes.ToArray();
    }

    bool Try(string what, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file} can't be {what}: {fault.Message}");
            return false;
        }
    }
}
