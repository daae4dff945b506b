/*
 * Plays one logged-in game against a server that can be stopped, restarted or made to push
 * messages, and checks what its session does on a cut link, a lost server, a notice, a bad
 * snapshot and a return to login. xUnit builds a new instance for each test and disposes it
 * afterwards, so no test inherits the game of another. LoseServer brings the game to the halted
 * state in which ReconnectForm is open, and Enter logs an account in through a second client. The
 * results are read from the forms, the commands sent and the identity of the snapshot object.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What a session survives, and how it ends.</summary>
public sealed class RunningSessionTests : IDisposable
{
    const string ReloginButton = "BgImage2/ContentNode/Button";

    readonly Game game = Game.LoggedIn();

    /// <summary>
    /// Reads game.Sent anew at each use. OfType drops snapshot requests whose data is not a
    /// NetIntValue, so only the numbered ones are compared.
    /// </summary>
    IEnumerable<int> Receipts =>
        game.Sent.Where(sent => sent.Command == Command_AllData).Select(sent => sent.RequestData)
            .OfType<NetIntValue>().Select(receipt => receipt.Value);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_cut_link_is_mended_without_a_second_snapshot()
    {
        var snapshot = PlayerService.Instance.GetAllData;

        game.Reconnect();

        Assert.Equal([1, 2], Receipts);
        // Compares references, so a fresh snapshot with the same content would fail as well.
        Assert.Same(snapshot, PlayerService.Instance.GetAllData);
        Assert.Equal(0, game.Ask(Command_HeartBeat).Error);
    }

    [Fact]
    public void The_game_waits_for_a_server_that_restarts()
    {
        var dialog = LoseServer();
        game.Wait(4);
        // Four seconds into the outage the game is halted and offers no way out yet. The next test
        // allows the button up to 10.5 seconds to appear.
        Assert.Equal((0, false), (Time.Speed, dialog.Shows(ReloginButton)));

        game.Server.Restart();
        game.Until(() => !game.IsOpen(UIFormId.ReconnectForm));

        Assert.Equal(1, Time.Speed);
        Assert.Equal([1, 2], Receipts);
        Assert.Equal(0, game.Ask(Command_HeartBeat).Error);
    }

    [Fact]
    public void After_a_minute_without_the_server_only_a_new_login_leads_on()
    {
        var dialog = LoseServer();
        game.Until(() => dialog.Shows(ReloginButton), seconds: 10.5);
        // Both limits together allow about 61.5 seconds from the opening of the dialog to this
        // text.
        game.Until(() => dialog.Text("BgImage2/Panel/State") == "联网失败，请检查网络连接", seconds: 51);

        game.Server.Restart();
        // Even with the server back and a connection asked for, the dialog has to be there a
        // second later for the tap on its button.
        SocketManager.Instance.Connect();
        game.Wait(1);
        dialog.Tap(ReloginButton);

        game.LogIn();
        Assert.Equal((1, 30), (Time.Speed, GameEntryBase.Setting.GetInt(Constant.NetKey.LastReconnectCount)));
    }

    [Fact]
    public void A_login_elsewhere_replaces_any_open_question_with_its_notice_and_leads_back()
    {
        // Opens the same form that the notice needs, so the notice has to take the place of a
        // question nobody has answered.
        UiManager.Instance.ShowTipsForm(title: null, "确定吗？");
        // Taken from the game's own profile folder, so that the second client comes with the same
        // Uid and token.
        var account = new LocalAccounts(game.Device.ProfileFolder).Open(GameEntry.GmConfig.Account);
        using var elsewhere = new ProtocolClient(game.Server.Address, account.Uid) { Token = account.Token };
        Enter(elsewhere);

        // The clock waits only for an answer, and the notice is on its way ahead of this one's.
        HotfixCommandHandler.Instance.AddCommand(Command_HeartBeat);
        var notice = game.Form(UIFormId.TipsForm);
        Assert.Equal("你的账号在另一盏灯下登录了。", notice.Text("Main/Content/Text"));
        // Leaves time for a reconnect to start, which must not happen once the session has been
        // taken over.
        game.Wait(3);
        Assert.False(game.IsOpen(UIFormId.ReconnectForm));

        notice.Tap("Main/DefaultButton/Enter");
        game.LogIn();
    }

    [Fact]
    public void The_notice_of_a_ban_replaces_any_open_question_and_quits_once_it_has_been_read()
    {
        UiManager.Instance.ShowTipsForm(title: null, "确定吗？");
        game.Server.For(game.Role, player => player.Push(Command_BanTips, new BanTipsData { mTitle = "封停", mContent = "账号已被封停" }));
        // About 14 seconds after the push a tap on the button must do nothing. After another 1.5
        // its label has changed and the tap quits, so the lock ends in between.
        game.Wait(14);
        var notice = game.Form(UIFormId.TipsForm);
        var quit = notice["Main/DefaultButton/Enter"];
        game.Device.Tap(quit.Node);
        Assert.Equal(("账号已被封停", false), (notice.Text("Main/Content/Text"), game.Device.HasQuit));

        game.Wait(1.5);
        Assert.Equal("退出游戏", quit.Text("Text"));
        quit.Tap();
        Assert.True(game.Device.HasQuit);
    }

    /// <summary>
    /// The first three cases come with error 0, so only their content gives them away: nothing at
    /// all, an array instead of an object, and empty user data. The last one carries an error code.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("[1]", 0)]
    [InlineData("""{"mError":0,"mGMUserData":{}}""", 0)]
    [InlineData("""{"mError":9}""", 9)]
    public void A_bad_snapshot_leaves_the_session_as_it_is(string data, int error)
    {
        var snapshot = PlayerService.Instance.GetAllData;

        // No step of the game follows before the asserts, so the reply has to be dealt with inside
        // this call.
        GMNotification.PushNow(this, ServerReply.EventId, Command_AllData, new ServerReply(Command_AllData, data, error));

        Assert.Same(snapshot, PlayerService.Instance.GetAllData);
        Assert.Equal(300, ArticleDao.Instance.GetArticleCount(ArticleType.Diamond));
    }

    [Fact]
    public void Nothing_of_a_session_outlives_the_way_back()
    {
        // Three leftovers are laid out: a battle timer that could tick about 30 times in the three
        // seconds below, a reply still in the queue, and a command to be sent again, which the
        // stopped server cannot take.
        var ticks = 0;
        Timers.Every(Scope.Battle, 0.1f, () => ticks++);
        var lateReply = new ServerReply(Command_ArticleEditor, "{}");
        GMNotification.Push(this, ServerReply.EventId, lateReply.Command, lateReply);
        game.Server.Stop();
        HotfixCommandHandler.Instance.AddCommand(Command_SettingFeedback, new NetStringValue("未送达"), againSend: true);
        game.Server.Restart();

        PlayerService.Instance.OnBackToLogin(Constant.Notification.SdkChangeAccount);
        game.Wait(3);

        Assert.Equal((0, null), (ticks, PlayerService.Instance.GetAllData));
        Assert.EndsWith("LoginForm", Path.GetFileNameWithoutExtension(Assert.Single(GameEntry.UI.GetAllLoadedUIForms()).UIFormAssetName));
        game.PressStart();
        game.LogIn();
        // Checked after a new login, because a command kept for sending again could be answered
        // only over a new link.
        Assert.DoesNotContain(game.Received, reply => reply == lateReply || reply.Command == Command_SettingFeedback);
    }

    /// <summary>
    /// Task.Run keeps the awaits off the caller's synchronization context, so blocking on the
    /// result cannot deadlock. GetResult rethrows the first failure itself, not wrapped in an
    /// AggregateException.
    /// </summary>
    static void Enter(ProtocolClient client) => Task.Run(async () =>
    {
        await client.LogIn();
        await client.Connect();
        await client.Ask(Command_AllData);
    }).GetAwaiter().GetResult();

    /// <summary>
    /// The command matters: the clock stops only for an answer that fails to come, so a stopped
    /// server alone would leave the game running. Returns with Time.Speed at 0.
    /// </summary>
    View LoseServer()
    {
        game.Server.Stop();
        HotfixCommandHandler.Instance.AddCommand(Command_HeartBeat);
        game.Until(() => Time.Speed == 0);
        return game.Form(UIFormId.ReconnectForm);
    }
}
