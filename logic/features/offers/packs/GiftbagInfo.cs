namespace Tavoro.Hotfix;

/// <summary>A gift pack that the player is offered for a while.</summary>
public sealed class GiftbagInfo
{
    /// <summary>As <see cref="mCurrencyType"/>; any other pack costs diamonds.</summary>
    public const int RealMoney = 0;

    /// <summary>Its row of PurchasePushGiftbagInfo, and the goods to order.</summary>
    public int mId;

    public int mCurrencyType;

    /// <summary>Its contents, as a reward text.</summary>
    public string? mReward;

    public int mOriginalPrice, mPrice;

    /// <summary>How often it may be bought; 0 shows no limit.</summary>
    public int mLimitBuy;

    /// <summary>In milliseconds of the server's clock.</summary>
    public long mEndTimestamp;
}

/// <summary>All packs on offer, in the order in which they came.</summary>
public sealed class PushGiftbagData
{
    public List<GiftbagInfo> mGiftbagInfos = [];
}

/// <summary>Names a pack that is no longer on offer.</summary>
public sealed class DelRecData : NetValue
{
    public int mId;
}
