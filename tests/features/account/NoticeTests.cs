/*
 * Covers the ways in which the game tells its players something: the notice list that opens after
 * login, the prompt about a new release, and the marquee band. The tests change the server's data,
 * the device's clock or the open forms, then look at which form appears and where. Notices are
 * read through the shared NoticeDao, whose read marks have to outlast a new login.
 */
using System.Text;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class NoticeTests
{
    const string Rows = "Main/Notice/NoticeList/Viewport/Content";

    static NoticeDao Dao => NoticeDao.Instance;

    [Fact]
    public void The_notices_greet_all_but_a_newcomer_keep_their_read_marks_and_stay_away_for_the_day_when_asked()
    {
        using var game = Game.LoggedIn(new() { PopUps = true });
        // The first login belongs to a newcomer, who is not greeted even with pop-ups switched on.
        Assert.False(Greets(game));

        game.Relogin();
        // Opens row 1, which marks it as read, and asks for no more greetings that day.
        var form = game.Form(UIFormId.NoticeForm).Tap($"{Rows}/1/Info").Tap("Main/Notice/ShowTips");
        game.Wait(0.4);
        Assert.True(form.Node.Find($"{Rows}/1").Height > form.Node.Find($"{Rows}/2").Height);

        game.Relogin();
        Assert.False(Greets(game));
        // Row 0 counts as read without a tap, row 1 was tapped, and row 2 was left alone.
        Assert.Equal([true, true, false], Dao.Notices.Take(3).Select(notice => notice.mIsRead));

        game.Device.Sleep(TimeSpan.FromDays(1));
        game.Relogin();
        Assert.True(Greets(game));
    }

    [Fact]
    public void A_player_is_told_once_of_each_release_that_the_next_start_would_fetch()
    {
        using var game = Game.LoggedIn();
        var versionFile = new Server.ReleaseFolder(game.Server.DataFolder).VersionFile;
        // No updater is set yet, so even the written release 2 brings no prompt.
        Assert.Equal((false, false), (IsTold(), IsTold(ofNew: 2)));

        var trust = new ReleaseTrust("", GameModule.ProgramApi, PackagedVersion: 1);
        GameEntry.Updater = new(new ReleaseStore(game.Device.ProfileFolder, "local", trust), GameEntry.WebRequest);
        // Release 3 is told once; the second call writes nothing and finds it already told. Below,
        // 4 is passed over because it was built against another program, and 5 is told again.
        Assert.Equal((true, false), (IsTold(ofNew: 3), IsTold()));
        Assert.Equal((false, true), (IsTold(ofNew: 4, "another program"), IsTold(ofNew: 5)));

        bool IsTold(int ofNew = 0, string? builtAgainst = null)
        {
            var release = new VersionInfo { InternalResourceVersion = ofNew, BuiltAgainst = builtAgainst ?? GameModule.ProgramApi };
            if (ofNew > 0) SafeFile.Write(versionFile, Encoding.UTF8.GetBytes(FieldJson.Write(release)));
            // A prompt left open by an earlier call would otherwise count as a new one. The
            // heartbeat then gives the client its chance to learn of the release.
            UiManager.Instance.CloseFormIfOpen(UIFormId.TipsForm);
            HotfixCommandHandler.Instance.AddCommand(Constant.SocketKey.Command_HeartBeat);
            game.Wait(0.5);
            return game.IsOpen(UIFormId.TipsForm);
        }
    }

    [Fact]
    public void The_button_of_the_login_screen_fetches_the_notices_and_opens_no_link()
    {
        using var game = Game.Started();
        GameEntry.GmConfig.GameType = GameTypeId.Brastel_AS_Morlet;
        PlayerService.Instance.OnBackToLogin();
        game.Form(UIFormId.LoginForm).Tap("ContentNode/Notice");

        Assert.Equal("每日安排", game.Form(UIFormId.NoticeForm).Tap($"{Rows}/1/Info").Text($"{Rows}/1/Info/Title"));
        // No role is in the game at the login screen, so reading a notice there must send no read
        // mark.
        Assert.DoesNotContain(game.Sent, request => request.Command == Constant.SocketKey.Command_NoticeRead);
    }

    [Fact]
    public void Marquees_run_in_turn_and_swallow_nothing_of_their_push()
    {
        using var game = Game.LoggedIn();
        GameNoticeItemData[] pushed =
        [
            new() { mType = EnumNoticeType.TV, mContent = "甲" }, new() { mType = EnumNoticeType.TV, mContent = "乙" },
            new() { mType = EnumNoticeType.Default, mId = "3010", mTitle = "改了" },
            new() { mType = EnumNoticeType.Default, mId = "新", mTitle = "新的" },
        ];
        game.Server.For(game.Role, player => player.Push(Constant.SocketKey.Command_NoticeData, new NetArray<GameNoticeItemData>(pushed)));
        var band = game.Form(UIFormId.NoticeTVForm);

        // The known id 3010 replaces the title of the first notice, which is still marked read;
        // the unknown id is added at the end.
        Assert.Equal(("改了", true, "新的"), (Dao.Notices[0].mTitle, Dao.Notices[0].mIsRead, Dao.Notices[^1].mTitle));
        game.Until(() => band.Text() == "甲");
        var overBattle = band.Node.Find("Main").Position.Y;
        var warning = game.Open(UIFormId.BattleBossForm);
        Assert.True(band.Node.Find("Main").EffectiveOrder < warning["Band"].Node.EffectiveOrder, "A boss's warning covers it.");
        game.Until(() => !game.IsOpen(UIFormId.BattleBossForm));
        var strip = game.Open(UIFormId.BattleFailForm)["ContentNode"].Node;
        game.Wait(0.5);
        // Screen coordinates grow downwards, so this is the gap between the band's lower edge and
        // the top of the strip: 0 to 10, without overlap.
        Assert.InRange(strip.ScreenRect.Min.Y - band.Node.Find("Main").ScreenRect.Max.Y, 0, 10);
        game.Close(UIFormId.BattleFailForm);
        var home = game.Form(UIFormId.HomeForm);
        home["BottomNode/ChatNode"].Node.Active = true;
        home.Tap("BottomNode/ChatNode/ChatSmallNode/CathSmallContent/Button");
        game.Wait(0.5);
        var (marquee, chat) = (band.Node.Find("Main").ScreenRect, home["BottomNode/ChatNode/ChatBigNode"].Node.ScreenRect);
        Assert.True(marquee.Max.Y <= chat.Min.Y, "It keeps above the open chat.");
        game.Open(UIFormId.MapForm);
        game.Until(() => band.Text() == "乙");
        // Position.Y grows upwards, unlike ScreenRect, so a larger value means higher up.
        Assert.True(band.Node.Find("Main").Position.Y > overBattle + Canvas.Height / 2, "Over a form it keeps to the top edge.");
        game.Until(() => !game.IsOpen(UIFormId.NoticeTVForm));
    }

    /// <summary>
    /// A false result takes a full second, in which the form must not have opened.
    /// </summary>
    static bool Greets(Game game) => game.Within(1, () => game.IsOpen(UIFormId.NoticeForm));
}
