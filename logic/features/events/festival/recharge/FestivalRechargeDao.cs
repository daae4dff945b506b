using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The two recharge ladders of a festival.</summary>
public sealed class FestivalRechargeDao() : RechargeStore<FestivalRechargeDao>(
    Command_FestivalRechargeData, Command_FestivalRechargeGetAward, EventId_FestivalRechargeData, EventId_FestivalRechargeGetAward)
{
    /// <summary>The activities: the one counts yuan, the other the days on which enough was paid.</summary>
    public const int Total = 32, Daily = 33;

    /// <summary>Asks for the ladder of an activity.</summary>
    public void GetFestivalRechargeData(int activityId) => RequestPage(activityId);

    /// <summary>Claims a tier.</summary>
    public void GetFestivalRechargeAward(int tierId) => RequestTier(tierId);

    /// <summary>The festival of an activity; 0 until its ladder has arrived.</summary>
    public int GetFestivalType(int id) => GetRechargeData(id)?.mFestivalType ?? 0;
}
