using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tavoro;

/// <summary>An account's id, and the token that proves it to the server.</summary>
sealed class LocalAccount(string uid, string token)
{
    [JsonPropertyName("uid")] public string Uid { get; init; } = uid;
    [JsonPropertyName("token")] public string Token { get; init; } = token;
}

/// <summary>The accounts of one profile by name, in a file that only the user can read.</summary>
public sealed class LocalAccounts(string profileFolder)
{
    const int UidDigits = 24;
    const int TokenDigits = 64;

    static readonly TimeSpan TurnPatience = TimeSpan.FromSeconds(5);

    readonly string copyPath = Path.Combine(profileFolder, "accounts-copy.json");

    public string FilePath { get; } = Path.Combine(profileFolder, "accounts.json");

    /// <summary>The ids by which a server knows the accounts of these names.</summary>
    public HashSet<string> LoginIdsOf(IEnumerable<string> names) => [.. names.Select(name => TryOpen(name)?.Uid).OfType<string>()];

    /// <summary>As <see cref="Open"/>; null, with a line in the log, when the file cannot be used.</summary>
    internal LocalAccount? TryOpen(string name)
    {
        try { return Open(name); }
        catch (Exception exception) when (exception is JsonException || FileUtils.IsFileFailure(exception))
        {
            GMDebug.Error($"Nobody can sign in, because {FilePath} cannot be used: {exception.Message}");
            return null;
        }
    }

    /// <summary>The account of that name. A new one is on disk, with a copy, before it is handed out.</summary>
    /// <exception cref="JsonException">File and copy are damaged. They stay, for they hold the only keys to the player's roles.</exception>
    internal LocalAccount Open(string name)
    {
        // Two copies of the program that add an account each at the same moment would otherwise keep only one.
        using var turn = LockFile.Take(Path.ChangeExtension(FilePath, "lock"), TurnPatience);
        var accounts = Load();
        if (accounts.TryGetValue(name, out var known)) return known;

        var account = accounts[name] = new(RandomDigits(UidDigits), RandomDigits(TokenDigits));
        var text = FieldJson.Write(accounts);

        // The copy first: it must lack no account that the file has.
        Write(copyPath, text);
        Write(FilePath, text);
        return account;
    }

    static Dictionary<string, LocalAccount> Parse(string text)
    {
        var accounts = FieldJson.Read<Dictionary<string, LocalAccount>>(text) ?? throw new JsonException("It names no account.");
        var faulty = accounts.FirstOrDefault(entry => entry.Value is not { Uid.Length: > 0, Token.Length: > 0 }).Key;
        return faulty is null ? accounts : throw new JsonException($"'{faulty}' is incomplete.");
    }

    static void Write(string file, string text) => SafeFile.Write(file, Encoding.UTF8.GetBytes(text));

    Dictionary<string, LocalAccount> Load()
    {
        if (!File.Exists(FilePath) && !File.Exists(copyPath)) return [];

        var copy = File.Exists(copyPath) ? File.ReadAllText(copyPath) : "";
        try
        {
            var text = File.ReadAllText(FilePath);
            var accounts = Parse(text);
            if (copy != text) TryRenewCopy(text);
            return accounts;
        }
        catch (Exception damage) when (copy != "" && damage is JsonException or FileNotFoundException)
        {
            var accounts = Parse(copy);
            if (File.Exists(FilePath)) File.Move(FilePath, SafeFile.FreeNameBeside(FilePath, "damaged"));
            Write(FilePath, copy);
            GMDebug.LogWarning($"{FilePath} has been restored from its copy. {damage.Message}");
            return accounts;
        }
    }

    // Whoever has an account can play without one.
    void TryRenewCopy(string text)
    {
        try { Write(copyPath, text); }
        catch (Exception fault) when (FileUtils.IsFileFailure(fault)) { GMDebug.LogWarning($"{copyPath} is not renewed. {fault.Message}"); }
    }

    static string RandomDigits(int count) => RandomNumberGenerator.GetHexString(count, lowercase: true);
}
