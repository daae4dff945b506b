namespace Tavoro.Hotfix;

/// <summary>What the platform's login returns, and what the server is asked to verify.</summary>
public sealed class SdkLoginData
{
    /// <summary>The session token: a secret.</summary>
    public string? mSid;

    public string? mUid;
    public int mVersionCode;
}
