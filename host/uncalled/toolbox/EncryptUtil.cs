using System.Security.Cryptography;
using System.Text;

namespace Tavoro;

/// <summary>
/// AES in ECB mode over texts, as Base64, with a key of 16, 24 or 32 bytes. An exchange format, and no way to keep a secret:
/// equal blocks look equal. No message of the game is enciphered with it.
/// </summary>
public static class EncryptUtil
{
    /// <summary>The enciphered text; null for none.</summary>
    public static string? AesEncrypt(string? str, string key)
    {
        if (string.IsNullOrEmpty(str)) return null;

        using var aes = CreateCipher(key);
        return Convert.ToBase64String(aes.EncryptEcb(Encoding.UTF8.GetBytes(str), PaddingMode.PKCS7));
    }

    /// <summary>The inverse of <see cref="AesEncrypt"/>.</summary>
    public static string? AesDecrypt(string? str, string key)
    {
        if (string.IsNullOrEmpty(str)) return null;

        using var aes = CreateCipher(key);
        return Encoding.UTF8.GetString(aes.DecryptEcb(Convert.FromBase64String(str), PaddingMode.PKCS7));
    }

    static Aes CreateCipher(string key)
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return aes;
    }
}
