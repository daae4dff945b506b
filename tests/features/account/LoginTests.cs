/*
 * Takes the client from its launch through login and area choice into the game, and puts obstacles
 * in the way: a dead server, closed areas, bans, an outdated client. Each test creates and
 * disposes its own game, entering at the stage it needs: Launched or Started for the login screen,
 * LoggedIn where a role must already exist. Server.Order changes the server's behaviour during the
 * run through JSON, and the tests then read tips, forms and the server's record of the role.
 * Settle, Until and Wait let pending work finish before a result is read.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The way from the login screen into the game, and all that can stand in it.</summary>
public sealed class LoginTests
{
    const string Entry = "ContentNode/EntryNode";
    /// <summary>
    /// Rows count from 0 but area ids from 1: a tap on row 1 chooses area 2, and row 2 is area 3.
    /// </summary>
    const string Rows = "ContentNode/AreaServiceList/Viewport/Content";
    const string Unreachable = "联网失败，请检查网络连接";

    [Fact]
    public void One_press_leads_into_the_game_and_the_next_login_finds_the_same_player()
    {
        using var game = Game.LoggedIn();
        var (role, name) = (game.Role, UserDao.Instance.UserData.mRoleName);
        game.Server.For(role, player => Inventory.Give(player, ArticleType.Diamond, 7));
        // The restart makes the gift come back from what the server has stored, not from its
        // memory.
        game.Server.Restart();

        game.Relogin();

        Assert.Equal((role, name), (game.Role, UserDao.Instance.UserData.mRoleName));
        // The 300 diamonds of a new role plus the 7 given above.
        Assert.Equal(307, ArticleDao.Instance.GetArticleCount(ArticleType.Diamond));
        // One snapshot for each of the two logins; a third would mean that a login asked twice.
        Assert.Equal(2, game.Received.Count(reply => reply.Command == Command_AllData));
        Assert.Empty(game.Tips);
    }

    [Fact]
    public void Each_area_has_a_role_of_its_own_and_the_list_shows_it()
    {
        using var game = Game.LoggedIn();
        var (firstRole, firstName) = (game.Role, UserDao.Instance.UserData.mRoleName);

        PlayerService.Instance.OnBackToLogin(PlayerService.ReloginChooseArea);
        var list = game.Form(UIFormId.AreaForm);
        game.Settle();
        // Row 0 carries the name of the role just played, while row 1 is blank because no role
        // exists there yet.
        Assert.Equal((firstName, ""), (list.Text($"{Rows}/0/TextPlayerName"), list.Text($"{Rows}/1/TextPlayerName")));
        list.Tap($"{Rows}/1");
        game.LogIn();
        Assert.NotEqual(firstRole, game.Role);

        // No area is chosen this time, so the name checked below shows that the last choice was
        // remembered.
        game.Relogin();
        Assert.Equal("提灯", UserDao.Instance.UserData.mServerAreaName);
    }

    [Fact]
    public void An_area_that_is_chosen_before_the_account_is_logged_in_again_stays_chosen()
    {
        // The latency keeps the account's login under way while row 1 is tapped. A Settle before
        // the tap would let the login finish first and remove the case being tested.
        using var game = Game.LoggedIn(new() { Latency = new(300, 300) });

        PlayerService.Instance.OnBackToLogin(PlayerService.ReloginChooseArea);
        game.Form(UIFormId.AreaForm).Tap($"{Rows}/1");
        game.LogIn();

        Assert.Equal(2, game.Server.For(game.Role, player => player.Role.AreaId));
    }

    [Fact]
    public void A_server_that_is_down_is_named_at_every_step_and_the_button_works_once_it_is_back()
    {
        using var game = Game.Launched();
        game.Server.Stop();
        var form = game.Form(UIFormId.LoginForm);
        // This tip comes without a press, since the launch itself already needs the server.
        game.Until(() => game.Tips.Contains(Unreachable));
        Assert.Equal("登录游戏", form.Text($"{Entry}/BtnStart"));

        game.Server.Restart();
        game.PressStart();
        game.Until(() => form.Shows($"{Entry}/BtnArea"));
        // The server goes down a second time after the area button has appeared, so the next press
        // fails at a later step. Each failure adds one tip, which makes two in the end.
        game.Server.Stop();
        game.PressStart();
        game.Until(() => form.Shows(Entry));
        Assert.Equal([Unreachable, Unreachable], game.Tips);

        game.Server.Restart();
        game.LogIn();
    }

    [Fact]
    public void An_outdated_client_can_only_fetch_the_update_or_quit()
    {
        using var game = Game.Launched();
        // A note of 40 characters is broken after 20, and its second line is indented by 7 spaces.
        // The empty second note still adds a line break, hence the two at the end of the expected
        // text.
        var (twenty, indent) = (new string('新', 20), new string(' ', 7));
        game.Server.Order($$"""
            { "MinimumVersion": 99, "UpdateNotes": ["{{twenty}}{{twenty}}", ""], "DownloadPage": "https://example.org/" }
            """);

        var form = game.Form(UIFormId.ForceUpdateForm)["Content/Main"];

        Assert.Equal($"{twenty}\n{indent}{twenty}\n\n", form.Text("Content"));
        // Cancel is hidden at first; tapped after Enter has opened the download page, it quits the
        // client.
        Assert.False(form.Shows("DefaultButton/Cancel"));
        form.Tap("DefaultButton/Enter");
        Assert.Equal([new Uri("https://example.org/")], game.Device.BrowsedPages);
        form.Tap("DefaultButton/Cancel");
        Assert.True(game.Device.HasQuit);
    }

    [Fact]
    public void An_area_that_closes_under_the_players_finger_says_so_and_another_can_be_chosen()
    {
        using var game = Game.Started();
        var form = game.Form(UIFormId.LoginForm);
        game.Settle();
        // Given after Settle, so the client still believes area 1 to be open. The doubled
        // backslash reaches the client's side as a backslash and an n, and the form has to show a
        // real line break.
        game.Server.Order("""{ "ClosedAreas": [1], "MaintenanceNotice": "正午\\n开门" }""");

        game.PressStart();
        game.Until(() => form.Shows(Entry), seconds: 3);
        Assert.Equal(["守夜人正在给灯添油，稍后再来。"], game.Tips);
        Assert.Equal("维护", form.Text($"{Entry}/BtnArea/AreaText"));

        // The first press gave a tip and marked the area as closed; from then on a press opens the
        // notice instead.
        game.PressStart();
        var notice = game.Form(UIFormId.UpdateForm);
        Assert.Equal("正午\n开门", notice.Text("Content/Main"));
        notice.Tap("Content/CommonBg1/Bg/Close");
        form.Tap($"{Entry}/BtnArea");
        game.Form(UIFormId.AreaForm).Tap($"{Rows}/2");
        game.LogIn();
    }

    [Fact]
    public void A_press_asks_again_whether_the_chosen_area_is_still_closed()
    {
        using var game = Game.Started();
        game.Settle();
        game.Server.Order("""{ "ClosedAreas": [3], "MaintenanceNotice": "正午开门" }""");
        game.Form(UIFormId.LoginForm).Tap($"{Entry}/BtnArea");
        game.Form(UIFormId.AreaForm).Tap($"{Rows}/2");
        // The first press finds out about the closure and the second meets an area already known
        // to be closed. Waiting for the entry node makes sure the button is back before the next
        // press.
        for (var press = 1; press <= 2; press++)
        {
            game.PressStart();
            game.Until(() => game.Form(UIFormId.LoginForm).Shows(Entry));
        }

        game.Form(UIFormId.UpdateForm).Tap("Content/CommonBg1/Bg/Close");
        // Empty orders lift the closure. The login then has to succeed in area 3 without choosing
        // it again.
        game.Server.Order("{}");
        game.LogIn();

        Assert.Equal(3, game.Server.For(game.Role, player => player.Role.AreaId));
    }

    [Fact]
    public void A_ban_sends_the_player_out_takes_one_appeal_and_runs_out()
    {
        using var game = Game.LoggedIn();
        var end = game.Device.UtcNow.AddHours(1);
        // The "s" format writes no time zone, so the Z is added to mark the time as UTC. The form
        // shows the same moment shifted by World.Zone.
        game.Server.Order($$"""{ "Bans": { "{{game.Role}}": "{{end:s}}Z" } }""");

        game.Ask(Command_HeartBeat);
        game.Agree();
        game.PressStart();
        var ban = game.Form(UIFormId.BanForm);
        Assert.Contains($"解封时间为{end + World.Zone:yyyy-MM-dd HH:mm:ss}。", ban.Text("Content/TextTips"));
        // Three attempts give three tips: an empty text, a stopped server, and success. The text
        // is typed once, so it must still be in the field after the failed attempt.
        ban.Tap("Content/Button").Type("Content/InputField", "冤枉");
        game.Server.Stop();
        ban.Tap("Content/Button");
        game.Server.Restart();
        ban.Tap("Content/Button").Tap("CommonBg2/Bg/Close");
        Assert.Equal(["反馈内容不能为空", "发送反馈失败", "反馈已发送"], game.Tips);

        PlayerService.Instance.OnBackToLogin();
        game.PressStart();
        // The form is opened anew after a return to the login screen, and its placeholder still
        // says that the appeal was sent.
        Assert.Equal("反馈已发送", game.Form(UIFormId.BanForm).Text("Content/InputField/Placeholder"));

        game.Form(UIFormId.BanForm).Tap("CommonBg2/Bg/Close");
        // The ban ends one hour after the start of the test, so this sleep carries the clock past
        // its end.
        game.Device.Sleep(TimeSpan.FromHours(1));
        game.LogIn();
    }

    [Fact]
    public void Orders_that_make_no_sense_admit_nobody_and_are_named()
    {
        using var game = Game.Launched();
        // An unknown key makes the orders invalid as a whole: the area button stays hidden, and
        // the log has to name the file at fault.
        game.Server.Order("""{ "Banz": {} }""");

        game.Until(() => game.Tips.Count > 0);

        Assert.False(game.Form(UIFormId.LoginForm).Shows($"{Entry}/BtnArea"));
        game.Log.ExpectDefect("orders.json");
    }

    [Fact]
    public void The_package_that_asks_for_agreement_waits_for_the_tick()
    {
        using var game = Game.Launched();
        GameEntry.GmConfig.GameType = GameTypeId.Brastel_AS_Morlet;

        game.PressStart();
        Assert.Equal(["请先阅读并同意用户协议及隐私政策"], game.Tips);

        game.Form(UIFormId.LoginForm).Tap($"{Entry}/AgreementNode/Button1");
        game.LogIn();
    }

    [Fact]
    public void After_a_change_of_account_the_screen_waits_and_the_switcher_can_start_the_game()
    {
        using var game = Game.Launched();
        GameEntry.GmConfig.ChannelName = "yingyongbao";
        GameEntry.Platform.Platform = new DesktopPlatform(GameEntry.Platform);
        game.PressStart();
        game.Form(UIFormId.LoginForm).Tap("ContentNode/BtnYellow1");
        game.Wait(3);
        var form = game.Form(UIFormId.LoginForm);
        Assert.Equal(("登录游戏", "v1.1.1.1(21)"), (form.Text($"{Entry}/BtnStart/Text"), form.Text("ContentNode/GameVersionText")));

        ((LoginForm)UiManager.Instance.GetUIFormById(UIFormId.LoginForm)!).ToChangeAccount(relogin: true, startGame: true);

        // No press on the start button follows; startGame alone has to lead to the home form.
        game.Until(() => game.IsOpen(UIFormId.HomeForm));
    }

    [Fact]
    public void A_phone_bound_at_the_login_screen_reaches_the_tasks_once_the_game_is_entered()
    {
        using var game = Game.Started();
        var told = 0;
        new Subscriptions().On(Constant.Notification.EventId_TaskEvent, "100061", () => told++);
        // The phone is bound before a role is in the game, so the task event has to be held until
        // entry. The second login must not raise it again, which keeps the count at 1.
        GMNotification.Push(this, Constant.Notification.EventId_Sdk, Constant.Notification.SdkBindMobilePhone, "13800000000");

        game.LogIn();
        game.Wait(0.3);
        game.Relogin();
        game.Wait(0.3);

        Assert.Equal((1, true), (told, UiManager.Instance.CanShowAutoForm));
    }

    /// <summary>
    /// The first case has no taps configured, the second an empty code; neither may set the flag.
    /// In the third the taps follow the pattern of 23321: Hot, Maintain twice, Hot, Fluent.
    /// </summary>
    [Theory]
    [InlineData("", "&!probe ~", false)]
    [InlineData("23321", "", false)]
    [InlineData("23321", "&!probe ~", true)]
    public void The_code_field_opens_only_to_configured_taps_and_takes_no_empty_code(string taps, string code, bool opens)
    {
        using var game = Game.Started();
        GameEntry.GmConfig.DebugTaps = taps;
        GameEntry.GmConfig.SelectHttpCode = code;
        var list = game.Open(UIFormId.AreaForm)["ContentNode"];

        list.Tap("ImgHot").Tap("ImgMaintain").Tap("ImgMaintain").Tap("ImgHot").Tap("ImgFluent");
        // The field may stay hidden in the refused cases, and then there is nothing to type into.
        if (list.Shows("NodeDebug")) list.Type("NodeDebug/InputDebug", code).Tap("NodeDebug/BtnDebug");

        Assert.Equal(opens, GameEntryBase.Setting.GetBool(TesterCodes.DebugSelectHttp));
    }

    [Fact]
    public void The_create_hero_form_closes_only_on_a_name_that_the_server_has_taken()
    {
        using var game = Game.LoggedIn();
        var form = game.Open(UIFormId.CreateHeroForm)["Content"];
        var input = form.Node.Find<InputField>("ImgInput/InputField");
        Assert.True(StringUtils.IsLegalName(input.Value));

        input.Value = "a b";
        // The first submit refuses the space in the name and clears the field, so the second one
        // finds it empty. The third name is accepted, which closes the form.
        form.Tap("BtnSubmit").Tap("BtnSubmit").Type("ImgInput/InputField", "剑心").Tap("BtnSubmit");

        // Limited to two because the accepted name may add a tip of its own.
        Assert.Equal(["角色名称只能包含中、英文和数字!", "请输入名字"], game.Tips.Take(2));
        Assert.Equal("剑心", UserDao.Instance.UserData.mRoleName);
        Assert.False(game.IsOpen(UIFormId.CreateHeroForm));
    }
}
