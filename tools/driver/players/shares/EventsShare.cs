namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The sign-ins of the days before today, but for one that was missed, and something to spend at a running festival.</summary>
static class EventsShare
{
    const int MissedDay = 5, SignInRound = 30, FirstGift = 1001, FirstFestivalDay = 5301;

    [On]
    static void SignIn(Player player, PreparedDay today)
    {
        if (today.IsToday || today.Day == MissedDay) return;

        player.Ask(Command_SigninEnter, new NetIntValue((today.Day - 1) % SignInRound + 1));

        // A festival's first day pays gold, which only a running client can take.
        if (Calendar.Window(player, FestivalSignInDao.Activity)?.DayAt(player.Now) is > 1 and var day)
            player.Ask(Command_FestivalSignInGetReward, new NetIntValue(FirstFestivalDay + day - 1));
    }

    // After a week the last of the seven gifts still waits.
    [On]
    static void Prepare(Player player, Preparing preparing)
    {
        for (var day = 0; day < preparing.Pick(1, 6, 7); day++)
            player.Ask(Command_WelfareSevenDaySignInReward, new NetIntValue(FirstGift + day));
        if (Calendar.Window(player, FestivalExchangeDao.Spring) is null) return;

        Inventory.Give(player, 10031, 75);
        Inventory.Give(player, 10032, 4);
    }
}
