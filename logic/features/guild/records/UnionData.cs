namespace Tavoro.Hotfix;

/// <summary>The player's own guild, and what the player has and has done in it.</summary>
public sealed class UnionData
{
    /// <summary>The <see cref="mUnionId"/> of a player without a guild.</summary>
    public const long NoGuild = -1;

    /// <summary>The values of <see cref="mStatus"/>.</summary>
    public const int Free = 0, Restricted = 1;

    public long mUnionId = NoGuild;
    public string? mUnionName;
    public string? mUnionDeclaration;
    public string? mAnnouncement;
    public int mChangeAnnouncement;

    /// <summary>A row of the table UnionTotemIconInfo.</summary>
    public int mTotem;

    /// <summary>The entity type of its altar; 0 for the first one.</summary>
    public int mTotemEntiyId;

    /// <summary>The join mode.</summary>
    public int mStatus;

    /// <summary>The level of the altar, which is that of the guild.</summary>
    public int mUnionAltarLevel;

    /// <summary>The experience gathered towards the next level.</summary>
    public int mAltarExc = 5;

    public int mUnionManNum;
    public List<UnionMembersData>? mUnionMemberList;

    /// <summary>The player's own position.</summary>
    public UnionPosition mUnionPos;

    /// <summary>What the player can spend in the guild's shop.</summary>
    public int mUnionContribution;

    /// <summary>The ids of the guilds that the player has applied to, or has left today.</summary>
    public List<string>? mUnionIdList;

    /// <summary>The player's donations of the day.</summary>
    public int mGoldDonateNum, mGodStoneDonateNum, mDiamondDonateNum;

    public List<Shopdata>? mShopPropList;

    /// <summary>The activity of the day: the player's, and the whole guild's.</summary>
    public int mActivity, mActivityMain;

    /// <summary>0 while no special boss is there.</summary>
    public int mSpecialBossId;

    /// <summary>The challenges left today.</summary>
    public int mBossNum, mSpecialBossNum;

    /// <summary>What all members together have dealt to the boss today.</summary>
    public long mBossHurt;

    public int mBossId;
    public int mBossType;
    public string? mBossTime;
    public int mVip;

    /// <summary>How often the player has made a donation of a kind today.</summary>
    public int DonationsOf(DonationKind kind) => kind switch
    {
        DonationKind.GodStone => mGodStoneDonateNum,
        DonationKind.Gold => mGoldDonateNum,
        _ => mDiamondDonateNum,
    };
}

/// <summary>One slot of the guild's shop.</summary>
public sealed class Shopdata
{
    /// <summary>The values of <see cref="mShopType"/>.</summary>
    public const int OnSale = 0, Sold = 1;

    /// <summary>A row of the table UnionShopInfo.</summary>
    public int mShopId;

    public int mShopType;
}
