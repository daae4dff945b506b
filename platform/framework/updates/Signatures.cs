using System.Security.Cryptography;

namespace Tavoro.Framework;

/// <summary>ECDSA over SHA-256, in DER form. A public key is the Base64 of its SubjectPublicKeyInfo.</summary>
public static class Signatures
{
    public static byte[] Sign(ReadOnlySpan<byte> data, ECDsa key) =>
        key.SignData(data, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);

    public static string PublicKeyOf(ECDsa key) => Convert.ToBase64String(key.ExportSubjectPublicKeyInfo());

    public static bool IsPublicKey(string text)
    {
        using var key = Import(text);
        return key != null;
    }

    /// <summary>False also without a signature, and for a text that is no key.</summary>
    public static bool IsValid(ReadOnlySpan<byte> data, byte[]? signature, string publicKey)
    {
        using var key = Import(publicKey);
        return signature != null && key != null
            && key.VerifyData(data, signature, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);
    }

    static ECDsa? Import(string publicKey)
    {
        var key = ECDsa.Create();
        try
        {
            key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKey), out _);
            return key;
        }
        catch (Exception fault) when (fault is FormatException or CryptographicException)
        {
            key.Dispose();
            return null;
        }
    }
}
