using System.Security.Cryptography;
using System.Text.Json.Serialization;

namespace Tavoro.Framework;

/// <summary>One resource of a release.</summary>
/// <param name="Name">Its path within the resources.</param>
/// <param name="Hash">The SHA-256 of its bytes, in lower-case hexadecimal.</param>
/// <param name="ZipLength">Its length as it travels.</param>
public sealed record ReleaseFile(string Name, long Length, string Hash, long ZipLength)
{
    const int ExtensionLength = 4;

    /// <summary>Files with one name but for their folders and their last four letters form a group.</summary>
    [JsonIgnore]
    public string GroupName => Path.GetFileName(Name) is { Length: >= ExtensionLength } file ? file[..^ExtensionLength] : "";

    /// <summary>Whether neither its name nor its hash can lead out of a folder.</summary>
    internal bool IsSound =>
        Hash is { Length: 2 * SHA256.HashSizeInBytes } && Hash.All(char.IsAsciiHexDigitLower) && Length >= 0 && ZipLength >= 0
        && Name?.Split('/').All(piece => piece is not ("" or "." or "..") && !piece.AsSpan().ContainsAny('\\', ':', '\0')) == true;

    /// <summary>The name under which the compressed form of so hashed bytes is served.</summary>
    public static string ZipNameOf(string hash) => $"{hash}.dat";

    public static string HashOf(Stream bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));
}
