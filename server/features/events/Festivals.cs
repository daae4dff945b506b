namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What the activities of a festival share, and its two recharge ladders.</summary>
static class Festivals
{
    static readonly RechargeLadder[] Ladders =
    [
        new(FestivalRechargeDao.Total, EnumSystemId.FestivalRechargeForm1, EnumSystemId.FestivalForm),
        new(FestivalRechargeDao.Daily, EnumSystemId.FestivalRechargeForm2, EnumSystemId.FestivalForm),
    ];

    /// <summary>The two festivals take turns.</summary>
    public static int TypeOf(Period window) => window.Round % 2 == 0 ? FestivalType.Spring : FestivalType.Lantern;

    /// <summary>The window of a festival's activity; refuses while it is closed, or the role has not come far enough.</summary>
    public static Period Demand(Player player, int activityId)
    {
        Unlocks.Demand(player, EnumSystemId.FestivalForm);
        return Calendar.Demand(player, activityId);
    }

    [Command(Command_FestivalRechargeData, ReadOnly = true)]
    static RechargeData Show(Player player, NetIntValue activity)
    {
        var ladder = Array.Find(Ladders, ladder => ladder.ActivityId == activity.Value) ?? throw new Refusal(ErrorCode.NoSuchRow);
        var window = Calendar.DemandToShow(player, ladder.ActivityId);
        var page = Recharges.Page(player, ladder, window);
        page.mFestivalType = TypeOf(window);
        return page;
    }

    [On]
    static void Offer(Player _, LaddersAsked asked) => asked.Ladders.AddRange(Ladders);

    // A client that has been online since the last festival still holds that one's.
    [On]
    static void Tell(Player player, EventsStale _)
    {
        foreach (var ladder in Ladders.Where(ladder => Calendar.Window(player, ladder.ActivityId) != null))
            player.Push(Command_FestivalRechargeData, Show(player, new(ladder.ActivityId)));
    }
}
