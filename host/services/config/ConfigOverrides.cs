using System.Text.Json;

namespace Tavoro;

/// <summary>
/// What a player has set: "config.json" in the profile folder, and over it the environment, where "TestServerUrl" is
/// called TAVORO_TEST_SERVER_URL. A value that makes no sense is reported and counts as not set.
/// </summary>
public sealed class ConfigOverrides
{
    const string FileName = "config.json";

    static readonly JsonDocumentOptions HandWritten = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly string path;
    readonly Func<string, string?> environment;
    readonly Dictionary<string, string> file = new(StringComparer.OrdinalIgnoreCase);

    internal ConfigOverrides(string profileFolder, Func<string, string?> environment)
    {
        path = Path.Combine(profileFolder, FileName);
        this.environment = environment;
        if (File.Exists(path)) ReadFile();
    }

    /// <summary>The game server to play on instead of a local one, if the player has set one.</summary>
    public string? Server => BaseAddress(nameof(Server));

    /// <summary>The names of the local accounts to which the local server gives the GM right.</summary>
    public string[] GmAccounts =>
        Text(nameof(GmAccounts))?.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) ?? [];

    public static ConfigOverrides Read(string profileFolder) => new(profileFolder, Environment.GetEnvironmentVariable);

    internal string? Text(string key) => Find(key)?.Value;

    /// <summary>A code; an empty one is set too, and switches off what it opens.</summary>
    internal string? Code(string key) => Find(key, mayBeEmpty: true)?.Value;

    internal bool? Switch(string key)
    {
        if (Find(key) is not var (value, origin)) return null;
        if (value is "0" or "1") return value == "1";
        if (bool.TryParse(value, out var isOn)) return isOn;

        GMDebug.Error($"{origin} must be true or false; it is ignored");
        return null;
    }

    internal string? Address(string key)
    {
        if (Find(key) is not var (value, origin)) return null;
        if (Uri.TryCreate(value, UriKind.Absolute, out var address) && address.Scheme is "http" or "https") return address.AbsoluteUri;

        GMDebug.Error($"{origin} must be an http or https address; it is ignored");
        return null;
    }

    /// <summary>An address to which command names are appended.</summary>
    internal string? BaseAddress(string key) => Address(key) is { } address ? address.TrimEnd('/') + "/" : null;

    static string TextOf(JsonElement value) =>
        value.ValueKind == JsonValueKind.Array ? string.Join(',', value.EnumerateArray()) : value.ToString();

    (string Value, string Origin)? Find(string key, bool mayBeEmpty = false)
    {
        var variable = $"TAVORO_{JsonNamingPolicy.SnakeCaseUpper.ConvertName(key)}";
        if (environment(variable) is { } fromEnvironment && (mayBeEmpty || fromEnvironment != "")) return (fromEnvironment, variable);

        return file.GetValueOrDefault(key) is { } fromFile && (mayBeEmpty || fromFile != "") ? (fromFile, $"\"{key}\" in {path}") : null;
    }

    void ReadFile()
    {
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllText(path), HandWritten);
            if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("It must hold one JSON object.");

            foreach (var setting in document.RootElement.EnumerateObject()) file[setting.Name] = TextOf(setting.Value);
        }
        catch (Exception exception) when (exception is JsonException || FileUtils.IsFileFailure(exception))
        {
            GMDebug.Error($"{path} is ignored: {exception.Message}");
        }
    }
}
