/*
 * Lists the packs together with their index from 0, by which each card picks its ground and heap,
 * and refreshes the list after a purchase without asking for the page.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of diamonds for real money.</summary>
sealed class MallDiamondForm(Node node) : ItemRender(node)
{
    readonly ItemList<(int Index, PrizesData Item)> mScrollList = new(node.Find("Scroll View"), cell => new MallDiamondItem(cell));

    public void SetData(GiftPrizesData data)
    {
        Node.Active = true;
        mScrollList.Show(data.mValue.Index());
    }

    protected override void OnEnable() => Events.On(EventId_GiftEvent, BuyGiftCharge, mScrollList.Refresh);
}
