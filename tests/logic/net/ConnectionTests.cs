/*
 * Checks what happens to commands when the link or the server fails, with a real Purse feature
 * behind a simulated game. Purse.Claim adds one coin, so CoinsOnServer tells how often a claim was
 * carried out, and purse.Heard tells which messages reached the client and in what order. Commands
 * marked againSend are kept for a reconnect, others are not. Tests break the link in different
 * ways and use Reconnect to restore it.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class ConnectionTests : IDisposable
{
    readonly Game game = Game.Connected(new() { ServerFeatures = [typeof(Purse)] });
    readonly PurseDao purse = PurseDao.Instance;

    static SocketManager Socket => SocketManager.Instance;

    /// <summary>
    /// Reads the server's own state, so it also holds when an answer never reached the client.
    /// </summary>
    int CoinsOnServer => game.Server.For(game.Role, player => player.State<Purse.State>().Coins);

    public void Dispose() => game.Dispose();

    [Fact]
    public void All_that_a_command_causes_reaches_the_store_in_order_in_the_next_step()
    {
        var statuses = new List<CallBackStatus>();

        HotfixCommandHandler.Instance.AddCommand_A(new HotfixNetData(Purse.Claim, callBackFc: (status, _) => statuses.Add(status)));
        // Already reported before any step, so success here means that the command was sent, not
        // that it was answered.
        Assert.Equal([CallBackStatus.CALL_SUCCESS], statuses);
        HotfixCommandHandler.Instance.AddCommand(Command_AllData, new NetIntValue(1));
        game.Step();

        // The push with the new total comes first, then the reply, then the thanks.
        Assert.Equal([Purse.Coins, Purse.Claim, Purse.Thanks], purse.Heard);
    }

    [Fact]
    public void A_refusal_shows_its_tip_and_is_not_taken_for_data()
    {
        HotfixCommandHandler.Instance.AddCommand(Purse.Give, new Purse.Gift(1, 1));
        game.Settle();

        Assert.Equal(["没有找到这位追光者。"], game.Tips);
        Assert.Empty(purse.Heard);
    }

    [Fact]
    public void A_claim_made_while_the_server_is_down_is_paid_once_and_an_ordinary_request_is_lost()
    {
        game.Server.Stop();
        game.Step();

        // Two claims are made while the server is down; only this one is kept, so a single coin is
        // paid.
        HotfixCommandHandler.Instance.AddCommand(Purse.Claim, againSend: true);
        HotfixCommandHandler.Instance.AddCommand(Purse.Claim);
        game.Form(UIFormId.ReconnectForm);
        game.Server.Restart();
        Reconnect();
        // A second break and reconnect shows that an answered claim is no longer in the store of
        // commands to repeat.
        game.Server.CutLink(game.Role);
        Reconnect();

        Assert.Single(purse.Heard, Purse.Claim);
        Assert.Equal(Purse.StartCoins + 1, CoinsOnServer);
    }

    [Fact]
    public void A_claim_whose_answer_was_lost_gets_it_after_the_reconnect_without_being_paid_again()
    {
        HotfixCommandHandler.Instance.AddCommand(Purse.Claim, againSend: true);
        // Closes the client's side after the claim has gone out: the server still pays, but its
        // answer finds no receiver.
        Socket.Clean();
        game.Settle();
        Assert.Equal((0, Purse.StartCoins + 1), (purse.Heard.Count, CoinsOnServer));

        Socket.InitData();
        Reconnect();

        // The repeated claim brings back all three messages although the coins do not rise again.
        Assert.Equal([Purse.Coins, Purse.Claim, Purse.Thanks], purse.Heard);
        Assert.Equal(Purse.StartCoins + 1, CoinsOnServer);
    }

    [Fact]
    public void The_check_rebuilds_a_failed_link_unless_the_game_is_offline_by_order()
    {
        game.Server.CutLink(game.Role);
        game.Until(() => !Socket.IsConnceted);
        // Checking finds the broken link and connects anew, without a call to Connect.
        Socket.CheckConnect(quick: false);
        game.Until(() => Socket.IsConnceted);
        Assert.Contains(game.Log.Lines, line => line.EndsWith("断线重连 是否立即显示重连界面:True", StringComparison.Ordinal));
        game.Wait(3);

        // From here the check must leave the link down and open no reconnect form, even when asked
        // to be quick.
        Socket.ForceOffline();
        HotfixCommandHandler.Instance.AddCommand(Purse.Claim, againSend: true);
        Socket.CheckConnect(quick: true);
        game.Wait(1);
        Assert.False(Socket.IsConnceted || game.IsOpen(UIFormId.ReconnectForm));

        Reconnect();
        // The coins are unchanged, so the claim made while offline by order was not kept, despite
        // againSend.
        Assert.Equal(Purse.StartCoins, CoinsOnServer);
    }

    [Fact]
    public void A_payload_without_a_JSON_form_is_neither_sent_nor_kept_and_its_sender_is_told()
    {
        var statuses = new List<CallBackStatus>();
        // JSON has no form for NaN, so the request fails while it is being written.
        var request = new HotfixNetData(Purse.Claim, new NetFloatValue(float.NaN), (status, _) => statuses.Add(status));
        // Marked for repeating, so that the reconnect below would send it if it had been kept.
        request.AgainSend = true;

        HotfixCommandHandler.Instance.AddCommand_A(request);
        game.Server.CutLink(game.Role);
        Reconnect();

        game.Log.ExpectDefect($"the JSON of command {Purse.Claim}");
        Assert.Equal([CallBackStatus.CALL_FALIED], statuses);
        Assert.Empty(purse.Heard);
    }

    [Fact]
    public void What_is_sent_in_the_last_step_still_reaches_the_server()
    {
        HotfixCommandHandler.Instance.AddCommand(Purse.Claim);

        // No step lies between the command and the quit, so quitting itself has to send what is
        // waiting.
        game.Quit();

        Assert.Equal(Purse.StartCoins + 1, CoinsOnServer);
    }

    [Fact]
    public void The_network_log_shows_the_traffic_without_ticket_token_or_device()
    {
        GameEntry.GmConfig.ShowAllLog = GameEntry.GmConfig.ShowNetDataLog = true;
        var session = new SdkLoginData { mSid = "a-secret-token", mUid = "a-secret-user" };

        // The same session goes out over the socket and over HTTP, so both logs are tested for its
        // secrets.
        HotfixCommandHandler.Instance.AddCommand(Purse.Claim, session);
        HotfixCommandHandler.Instance.AddCommand_Http_A(new HotfixNetData(Constant.NetKey.PlumetaVerifySession, session));
        game.Settle();

        var log = string.Join('\n', game.Log.Lines);
        // These parts prove that both kinds of traffic were logged; without them, the missing
        // secrets below would mean nothing.
        Assert.All(["ReqJson>>", "RecJson>>", ".action?requestMsg=", "Socket连接地址: ws://"], part => Assert.Contains(part, log));
        Assert.All(["a-secret", "ticket", GameEntry.GmConfig.DeviceUniqueIdentifier], secret => Assert.DoesNotContain(secret, log));
    }

    void Reconnect()
    {
        // One step lets the game notice the broken link before it connects again.
        game.Step();
        Socket.Connect();
        game.Until(() => Socket.IsConnceted && !game.IsOpen(UIFormId.ReconnectForm));
        // Leaves time for repeated commands and their answers, so that a payment made twice would
        // be visible.
        game.Wait(3);
    }

    sealed class PurseDao : BaseDao<PurseDao>
    {
        public List<string> Heard { get; } = [];

        public override void InitData()
        {
            // Records the command names alone, in order of arrival; an error reply does not run
            // these handlers, so a refusal leaves the list empty.
            foreach (var command in (string[])[Purse.Claim, Purse.Give, Purse.Coins, Purse.Thanks]) On(command, () => Heard.Add(command));
        }
    }
}
