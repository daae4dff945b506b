namespace Tavoro.Hotfix;

/// <summary>One entry of the goods that the server has delivered.</summary>
public sealed class MallRspData
{
    /// <summary>The values of <see cref="mType"/>, and of a goods row's type, that the client credits itself.</summary>
    public const int Gold = 0, PigAttack = 6, MP = 7;

    public int mId;
    public int mCount;

    /// <summary>Goods of any other type than those named above are held already when this arrives.</summary>
    public int mType;

    /// <summary>0 leaves it to the tables.</summary>
    public int mQuality;

    public int mLevel;

    /// <summary>The mantissa of an amount that is no count: of gold, or with <see cref="mCount"/> 0 of any goods.</summary>
    public float mKey;

    public int mJingDu;

    /// <summary>That amount as text, written by the client.</summary>
    public string? mMoneyCount;

    /// <summary>A row of the table GoodsInfo.</summary>
    public int mGoodsId;

    public bool mRare;

    /// <summary>Set by the props-delivery draw on the entries that it shows.</summary>
    public bool IsPropsDelivery;

    /// <summary>How much it is, as the popup shows it.</summary>
    public BigNum Amount => this switch
    {
        { mCount: 0, mKey: > 0 } => new(mKey, mJingDu),
        { mType: Gold } => StatedGold(),
        _ => mCount,
    };

    /// <summary>Makes it an entry of this amount, in place of its count.</summary>
    public void Restate(BigNum amount)
    {
        mCount = 0;
        mKey = amount.Key;
        mJingDu = amount.JingDu;
    }

    /// <summary>The gold that the entry itself names: as text, else as a big number, else as its count.</summary>
    public BigNum StatedGold() => this switch
    {
        { mMoneyCount: [_, ..] } => new BigNum(mMoneyCount),
        { mKey: > 0, mJingDu: > 0 } => new BigNum(mKey, mJingDu),
        _ => Math.Max(mCount, 0),
    };
}
