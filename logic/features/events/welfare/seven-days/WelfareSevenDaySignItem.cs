namespace Tavoro.Hotfix;

/// <summary>One of seven days, in the welfare hall or at the merge celebration.</summary>
public sealed class WelfareSevenDaySignItem(Node node, bool isMergeServer) : GiftRow<WelfareSevenDaySignItemData>(node)
{
    /// <summary>Goods that mean nothing to a player whose test group has no membership.</summary>
    const int MembershipPoints = 257;

    protected override string Title => Data.Title;

    protected override ClaimState State => Data.mIsReward;

    protected override List<RewardData> Rewards
    {
        get
        {
            var rewards = Tool.GetRewards(Data.mReward);
            if (!UserDao.Instance.IsVipABTest() && rewards.Find(reward => reward.gid == MembershipPoints) is { } points)
                rewards.Remove(points);
            return rewards;
        }
    }

    protected override void OnGetReward()
    {
        if (isMergeServer) MergeServerSigninDao.Instance.ReqGetReward(Data.mId);
        else WelfareDao.Instance.SevenDaySignReward(Data.mId);
    }
}
