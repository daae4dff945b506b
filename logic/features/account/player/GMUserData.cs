namespace Tavoro.Hotfix;

/// <summary>The player's own record, as a login or a relive brings it. Times are milliseconds since 1970.</summary>
public sealed class GMUserData : UserBaseData
{
    public float mMP;

    /// <summary>The hero's level.</summary>
    public int mRoleLevel;

    public int mReliveLevel;
    public int mReincarnationLevel;

    /// <summary>The mantissa of the gold when the record was sent; <see cref="UserDao.Money"/> is the gold now.</summary>
    public float mMoneyKey;

    public int mMoneyJingDu;

    /// <summary>The server's time when the record was sent: the client sets its clock by it.</summary>
    public long mLoginTime;

    public long mLastLoginTime;
    public List<MedalData> mMedalsDatas = [];
    public RoleAniPartData? mRoleAniPartData;

    /// <summary>When the player last left; 0 at the first login.</summary>
    public long mLastOfflineTime;

    /// <summary>The milliseconds of earlier absences whose earnings are still to be claimed.</summary>
    public long mUnclaimedTime;

    public bool mFirstRecharge;
    public long mGuildId;
    public int mKeynode;

    /// <summary>Whether the next change of name costs nothing.</summary>
    public bool mFreeRename;

    public bool mCloseButton;
    public string mServerAreaName = "";
}

/// <summary>One medal of the player.</summary>
public sealed class MedalData
{
    public int mId;
    public int mStatus;
}
