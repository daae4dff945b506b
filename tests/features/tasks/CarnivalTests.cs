/*
 * Plays the seven-day carnival: its daily tasks, the boxes for their score, the gift bags and the
 * tip that announces it at login. The constructor brings the player to stage 60, then a test moves
 * the calendar with Game.PassDays and checks the form, the client's Store and the server's
 * answers. What is reported before or after a change of day decides the result, so the order of
 * those calls must be kept. The tests of the tip work on the queue of pop-ups in UiManager, which
 * they empty first with RstData.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class CarnivalTests : TaskTest
{
    /// <summary>
    /// The hundreds of the task ids follow the day: 41xx belongs to the first, 42xx to the second.
    /// The gift bags run in the same steps, so FirstBag + 100 is the bag of day two.
    /// </summary>
    const int FirstSignIn = 4101, Stage60 = 4102, Stage120 = 4103, SecondSignIn = 4201, SecondDayEggs = 4204;
    const int FirstBag = 4100, FirstBox = 4801;
    const string Page = "MainBackground/Content/SevenDayContentForm", Tabs = "CommonBg/Bg/BottomNav/Root/Viewport/Content";

    /// <summary>
    /// Stage60 is thereby done from the start in each test, while Stage120 is still open.
    /// </summary>
    public CarnivalTests() => Reach(60);

    static SevenDayTargetDao Store => SevenDayTargetDao.Instance;

    /// <summary>
    /// RstData empties the store before the form opens, so the tabs can be built only when the data
    /// arrives afterwards.
    /// </summary>
    [Fact]
    public void Opened_before_its_data_the_form_builds_its_tabs_and_follows_the_servers_word_on_a_row()
    {
        Store.RstData();
        var form = Game.Open(UIFormId.SevenDayForm);
        var rows = form[$"{Page}/TaskNode/{Rows}"];
        Assert.Equal((true, true), (form.Shows($"{Tabs}/0/Select"), form.Shows($"{Tabs}/6/Lock")));

        // Day two has not begun, so this tap must leave the rows of day one in place, as the title
        // read below shows.
        form.Tap($"{Tabs}/1");
        Report(TaskEvent.SignIns);
        Assert.Equal(("第一天签到", "1/1"), (rows.Text("0/TaskConditionText"), rows.Text("0/TaskBg/TaskProgressText")));

        Collect(rows, "0/BtnNode/Btn_Get");
        Assert.Equal(("10", "走到第60层"), (form.Text($"{Page}/BoxNode/MyScore"), rows.Text("0/TaskConditionText")));
    }

    /// <summary>
    /// The eggs are hatched on day one and so do not count for day two: the same claim is TooEarly
    /// before midnight and NotClaimable after it. The sign-in is reported only on day two, where it
    /// fulfils SecondSignIn but can no longer fulfil FirstSignIn.
    /// </summary>
    [Fact]
    public void A_day_counts_from_its_own_midnight_and_ends_the_sign_in_of_the_day_before()
    {
        var form = Game.Open(UIFormId.SevenDayForm);
        Report(TaskEvent.EggsHatched, 8);
        Assert.Equal(ErrorCode.TooEarly, Claim(Command_SevenDayRewardTask, SecondDayEggs));

        Game.PassDays(1);
        Report(TaskEvent.SignIns);

        Assert.True(form.Shows($"{Page}/TaskNode/{Rows}/6/BtnNode/Finish"));
        Assert.Equal("第二天签到", form.Tap($"{Tabs}/1").Text($"{Page}/TaskNode/{Rows}/0/TaskConditionText"));
        int[] tasks = [FirstSignIn, SecondDayEggs, SecondSignIn];
        Assert.Equal([ErrorCode.NotClaimable, ErrorCode.NotClaimable, 0], tasks.Select(task => Claim(Command_SevenDayRewardTask, task)));
    }

    [Fact]
    public void The_go_button_of_a_sign_in_leads_to_the_page_on_which_that_counts()
    {
        Store.GetSevenDayTaskData(1, FirstSignIn)!.GoThere();

        Assert.Single(Game.Form(UIFormId.WelfareForm).Node.GetAllInChildren<Button>(), IsChosenSignInTab);

        // The name alone does not show which tab is chosen. It sits below Select, so it must also
        // be active in the tree, and Assert.Single demands that just one button passes.
        static bool IsChosenSignInTab(Button tab) =>
            tab.Node.TryFind<Text>("Select/Root/Name") is { Value: "每日签到", Node.ActiveInTree: true };
    }

    /// <summary>
    /// Seven days on it is day eight: Stage60, done in time, is still paid, but Stage120, reached
    /// only now, is not. One more day closes the form, the system and the purchases.
    /// </summary>
    [Fact]
    public void The_eighth_day_is_only_for_claiming_and_the_ninth_closes_the_form()
    {
        Game.Open(UIFormId.SevenDayForm);
        Game.PassDays(7);
        Reach(120);
        Assert.Equal(0, Claim(Command_SevenDayRewardTask, Stage60));
        Assert.Equal(ErrorCode.NotClaimable, Claim(Command_SevenDayRewardTask, Stage120));

        Game.PassDays(1);

        Assert.False(Game.IsOpen(UIFormId.SevenDayForm) || SystemDao.Instance.SystemIsOpen(EnumSystemId.SevenDay));
        Assert.Equal(ErrorCode.ActivityClosed, Claim(Command_SevenDayBuyGiftbag, FirstBag));
    }

    /// <summary>
    /// Three claims give a score of 40, which is too little for the first box; the fourth claim is
    /// enough. Claimed rows leave the top, so the loop can tap row 0 each time.
    /// </summary>
    [Fact]
    public void The_score_of_the_claims_opens_a_box()
    {
        Reach(120);
        Report(TaskEvent.HeroLevel, 400);
        Report(TaskEvent.SignIns);
        var page = Game.Open(UIFormId.SevenDayForm)[Page];
        for (var task = 0; task < 3; task++) Collect(page, $"TaskNode/{Rows}/0/BtnNode/Btn_Get");
        Assert.Equal((40, ErrorCode.NotClaimable), (Store.GetCurrScore(), Claim(Command_SevenDayRewardBox, FirstBox)));

        Collect(page, $"TaskNode/{Rows}/0/BtnNode/Btn_Get");
        // Taken after the last task has been claimed, so that the 9 diamonds and the vanished red
        // dot can come only from the box.
        var before = (Diamonds, Dots: RedDotDao.Instance.RedDotCount(30800));
        Collect(page, "BoxNode/ScoreProgress/Grid/0");

        Assert.Equal((before.Diamonds + 9, 1, 0), (Diamonds, before.Dots, RedDotDao.Instance.RedDotCount(30800)));
    }

    [Fact]
    public void A_gift_bag_costs_its_diamonds_once()
    {
        Game.OnServer(player => Inventory.Give(player, ArticleType.Diamond, 200));
        var (bag, before) = (Game.Open(UIFormId.SevenDayForm)[$"{Page}/GiftBagNode"], Diamonds);

        Collect(bag, "Btn_Buy");

        // This second purchase is tried before Diamonds is read, so the difference of 60 shows
        // that the refusal cost nothing.
        Assert.Equal((true, ErrorCode.AlreadyClaimed), (bag.Shows("BuyFinish"), Claim(Command_SevenDayBuyGiftbag, FirstBag)));
        Assert.Equal((before - 60, ErrorCode.TooEarly), (Diamonds, Claim(Command_SevenDayBuyGiftbag, FirstBag + 100)));
    }

    /// <summary>
    /// Both pop-ups are queued, and the go button of the first leads into the carnival.
    /// HaveCorrespondingForm stays true while the welfare tip waits, and turns false only after the
    /// carnival form has been closed.
    /// </summary>
    [Fact]
    public void The_pop_up_after_the_tip_waits_until_the_carnival_has_closed()
    {
        var ui = UiManager.Instance;
        ui.RstData();
        ui.CanShowAutoForm = true;
        ui.HoldsAutoFormsBack = false;
        ui.AddAutoForm(UIFormId.WelfareSevenDayTipForm);
        ui.AddAutoForm(UIFormId.SevenDayTipForm, isShow: true);

        Game.Form(UIFormId.SevenDayTipForm).Tap("Content/GoBtn");
        Game.Wait(1);
        Assert.True(ui.HaveCorrespondingForm(UIFormId.WelfareSevenDayTipForm));

        Game.Form(UIFormId.SevenDayForm).Tap("CloseBtn");
        Game.Until(() => !ui.HaveCorrespondingForm(UIFormId.WelfareSevenDayTipForm));
    }

    /// <summary>
    /// The tip is queued on a day on which it is valid, and the queue is released only on the ninth
    /// day. ShowAuto must therefore check again whether the carnival still runs.
    /// </summary>
    [Fact]
    public void A_tip_that_waited_past_the_last_day_stays_away()
    {
        var ui = UiManager.Instance;
        ui.RstData();
        ui.AddAutoForm(UIFormId.SevenDayTipForm);
        Game.PassDays(8);
        ui.CanShowAutoForm = true;
        ui.HoldsAutoFormsBack = false;

        ui.ShowAuto();

        Assert.False(ui.IsOpenOrLoading(UIFormId.SevenDayTipForm));
    }

    /// <summary>
    /// One tick silences the tip for the current day, and a second tick takes that back. After one
    /// tick it stays away at a login on the same day but comes again a day later.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(1, 0, false)]
    [InlineData(2, 0, true)]
    [InlineData(1, 1, true)]
    public void The_tip_comes_at_each_login_except_on_the_day_on_which_it_was_ticked(int ticks, int daysLater, bool comes)
    {
        var tip = Game.Open(UIFormId.SevenDayTipForm);
        for (var tick = 0; tick < ticks; tick++) tip.Tap("Content/TipBtn");
        Game.PassDays(daysLater);

        Game.Relogin();

        Assert.Equal(comes, UiManager.Instance.HaveCorrespondingForm(UIFormId.SevenDayTipForm));
    }
}
