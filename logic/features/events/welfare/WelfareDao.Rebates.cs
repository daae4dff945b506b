using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The rebates, by the numbers of the table ActivityWelfareRebateInfo.</summary>
public enum RebateKind { Diamonds = 1, Stones = 2, Strengthening = 3 }

// The three rebates: each is bought once, and pays back tier by tier.
public sealed partial class WelfareDao
{
    /// <summary>Why the diamond rebate is asked for: the player's visit puts out the dots that the login has lit.</summary>
    public const int AtLogin = 0, OnVisit = 1;

    /// <summary>Of the calls for the text of an ended count-down, one in so many asks the server again.</summary>
    const int CallsPerRequest = 10;

    static readonly CountdownFormat RebateTime = new(Ended: CountdownFormat.ClaimSoon);

    bool mStartLogin;
    int DiamondNum, strengthNum;

    /// <summary>Null until the server has answered.</summary>
    public WelfareDiamondsData? WelfareDiamondsData { get; private set; }

    /// <inheritdoc cref="WelfareDiamondsData"/>
    public WelfareStrengthenRebateData? WelfareStrengthenRebateData { get; private set; }

    static int HighestLevel => BattleDao.Instance.mBattleData.mMaxMapLevel;

    List<WelfareDiamondItemData> DiamondTiers => WelfareDiamondsData?.mWelfareDiamondItemDataList ?? [];

    /// <param name="type"><see cref="AtLogin"/> or <see cref="OnVisit"/>.</param>
    public void PullDiamondRebateData(int type)
    {
        if (type == OnVisit && !mStartLogin) SetInvitation(false, "进入钻石返利活动，清除前端主动添加的红点");
        Query(Command_WelfareGetDiamondsData);
    }

    public void PullStrengthenAllData()
    {
        GMDebug.Log("拉取强化返利数据");
        Query(Command_WelfareGetStrengthenData);
    }

    /// <summary>The tier of the diamond rebate with this id, or null.</summary>
    public WelfareDiamondItemData? DiamondRebateData(int id) => DiamondTiers.Find(tier => tier.mId == id);

    /// <summary>The tier of the stone rebate with this id, or null.</summary>
    public WelfareStoneItemData? StoneRebateData(int id) => Record.mStoneRebateItemDatas.Find(tier => tier.mId == id);

    /// <summary>Claims a tier of the diamond rebate.</summary>
    public void DiamondRebateReward(int id) => Claim(Command_WelfareDiamondReward, id);

    /// <summary>Claims a tier of the stone rebate.</summary>
    public void StoneRebateReward(int id) => Claim(Command_WelfareStoneReward, id);

    /// <summary>Claims a tier of the strengthening rebate.</summary>
    public void StrengthenReward(int id) => Claim(Command_WelfareStrengthenReward, id);

    /// <summary>The time that the diamond rebate has left; once that is up, it is asked for again.</summary>
    public string GetDiamondRewardTimer() =>
        TimeLeft(WelfareDiamondsData?.mFinishTime, ref DiamondNum, () => PullDiamondRebateData(OnVisit));

    /// <summary>The same for the strengthening rebate.</summary>
    public string GetStrengthTimer() => TimeLeft(WelfareStrengthenRebateData?.mFinishTimer, ref strengthNum, PullStrengthenAllData);

    /// <summary>True unless the first tier of the diamond rebate is known and has a number.</summary>
    public bool ShowCountDown() => DiamondTiers is not [{ mNum: >= 1 }, ..];

    /// <summary>Brings the tiers of the diamond rebate up to the highest map level.</summary>
    public void RefreshDiamondDatas()
    {
        foreach (var tier in DiamondTiers.Where(tier => tier.mTarget <= HighestLevel))
        {
            var wasWaiting = tier.State == ClaimState.Waiting;
            tier.mIsComplete = tier.mIsReward || WelfareDiamondsData!.mIsBuy;
            if (wasWaiting && tier.mIsComplete) Push(EventId_WelfareRebateDiamond, userData: tier.mId);
        }
    }

    static string TimeLeft(long? finish, ref int calls, Action askAgain)
    {
        if (finish is not { } end) return "";
        if (CountdownFormat.SecondsUntil(end) < 1 && calls++ % CallsPerRequest == 0) askAgain();
        return RebateTime.Until(end);
    }

    void ListenForRebates()
    {
        On<WelfareDiamondsData>(Command_WelfareGetDiamondsData, RecDiamonds);
        On<WelfareStrengthenRebateData>(Command_WelfareGetStrengthenData, RecStrengthening);
        On<RewardData>(Command_WelfareBuyRebateResult, RecPurchase);
        On<RewardData>(Command_WelfareDiamondReward, RecDiamondReward);
        On<GetWelfareReward>(Command_WelfareStrengthenReward, RecStrengthenReward);
        On<RewardData>(Command_WelfareStoneReward, RecStoneReward);
        OnError(Command_WelfareStoneReward, () => RecStoneReward(new()));
        Events.On(EventId_BattleMaxLevelUpdate, () => Push(EventId_WelfareRebateRefresh));
        Events.On(EventId_WelfareRebateRefresh, RefreshDiamondDatas);
        Events.On(EventId_WelfareRebateRefresh, RefreshStoneDatas);
    }

    void StartRebates()
    {
        if (IsRunning(WelfareNodeInfo.Diamonds)) PullDiamondRebateData(AtLogin);
        RefreshStoneDatas();
        if (IsRunning(WelfareNodeInfo.Strengthening)) PullStrengthenAllData();
    }

    void ForgetRebates()
    {
        WelfareDiamondsData = null;
        WelfareStrengthenRebateData = null;
        mStartLogin = false;
        strengthNum = 0;
    }

    void RefreshStoneDatas()
    {
        var reached = Record.mStoneRebateItemDatas.FindAll(tier => Record.mStoneRebate && tier.mTarget <= HighestLevel);
        reached.ForEach(tier => tier.mIsComplete = true);
        if (reached.Count > 0) Push(EventId_WelfareRebateStone);
    }

    /// <summary>Lights the dots that lead to the diamond rebate, or puts them out until the next login.</summary>
    void SetInvitation(bool isLit, string reason)
    {
        GMDebug.Log(reason);
        mStartLogin = !isLit;
        RedDotDao.Instance.RefreshGuideRedData(RedDotDao.DiamondTabCompanion, isLit ? 1 : 0);
        RedDotDao.Instance.RefreshGuideRedData(RedDotDao.WelfareCompanion, isLit ? 1 : 0);
    }

    void RecDiamonds(WelfareDiamondsData rebate)
    {
        WelfareDiamondsData = rebate;
        var isRunning = IsRunning(WelfareNodeInfo.Diamonds);
        if (!mStartLogin) SetInvitation(isRunning, isRunning ? "钻石返利活动开启，前端主动添加一个红点" : "钻石返利活动关闭，清除前端添加的红点信息");
        Push(EventId_WelfareRebateDiamond, userData: 0);
    }

    void RecStrengthening(WelfareStrengthenRebateData rebate)
    {
        WelfareStrengthenRebateData = rebate;
        RedDotDao.Instance.GetRedDotPointData();
        Push(EventId_WelfareRefreshStrengthen);
    }

    void RecPurchase(RewardData bought)
    {
        switch ((RebateKind)bought.mValue)
        {
            case RebateKind.Diamonds:
                WelfareDiamondsData?.mIsBuy = true;
                PullDiamondRebateData(OnVisit);
                break;
            case RebateKind.Stones:
                Record.mStoneRebate = true;
                break;
            case RebateKind.Strengthening:
                WelfareStrengthenRebateData?.mIsBuy = true;
                PullStrengthenAllData();
                break;
        }
        Push(EventId_WelfareBuyRebate, userData: bought.mValue);
    }

    void RecDiamondReward(RewardData reply)
    {
        GMDebug.Log(reply.mValue == Granted ? "钻石返利奖励领取成功" : "钻石返利奖励领取失败");
        if (reply.mValue != Granted || DiamondRebateData(reply.mId) is not { } tier) return;

        tier.mIsReward = true;
        Push(EventId_WelfareRebateDiamond, userData: tier.mId);
    }

    void RecStoneReward(RewardData reply)
    {
        if (reply.mValue == Granted) StoneRebateData(reply.mId)?.mIsReward = true;
        GMDebug.Log(reply.mValue == Granted ? "强化石返利奖励领取成功" : "强化石返利奖励领取失败");
        Push(EventId_WelfareRebateStone);
    }

    void RecStrengthenReward(GetWelfareReward reply)
    {
        if (!reply.CheckGranted()) return;

        WelfareStrengthenRebateData?.mWelfareStrengthenRebateInfoList.Find(tier => tier.mId == reply.mId)?.mIsReward = ClaimState.Claimed;
        Push(EventId_WelfareGetStrengthen, userData: reply.mId);
    }
}
