/*
 * Shows the shop's offers, the player's contribution and the time to the next hourly draw. OnOpen
 * draws the stored record, subscribes and then asks for a fresh one, whose arrival redraws
 * everything and sets the countdown again. When the countdown expires, the store is told to ask
 * once more.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Six offers for the player's contribution, which the server draws anew at each full hour.</summary>
public sealed class UnionShopForm(Node root) : UIBaseForm
{
    const int PaidRedraw = 1;

    static readonly CountdownFormat RefreshLine = new(CountdownStyle.MinutesAndSeconds, Ended: null, "刷新时间：{0}");

    readonly ItemList<(int Slot, Shopdata Offer)> ShopList = new(root.Find("Bg/ShopScroll"), cell => new UnionShopItem(cell));
    readonly Countdown RefreshShopDataTime = new(root.Find<Text>("Bg/TimeImg/Text"), RefreshLine);

    static UnionDao Store => UnionDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        CloseOnClick("CloseBtn");
        Node.OnClick("Bg/TimeImg/Refresh", ManualRefresh);
        RefreshShopDataTime.Expired = () => Store.AskAfterTurn(Scope);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        RefreshShopItem();
        Events.On(EventId_UnionData, RefreshShopItem);
        Store.UnionAllData();
    }

    static void ManualRefresh()
    {
        // Only sends the request; the offers change when a new record arrives.
        if (ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, UnionRules.RedrawPrice)) Store.RamdomShopId(PaidRedraw);
    }

    void RefreshShopItem()
    {
        // Index pairs each offer with its position from 0, which the row sends as the slot when
        // buying, so the list must not be sorted or filtered here. A missing list shows no offers.
        ShopList.Show((Store.mUnionData.mShopPropList ?? []).Index());
        Node.SetText("ContributionBg/ContributionTxt", $"{Store.mUnionData.mUnionContribution}");
        RefreshShopDataTime.Until(UnionDao.NextTurn(TimeSpan.MillisecondsPerHour));
    }
}
