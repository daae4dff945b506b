using System.Security.Cryptography;
using System.Text.Json;

namespace Tavoro.Framework;

/// <summary>All that one release of the resources holds. Its file is a line with the signature, then the signed JSON.</summary>
/// <param name="GameVersion">The version of the program that it was made for.</param>
/// <param name="BuiltAgainst">The hash of that program's public members. A program with others passes the release over.</param>
/// <param name="Version">Rises with each release.</param>
public sealed record ReleaseList(string GameVersion, string BuiltAgainst, int Version, IReadOnlyList<ReleaseFile> Files)
{
    /// <summary>No list is longer, compressed or not.</summary>
    public const int MostBytes = 16 << 20;

    /// <exception cref="InvalidDataException">The key has not signed these bytes, or a file would lie outside the resources.</exception>
    public static ReleaseList Read(ReadOnlySpan<byte> signed, string publicKey)
    {
        var lineEnd = Math.Max(0, signed.IndexOf((byte)'\n'));
        var json = signed[Math.Min(lineEnd + 1, signed.Length)..];
        try
        {
            if (!Signatures.IsValid(json, Convert.FromHexString(signed[..lineEnd]), publicKey))
                throw new InvalidDataException("The version list has no valid signature");

            if (JsonSerializer.Deserialize<ReleaseList>(json) is not { Files: not null } list)
                throw new InvalidDataException("The version list names no files");
            if (list.Files.FirstOrDefault(file => !file.IsSound) is { } unsound)
                throw new InvalidDataException($"The version list names '{unsound.Name}', which can be no resource");
            return list;
        }
        catch (Exception fault) when (fault is FormatException or JsonException)
        {
            throw new InvalidDataException($"The version list can not be read: {fault.Message}", fault);
        }
    }

    public byte[] Sign(ECDsa key)
    {
        var json = JsonSerializer.SerializeToUtf8Bytes(this);
        return [.. Convert.ToHexString(Signatures.Sign(json, key)).Select(digit => (byte)digit), (byte)'\n', .. json];
    }
}
