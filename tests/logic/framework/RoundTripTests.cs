/*
 * Sends commands from a client store to a server feature and follows the answers back, both
 * running in one process. PurseDao registers its handlers in InitData, sends through Claim and
 * Give, and changes Coins only when a message arrives. Replies are not applied at once, so each
 * test advances the game with Step, Settle or Ask before it looks.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A store of the real game logic and the <see cref="Purse"/> feature of the real server.</summary>
public sealed class RoundTripTests : IDisposable
{
    readonly Game game = Game.Connected(new() { ServerFeatures = [typeof(Purse)] });
    /// <summary>
    /// Fetched after the connected game exists, since field initializers run in order.
    /// </summary>
    readonly PurseDao purse = PurseDao.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_command_goes_out_and_its_reply_reaches_the_store_in_the_next_step()
    {
        purse.Claim();
        game.Step();

        Assert.Equal(Purse.StartCoins + 1, purse.Coins);
    }

    [Fact]
    public void A_server_error_shows_its_tip_and_is_not_applied()
    {
        // Gives the store a known total first, so a refused gift applied as data would be noticed.
        game.Ask(Purse.Claim);

        purse.Give(roleId: 404, count: 1);
        game.Settle();

        Assert.Equal([TableSet.Shared.Row<GMErrorCodeInfo>(ErrorCode.NoSuchRole).ClientTips], game.Tips);
        Assert.Equal((Purse.StartCoins + 1, false), (purse.Coins, purse.IsGiving));
    }

    [Fact]
    public void A_push_that_the_test_causes_arrives_in_the_next_step()
    {
        // Changes the purse on the server without a command, so the new total can reach the store
        // only as a push.
        game.Server.For(game.Role, player => Purse.Add(player, 5));
        game.Step();

        Assert.Equal(Purse.StartCoins + 5, purse.Coins);
    }

    [Fact]
    public void Commands_go_through_again_after_a_reconnect()
    {
        game.Reconnect();

        Assert.Equal(Purse.StartCoins + 1, game.Ask(Purse.Claim).Read<NetIntValue>().Value);
    }

    [Fact]
    public void The_server_runs_on_the_simulated_clock()
    {
        game.Wait(90);
        // Time asleep must count on the server as well as the 90 seconds of play.
        game.Device.Sleep(TimeSpan.FromDays(2));

        Assert.Equal(game.Device.UtcNow, game.Server.Run(world => world.Time).UtcDateTime);
    }

    sealed class PurseDao : BaseDao<PurseDao>
    {
        public int Coins { get; private set; }

        public bool IsGiving { get; private set; }

        public override void InitData()
        {
            // All three messages carry the new total, not a difference, so Keep can simply
            // overwrite.
            On<NetIntValue>(Purse.Claim, Keep);
            On<NetIntValue>(Purse.Coins, Keep);
            On<NetIntValue>(Purse.Give, Keep);
            // Clears the flag that Give sets before sending; Keep is not run for an error.
            OnError(Purse.Give, () => IsGiving = false);
        }

        public void Claim() => Send(Purse.Claim);

        public void Give(long roleId, int count)
        {
            IsGiving = true;
            Send(Purse.Give, new Purse.Gift(roleId, count));
        }

        void Keep(NetIntValue total) => Coins = total.Value;
    }
}
