using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The festival's sign-in.</summary>
public sealed class FestivalSignInDao : BaseDao<FestivalSignInDao>
{
    public const int Activity = 100600;

    /// <summary>The values of the first parameter of <see cref="SendData"/>.</summary>
    public const int AskPage = 1, Claim = 2, MakeUp = 3;

    /// <summary>Null until the server has answered.</summary>
    public FestivalSignInData? FestivalSignInData { get; private set; }

    public override void InitData()
    {
        On<FestivalSignInData>(Command_FestivalSignInData, RecPage);
        On<FestivalSignInGetData>(Command_FestivalSignInGetReward, RecClaim);
        On<FestivalSignInGetData>(Command_FestivalSignInagain, RecMakeUp);
    }

    public override void Init() => SendData(AskPage);

    public override void RstData() => FestivalSignInData = null;

    /// <summary>Asks for the days, or claims the day <paramref name="y"/>, or makes up for it with diamonds.</summary>
    public void SendData(int x, int y = 0)
    {
        if (x == AskPage) Query(Command_FestivalSignInData);
        else if (x == Claim) Send(Command_FestivalSignInGetReward, new NetIntValue(y));
        else if (x == MakeUp) Send(Command_FestivalSignInagain, new NetIntValue(y));
    }

    /// <summary>The festival that is running; 0 when none is known.</summary>
    public int GetFestivalTypr() => FestivalSignInData?.mFestivalType ?? 0;

    void RecPage(FestivalSignInData page)
    {
        FestivalSignInData = page;
        Push(EventId_FestivalSignData);
    }

    void RecClaim(FestivalSignInGetData reply)
    {
        if (reply.mValue == NetValue.Refused) UiManager.Instance.ShowTips("节日登录奖励领取失败");
        else GMDebug.Log("节日登录奖励领取成功");
        TakeDay(reply);
    }

    void RecMakeUp(FestivalSignInGetData reply)
    {
        if (reply.mValue == FestivalSignInGetData.Done) UiManager.Instance.ShowTips("节日登录补签成功");
        else if (reply.mValue == NetValue.Refused) UiManager.Instance.ShowTips("节日登录补签失败");
        TakeDay(reply);
    }

    void TakeDay(FestivalSignInGetData reply)
    {
        var days = FestivalSignInData?.mFestivalSignInItemDataList;
        if (reply.mTaskData != null && days?.FindIndex(day => day.mId == reply.mId) is >= 0 and var place) days[place] = reply.mTaskData;
        Push(EventId_FestivalSignData);
    }
}
