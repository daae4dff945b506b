/*
 * Drives the hero panel as a player would and checks levels, prices and button states against the
 * client's data and the server's record. xUnit builds the class anew for every test case, so each
 * one starts with its own logged-in game and disposes of it. A typical test sets the gold, opens
 * the panel, buys through Buy and compares the labels of the level row. Requests tells a purchase
 * refused on the client, which sends nothing, from one refused by the server.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;

public sealed class HeroPanelTests : IDisposable
{
    const string Rows = "BottomNode/Scroll View/Viewport/Content";
    const string HeroTab = "BottomNode/BottomNodes/Buttons2/Button1";
    const string One = "UpgradeButton", Many = "UpgradeAllButton";
    /// <summary>
    /// Must exceed the half second for which a button stays down after a purchase, or the next tap
    /// of Buy would be lost.
    /// </summary>
    const double BetweenTaps = 0.6;

    readonly Game game = Game.LoggedIn();

    static UserDao User => UserDao.Instance;

    static int Level => User.UserData.mRoleLevel;

    View Panel => game.Form(UIFormId.HeroForm);

    /// <summary>
    /// Resolved on every use, so it stays valid after a new login has rebuilt the forms.
    /// </summary>
    View Row => Panel[$"{Rows}/HeroLevelItem/HeroNode"];

    int Requests => game.CountSent(Constant.SocketKey.Command_HeroUpgrade);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Gold_buys_one_level_and_then_all_that_it_pays_for_and_a_new_login_keeps_them()
    {
        // Level 2 costs 5.37, shown as 5, and the next eleven cost 93.6, shown as 94. That leaves
        // 1.03 gold at level 2 + 11 = 13, with an attack of 1 + 1 + 29 = 31.
        OpenWith(gold: 100);
        Assert.Equal(["Lv:1", "5", "+1攻击力"], Texts("LevelText", $"{One}/Num", $"{One}/Desc"));
        Assert.False(Row.Shows(Many));

        Buy(One);
        Assert.Equal(["Lv:2", "6"], Texts("LevelText", $"{One}/Num"));
        Assert.Equal(["等级x11", "94", "+29攻击力"], Texts($"{Many}/Text", $"{Many}/Num", $"{Many}/Desc"));

        Buy(Many);
        AssertAllSpent();

        // The same checks run again on what the server has saved, not on what the client
        // remembers.
        game.Relogin();
        Open();
        AssertAllSpent();

        void AssertAllSpent()
        {
            Assert.Equal(100 - 5.37 - 93.6, (double)User.Money, tolerance: 0.01);
            Assert.Equal(["Lv:13", "攻击力:<color=#ffd06a>31</color>"], Texts("LevelText", "AtkText"));
            Assert.Equal(("1", "31"), (Panel.Text("BottomNode/Node1/Money/Bg/Num"), Panel.Text("BottomNode/Node1/Text/Damage")));
            Assert.Equal(3 / 20f, Row.Node.Find<Image>("IconImage/LevelFillBg/LevelImage").Fill);
            Assert.False(Row.Shows(Many) || CanTap(One));
        }
    }

    [Fact]
    public void A_price_turns_payable_with_the_very_coin_that_pays_it()
    {
        OpenWith(gold: 0);
        // The price is 5.37. With 3 gold the tap sends no request; with 5 the price reads 5+,
        // because the plain 5 would look affordable; the sixth coin makes it payable and removes
        // the plus.
        Drop(3);
        Buy(One);
        Assert.Equal(0, Requests);

        Drop(1);
        Drop(1);
        Assert.Equal(("5", "5+"), (Panel.Text("BottomNode/Node1/Money/Bg/Num"), Row.Text($"{One}/Num")));
        Drop(1);
        Assert.Equal("5", Row.Text($"{One}/Num"));
        Assert.True(CanTap(One));
        Assert.Equal("6", Panel.Text("BottomNode/Node1/Money/Bg/Num"));

        void Drop(int gold)
        {
            User.AddDropMoney(gold, (int)UIFormId.HomeForm, EnumMoneySource.MonsterMoney);
            game.Step();
        }
    }

    [Fact]
    public void Taps_on_both_buttons_in_every_step_buy_twice_a_second_at_most_and_pay_what_was_shown()
    {
        OpenWith(gold: 1000);
        var (level, gold) = (Level, (double)User.Money);
        // Click is called directly on both buttons, so that no step passes between them and they
        // compete within the same one.
        for (var step = 0; step < 78; step++)
        {
            // Read before the clicks, since a purchase changes the labels.
            var shown = new[] { Many, One }.Where(Row.Shows).Select(button => double.Parse(Row.Text($"{button}/Num"))).ToList();
            foreach (var button in new[] { Many, One }.Where(Row.Shows)) Row.Node.Find<Button>(button).Click();
            game.Step();
            // Gold is compared only in a step in which the level has risen, that is, when a
            // purchase has gone through.
            if (Level == level) continue;

            Assert.Contains(Math.Round(gold - (double)User.Money), shown);
            // The top-up keeps money from becoming the limit, so only the button lock holds back
            // the requests; the gold is noted again after it.
            User.AddMoney(200, EnumMoneySource.MonsterMoney);
            level = Level;
            gold = (double)User.Money;
        }

        Assert.Equal(4, Requests);
        // The client must not have run ahead of the server or fallen behind it.
        Assert.Equal(Level, game.Server.For(game.Role, player => Profiles.Record(player).mRoleLevel));
    }

    /// <summary>
    /// The button stays down for half a second or for the round trip, whichever is longer: 750 ms
    /// each way make 1.5 seconds.
    /// </summary>
    [Theory]
    [InlineData(0, 0.5)]
    [InlineData(750, 1.5)]
    public void The_button_of_a_purchase_stays_down_until_it_hears_the_next(int latency, double seconds)
    {
        OpenWith(gold: 1000);
        SlowLink.Lay(new(latency, latency));
        var bought = Time.Real;
        var button = Row.Node.Find<Button>(One);
        button.Click();
        while (button.State == ButtonState.Pressed) game.Step();

        // The tolerance is counted in frames, because the button can only change its state on a
        // step.
        Assert.Equal(seconds, Time.Real - bought, 3.5 * Time.RealDelta);
        Buy(One);
        // On the slow link the second answer takes longer than the pause in Buy, so it has to be
        // awaited before the level is read.
        game.Settle();
        Assert.Equal((2, 3), (Requests, Level));
    }

    [Fact]
    public void A_button_that_is_tapped_without_a_pause_stays_down_after_each_purchase()
    {
        OpenWith(gold: 1000);
        var button = Row.Node.Find<Button>(One);
        while (Requests < 2) game.Device.Tap(button.Node);

        // The time runs from the second request, so taps made during the first lock must neither
        // shorten nor skip the second one.
        var bought = Time.Real;
        while (button.State == ButtonState.Pressed) game.Step();
        Assert.Equal(0.5, Time.Real - bought, 2.5 * Time.RealDelta);
    }

    [Fact]
    public void A_refusal_changes_nothing_and_leaves_both_offers_open()
    {
        OpenWith(gold: 100);
        Buy(One);
        var gold = User.Money;

        // The client still believes in level 2, so it sends the bulk purchase and the server
        // refuses it; the count of 2 requests shows that it was really asked.
        SetServerLevel(50);
        Buy(Many);
        Assert.Equal((2, 2, gold, "Lv:2"), (Requests, Level, User.Money, Row.Text("LevelText")));

        // With both sides at level 2 again the same offer of eleven levels goes through, so the
        // refusal has not blocked the button.
        SetServerLevel(2);
        Buy(Many);
        Assert.Equal(13, Level);
    }

    /// <summary>
    /// Three levels below the top, one purchase leaves two for the bulk button; two below, it
    /// leaves one, and a bulk offer for a single level is not shown.
    /// </summary>
    [Theory]
    [InlineData(3, "等级x2")]
    [InlineData(2, null)]
    public void Nothing_is_offered_beyond_the_highest_level(int levelsLeft, string? offer)
    {
        var highest = ParamDao.Instance.HeroMaxLevel;
        SetServerLevel(highest - levelsLeft);
        // The new login brings the level written on the server to the client.
        game.Relogin();
        OpenWith(gold: HeroLevels.Price(highest, 20));

        Buy(One);
        Assert.Equal(offer, Row.Shows(Many) ? Row.Text($"{Many}/Text") : null);

        Buy(offer is null ? One : Many);
        Assert.Equal((highest, true, false, false), (Level, Row.Shows("Max"), Row.Shows(One), Row.Shows(Many)));
    }

    [Fact]
    public void The_panel_has_two_heights_and_its_cross_frees_the_tab()
    {
        OpenWith(gold: 0);
        Panel.Tap("BottomNode/CloseButton");
        Assert.False(game.IsOpen(UIFormId.HeroForm));

        Open();
        // Each call taps the toggle once, and the tuple is evaluated from left to right, so the
        // first tap must give 1500 and the second 935.
        float HeightAfterToggle() => Panel.Tap("BottomNode/UpButton")["BottomNode"].Node.Height;
        Assert.Equal((1500, 935), (HeightAfterToggle(), HeightAfterToggle()));
    }

    [Theory]
    [InlineData(20006, "HeroSkillItem6")]
    [InlineData(10009, "HeroSSkillItem2")]
    [InlineData(10007, "HeroLevelItem")]
    public void A_link_to_a_skill_brings_its_row_into_view(int skillId, string rowName)
    {
        UiManager.Instance.OnGotoForm(UIFormId.HeroForm, userData: skillId);
        var rows = Panel[Rows].Node;
        game.Settle();
        // The parent of the content is the viewport, so this checks that the row's centre has been
        // scrolled into the visible part.
        Assert.True(rows.Parent!.ScreenRect.Contains(rows.Find(rowName).ScreenRect.Center));
    }

    [Fact]
    public void Head_and_name_follow_the_player_and_a_name_is_no_markup()
    {
        Open();
        Assert.False(Row.Shows("IconImage/Head/MedalImg") || Row.Shows("NameInfo/Left"));

        // The name carries a size tag that would blow up the label if it were taken as markup.
        User.UserData.mRoleName = "<size=200>很长很长的名字";
        User.UserData.mFrame = 3;
        User.UserData.mMedal = 1;
        GMNotification.Push(this, Constant.Notification.UserData);
        game.Settle();

        Assert.True(Row.Shows("IconImage/Head/MedalImg") && Row.Shows("NameInfo/Left") && !Row.Shows("NameInfo/Right"));
        Assert.DoesNotContain("<size", Row.Text("NameInfo/Text"), StringComparison.Ordinal);
        // The lower bound catches a name squeezed to nothing, the upper one a name that runs out
        // of its box.
        Assert.InRange(Row["NameInfo/Left"].Node.Width + Row["NameInfo/Text"].Node.Width, 200, Row["NameInfo"].Node.Width);
    }

    void OpenWith(BigNum gold)
    {
        User.SetMoney(gold);
        Open();
    }

    void Open() => game.Form(UIFormId.HomeForm).Tap(HeroTab);

    void Buy(string button)
    {
        Row.Tap(button);
        game.Wait(BetweenTaps);
    }

    /// <summary>
    /// Changes the server's record alone; the client keeps its old level until the next login,
    /// which the refusal test relies on.
    /// </summary>
    void SetServerLevel(int level) => game.Server.For(game.Role, player => Profiles.Record(player).mRoleLevel = level);

    bool CanTap(string button) => Row.Node.Find<Button>(button).Interactable;

    string[] Texts(params string[] paths) => [.. paths.Select(Row.Text)];
}
