using System.Text.RegularExpressions;

namespace Tavoro;

/// <summary>Keeps session tokens, login tickets, account ids, order signatures and personal data out of the logs.</summary>
public static partial class Secrets
{
    const string Keys = "mSid|mUid|uid|userId|openid|mOpenId|mLoginId|mDeviceId|deviceId|mPassword|mToken|mSecretKey|orderSign|mOrderSign"
        + "|mDistinctId|mIdCard|mRealName|mMobile|mPhone";

    /// <summary>The text with asterisks for the value of every secret JSON member and ticket. It need not be well formed.</summary>
    public static string Mask(string text) => Ticket().Replace(SecretMember().Replace(text, "${key}\"***\""), "***");

    // The closing quote is optional, for a text that was cut off inside a secret.
    [GeneratedRegex($$"""(?<key>"(?:{{Keys}})"\s*:\s*)"(?:[^"\\]|\\.)+"?""", RegexOptions.IgnoreCase)]
    private static partial Regex SecretMember();

    // The login reply names each area's socket by an address whose query admits to the account.
    [GeneratedRegex("""(?<=[?&]ticket=)[^&"\s]+""")]
    private static partial Regex Ticket();
}
