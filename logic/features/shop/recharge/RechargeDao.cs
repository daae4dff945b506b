using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The recharge ladders of the activity hub and of the merge celebration.</summary>
public sealed class RechargeDao()
    : RechargeStore<RechargeDao>(Command_RechargeData, Command_RechargeGetAward, EventId_RechargeData, EventId_RechargeGetAward)
{
    /// <summary>The activities of the hub. The two total ladders take turns.</summary>
    public const int Total = 4, Daily = 5, Continuous = 6, StrengthenStones = 7, AdvanceStones = 8, SecondTotal = 28;

    /// <inheritdoc cref="Total"/>
    public const int Monthly = (int)EnumSystemId.EveryMonthRecharge;

    /// <summary>The values of the first parameter of <see cref="SendRewardData"/>.</summary>
    public const int AskPage = 1, ClaimTier = 2;

    /// <summary>The number by which the ladder of an activity is asked for. The two total ladders share one.</summary>
    public static int PageOf(int activityId) => activityId switch
    {
        SecondTotal => PageOf(Total),
        >= Total and <= AdvanceStones => activityId - Total + 1,
        _ => activityId,
    };

    /// <summary>Asks for the page <paramref name="y"/>, which is a number of <see cref="PageOf"/>, or claims that tier.</summary>
    public void SendRewardData(int x, int y = 0)
    {
        if (x == AskPage) RequestPage(y);
        else if (x == ClaimTier) RequestTier(y);
    }

    /// <summary>Claims a tier.</summary>
    public void Claim(int tierId) => SendRewardData(ClaimTier, tierId);

    /// <summary>The time that an activity's ladder has left.</summary>
    public string GetCountDown(int x) => CountdownFormat.Default.Until(GetRechargeData(x)?.mFinishTime ?? 0);
}
