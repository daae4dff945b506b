namespace Tavoro.Hotfix;

/// <summary>The running phase of the supply draw.</summary>
public sealed class PropsDeliveryData
{
    /// <summary>The number of the phase: the rows of the pool that have it as their type are featured.</summary>
    public int mActivityTime;

    /// <summary>When the next phase begins, in milliseconds since 1970.</summary>
    public long mFefreshTimer;

    /// <summary>Nothing has been drawn in this phase, so a single draw costs half.</summary>
    public bool mFirstLuckDraw;
}

/// <summary>The answer to a draw.</summary>
public sealed class PropsDeliveryRewardData
{
    /// <summary>As <see cref="mValue"/>; any other is a failure.</summary>
    public const int Done = 1;

    public int mValue;
    public int mNumber;
    public List<MallRspData> mReward = [];

    /// <inheritdoc cref="MallRspOrderData.mReceipt"/>
    public long mReceipt;
}
