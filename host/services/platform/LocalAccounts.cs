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
sealed class LocalAccounts(string profileFolder)
{
    const int UidDigits = 24;
    const int TokenDigits = 64;

    public string FilePath { get; } = Path.Combine(profileFolder, "accounts.json");

    /// <summary>The account of that name. A new one is on disk before it is handed out.</summary>
    /// <exception cref="JsonException">The file is damaged. It is left alone, for it holds the only keys to the player's roles.</exception>
    public LocalAccount Open(string name)
    {
        var accounts = (File.Exists(FilePath) ? FieldJson.Read<Dictionary<string, LocalAccount?>>(File.ReadAllText(FilePath)) : null) ?? [];
        if (accounts.TryGetValue(name, out var known))
            return known is { Uid.Length: > 0, Token.Length: > 0 } ? known : throw new JsonException($"'{name}' is incomplete.");

        var account = accounts[name] = new(RandomDigits(UidDigits), RandomDigits(TokenDigits));
        SafeFile.Write(FilePath, Encoding.UTF8.GetBytes(FieldJson.Write(accounts)));
        return account;
    }

    static string RandomDigits(int count) => RandomNumberGenerator.GetHexString(count, lowercase: true);
}
