/*
 * Fills a GiftRow from a tier of the strengthening rebate, and lets a claim through only once the
 * rebate is bought.
 */
namespace Tavoro.Hotfix;

/// <summary>A tier of the strengthening rebate.</summary>
public sealed class WelfareStrengthenRebateItem(Node node) : GiftRow<WelfareStrengthenRebateInfo>(node)
{
    /// <summary>
    /// The tier's id is also its row in the table; a missing row leaves the title empty.
    /// </summary>
    protected override string Title => HotfixGameEntry.DataTable.Find<GMActivityWelfareRebateInfo>(Data.mId)?.Name ?? "";

    protected override List<RewardData> Rewards => Tool.GetRewards(Data.mReward);

    protected override ClaimState State => Data.mIsReward;

    protected override void OnGetReward()
    {
        if (WelfareDao.Instance.WelfareStrengthenRebateData is { mIsBuy: true }) WelfareDao.Instance.StrengthenReward(Data.mId);
        else UiManager.Instance.ShowTips("请先进行返利投资");
    }
}
