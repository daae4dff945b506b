namespace Tavoro.Hotfix;

/// <summary>The inventory, as a login or a relive brings it.</summary>
public sealed class ArticleData
{
    public bool mInit;
    public List<ArticleItemData>? mGoodsItemDatas;

    public bool Init => mInit;

    /// <summary>The held articles. A list that came empty gets an entry of count 0 for every article there is.</summary>
    public List<ArticleItemData> ArticleItemDatas => mGoodsItemDatas is [_, ..]
        ? mGoodsItemDatas
        : mGoodsItemDatas = [.. HotfixGameEntry.DataTable.All<GMArticleInfo>().Select(row => new ArticleItemData { mID = row.Id })];
}
