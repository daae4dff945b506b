namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The sign-in and the two recharge ladders of the merge celebration. Each activity has the id of its tab's feature.</summary>
static class MergeCelebration
{
    const int SignIn = (int)EnumSystemId.MergeServerSignin;

    /// <summary>The sign-in's tally counts the days played under this id, which no day has.</summary>
    const int Visits = 0;

    static readonly RechargeLadder[] Ladders =
        [LadderOf(EnumSystemId.MergeServerContinuous), LadderOf(EnumSystemId.MergeServerAccruing)];

    [Command(Command_MergeServerSigninInfo, ReadOnly = true)]
    static WelfareSevenDaySignData Show(Player player) => Week(player, Calendar.DemandToShow(player, SignIn)).Describe(isOpen: true);

    [Command(Command_MergeServerSigninGetReward)]
    static GetWelfareReward Claim(Player player, NetIntValue day)
    {
        Refusal.Unless(day.Value != Visits, ErrorCode.NoSuchRow);
        return Week(player, Calendar.Demand(player, SignIn)).Claim(day.Value);
    }

    // By the area's window: a day counts even if the role reaches the celebration's stage only later on.
    [On]
    static void CountVisit(Player player, DayPlayed _)
    {
        if (Calendar.Window(player.World, player.Role.AreaId, SignIn) is { } window) ActivityTally.Of(player, SignIn, window).Add(Visits);
    }

    [On]
    static void Offer(Player _, LaddersAsked asked) => asked.Ladders.AddRange(Ladders);

    [On]
    static void Tell(Player player, EventsStale _)
    {
        if (Calendar.Window(player, SignIn) != null) player.Push(Command_MergeServerSigninInfo, Show(player));
        Recharges.Tell(player, Ladders);
    }

    [On]
    static void Count(Player player, CountingDots dots)
    {
        if (Calendar.Window(player, SignIn) is { } window)
            dots.Add(EnumSystemId.MergeServerSignin, Week(player, window).Waiting, sum: EnumSystemId.MergeServer);
    }

    static RechargeLadder LadderOf(EnumSystemId tab) => new((int)tab, tab, EnumSystemId.MergeServer);

    // A window that an operator opens during a day has not counted that day.
    static SevenDaySignIn Week(Player player, Period window)
    {
        var tally = ActivityTally.Of(player, SignIn, window);
        return new(player, SignIn, Math.Max(1, tally.Count(Visits)), tally);
    }
}
