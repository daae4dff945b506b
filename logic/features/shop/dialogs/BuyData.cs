namespace Tavoro.Hotfix;

/// <summary>What the <see cref="BuyForm"/> offers.</summary>
public sealed class BuyData
{
    /// <summary>Empty for the usual one.</summary>
    public string? title;

    public GMArticleInfo? buyArticle;

    /// <summary>How many one purchase gives.</summary>
    public int buyArticleCount;

    public GMArticleInfo? costArticle;
    public int cost;

    /// <summary>The place of an advert that may be watched instead; 0 for none.</summary>
    public int adId;

    /// <summary>The views left at that place.</summary>
    public int adCount;

    /// <summary>The purchases left, of <see cref="canBuyMax"/>.</summary>
    public int canBuyCount;

    public int canBuyMax;

    /// <summary>Makes the purchase.</summary>
    public Action? buyCallback;

    /// <summary>One of an article for diamonds, without an advert.</summary>
    public BuyData(string? title, int buyArticleId, int cost, int canBuyCount, int canBuyMax, Action? buyCallback) =>
        SetData(title, buyArticleId, 1, (int)ArticleType.Diamond, cost, 0, canBuyCount, canBuyMax, buyCallback);

    /// <summary>Describes any offer.</summary>
    public void SetData(
        string? title, int buyArticleId, int buyArticleCount, int costArticleId, int cost, int adId, int canBuyCount, int canBuyMax,
        Action? buyCallback)
    {
        this.title = title;
        this.buyArticleCount = buyArticleCount;
        this.cost = cost;
        this.buyCallback = buyCallback;
        buyArticle = ArticleDao.Instance.GetArticleInfo(buyArticleId);
        costArticle = ArticleDao.Instance.GetArticleInfo(costArticleId);
        (this.adId, adCount) = adId > 0 ? (adId, AdDao.Instance.GetLeftCount(adId)) : (0, 0);
        this.canBuyCount = canBuyCount;
        this.canBuyMax = canBuyMax;
    }
}
