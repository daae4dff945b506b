/*
 * Checks the row of tabs at the bottom of the home screen: locks, words, widths, selection, glow,
 * and which panel is open. Tests first unlock the city or all systems where they need them, then
 * tap tabs and compare the open forms with what the row shows. Tap is used for ordinary steps,
 * while direct clicks without a wait between them put several inputs into the same moment. The
 * timing cases depend on that difference, so adding a wait there would change what they test.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class HomeTabTests : HomeTest
{
    const string Tabs = "BottomNode/BottomNodes";

    /// <summary>
    /// Looked up again at each access, so it also holds after the home form has been replaced.
    /// </summary>
    View HeroTab => Home[$"{Tabs}/Buttons2/Button1"];

    View CityTab => Home[$"{Tabs}/Buttons2/Button3"];

    (bool IsOpen, string Word) City => (Game.IsOpen(UIFormId.MainCityForm), CityTab.Text("Text"));

    [Fact]
    public void A_locked_tab_says_why_and_loses_its_lock_when_its_level_is_reached()
    {
        CityTab.Tap();
        Assert.Equal(["12层开启"], Game.Tips);
        // The refused tap leaves both the lock in place and the city closed.
        Assert.Equal((true, false), (CityTab.Shows("Lock"), City.IsOpen));

        UnlockCity();
        Assert.False(CityTab.Shows("Lock"));
    }

    [Fact]
    public void The_middle_tab_toggles_the_city_and_never_keeps_a_stale_word()
    {
        UnlockCity();
        CityTab.Tap();
        // The word names where the next tap leads: to the battle while the city is open, to the
        // city while it is closed.
        Assert.Equal((true, "战斗"), City);
        CityTab.Tap();
        Assert.Equal((false, "主城"), City);

        // As a fight for the guild does, and as the tutorial does.
        foreach (Action close in (Action[])[() => UiManager.Instance.CloseForm(UIFormId.MainCityForm), () => UiManager.Instance.CloseAllFormOutsideDefaultGroup()])
        {
            // Here the city is closed from elsewhere and not by its tab, and the word must change
            // back all the same.
            CityTab.Tap();
            close();
            Game.Settle();
            Assert.Equal((false, "主城"), City);
        }

        Assert.True(BattleDao.isPlayBattleSound);
    }

    [Fact]
    public void Another_tab_takes_the_page_the_width_and_the_selection()
    {
        UnlockCity();
        CityTab.Tap();
        // The second tap must leave the hero form open, whereas a second tap on the city tab
        // closes the city.
        HeroTab.Tap().Tap();
        Game.Wait(1);

        Assert.Equal((false, "主城"), City);
        Assert.True(Game.IsOpen(UIFormId.HeroForm));
        // The widths are compared without a tolerance, so the wait above has to outlast any change
        // of size. The button in the other row must be as wide as the tab.
        Assert.Equal([294, 294, 196.3f], [HeroTab.Node.Width, Home[$"{Tabs}/Buttons/Button1"].Node.Width, CityTab.Node.Width]);
        Assert.Equal(HeroTab.Node.Position.X, Home[$"{Tabs}/Select"].Node.Position.X, tolerance: 0.1);

        Game.Form(UIFormId.HeroForm).Tap("BottomNode/CloseButton");
        // Once the panel is closed by its own button, the selection falls back to the city tab.
        Assert.Equal((false, true), (HeroTab.Shows("Select"), CityTab.Shows("Select")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_battle_never_shows_between_two_panels(bool byTask)
    {
        SystemDao.Instance.isOpenAllSystem = true;
        HeroTab.Tap();
        // Lets the first panel come up, so that the loop watches only the change from one to the
        // other.
        Game.Wait(0.3);

        if (byTask) UiManager.Instance.OnGotoForm(UIFormId.MercenaryForm);
        else Game.Device.Tap(Home[$"{Tabs}/Buttons2/Button2"].Node);
        for (var step = 0; step < 8; step++)
        {
            // Checked before each step, so the moment right after the tap counts too: some panel
            // must be fully opaque throughout.
            Assert.Contains(UiManager.Instance.OpenForms, form => form is { PanelHeight: > 0, Node.Alpha: 1 });
            Game.Step();
        }
        Assert.Equal((false, true), (Game.IsOpen(UIFormId.HeroForm), Game.IsOpen(UIFormId.MercenaryForm)));
    }

    [Theory]
    [InlineData(new[] { 2, 4 }, UIFormId.EquipForm)]
    [InlineData(new[] { 2, 1 }, UIFormId.HeroForm)]
    [InlineData(new[] { 2, 4, 1 }, UIFormId.HeroForm)]
    public void Of_tabs_that_are_tapped_in_one_step_only_the_last_stays_open(int[] tabs, UIFormId last)
    {
        SystemDao.Instance.isOpenAllSystem = true;
        HeroTab.Tap();
        Game.Wait(0.3);

        // No step passes between these clicks. In the case 2, 1 the hero form is already open, and
        // it must survive being left and chosen again at once.
        foreach (var tab in tabs) Home[$"{Tabs}/Buttons2/Button{tab}"].Node.Get<Button>()!.Click();
        Game.Wait(0.5);

        Assert.Equal([last], UiManager.Instance.HomeNavUIForms.Where(Game.IsOpen));
    }

    [Fact]
    public void A_tab_that_is_tapped_in_the_moment_in_which_another_panel_closes_is_selected()
    {
        SystemDao.Instance.isOpenAllSystem = true;
        HeroTab.Tap();
        var equipment = Home[$"{Tabs}/Buttons2/Button4"];

        Game.Form(UIFormId.HeroForm).Node.Find<Button>("BottomNode/CloseButton").Click();
        // Closing alone would select the city tab, so this click has to win over that fallback.
        equipment.Node.Get<Button>()!.Click();
        Game.Wait(0.5);

        Assert.Equal((true, false), (equipment.Shows("Select"), CityTab.Shows("Select")));
    }

    [Fact]
    public void The_hero_tab_glows_while_a_level_can_be_bought_and_its_panel_is_closed()
    {
        Assert.False(HeroTab.Shows("Glow"));

        UserDao.Instance.AddMoney(UserDao.Instance.UpgradeCost(1), EnumMoneySource.MonsterMoney);
        Game.Settle();
        Assert.True(HeroTab.Shows("Glow"));

        HeroTab.Tap();
        // The money is still unspent, so it is the open panel that ends the glow.
        Assert.False(HeroTab.Shows("Glow"));
    }

    [Fact]
    public void One_tab_at_a_time_beckons_and_a_hire_comes_before_a_level()
    {
        UnlockCity();
        // Enough for a hire and a level together, so that both tabs have a reason to glow and the
        // order of precedence decides.
        UserDao.Instance.AddMoney(MercenaryDao.Instance.NextToHire!.Cost + UserDao.Instance.UpgradeCost(1), EnumMoneySource.MonsterMoney);
        Game.Settle();
        Assert.Equal([false, true, false, false, false], Beckoning());

        Home.Tap($"{Tabs}/Buttons2/Button2");
        // With the second tab's panel open, the glow passes on to the hero tab.
        Assert.Equal([true, false, false, false, false], Beckoning());

        IEnumerable<bool> Beckoning() => Enumerable.Range(1, 5).Select(tab => Home.Shows($"{Tabs}/Buttons2/Button{tab}/Glow"));
    }

    void UnlockCity()
    {
        // Reaches the stage that the locked tab names. The event then tells the screen, since the
        // assignment is a plain change of data.
        Battle.mBattleData.mMaxMapLevel = 12;
        Push(EventId_BattleMaxLevelUpdate);
    }
}
