using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The rebate that pays stones back as the player strengthens the gear.</summary>
[ActivityPage("Activity/Welfare/StrengthenRebateNode", WelfareNodeInfo.Strengthening)]
public sealed class WelfareStrengthenRebateForm(Node node)
    : RebatePage<WelfareStrengthenRebateInfo>(node, row => new WelfareStrengthenRebateItem(row))
{
    protected override Rebate? Current => Store.WelfareStrengthenRebateData is { } data
        ? new(data.mBuyId, data.mPrice, data.mIsBuy, data.mFinishTimer, data.mWelfareStrengthenRebateInfoList)
        : null;

    protected override string TimeLeft => $"活动剩余时间：{Store.GetStrengthTimer()}";

    protected override void Pull() => Store.PullStrengthenAllData();

    protected override bool IsUnclaimed(WelfareStrengthenRebateInfo tier) => tier.mIsReward != ClaimState.Claimed;

    protected override void AddEvent()
    {
        base.AddEvent();
        Events.On(EventId_WelfareRefreshStrengthen, UpdateData);
        Events.On(EventId_WelfareGetStrengthen, UpdateData);
    }
}

/// <summary>A tier of the strengthening rebate.</summary>
public sealed class WelfareStrengthenRebateItem(Node node) : GiftRow<WelfareStrengthenRebateInfo>(node)
{
    protected override string Title => HotfixGameEntry.DataTable.Find<GMActivityWelfareRebateInfo>(Data.mId)?.Name ?? "";

    protected override List<RewardData> Rewards => Tool.GetRewards(Data.mReward);

    protected override ClaimState State => Data.mIsReward;

    protected override void OnGetReward()
    {
        if (WelfareDao.Instance.WelfareStrengthenRebateData is { mIsBuy: true }) WelfareDao.Instance.StrengthenReward(Data.mId);
        else UiManager.Instance.ShowTips("请先进行返利投资");
    }
}
