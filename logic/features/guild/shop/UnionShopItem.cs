/*
 * Draws one offer from its table row and sends the purchase with both slot and row id. Whether it
 * can be bought follows from mShopType at each Update, while BuyShop locks the buttons ahead of
 * the answer.
 */
namespace Tavoro.Hotfix;

/// <summary>A slot of the guild's shop. A tap on the goods tells about them.</summary>
sealed class UnionShopItem : ItemRender<(int Slot, Shopdata Offer)>
{
    readonly Button UnionContribution;
    readonly SoldStamp stamp;

    public UnionShopItem(Node node) : base(node)
    {
        UnionContribution = node.OnClick("UnionContribution", BuyShop);
        stamp = new(node.Find("Sold"));
    }

    /// <summary>
    /// Looked up on each use, so it follows Data when the slot receives another offer.
    /// </summary>
    GMUnionShopInfo Row => HotfixGameEntry.DataTable.Row<GMUnionShopInfo>(Data.Offer.mShopId);

    /// <summary>
    /// Only the first reward of PropId is shown, so the row must yield at least one.
    /// </summary>
    RewardData ShopData => Tool.GetRewards(Row.PropId)[0];

    public override void Update()
    {
        var (goods, isOnSale) = (new UIGoodsData(ShopData), Data.Offer.mShopType == Shopdata.OnSale);
        Node.SetImage("Bg/Pop", goods.Icon);
        Node.SetQualityBorder("Bg/Border", goods.Quality);
        Node.SetText("Bg/Name", goods.Name);
        Node.SetText("Bg/PopNum/Text", $"x{goods.StringNum}");
        Node.SetText("UnionContribution/CostImg/Text (1)", $"{Row.PropCost}");
        Node.SetActive("UnionContribution/CostImg", isOnSale);
        Node.SetActive("UnionContribution/Sell", !isOnSale);
        Node.Find("Bg").Grey = !isOnSale;
        stamp.Show(Row.Id, !isOnSale);
        Enable(isOnSale);
    }

    protected override void OnClickButton() => UiManager.Instance.ShowGoodsInfoForm(ShopData.gid);

    void BuyShop()
    {
        if (UnionDao.Instance.mUnionData.mUnionContribution < Row.PropCost)
        {
            UiManager.Instance.ShowTips("公会贡献值不足");
            return;
        }

        UnionDao.Instance.BuyShop(Data.Slot, Row.Id);
        // Locked at once, so that a second tap cannot buy again before the answer; the next Update
        // sets the buttons by the record.
        Enable(false);
    }

    void Enable(bool isOnSale) => Node.Find<Button>("").Interactable = UnionContribution.Interactable = isOnSale;
}
