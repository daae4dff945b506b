/*
 * Gives each player a purse of coins for tests that need a feature with saved state, commands,
 * events and a snapshot section. The server calls the attributed methods, while tests call Add and
 * Lock directly through server.For. Coins change through Add, which also pushes the new total to
 * the player.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A small feature that uses all that the server offers one.</summary>
[Saved<NetFloatValue>("purse-unwritable")]
static class Purse
{
    public const string Claim = "90001";
    public const string Give = "90002";
    public const string Cheat = "90003";
    public const string Break = "90004";
    public const string Coins = "90005";
    public const string Thanks = "90006";
    public const int StartCoins = 10;

    [Start]
    static State Start(Player _) => new() { Coins = StartCoins };

    [Snapshot("mPurse")]
    static State Section(Player player) => player.State<State>();

    [Command(Claim)]
    [Command(Cheat, GmOnly = true)]
    static NetIntValue ClaimOne(Player player)
    {
        player.PushAfterReply(Thanks, new NetValue());
        return new(Add(player, 1));
    }

    // Pays before it checks, so that a refusal has something to take back.
    [Command(Give)]
    static void GiveTo(Player player, Gift gift)
    {
        Add(player.World.FindPlayer(gift.mRoleId) ?? throw new Refusal(ErrorCode.NoSuchRole), gift.mCount);
        player.World.Add(player.World.NextId(), gift);
        // With 10 coins a gift of 11 brings the sender to -1 and is refused. The receiver's coins
        // and the gift's record then have to be undone too.
        Refusal.Unless(Add(player, -gift.mCount) >= 0, ErrorCode.NotEnoughGold, new NetIntValue(-1));
    }

    [Command(Break)]
    static void LeaveUnwritable(Player player)
    {
        Add(player, 1);
        // JSON has no number for NaN, so this record can't be written. The coin added above
        // belongs to the same command and shares its fate.
        player.World.Add("unwritable", new NetFloatValue(float.NaN));
    }

    [On]
    static void CountDay(Player player, NewDay _) => player.State<State>().Days++;

    [On]
    static void CountReconnect(Player player, Entered entered) => player.State<State>().Reconnects += entered.AfterReconnect ? 1 : 0;

    /// <summary>
    /// Checked on admission, which is why Lock sets the flag before it kicks: a client that returns
    /// at once is already refused.
    /// </summary>
    [On]
    static void CheckLock(Player player, Admitting _) => Refusal.Unless(!player.State<State>().IsLocked, ErrorCode.Banned);

    public static void Lock(Player player, string notice)
    {
        player.State<State>().IsLocked = true;
        player.Kick(notice);
    }

    /// <summary>
    /// Sets no lower bound; a caller that takes coins must check the returned total itself.
    /// </summary>
    public static int Add(Player player, int coins)
    {
        var total = player.State<State>().Coins += coins;
        player.Push(Coins, new NetIntValue(total));
        return total;
    }

    [Saved("purse-gift")]
    public sealed record Gift(long mRoleId, int mCount);

    [Saved("purse")]
    public sealed class State
    {
        public int Coins;
        public int Days;
        public int Reconnects;
        public bool IsLocked;
    }
}
