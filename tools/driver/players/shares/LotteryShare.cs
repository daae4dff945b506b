namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Some tickets for each game of chance, and after the first evening ten draws in their records.</summary>
static class LotteryShare
{
    [On]
    static void Play(Player player, Preparing preparing)
    {
        var hasPlayed = preparing.Pick(false, true, true);
        Play(SlotMachine.Ticket, Command_SlotsLottery, SlotsDao.TenDraws);
        Play(TreasureSnatch.Ticket, Command_SnatchTreasureLottery, Lotteries.TenDraws);
        Play(FestivalWheel.Ticket(player), Command_TurntableLottery, Lotteries.TenDraws);

        void Play(int ticket, string command, int wish)
        {
            Inventory.Give(player, ticket, preparing.Pick(1, 33, 16));
            if (hasPlayed) player.Ask(command, new NetIntValue(wish));
        }
    }
}
