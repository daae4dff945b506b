namespace Tavoro.Hotfix;

/// <summary>What others may know of a player. A list fills in no more than its head widget shows.</summary>
public sealed class HeroInfo : UserBaseData
{
    /// <summary>The values of <see cref="mIsFriend"/>.</summary>
    public const int Friend = 1, Stranger = 2, Applied = 3;

    public int mRoleLevel;

    /// <summary>The totem of the player's guild; below 1 for a player without a guild.</summary>
    public int mGuildIconId;

    public string? mGuildName;
    public int mMaxMapLevel;

    /// <summary>In milliseconds since 1970.</summary>
    public long mLastLoginTime;

    public int mGodEquipNum;

    /// <summary>The score in the league.</summary>
    public int mContest;

    public int mContestRanking;

    /// <summary>Whether this is the one who asked; the client sets it by the role id, whatever the server says.</summary>
    public bool mIsSelf;

    /// <summary>How the one who asked stands to this player.</summary>
    public int mIsFriend;

    /// <summary>The race of the pet that fights along; below 1 for none.</summary>
    public int mBattlePetId;

    public int mBattlePetRank;

    /// <summary>What the hero wears; without it no hero is drawn.</summary>
    public RoleAniPartData? mRoleAniPartData;

    /// <summary>What a list shows of a player.</summary>
    public static HeroInfo Of(long roleId, string name, int head, int frame, int badge) =>
        new() { mRoleId = roleId, mRoleName = name, mIconID = head, mFrame = frame, mMedal = badge };

    /// <inheritdoc cref="Of(long, string, int, int, int)"/>
    public static HeroInfo Of(UserBaseData player) => Of(player.mRoleId, player.mRoleName, player.mIconID, player.mFrame, player.mMedal);
}

/// <summary>The answer to the request for a profile.</summary>
public sealed class RspHeroData : NetValue
{
    public HeroInfo? HeroInfo;
}
