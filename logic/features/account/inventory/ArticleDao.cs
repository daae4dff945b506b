using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Everything that the player holds but gold and MP. Counts change when the server pushes them, never ahead of it.</summary>
public sealed class ArticleDao : BaseDao<ArticleDao>
{
    const int MaxGoodsMatches = 6;

    ArticleData mArticleData = new();

    /// <summary>Every article there is, in the order of the table.</summary>
    public IReadOnlyList<GMArticleInfo> ArticleConfigs => HotfixGameEntry.DataTable.All<GMArticleInfo>();

    /// <summary>Whether the form of an article offers to give some: a switch of the GM tools.</summary>
    public bool IsShowGiveArticle { get; set; }

    /// <summary>The diamonds held. What is assigned is added to them, on this side only.</summary>
    public double Diamond
    {
        get => GetArticleCount(ArticleType.Diamond);
        set
        {
            if (GetArticleItemDataByID(ArticleType.Diamond) is not { } diamonds) return;

            diamonds.mNum += value;
            Push(EventId_RefreshDiamond);
        }
    }

    /// <summary>The relic stone held, which outgrows a plain count.</summary>
    public BigNum GodEquipStone
    {
        get => GetArticleItemDataByID(ArticleType.GodEquipStone)?.NumString ?? BigNum.zero;
        set => GetArticleItemDataByID(ArticleType.GodEquipStone)?.NumString = value;
    }

    public override void InitData() => On<NetArray<ArticleItemData>>(Command_ArticleEditor, pushed => RecArticleEditor(pushed.Items));

    /// <summary>Takes the inventory of a login or a relive in place of the former one.</summary>
    public void InitData(ArticleData articleData) => mArticleData = articleData;

    public override void RstData() => mArticleData = new();

    /// <summary>The entry of an article, or null.</summary>
    public ArticleItemData? GetArticleItemDataByID(int id)
    {
        foreach (var item in mArticleData.ArticleItemDatas)
        {
            if (item.mID == id) return item;
        }

        return null;
    }

    /// <inheritdoc cref="GetArticleItemDataByID(int)"/>
    public ArticleItemData? GetArticleItemDataByID(ArticleType id) => GetArticleItemDataByID((int)id);

    public double GetArticleCount(int id) => GetArticleItemDataByID(id)?.mNum ?? 0;

    public double GetArticleCount(ArticleType id) => GetArticleCount((int)id);

    /// <summary>Whether so many are held. If not, <paramref name="showTips"/> tells the player so, and where to get more.</summary>
    public bool ItemIsEnough(int id, int num, bool showTips = true)
    {
        if (id < 1 || num < 0)
        {
            GMDebug.LogError($"ArticleDao.ItemIsEnough id or num is zero, id:{id}, num:{num}");
            return false;
        }

        if (GetArticleCount(id) >= num) return true;

        if (showTips) ShowShortage(id);
        return false;
    }

    /// <inheritdoc cref="ItemIsEnough(int, int, bool)"/>
    public bool ItemIsEnough(ArticleType id, int num, bool showTips = true) => ItemIsEnough((int)id, num, showTips);

    /// <inheritdoc cref="ItemIsEnough(int, int, bool)"/>
    public bool GodEquipStoneIsEnough(BigNum num, bool showTips = true)
    {
        if (GodEquipStone >= num) return true;

        if (showTips) ShowShortage((int)ArticleType.GodEquipStone);
        return false;
    }

    /// <summary>The article's row, or null.</summary>
    public GMArticleInfo? GetArticleInfo(int articleId) => HotfixGameEntry.DataTable.Find<GMArticleInfo>(articleId);

    /// <inheritdoc cref="GetArticleInfo(int)"/>
    public GMArticleInfo? GetArticleInfo(ArticleType articleId) => GetArticleInfo((int)articleId);

    /// <summary>The goods' row, or null.</summary>
    public GMGoodsInfo? GetGoodsInfo(int gid) => HotfixGameEntry.DataTable.Find<GMGoodsInfo>(gid);

    /// <summary>For the GM's search: the first few goods whose id contains these digits, the last of them first.</summary>
    public List<GMGoodsInfo> MatchGoodsInfosById(int goodsId) =>
        [.. HotfixGameEntry.DataTable.All<GMGoodsInfo>().Where(row => $"{row.Id}".Contains($"{goodsId}")).Take(MaxGoodsMatches).Reverse()];

    /// <summary>Asks the server for articles, which it grants to a GM only.</summary>
    public void ReqAddArticle(int sId, int num) => Send(Command_ArticleAdd, new NetArticleData(sId, num));

    void ShowShortage(int id)
    {
        if (HotfixGameEntry.DataTable.Find<GMRequireItemInfo>(id) is not null) UiManager.Instance.ShowForm(UIFormId.RequireItemForm, id);
        else UiManager.Instance.ShowTips(GetArticleInfo(id)?.Name is [_, ..] name ? $"{name}不足" : "材料不足");
    }

    void RecArticleEditor(IEnumerable<ArticleItemData> datas)
    {
        foreach (var pushed in datas)
        {
            // After a reconnect every count is pushed again, which is no gain for the tasks.
            var changesStone = pushed.mID == (int)ArticleType.GodEquipStone && pushed.NumString != GodEquipStone;
            if (GetArticleItemDataByID(pushed.mID) is { } held) Recount(held, pushed);
            else Append(pushed);

            if (changesStone) PushTaskEvent(TaskEvent.DustChanged, 1);
            Push(EventId_Article, ArticleEditor, pushed.mID);
        }

        GMDebug.Log("主动推送修改持有列表");
    }

    void Recount(ArticleItemData held, ArticleItemData pushed)
    {
        held.mNum = pushed.mNum;
        switch ((ArticleType)held.mID, held.Info?.MainType)
        {
            case (ArticleType.GodEquipStone, _):
                held.NumString = pushed.NumString;
                Push(EventId_RefreshGodEquip, userData: GodEquipStone);
                break;
            case (ArticleType.Diamond, _):
                Push(EventId_RefreshDiamond);
                break;
            case (ArticleType.MiniGamePoint, ArticleKind.ExchangeCurrency):
                Push(EventId_GameCenter, RefreshExchangeCurrency);
                break;
            case (_, ArticleKind.ExchangeCurrency):
                Push(EventId_FestivalExchange, RefreshExchangeCurrency, held.mID);
                break;
            case (_, ArticleKind.Ticket):
                Push(EventId_GameCenter, RefreshTicket);
                break;
        }
    }

    void Append(ArticleItemData item)
    {
        mArticleData.ArticleItemDatas.Add(item);
        if (item.Info?.MainType == ArticleKind.ExchangeCurrency) Push(EventId_FestivalExchange, RefreshExchangeCurrency, item.mID);
    }

    /// <summary>A GM's request for <paramref name="mNum"/> of article <paramref name="mId"/>.</summary>
    public sealed record NetArticleData(int mId, int mNum);
}
