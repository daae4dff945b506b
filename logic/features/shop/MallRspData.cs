namespace Tavoro.Hotfix;

/// <summary>One entry of the goods that the server has delivered.</summary>
public sealed class MallRspData
{
    public int mId;
    public int mCount;

    /// <summary>0 gold, 6 the flying pig's attack, 7 MP; anything else is held already when this arrives.</summary>
    public int mType;

    /// <summary>0 leaves it to the tables.</summary>
    public int mQuality;

    public int mLevel;

    /// <summary>The mantissa of an amount of gold.</summary>
    public float mKey;

    public int mJingDu;

    /// <summary>That amount as text, written by the client.</summary>
    public string? mMoneyCount;

    /// <summary>A row of the table GoodsInfo.</summary>
    public int mGoodsId;

    public bool mRare;

    /// <summary>Set by the props-delivery draw on the entries that it shows.</summary>
    public bool IsPropsDelivery;
}
