/*
 * Keeps the sign-in record, sends the queries and claims, and tells the pages of changes through
 * EventId_MergeServer, with a second value that tells a new record from a claimed day.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The seven days of the merge celebration's sign-in.</summary>
public sealed class MergeServerSigninDao : BaseDao<MergeServerSigninDao>
{
    /// <summary>Null until the server has answered.</summary>
    public WelfareSevenDaySignData? SigninData { get; private set; }

    public override void InitData()
    {
        On(Command_MergeServerSigninInfo, (ServerReply reply) => RecInfo(Tool.DeSerialize<WelfareSevenDaySignData>(reply.Data)));
        On<GetWelfareReward>(Command_MergeServerSigninGetReward, RecGetReward);
    }

    public override void RstData() => SigninData = null;

    public void ReqInfo() => Query(Command_MergeServerSigninInfo);

    /// <summary>Claims a day.</summary>
    public void ReqGetReward(int id)
    {
        // Days count from 1; a lower id is dropped without a message.
        if (id >= 1) Send(Command_MergeServerSigninGetReward, new NetIntValue(id));
    }

    void RecInfo(WelfareSevenDaySignData? value)
    {
        SigninData = value;
        Push(EventId_MergeServer, MergeServerSigninInfo);
    }

    void RecGetReward(GetWelfareReward value)
    {
        // A claim that was not granted leaves the record as it is and pushes nothing.
        if (!value.CheckGranted()) return;

        // Marks the day locally, before the push, so that listeners read the new state without
        // another query.
        SigninData?.Find(value.mId)?.mIsReward = ClaimState.Claimed;
        Push(EventId_MergeServer, MergeServerSigninGetReward, value.mId);
    }
}
