namespace Tavoro.Hotfix;

/// <summary>Whether a role may enter the game.</summary>
public enum EnumRoleStatus { Unknown, Normal, Ban, Abnormal }

/// <summary>The answer to an account's login: who it is, whether it may play, and where.</summary>
public sealed class LoginData
{
    public string? mLoginId;

    /// <summary>Decimal text; empty when the login failed.</summary>
    public string? mPlayerId;

    public string? mAreaId;
    public long mLastLoginTime;
    public List<AreaInfo> mAreaList = [];
    public EnumRoleStatus mStatus;

    /// <summary>The end of the ban, in milliseconds since 1970.</summary>
    public long mBanTime;

    /// <summary>Whether an appeal against the ban may still be sent.</summary>
    public bool mCanFeedback;

    public string? mHeadUrl;
    public string? mNickName;
    public bool mNewUser;

    /// <summary>Whether the installed package is too old; <see cref="mContents"/> says why and <see cref="mHttps"/> where to go.</summary>
    public bool mForceUpdate;

    public List<string>? mContents;
    public string? mHttps;

    /// <summary>Shown when the chosen area is under maintenance.</summary>
    public string? mUpdateNotice;

    /// <summary>The area that the server preselects, and later the chosen one; 0 for none.</summary>
    public int AreaID
    {
        get => string.IsNullOrEmpty(mAreaId) ? 0 : int.Parse(mAreaId);
        set => mAreaId = $"{value}";
    }

    /// <summary>An appeal against a ban.</summary>
    public sealed record BannedFeedbackData(string? mPlayerId, string? mContent);
}
