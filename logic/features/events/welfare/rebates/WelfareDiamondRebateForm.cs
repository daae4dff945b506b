/*
 * Fits the store's diamond record to RebatePage, which does the drawing, the count-down and the
 * sale.
 */
namespace Tavoro.Hotfix;

/// <summary>The rebate that pays diamonds back as the player reaches map levels.</summary>
[ActivityPage("Activity/Welfare/DiamondNode", WelfareNodeInfo.Diamonds)]
public sealed class WelfareDiamondRebateForm(Node node) : RebatePage<WelfareDiamondItemData>(node, row => new WelfareDiamondRebateItem(row))
{
    /// <summary>
    /// While the store holds no record this is null, and the base shows no buy button, no tiers and
    /// no time.
    /// </summary>
    protected override Rebate? Current => Store.WelfareDiamondsData is { } data
        ? new(data.mBuyId, data.mPrice, data.mIsBuy, data.mFinishTime, data.mWelfareDiamondItemDataList)
        : null;

    protected override string TimeLeft => $"活动刷新时间：{Store.GetDiamondRewardTimer()}";

    protected override void Pull() => Store.PullDiamondRebateData(WelfareDao.OnVisit);

    protected override bool IsUnclaimed(WelfareDiamondItemData tier) => !tier.mIsReward;

    protected override void AddEvent()
    {
        // The base call keeps the redraw after a purchase and the timer that runs each second.
        base.AddEvent();
        Events.On(Constant.Notification.EventId_WelfareRebateDiamond, UpdateData);
    }
}
