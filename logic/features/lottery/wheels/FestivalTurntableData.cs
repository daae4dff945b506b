namespace Tavoro.Hotfix;

/// <summary>A prize wheel, the festival's or the world boss's.</summary>
public sealed class FestivalTurntableData
{
    /// <summary>The id of the activity.</summary>
    public int mId;

    /// <summary>A <see cref="FestivalType"/>.</summary>
    public int mFestivalType;

    /// <summary>Milliseconds since 1970.</summary>
    public long mFinishTime;

    /// <summary>The ring, clockwise from the top.</summary>
    public List<TurntableRewardData> mTurntableRewardList = [];

    /// <summary>The currencies of the festival's page: the ticket, diamonds, and what its exchange takes.</summary>
    public List<int> mArticleIdList = [];
}

/// <summary>A cell of a wheel.</summary>
public sealed class TurntableRewardData
{
    public int mPos;

    /// <summary>The prize; a rare one is precious.</summary>
    public MallRspData mMallRspData = new();

    /// <summary>How often a precious prize can still be won.</summary>
    public int mSurplusLottery;
}
