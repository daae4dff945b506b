using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The reward pass: a season's ladder of points, with a second track of rewards for those who buy it.</summary>
public sealed partial class RewardDao : BaseDao<RewardDao>
{
    public const int Activity = 3;

    /// <summary>The values of the first parameter of <see cref="SendRewardData"/>.</summary>
    public const int AskPage = 1, Unlock = 2, ClaimTier = 3, TopUp = 4;

    /// <summary>Goes with the news of the page after a top-up.</summary>
    const int ToppedUp = 3;

    /// <summary>Null until the server has answered.</summary>
    public RewardFormData? RewardFormData { get; private set; }

    /// <summary>The tier that was claimed last, or <see cref="NetValue.Refused"/>.</summary>
    public int GetAwardId { get; private set; }

    List<RewardTaskData> Tiers => RewardFormData?.mRewardItemDataList ?? [];

    public override void InitData()
    {
        On(Command_RewardData, RecPage);
        On<NetIntValue>(Command_RewardUnLock, RecUnlock);
        On<RewardGetAwardData>(Command_RewardGetAward, RecAward);
        OnError(Command_RewardGetAward, () => GetAwardId = NetValue.Refused);
        On<NetIntValue>(Command_RewardAddedProgress, RecTopUp);
    }

    /// <summary>Takes a record, and tells nobody.</summary>
    public void InitData(RewardFormData? data) => RewardFormData = data;

    public override void RstData() => RewardFormData = null;

    /// <summary>Asks for the season, buys the advanced pass, claims the tier <paramref name="y"/>, or tops the points up.</summary>
    public void SendRewardData(int x, int y = 0)
    {
        switch (x)
        {
            case AskPage:
                GMDebug.Log("获取犒赏令页面数据");
                Query(Command_RewardData);
                break;
            case Unlock when RewardFormData is { } season:
                MallDao.Instance.BuyChargeGoods(season.mBuyId);
                break;
            case ClaimTier:
                Send(Command_RewardGetAward, new NetIntValue(y));
                break;
            case TopUp:
                Send(Command_RewardAddedProgress);
                break;
        }
    }

    /// <summary>Whether a tier is reached of which nothing has been claimed.</summary>
    public bool ShowTip() => Tiers.Exists(tier => tier.mAllowGetReward == PassTierState.Reached);

    void RecPage(ServerReply reply)
    {
        GMDebug.Log($"刷新犒赏令页面数据:{reply.Data}");
        InitData(Tool.DeSerialize<RewardFormData>(reply.Data));
        Push(EventId_RewardData);
    }

    void RecUnlock(NetIntValue reply)
    {
        GMDebug.Log(reply.Value == NetValue.Refused ? "解锁高级是失败" : "解锁高级成功");
        if (reply.Value == NetValue.Refused) return;

        UiManager.Instance.ShowTips("解锁高级奖励成功");
        RewardFormData?.mLock = 1;
        Push(EventId_RewardUnLock);
    }

    void RecAward(RewardGetAwardData reply)
    {
        GetAwardId = reply.mValue == NetValue.Refused ? NetValue.Refused : reply.mId;
        if (reply.mValue == NetValue.Refused) return;

        foreach (var tier in Tiers.Where(tier => tier.mId == reply.mId))
            tier.mAllowGetReward = RewardFormData!.IsAdvanced ? PassTierState.Claimed : PassTierState.AdvancedOwed;
        Push(EventId_RewardGetAward, userData: reply.mId);
    }

    void RecTopUp(NetIntValue reply)
    {
        GMDebug.Log($"收到玩家补充进度的回复：{reply.Value}");
        UiManager.Instance.ShowTips(reply.Value == NetValue.Refused ? "补充进度失败" : "补充进度成功");
        if (reply.Value == NetValue.Refused || RewardFormData is not { } season) return;

        GMDebug.Log("补充进度成功，刷新页面数据:");
        season.mExp = season.mMaxExp;
        Tiers.ForEach(tier => tier.mAllowGetReward = PassTierState.Claimed);
        Push(EventId_RewardAddedProgress);
        Push(EventId_RewardData, userData: ToppedUp);
    }
}
