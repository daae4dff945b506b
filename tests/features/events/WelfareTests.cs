/*
 * Walks through the pages of the welfare hall: sign-in with missed days, online gifts, the
 * rebates, the seven days and the gift codes. Open shows the hall at one tab and returns its page;
 * the tests then tap there, move the device's time and compare goods held, page texts and red
 * dots. Many tests also send the request straight to the server, to show that a rule holds
 * whatever the client displays.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class WelfareTests : EventTest
{
    const int Voucher = 10042, Egg = 10018;
    const string Tabs = "ContentNode/ButtonNode/BottomNav/Root/Viewport/Content";

    static WelfareDao Store => WelfareDao.Instance;

    View Hall => Game.Form(UIFormId.WelfareForm);

    /// <summary>
    /// Found anew at each use, because the page changes with the selected tab.
    /// </summary>
    View Page => PageIn(Hall["ContentNode/ContentNode"]);

    /// <summary>
    /// A voucher goes before diamonds: with one voucher the 50 diamonds stay. Without it the day
    /// costs 20, so 50 leaves 30, and 19 is one short, which buys nothing and keeps the dialog
    /// open.
    /// </summary>
    [Theory]
    [InlineData(1, 50, "补签券", 0, 50, true)]
    [InlineData(0, 50, "钻石", 0, 30, true)]
    [InlineData(0, 19, "钻石", 0, 19, false)]
    public void A_missed_day_costs_what_its_dialog_shows(int vouchers, int diamonds, string shown, int vouchersLeft, int left, bool isPaid)
    {
        // Two days on it is day 3, so days 1 and 2 are missed. Rows count from 0 and the server's
        // days from 1: row 1 is day 2.
        Game.PassDays(2);
        Game.Hold(Voucher, vouchers);
        Game.Hold(Diamond, diamonds);
        var stones = Held(Stone);

        Assert.Equal("待补签", Open(EnumSystemId.WelfareForm1).Tap($"{Rows}/1").Text($"{Rows}/1/BgImage/Day"));
        var dialog = Game.Form(UIFormId.WelfareSigninAdForm);
        Assert.Equal(shown, dialog.Text("Main/Ad/Article/Text"));
        dialog.Tap("Main/Ad/Article");

        // The server is asked in any case: a second time, or by a client that cannot pay.
        Assert.NotEqual(0, Game.Ask(Command_SigninEnter, new NetIntValue(2, SigninDao.Pays)).Error);
        Assert.Equal((vouchersLeft, left, stones + (isPaid ? 120 : 0)), (Held(Voucher), Held(Diamond), Held(Stone)));
        Assert.Equal((isPaid, !isPaid), (Page.Shows($"{Rows}/1/Mask"), Game.IsOpen(UIFormId.WelfareSigninAdForm)));
    }

    [Fact]
    public void Adverts_make_up_for_any_number_of_missed_days_and_for_no_other()
    {
        // Today is now day 4: rows 0 to 2 are missed days and row 3 is today, which must stay
        // unclaimed.
        Game.PassDays(3);
        var (page, eggs) = (Open(EnumSystemId.WelfareForm1), Held(Egg));
        for (var day = 0; day < 3; day++)
        {
            page.Tap($"{Rows}/{day}");
            Game.Form(UIFormId.WelfareSigninAdForm).Tap("Main/Ad/Ad");
            Collect();
        }

        Assert.Equal((eggs + 2, true, false), (Held(Egg), page.Shows($"{Rows}/2/Mask"), page.Shows($"{Rows}/3/Mask")));
        Assert.NotEqual(0, Game.Ask(Command_AdStart, new NetIntValue(1015)).Error);
        // Raised on the server itself, past the client. Day 0 does not exist, day 3 is already
        // made up, day 4 is today and day 5 is still to come.
        foreach (var day in new[] { 0, 3, 4, 5 })
            Game.Server.For(Game.Role, player => Assert.Throws<Refusal>(() => player.Raise(new AdvertWatched(1015, day))));
    }

    [Fact]
    public void A_tap_on_today_just_after_midnight_buys_no_missed_day()
    {
        Game.Hold(Diamond, 50);
        Open(EnumSystemId.WelfareForm1);

        // The page was drawn before midnight, so its first row still stands for today when it is
        // tapped.
        Game.Device.Sleep(TimeSpan.FromHours(12));
        Page.Node.Find<Button>($"{Rows}/0").Click();
        Game.Settle();

        // Day 1 has become a missed day, and the 50 diamonds, enough for its price of 20, are
        // untouched.
        Assert.Equal((50, EnumSigninStatus.AdSignin), (Held(Diamond), SigninDao.Instance.GetDataByConfigDay(1)!.status));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_tap_on_today_that_reaches_the_server_only_after_midnight_buys_no_missed_day(int secondsLater)
    {
        Game.Hold(Diamond, 50);

        // Sleeps until midnight by the client's time, or 30 seconds beyond it, to try the boundary
        // itself as well. The request carries no SigninDao.Pays, so it may not be taken as consent
        // to pay.
        Game.Device.Sleep(GMTimeUtils.CurrentNetTime.Date.AddDays(1).AddSeconds(secondsLater) - GMTimeUtils.CurrentNetTime);
        Game.Ask(Command_SigninEnter, new NetIntValue(1));

        Assert.Equal(50, Held(Diamond));
    }

    [Fact]
    public void The_days_are_asked_for_until_they_have_come_and_then_no_more_that_day()
    {
        // Both calls go out because no answer has come yet; once it is there, opening the page
        // sends no third.
        SigninDao.Instance.ReqInfo();
        SigninDao.Instance.ReqInfo();
        Game.Settle();
        Open(EnumSystemId.WelfareForm1);

        Assert.Equal(2, Game.CountSent(Command_SigninInfo));
    }

    [Fact]
    public void Only_time_online_earns_a_gift_and_it_begins_anew_at_midnight()
    {
        var stones = Held(Stone);
        Beat(minutes: 3);
        PlayerService.Instance.OnBackToLogin();
        Game.Wait(1);
        // The hour logged out must not count: three minutes of beats are 180 seconds, and the
        // range allows 15 more for the steps around them.
        Game.Device.Sleep(TimeSpan.FromHours(1));
        Game.LogIn();
        Assert.InRange(Store.WelfareData.mOnlineSecond, 180, 195);
        Assert.Equal(ErrorCode.NotClaimable, Game.Ask(Command_WelfareOnlineReward, new NetIntValue(1)).Error);

        // Together with the three minutes before the login this makes five, which the first gift
        // needs.
        Beat(minutes: 2);
        Assert.Equal(1, RedDotDao.Instance.RedDotCount(40802));
        var page = Open(EnumSystemId.WelfareForm2).Tap($"{Rows}/0/GetBtn");
        Collect();
        Assert.Equal((stones + 20, true, 0), (Held(Stone), page.Shows($"{Rows}/0/Mask"), RedDotDao.Instance.RedDotCount(40802)));
        Assert.StartsWith("下次奖励：09分", page.Text("TimerBg/Content"));

        Game.PassDays(1);
        // After midnight the first gift waits again, with nearly its full 300 seconds to go.
        Assert.Equal(ClaimState.Waiting, Store.OnlineRewardData(1)!.State);
        Assert.InRange(Store.NextRewardSecond, 299, 300);

        void Beat(int minutes)
        {
            // Time is reported minute by minute, with a heartbeat after each, as a connected
            // client would do.
            for (var minute = 0; minute < minutes; minute++)
            {
                Game.Device.Sleep(TimeSpan.FromMinutes(1));
                Game.Ask(Command_HeartBeat);
            }
        }
    }

    [Fact]
    public void The_diamond_rebate_is_asked_for_once_at_each_opening_and_pays_what_is_reached_after_its_purchase()
    {
        var (asked, diamonds) = (Game.CountSent(Command_WelfareGetDiamondsData), Held(Diamond));
        Assert.Equal(1, RedDotDao.Instance.RedDotCount(40803));
        Open(EnumSystemId.WelfareForm3);
        // Leaving the tab and coming back counts as a second opening, hence two requests in all.
        // The red dot is gone once the page has been seen.
        Hall.Tap($"{Tabs}/0").Tap($"{Tabs}/3");
        Game.Wait(2);
        Assert.Equal((asked + 2, 0), (Game.CountSent(Command_WelfareGetDiamondsData), RedDotDao.Instance.RedDotCount(40803)));
        Assert.Equal(ErrorCode.NotClaimable, Claim(1001));

        Page.Tap("Button");
        Collect();
        Page.Tap($"{Rows}/1/GetBtn");
        Collect();
        Assert.Equal((diamonds + 300 + 100, false, true), (Held(Diamond), Page.Shows("Button"), Page.Shows($"{Rows}/1/GetFinish")));
        // 1002 is the tier just claimed in row 1, 1003 is not reached yet, and 2001 belongs to
        // another rebate, so it is unknown here.
        Assert.Equal((ErrorCode.AlreadyClaimed, ErrorCode.NotClaimable, ErrorCode.NoSuchRow), (Claim(1002), Claim(1003), Claim(2001)));
        Assert.NotEqual(0, Game.Ask(Command_BuyCharge, new MallSendData(40803001)).Error);

        int Claim(int tier) => Game.Ask(Command_WelfareDiamondReward, new NetIntValue(tier)).Error;
    }

    [Fact]
    public void A_page_without_end_names_none_and_stays_open_over_midnight_and_a_reconnect()
    {
        Open(EnumSystemId.WelfareForm3);

        Game.PassDays(1);
        Game.Reconnect();

        // The page has no end date: its timer text is empty, and neither midnight nor the
        // reconnect moves the selection from tab 3.
        Assert.Equal((true, "", false), (Hall.Shows($"{Tabs}/3/Select"), Page.Text("Timer"), Page.Shows("Plate")));
    }

    [Fact]
    public void A_rebate_leaves_the_hall_with_its_last_claim()
    {
        // Reported on the server before the purchase; it is enough for the ten tiers claimed
        // below.
        Game.Server.For(Game.Role, player => TaskEvents.Report(player, TaskEvent.StrengthenLevels, 2500));
        Open(EnumSystemId.WelfareForm7).Tap($"{Rows}/0/GetBtn");
        Assert.Equal("请先进行返利投资", Game.Tips.Single());

        Page.Tap("Button");
        Collect();
        // Claimed through the store instead of the page's buttons, so no row has to be scrolled to
        // or found.
        for (var tier = 3001; tier <= 3010; tier++) Store.StrengthenReward(tier);
        Collect();

        // The diamond rebate is tab 3 while this rebate is there; as tab 2 it shows that the tab
        // before it has gone. The hall falls back to its first tab.
        Assert.Equal(("钻石返利", true), (Hall.Text($"{Tabs}/2"), Hall.Shows($"{Tabs}/0/Select")));
        Assert.Equal("第一天", Page.Text($"{Rows}/0/BgImage/IconBg/Tip"));
    }

    [Fact]
    public void The_stone_rebate_is_sold_only_by_order_and_takes_back_a_claim_that_is_refused()
    {
        Assert.NotEqual(0, Game.Ask(Command_BuyCharge, new MallSendData(40804001)).Error);
        // Activity 20 has no window of its own, so the purchase above is refused. The override
        // opens it for the player's area from today on, without an end.
        Game.Server.For(Game.Role, player =>
            Calendar.Override(player.World, player.Role.AreaId, 20, Period.DayOf(player.World.Today), long.MaxValue));
        Open(EnumSystemId.WelfareForm4);
        ((WelfareForm)UiManager.Instance.GetUIFormById(UIFormId.WelfareForm)!).InitView(20);
        var stones = Held(Stone);

        Page.Tap("Node4/Button");
        Collect();
        Page.Tap($"{Rows}/0/GetButton");
        Collect();
        Assert.Equal((stones + 600 + 160, "已领取"), (Held(Stone), Page.Text($"{Rows}/0/RewardedText")));

        // Only the client takes tier 2003 for complete. The server refuses the claim, so the
        // button must come back and the stones stay at 600 + 160 = 760.
        Store.StoneRebateData(2003)!.mIsComplete = true;
        Game.Receive(Command_WelfareStoneReward, new RewardData());
        Page.Tap($"{Rows}/2/GetButton");
        Assert.Equal((stones + 760, true, "奖励240强化石"), (Held(Stone), Page.Shows($"{Rows}/2/GetButton"), Page.Text($"{Rows}/2/Reward")));
    }

    [Fact]
    public void The_seven_days_count_days_played_and_closing_the_tip_claims_the_latest()
    {
        // Five days away and one login make the second day played, not the sixth. Closing the tip
        // claims day two, while 1001, the first day, is still open, and 1003 is refused.
        Game.Device.Sleep(TimeSpan.FromDays(5));
        Game.Relogin();
        var stones = Held(Stone);

        var tip = Game.Open(UIFormId.WelfareSevenDayTipForm);
        Assert.Equal("第二天", tip.Text("ContentNode/Content/GetBtn/Desc"));
        tip.Tap("CloseBtn");

        Assert.Equal((stones + 300, 1001), (Held(Stone), Store.GetCurrSignInData(0)!.mId));
        Assert.Equal(ErrorCode.NotClaimable, Game.Ask(Command_WelfareSevenDaySignInReward, new NetIntValue(1003)).Error);
    }

    [Fact]
    public void The_seventh_day_brings_its_pet()
    {
        // Days count only when played, so they pass one at a time; six steps from day 1 reach day
        // 7, which is row 6.
        for (var day = 2; day <= 7; day++) Game.PassDays(1);

        Open(EnumSystemId.WelfareForm6).Tap($"{Rows}/6/GetBtn");
        Collect();

        Assert.Single(PetDao.Instance.Record.mPetItemDataList);
    }

    [Fact]
    public void A_code_pays_once_locks_the_button_for_five_seconds_and_stays_out_of_the_log()
    {
        // The log has to be on, or the check that the code is missing from it would prove nothing;
        // the check before it shows that the request was logged.
        GameEntry.GmConfig.ShowNetDataLog = true;
        var (page, diamonds) = (Open(EnumSystemId.WelfareForm5), Held(Diamond));

        page.Type("InputField", "Sunrise").Tap("Button");
        Collect();
        // Five taps send two requests. These two pass without a tip, the next is told to wait, and
        // the one after five seconds is answered that the code was already used.
        page.Tap("Button").Tap("Button");
        Assert.Empty(Game.Tips);
        page.Tap("Button");
        Game.Wait(5);
        page.Tap("Button");

        Assert.Equal(["您的输入过于频繁，请稍后重试", "您已经领取过该礼包"], Game.Tips);
        Assert.Equal((diamonds + 100, 2), (Held(Diamond), Game.CountSent(Command_WelfareExchangeCodeReward)));
        Assert.Contains(Game.Log.Lines, line => line.Contains("ReqJson") && line.Contains(Command_WelfareExchangeCodeReward));
        Assert.DoesNotContain(Game.Log.Lines, line => line.Contains("Sunrise"));
    }

    /// <summary>
    /// Settles before it reads Page, so that the returned page belongs to the wanted tab and has
    /// its answers.
    /// </summary>
    View Open(EnumSystemId tab)
    {
        UiManager.Instance.ShowForm(UIFormId.WelfareForm, tab);
        Game.Form(UIFormId.WelfareForm);
        Game.Settle();
        return Page;
    }
}
