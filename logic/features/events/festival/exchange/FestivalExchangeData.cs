namespace Tavoro.Hotfix;

/// <summary>The state of one exchange activity. Times are milliseconds since 1970.</summary>
public sealed class FestivalExchangeData
{
    /// <summary>The id of the activity.</summary>
    public int mId;

    /// <summary>A <see cref="FestivalType"/>.</summary>
    public int mFestivalType;

    public long mFinishTimer;

    /// <summary>When its currencies stop dropping.</summary>
    public long mPropTimer;

    public List<ExchangeItemData> mFestivalExchangeItemDataList = [];

    /// <summary>Its currencies.</summary>
    public List<int> mArticleIdList = [];
}
