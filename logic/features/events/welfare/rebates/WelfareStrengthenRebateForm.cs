/*
 * Fits the store's strengthening record to RebatePage, which draws it, counts down and sells it.
 * Opening pulls the data, and the events redraw what the store then holds.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The rebate that pays stones back as the player strengthens the gear.</summary>
[ActivityPage("Activity/Welfare/StrengthenRebateNode", WelfareNodeInfo.Strengthening)]
public sealed class WelfareStrengthenRebateForm(Node node)
    : RebatePage<WelfareStrengthenRebateInfo>(node, row => new WelfareStrengthenRebateItem(row))
{
    /// <summary>
    /// It is built anew at each read, so a redraw sees the latest purchase flag and tiers.
    /// </summary>
    protected override Rebate? Current => Store.WelfareStrengthenRebateData is { } data
        ? new(data.mBuyId, data.mPrice, data.mIsBuy, data.mFinishTimer, data.mWelfareStrengthenRebateInfoList)
        : null;

    protected override string TimeLeft => $"活动剩余时间：{Store.GetStrengthTimer()}";

    protected override void Pull() => Store.PullStrengthenAllData();

    /// <summary>
    /// A tier that is not reached yet counts as unclaimed as well, so the scroll at opening may
    /// stop at it.
    /// </summary>
    protected override bool IsUnclaimed(WelfareStrengthenRebateInfo tier) => tier.mIsReward != ClaimState.Claimed;

    protected override void AddEvent()
    {
        base.AddEvent();
        Events.On(EventId_WelfareRefreshStrengthen, UpdateData);
        Events.On(EventId_WelfareGetStrengthen, UpdateData);
    }
}
