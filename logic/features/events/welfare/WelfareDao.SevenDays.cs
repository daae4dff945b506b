using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The gifts of a role's first seven days.
public sealed partial class WelfareDao
{
    /// <summary>Null until the server has answered.</summary>
    public WelfareSevenDaySignData? WelfareSevenDaySignData { get; private set; }

    public void PullSevenDayAllData() => Query(Command_WelfareGetSevenDaySignInData);

    /// <summary>Claims a day.</summary>
    public void SevenDaySignReward(int id) => Claim(Command_WelfareSevenDaySignInReward, id);

    /// <summary>The day with this id, or for 0 the last one that can be claimed; null when there is none.</summary>
    public WelfareSevenDaySignItemData? GetCurrSignInData(int id) => id != 0
        ? WelfareSevenDaySignData?.Find(id)
        : WelfareSevenDaySignData?.mWelfareSevenDaySignItemDataList.FindLast(day => day.mIsReward == ClaimState.Claimable);

    void ListenForSevenDays()
    {
        On<WelfareSevenDaySignData>(Command_WelfareGetSevenDaySignInData, RecSevenDays);
        On<GetWelfareReward>(Command_WelfareSevenDaySignInReward, RecSevenDayReward);
    }

    void RecSevenDays(WelfareSevenDaySignData days)
    {
        WelfareSevenDaySignData = days;
        Push(EventId_WelfareRefreshSevenDaySignIn);
    }

    void RecSevenDayReward(GetWelfareReward reply)
    {
        if (!reply.CheckGranted()) return;

        WelfareSevenDaySignData?.Find(reply.mId)?.mIsReward = ClaimState.Claimed;
        Push(EventId_WelfareGetSevenDaySignIn, userData: reply.mId);
    }
}
