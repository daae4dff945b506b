using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The welfare hall: which pages it has, the gifts for time online, the codes, the first seven days and the rebates.</summary>
public sealed partial class WelfareDao : SectionDao<WelfareDao, WelfareData>
{
    /// <summary>The value with which the server grants an online gift, and a tier of the diamond or stone rebate.</summary>
    public const int Granted = 1;

    Job? mTimer;

    public WelfareData WelfareData => Record;

    /// <summary>The seconds until the next online gift; 0 when none is ahead.</summary>
    public int NextRewardSecond => NextOnlineData is { } next ? next.mTarget - Record.mOnlineSecond : 0;

    WelfareOnlineItemData? NextOnlineData =>
        Record.mWelfareOnlineItemDatas.Find(gift => gift.State == ClaimState.Waiting && gift.mTarget >= Record.mOnlineSecond);

    public override void InitData()
    {
        On<WelfareData>(Command_WelfareRefreshData, RecAllData);
        On<WelfareOnLineData>(Command_WelfarePushOnlineData, time => Record.mOnlineSecond = time.mOnlineTime);
        On<RewardData>(Command_WelfareOnlineReward, RecOnlineReward);
        On<GetExchangeCode>(Command_WelfareExchangeCodeReward, RecExchangeCode);
        ListenForSevenDays();
        ListenForRebates();
    }

    public override void InitData(WelfareData? section)
    {
        base.InitData(section);
        PullSevenDayAllData();
        StartRebates();
        mTimer?.Cancel();
        mTimer = Timers.Every(Scope.Session, 1, TimeCount);
    }

    public override void RstData()
    {
        base.RstData();
        mTimer?.Cancel();
        WelfareSevenDaySignData = null;
        ForgetRebates();
    }

    /// <summary>The pages that the hall shows now, in the order of their tabs. The stone rebate is never among them.</summary>
    public List<WelfareNodeInfo> GetWelfareNodeInfo()
    {
        (bool IsShown, WelfareNodeInfo Page)[] pages =
        [
            (WelfareSevenDaySignData?.mIsOpen == ActivityItemData.Open, new(WelfareNodeInfo.SevenDays, EnumSystemId.WelfareForm6)),
            (true, new(WelfareNodeInfo.SignIn, EnumSystemId.WelfareForm1)),
            (IsRunning(WelfareNodeInfo.Strengthening), new(WelfareNodeInfo.Strengthening, EnumSystemId.WelfareForm7)),
            (IsRunning(WelfareNodeInfo.Diamonds), new(WelfareNodeInfo.Diamonds, EnumSystemId.WelfareForm3)),
            (true, new(WelfareNodeInfo.Online, EnumSystemId.WelfareForm2)),
            (TakesCodes(), new(WelfareNodeInfo.Codes, EnumSystemId.WelfareForm5)),
        ];
        return [.. pages.Where(entry => entry.IsShown).Select(entry => entry.Page)];
    }

    /// <summary>Asks for the whole record anew.</summary>
    public void RefreshWelfareData()
    {
        GMDebug.Error("前端主动获取福利大厅数据");
        Query(Command_WelfareRefreshData);
    }

    /// <summary>The online gift with this id, or null.</summary>
    public WelfareOnlineItemData? OnlineRewardData(int id) => Record.mWelfareOnlineItemDatas.Find(gift => gift.mId == id);

    /// <summary>Claims an online gift.</summary>
    public void OnlineReward(int id) => Claim(Command_WelfareOnlineReward, id);

    /// <summary>Redeems a code.</summary>
    public void ExchangeCodeReward(string code) => Send(Command_WelfareExchangeCodeReward, new NetStringValue(code));

    static bool IsRunning(int id) => ActivityDao.Instance.GetActivityState(id) is ActivityItemData.Open or ActivityItemData.OpenToBuyers;

    static bool TakesCodes()
    {
        if (Tool.IsReviewAreaId) return false;
        if (GameEntryBase.DataNode.TryGetData<int>(HostConstant.Config.GameTypeNode, out var gameType))
            return gameType != (int)GameTypeId.ALT_none_logo_AS;

        GMDebug.Error("获取游戏类型失败");
        return true;
    }

    void Claim(string command, int id) => Send(command, new NetIntValue(id));

    void TimeCount()
    {
        Record.mOnlineSecond++;
        foreach (var gift in Record.mWelfareOnlineItemDatas)
        {
            if (gift.State != ClaimState.Waiting || Record.mOnlineSecond <= gift.mTarget) continue;

            gift.mIsComplete = true;
            Push(EventId_WelfareOnline);
        }
    }

    void RecAllData(WelfareData record)
    {
        base.InitData(record);
        Push(EventId_WelfareRefreshAllData);
    }

    void RecOnlineReward(RewardData reply)
    {
        if (reply.mValue == Granted)
        {
            OnlineRewardData(reply.mId)?.mIsReward = true;
            GMDebug.Log("在线奖励领取成功");
        }
        Push(EventId_WelfareOnline);
    }

    void RecExchangeCode(GetExchangeCode reply)
    {
        Push(EventId_WelfareGetExchangeCode, userData: (int)reply.mResult);
        GMDebug.Log(reply.mValue == NetValue.Refused ? "领取奖励失败" : "领取奖励成功");
    }
}
