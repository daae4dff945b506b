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

    /// <summary>The checksum of all this, since a key with another letter in it opens nothing. An account of an older file has none.</summary>
    [JsonPropertyName("sum")] public uint? Sum { get; set; }

    public bool IsWhole(string name) => Uid is [_, ..] && Token is [_, ..] && (Sum is null || Sum == SumUnder(name));

    public uint SumUnder(string name) => Crc32.Of(Encoding.UTF8.GetBytes($"{name} {Uid} {Token}"));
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
        var text = TextOf(accounts);

        // The copy first: it must lack no account that the file has.
        Write(copyPath, text);
        Write(FilePath, text);
        return account;
    }

    static Dictionary<string, LocalAccount> Parse(string text)
    {
        var accounts = FieldJson.Read<Dictionary<string, LocalAccount>>(text);
        if (accounts is not { Count: > 0 }) throw new JsonException("It names no account.");

        var faulty = accounts.FirstOrDefault(entry => entry.Value?.IsWhole(entry.Key) != true).Key;
        return faulty is null ? accounts : throw new JsonException($"'{faulty}' is incomplete or has changed.");
    }

    static string TextOf(Dictionary<string, LocalAccount> accounts)
    {
        foreach (var (name, account) in accounts) account.Sum = account.SumUnder(name);
        return FieldJson.Write(accounts);
    }

    static void Write(string file, string text) => SafeFile.Write(file, Encoding.UTF8.GetBytes(text));

    static void Add(Dictionary<string, LocalAccount> accounts, string file)
    {
        foreach (var (name, account) in Parse(File.ReadAllText(file)))
        {
            // Without checksums nobody can tell which of them is right.
            if (!accounts.TryAdd(name, account) && accounts[name].SumUnder(name) != account.SumUnder(name))
                throw new JsonException($"'{name}' is another account there.");
        }
    }

    /// <summary>The accounts of both files. One that is damaged, lost or behind is written anew.</summary>
    Dictionary<string, LocalAccount> Load()
    {
        Dictionary<string, LocalAccount> accounts = [];
        Dictionary<string, JsonException> damages = [];
        string[] files = [FilePath, copyPath];
        foreach (var file in files.Where(File.Exists))
        {
            try { Add(accounts, file); }
            catch (JsonException damage) { damages[file] = damage; }
        }

        if (accounts.Count == 0) return damages.Count == 0 ? accounts : throw damages.Values.First();

        var text = TextOf(accounts);
        foreach (var file in files) TryRenew(file, text, damages.GetValueOrDefault(file));
        return accounts;
    }

    // Whoever has an account can play without this.
    void TryRenew(string file, string text, JsonException? damage)
    {
        try
        {
            if (damage is null && File.Exists(file) && File.ReadAllText(file) == text) return;

            if (damage != null) File.Move(file, SafeFile.FreeNameBeside(FilePath, "damaged"));
            Write(file, text);
            if (damage != null) GMDebug.LogWarning($"{file} was damaged, and has been restored. {damage.Message}");
        }
        catch (Exception fault) when (FileUtils.IsFileFailure(fault)) { GMDebug.LogWarning($"{file} is not renewed. {fault.Message}"); }
    }

    static string RandomDigits(int count) => RandomNumberGenerator.GetHexString(count, lowercase: true);
}
