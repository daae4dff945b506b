namespace Tavoro.Hotfix;

/// <summary>How much of a festival's currency the player holds; its add button, if it has one, offers more.</summary>
public sealed class FestivalPropItem : ItemRender<PropData>
{
    public FestivalPropItem(Node node) : base(node)
    {
        if (node.TryFind("Button_Add") != null) node.OnClick("Button_Add", () => OfferPacks(Data));
    }

    /// <summary>Opens the packs of a currency, whose form belongs to the slot machine.</summary>
    public static void OfferPacks(PropData? currency)
    {
        if (currency != null) UiManager.Instance.ShowForm(UIFormId.SlotsGetLotteryNumberForm, currency);
    }

    public override void Update()
    {
        if (HotfixGameEntry.DataTable.Find<GMArticleInfo>(Data.ArticleId) is not { } article)
        {
            GMDebug.Log($"没有对应数据：{Data.ArticleId}");
            return;
        }

        Node.SetImage("Image_Icon", article.Icon);
        Node.SetText("Text_Number", new BigNum(HotfixGameEntry.Belongings.CountOf(article.Id)).Show(isCurrency: true));
    }

    /// <summary>Draws the amount anew if this is the article that has changed.</summary>
    public void RefreshData(int id)
    {
        if (id == Data?.ArticleId) Update();
    }
}
