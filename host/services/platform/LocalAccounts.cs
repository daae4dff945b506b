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
    const int TurnAttempts = 500;

    static readonly TimeSpan TurnPause = TimeSpan.FromMilliseconds(10);

    readonly string path = Path.Combine(profileFolder, "accounts.json");

    /// <summary>The ids by which a server knows the accounts of these names.</summary>
    public HashSet<string> LoginIdsOf(IEnumerable<string> names) => [.. names.Select(name => TryOpen(name)?.Uid).OfType<string>()];

    /// <summary>As <see cref="Open"/>; null, with a line in the log, when the file cannot be used.</summary>
    internal LocalAccount? TryOpen(string name)
    {
        try { return Open(name); }
        catch (Exception exception) when (exception is JsonException || FileUtils.IsFileFailure(exception))
        {
            GMDebug.Error($"Nobody can sign in, because {path} cannot be used: {exception.Message}");
            return null;
        }
    }

    /// <summary>The account of that name. A new one is on disk before it is handed out.</summary>
    /// <exception cref="JsonException">The file is damaged. It is left alone, for it holds the only keys to the player's roles.</exception>
    internal LocalAccount Open(string name)
    {
        using var turn = WaitForTurn();
        var accounts = (File.Exists(path) ? FieldJson.Read<Dictionary<string, LocalAccount?>>(File.ReadAllText(path)) : null) ?? [];
        if (accounts.TryGetValue(name, out var known))
            return known is { Uid.Length: > 0, Token.Length: > 0 } ? known : throw new JsonException($"'{name}' is incomplete.");

        var account = accounts[name] = new(RandomDigits(UidDigits), RandomDigits(TokenDigits));
        SafeFile.Write(path, Encoding.UTF8.GetBytes(FieldJson.Write(accounts)));
        return account;
    }

    static string RandomDigits(int count) => RandomNumberGenerator.GetHexString(count, lowercase: true);

    /// <summary>Two copies of the program that add an account each at the same moment would otherwise keep only one.</summary>
    FileStream WaitForTurn()
    {
        for (var attempt = 1; ; attempt++)
        {
            try { return new(Path.ChangeExtension(path, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None); }
            catch (IOException) when (attempt < TurnAttempts) { Thread.Sleep(TurnPause); }
        }
    }
}
