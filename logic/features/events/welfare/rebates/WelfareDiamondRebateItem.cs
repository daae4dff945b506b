/*
 * Fills a GiftRow from a tier of map levels and sends its claim to the store.
 */
namespace Tavoro.Hotfix;

/// <summary>A tier of the diamond rebate.</summary>
public sealed class WelfareDiamondRebateItem(Node node) : GiftRow<WelfareDiamondItemData>(node)
{
    protected override string Title => $"冲关达到{Data.mTarget}层";

    protected override List<RewardData> Rewards => Tool.GetRewards(Data.mReward);

    protected override ClaimState State => Data.State;

    protected override void OnGetReward()
    {
        // Without a record that says the rebate is bought, the tap sends nothing and gives no tip.
        if (WelfareDao.Instance.WelfareDiamondsData is { mIsBuy: true }) WelfareDao.Instance.DiamondRebateReward(Data.mId);
    }
}
