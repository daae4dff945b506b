namespace Tavoro.Hotfix;

/// <summary>A gift for time online. It is drawn as reached in the very second of its target, one before the store says so.</summary>
public sealed class WelfareOnlineItem(Node node) : GiftRow<WelfareOnlineItemData>(node, mark: "Mask")
{
    protected override string Title => $"在线{Data.mTarget / (float)TimeSpan.SecondsPerMinute}分钟奖励";

    protected override List<RewardData> Rewards => Tool.GetRewards(Data.mReward);

    protected override ClaimState State => Data.State;

    public override void Update()
    {
        Data.mIsComplete |= WelfareDao.Instance.WelfareData.mOnlineSecond >= Data.mTarget;
        base.Update();
    }

    protected override void OnGetReward() => WelfareDao.Instance.OnlineReward(Data.mId);
}
