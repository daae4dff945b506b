namespace Tavoro.Hotfix;

/// <summary>Something for sale, as it stands for one player.</summary>
public sealed class PrizesData
{
    /// <summary>The values of <see cref="mCostType"/>.</summary>
    public const int Free = 0, RealMoney = 1, Diamonds = 2;

    /// <summary>As <see cref="mLimit"/>.</summary>
    public const int Unlimited = -1;

    const float WholePercent = 100;

    public int mId;

    /// <summary>The mall type of its page.</summary>
    public int mType;

    public List<RewardData> mPrizes = [];
    public string mName = "";
    public int mCostType;

    /// <summary>Yuan or diamonds, before the discount.</summary>
    public int mPrice;

    /// <summary>The percent of the price that is charged.</summary>
    public float mDiscount = WholePercent;

    /// <summary>The purchases left: 0 is sold out, and below 0 there is no limit.</summary>
    public int mLimit = Unlimited;

    public string mIcon = "";
    public string mDesc = "";

    /// <summary>The first purchase is still to come, and brings more.</summary>
    public bool mIsFirst;

    /// <summary>The product's id in an application store, if it has one.</summary>
    public string? mIosId;

    /// <summary>What is charged; setting it sets the price before the discount.</summary>
    public int Price { get => (int)MathF.Floor(mDiscount * mPrice / WholePercent); set => mPrice = value; }
}
