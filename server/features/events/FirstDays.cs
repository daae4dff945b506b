namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The gifts for the first seven days on which a role plays. The activity ends with the last claim.</summary>
static class FirstDays
{
    const int Activity = WelfareNodeInfo.SevenDays;

    [Command(Command_WelfareGetSevenDaySignInData, ReadOnly = true)]
    static WelfareSevenDaySignData Show(Player player)
    {
        var week = Week(player);
        return week.Describe(isOpen: !week.IsAllClaimed && Calendar.Window(player, Activity) != null);
    }

    [Command(Command_WelfareSevenDaySignInReward)]
    static GetWelfareReward Claim(Player player, NetIntValue day)
    {
        Calendar.Demand(player, Activity);
        var week = Week(player);
        var reply = week.Claim(day.Value);
        if (!week.IsAllClaimed) return reply;

        // The hall lists its tabs from this record when it hears of the end.
        player.Push(Command_WelfareGetSevenDaySignInData, Show(player));
        Calendar.Finish(player, Activity);
        return reply;
    }

    [On]
    static void Tell(Player player, EventsStale _) => player.Push(Command_WelfareGetSevenDaySignInData, Show(player));

    [On]
    static void Count(Player player, CountingDots dots)
    {
        if (Calendar.Window(player, Activity) != null) dots.Add(EnumSystemId.WelfareForm6, Week(player).Waiting, EnumSystemId.WelfareForm);
    }

    static SevenDaySignIn Week(Player player) =>
        new(player, Activity, TaskEvents.Lifetime(player, TaskEvent.DaysPlayed), ActivityTally.Ever(player, Activity));
}
