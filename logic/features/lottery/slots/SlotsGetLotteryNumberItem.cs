/*
 * Update writes a pack into the nodes of its row. A click on the button only opens a dialog; its
 * confirmation leads to Buy, which sends the pack's id if the check there passes.
 */
namespace Tavoro.Hotfix;

/// <summary>A pack of tickets or of a festival's currency, and its price.</summary>
sealed class SlotsGetLotteryNumberItem : ItemRender<GMSlotsLotteryDrawInfo>
{
    readonly UIGoodsItem goods;

    public SlotsGetLotteryNumberItem(Node node) : base(node)
    {
        goods = new(node.Find("UIGoodsItem"));
        node.OnClick("Button", OnBuyClick);
    }

    public override void Update()
    {
        Node.SetText("Number", $"{ArticleDao.Instance.GetArticleInfo(Data.PropId)?.Name}x{Data.LotteryNumber}");
        Node.SetActive("OldPrice", Data.NewPrice != Data.OldPrice);
        Node.SetText("OldPrice", $"原价:{Data.OldPrice}");
        Node.SetText("Button/Num", $"{Data.NewPrice}");
        var icon = Data.PriceType switch { 0 => PriceIcons.Diamond, 1 => PriceIcons.Gold, _ => PriceIcons.Money };
        Node.SetImage("Button/Icon", icon);
        // Only the first reward is shown, and the index needs Data.Reward to yield at least one.
        goods.SetData(new(Tool.GetRewards(Data.Reward)[0]));
    }

    static void Buy(GMSlotsLotteryDrawInfo pack)
    {
        if (ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, pack.NewPrice)) SlotsDao.Instance.SlotsSend(SlotsDao.BuyPack, pack.Id);
    }

    void OnBuyClick()
    {
        // Taken at the click, so that the dialog's text and the later purchase concern the same
        // pack even if the row is given other data meanwhile.
        var pack = Data;
        UiManager.Instance.ShowTipsForm(
            pack.TipsTitle, string.Format(pack.TipsContent, pack.NewPrice, pack.LotteryNumber), () => Buy(pack));
    }
}
