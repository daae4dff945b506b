namespace Tavoro.Server;

/// <summary>Raises <see cref="EventsStale"/>.</summary>
static class EventNews
{
    // Behind all that counts the day. A client that is logging in is about to ask for everything.
    [On(Order = int.MaxValue)]
    static void FollowTheDay(Player player, DayPlayed _)
    {
        if (!player.IsOnline) return;

        player.Raise(new EventsStale());
        RedDots.Refresh(player);
    }

    [On]
    static void CatchUp(Player player, Reconnected _) => player.Raise(new EventsStale());
}
