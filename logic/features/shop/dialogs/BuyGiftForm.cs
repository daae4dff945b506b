/*
 * Fills itself from the pack it is opened with and keeps only the pack's ActFunc, which the buy
 * button runs before the form closes. Opened without a BuyGiftFormArg, it closes at once.
 */
namespace Tavoro.Hotfix;

/// <summary>Shows what a gift pack holds and costs, before it is bought. Its data is a <see cref="BuyGiftFormArg"/>.</summary>
public sealed class BuyGiftForm(Node root) : UIBaseForm
{
    readonly ItemList<UIGoodsData> goods = new(root.Find("Main/List"), cell => new UIGoodsItem(cell, UIGoodsItem.GlowByQuality));
    readonly ScrollView scroll = root.Find<ScrollView>("Main/List");
    readonly Text limit = root.Find<Text>("Main/Limit");

    Action? buy;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        goods.ScrollList.HorizontalCenter = true;
        Node.OnClick("Main/Buttons/Buy", OnBuy);
        CloseOnClick("Main/Buttons/Cancel");
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (Link.DataOf<BuyGiftFormArg>(userData) is not { } pack)
        {
            CloseQuietly();
            return;
        }

        buy = pack.ActFunc;
        Node.SetText("CommonBg1/Bg/Title/Text", pack.BuyTitle);
        Node.SetText("Main/Price", pack.Price);
        // A negative limit hides the line, 0 reads as unlimited, and 3 reads as three purchases
        // left.
        limit.Node.Active = pack.BuyLimit >= 0;
        limit.Value = pack.BuyLimit > 0 ? $"可购买{pack.BuyLimit}次" : "无限购次数";
        var icons = UiManager.Instance.SortReward(pack.RewardList, isNormal: false);
        // Set before the icons are handed to the list, so that they are drawn with their names.
        foreach (var icon in icons) icon.ShowName = true;
        goods.ShowFromTop(icons);
        // Measured after the list is filled; it scrolls only if the icons are wider than the view.
        scroll.Horizontal = goods.ScrollList.ContentSize.X > goods.ScrollList.ViewPort.X;
    }

    void OnBuy()
    {
        buy?.Invoke();
        Close();
    }
}
