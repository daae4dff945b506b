namespace Tavoro.Hotfix;

/// <summary>One page of the mall.</summary>
public sealed class GiftPrizesData
{
    /// <summary>The mall types of the pages that are no gift pages.</summary>
    public const int BoxPage = 40205, DiamondPage = 40206;

    /// <summary>The tab of a page, and its red dot, have the mall type plus this.</summary>
    public const int TabOffset = 10;

    /// <summary>The advert places of the box page.</summary>
    public const int SpeedUpAdvert = 1018, RestockAdvert = 1019;

    public int mType;

    /// <summary>When the goods are renewed.</summary>
    public RefreshData mRefreshData = new();

    /// <summary>The client keeps them cheapest first.</summary>
    public List<PrizesData> mValue = [];

    /// <summary>On the box page, the adverts that speed up the free boxes.</summary>
    public RefreshData mFreeBoxRefreshData = new();

    public List<FreeBoxData> mFreeBoxData = [];
}

/// <summary>A renewal of a page, and the adverts that bring it about sooner.</summary>
public sealed class RefreshData
{
    /// <summary>The next one, in milliseconds of the server's clock; 0 or less for never.</summary>
    public long mTime;

    /// <summary>The adverts left.</summary>
    public int mNum;

    /// <summary>The adverts of a whole period.</summary>
    public int mMaxNum;

    public int mCost;
}

/// <summary>One of the boxes that fill up by themselves.</summary>
public sealed class FreeBoxData
{
    /// <summary>As <see cref="mStatus"/>.</summary>
    public const int Ready = 1;

    /// <summary>Its kind, from 1 to 3; a page has one of each.</summary>
    public int mType;

    /// <summary>Above 0 it can be opened.</summary>
    public int mStatus;

    /// <summary>When it is ready, in milliseconds of the server's clock.</summary>
    public long mOpenTimestamp;

    /// <summary>The seconds of a whole count-down.</summary>
    public int mOpenTime;
}
