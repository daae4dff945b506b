namespace Tavoro.Hotfix;

/// <summary>A privilege card, as it stands for a player.</summary>
public sealed class VIPCardContentData
{
    /// <summary>The values of <see cref="mType"/>.</summary>
    public const int AttributeGroup = 1, AdvertGroup = 2;

    /// <summary>The values of <see cref="mPossess"/>.</summary>
    public const int NotOwned = 0, Owned = 1, Expired = 2;

    /// <summary>As <see cref="mAllowGetAward"/>.</summary>
    public const int AwardTaken = 1;

    /// <summary>The sum of the cards' red dots.</summary>
    public const int EntranceRedDot = 40100;

    /// <summary>A <see cref="VIPCardType"/>.</summary>
    public int mId;

    public int mType;

    /// <summary>As <see cref="PrizesData.mCostType"/>.</summary>
    public int mPriceType;

    public float mPrice, mOldPrice;
    public int mPossess;

    /// <summary>In milliseconds of the server's clock; a card that finishes at 0 or less never does.</summary>
    public long mBuyStartTime, mBuyFinishTime;

    /// <summary>0 while today's award is still to be claimed.</summary>
    public int mAllowGetAward;

    /// <summary>Reward texts: for the day of the purchase, and for each day after it.</summary>
    public string? mCurrDayAward, mEveryDayAward;

    public List<AttributeGainInfo> mAttributeGain = [];

    /// <summary>The goods to order, for a card that costs real money.</summary>
    public int mBuyId;

    /// <summary>The map level at which the player got it.</summary>
    public int mStartLevel;

    /// <summary>The red dot of a card; 0 for one that has none.</summary>
    public static int RedDotOf(int id) => (VIPCardType)id switch
    {
        VIPCardType.RechargeMonth => 40101,
        VIPCardType.RechargeSuperMonth => 40102,
        VIPCardType.RechargeLife => 40106,
        VIPCardType.AdvertisementMonth => 40103,
        _ => 0,
    };
}

/// <summary>A bonus of a card: a property and its amount.</summary>
public sealed record AttributeGainInfo(int pid, int values);

/// <summary>The cards of the group <paramref name="mId"/>.</summary>
public sealed record VIPCardData(int mId, List<VIPCardContentData> mVIPCardContentDataList);

/// <summary>The answer to a wish for a card that costs no real money; its value may be <see cref="NetValue.Refused"/>.</summary>
public sealed record BuyVIPCard(int mValue, int mId, long mStartTime, long mFinishTime, int mStartLevel);
