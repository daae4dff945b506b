/*
 * Walks a player through the festivals day by day: exchange, sign-in, payment ladder, drops and
 * the merge celebration. The base class starts at noon of day 1, so PassDays(2) leads to day 3,
 * the first of the festival. Tests open a tab by its caption through Open, or send commands with
 * Ask, and then compare the page with the player's purse. Many cases stand on the two sides of a
 * midnight, because that is where pages, shops and drops have to end.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The first festival runs on days 3 to 10, its exchange until day 12, and the merge celebration on days 11 to 17.</summary>
public sealed class FestivalTests : EventTest
{
    const int Haws = 10031, Cake = 10032, Spirit = 10045, Ticket = 10083, Egg = 10018;
    const string Tabs = "Contain/ButtonNode/BottomNav/Root/Viewport/Content", Days = $"ContentNode/Content/{Rows}";
    const string Offers = $"ContentNode/ContentNode/{Rows}";

    View Hub => Game.Form(UIFormId.FestivalForm);

    /// <summary>
    /// Finds the page anew on each use. The hub must show exactly one active page, or the lookup
    /// throws.
    /// </summary>
    View Page => PageIn(Hub["Contain/ActivityRoot"]);

    [Fact]
    public void An_exchange_takes_both_currencies_or_none_and_keeps_its_limit()
    {
        Game.PassDays(2);
        var spirits = Held(Spirit);
        Game.Hold(Cake, 100);
        // An offer costs 24 cakes and 150 haws, so 149 is one short. The cakes would suffice, and
        // must still all be there after the refusal.
        Game.Hold(Haws, 149);
        Assert.Equal((ErrorCode.NotEnoughArticles, 100), (Trade(35, 5248).Error, Held(Cake)));

        Game.Hold(Haws, 500);
        int[] outcomes = [.. Enumerable.Range(0, 3).Select(_ => Trade(35, 5248).Read<ExchangeGetRewardData>().mValue)];
        // The offer can be taken twice and the third try gives -1. Two trades cost 48 cakes and
        // 300 haws and bring 10 spirits.
        Assert.Equal([1, 1, -1], outcomes);
        Assert.Equal((100 - 48, 500 - 300, spirits + 10), (Held(Cake), Held(Haws), Held(Spirit)));
        // Activity 36 is not running on this day, and offer 5221 does not belong to activity 35.
        Assert.Equal((ErrorCode.ActivityClosed, ErrorCode.NoSuchRow), (Trade(36, 5221).Error, Trade(35, 5221).Error));

        ServerReply Trade(int activity, int offer) => Game.Ask(Command_FestivalExchangeGetAward, new IntKeyIntValue(activity, offer));
    }

    [Fact]
    public void The_exchange_follows_the_purse_and_a_bare_refusal_keeps_the_offer()
    {
        Game.PassDays(2);
        Game.Hold(Haws, 25);
        var page = Open("春节兑换").Tap($"{Offers}/1/Button_Exchange");
        Collect();
        // A refusal that carries nothing but -1. The page must keep what it knew: 5 of the 25 haws
        // left, 29 of 30 trades open, and a button that is off because 5 do not pay for another
        // 20.
        Game.Receive(Command_FestivalExchangeGetAward, new ExchangeGetRewardData { mValue = -1, ActivityId = 35, mId = 5242 });

        Assert.Equal(("5", "次数:29/30"), (page.Text("ContentNode/TitleNode/Prop1/Text_Number"), page.Text($"{Offers}/1/Text_SurplusTimes")));
        Assert.False(page[$"{Offers}/1/Button_Exchange"].Node.Get<Button>()!.Interactable);
    }

    [Fact]
    public void The_exchange_counts_down_to_the_end_of_its_drops_and_to_its_own_and_then_asks_for_the_next()
    {
        // Drops go on to the end of day 10. From noon of day 3 that is seven and a half days,
        // shown as 7.
        const string Drops = "道具掉落倒计时：<color=#00FF00>7天";
        Game.PassDays(2);
        var page = Open("春节兑换");
        Assert.StartsWith(Drops, Time());

        var (now, brief) = (GMTimeUtils.CurrentTimeMillis(), FestivalExchangeDao.Instance.DataDict[FestivalExchangeDao.Spring]);
        // Drops end in 3 seconds and the exchange in 6. After a wait of 3.5 seconds the page must
        // have changed to the second countdown, and about 2.5 seconds later it reports the end.
        brief.mPropTimer = now + 3000;
        brief.mFinishTimer = now + 6000;
        Game.Pretend(Command_FestivalExchangeData, brief);
        Game.Wait(3.5);
        Assert.StartsWith("活动结束倒计时：<color=#00FF00>0", Time());
        Game.Until(() => Time() == "活动已结束", seconds: 3);
        Game.Settle();
        // Only the client was told of the early end. Its new request brings the server's real
        // times, so the first countdown is back.
        Assert.StartsWith(Drops, Time());

        string Time() => page.Text("ContentNode/TitleNode/Image_TitleNameBg/Text_Timer");
    }

    /// <summary>
    /// Day 2 lies before the festival, day 10 is the last with drops, on day 11 the exchange still
    /// runs without them, and day 18 belongs to the next festival with its own currency.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(10, Haws)]
    [InlineData(11, 0)]
    [InlineData(18, 10034)]
    public void Box_enemies_drop_the_currency_of_the_exchange_until_two_days_before_its_end(int day, int currency)
    {
        Game.PassDays(day - 1);
        Game.Server.For(Game.Role, player =>
        {
            for (var kill = 0; kill < 200; kill++) player.Ask(Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy));
        });
        Game.Ask(Command_BattleGetDorpReward);

        // Gives 0 when neither currency was dropped and throws when both were, so a mixture of two
        // festivals fails as well.
        Assert.Equal(currency, new[] { Haws, 10034 }.SingleOrDefault(article => Held(article) > 0));
    }

    [Theory]
    [InlineData("Button_Damionds", 70)]
    [InlineData("Button_Ad", 100)]
    public void A_missed_day_is_made_up_for_once(string button, int diamondsLeft)
    {
        // Day 5, on which 5302 stands for yesterday. It can no longer be claimed in the ordinary
        // way, which gives -1, but it can be made up for.
        Game.PassDays(4);
        Game.Hold(Diamond, 100);
        var eggs = Held(Egg);
        Assert.Equal(-1, Game.Ask(Command_FestivalSignInGetReward, new NetIntValue(5302)).Read<FestivalSignInGetData>().mValue);

        Open("庆典签到").Tap($"{Days}/1/Content/Button_SignIn");
        Game.Form(UIFormId.FestivalSigninAdForm).Tap($"Main/{button}");
        Collect();
        // None of these may be paid: 5302 is already made up for, 5303 is today and 5304 is still
        // to come. The diamonds show it, as 30 are gone with the first button and none with the
        // second.
        foreach (var day in new[] { 5302, 5303, 5304 }) Game.Ask(Command_FestivalSignInagain, new NetIntValue(day));
        // A late refusal for a day that is already settled must not take the finished mark away.
        Game.Receive(Command_FestivalSignInagain, new FestivalSignInGetData { mValue = -1, mId = 5302 });

        Assert.Equal(["节日登录奖励领取失败", "节日登录补签成功", "节日登录补签失败"], Game.Tips.Distinct());
        Assert.Equal((diamondsLeft, eggs + 2, true), (Held(Diamond), Held(Egg), Page.Shows($"{Days}/1/Content/FinishTran")));
    }

    [Fact]
    public void A_day_that_is_claimed_on_a_dead_link_is_paid_once_it_is_back()
    {
        Game.PassDays(2);
        var stones = Held(Stone);

        Game.Server.CutLink(Game.Role);
        // The claim is sent into a cut link. It must be paid exactly once, with 40 stones, and
        // leave neither an open day nor a red dot behind.
        FestivalSignInDao.Instance.SendData(FestivalSignInDao.Claim, 5301);
        Game.Until(() => Game.IsOpen(UIFormId.MallArticleForm));
        Game.Settle();

        var day = FestivalSignInDao.Instance.FestivalSignInData!.mFestivalSignInItemDataList[0];
        Assert.Equal((stones + 40, FestivalSignInItemData.Claimed), (Held(Stone), day.mState));
        Assert.Equal(0, RedDotDao.Instance.RedDotCount((int)EnumSystemId.FestivalForm));
    }

    [Fact]
    public void A_ladder_counts_only_what_was_paid_during_its_festival()
    {
        // Paid on day 1, before the festival. If it counted, the second step would be full; so the
        // ladder stands at 6 of 30 and refuses step 5002.
        Pay(30);
        Game.PassDays(2);
        Pay(6);
        var tickets = Held(Ticket);

        var page = Open("累计好礼").Tap($"{Offers}/0/Content/GetBtn");
        Collect();

        Assert.Equal((tickets + 1, true), (Held(Ticket), page.Shows($"{Offers}/0/Content/Tip")));
        Assert.Equal(("(6/30)", true), (page.Text($"{Offers}/1/Title/Progress"), page.Shows($"{Offers}/1/Content/RechargeBtn")));
        Assert.Equal(ErrorCode.NotClaimable, Game.Ask(Command_FestivalRechargeGetAward, new NetIntValue(5002)).Error);
    }

    [Fact]
    public void The_next_festival_shows_no_claim_of_the_last_even_before_the_server_answers()
    {
        Game.PassDays(2);
        Pay(6);
        Open("累计好礼").Tap($"{Offers}/0/Content/GetBtn");
        Collect();
        Game.Close(UIFormId.FestivalForm);
        Game.PassDays(15);

        // Read right after the change to day 18, without waiting for an answer. The claim made on
        // day 3 must not show in the new ladder.
        var ladder = FestivalRechargeDao.Instance.GetRechargeData(FestivalRechargeDao.Total)!;

        Assert.Equal((FestivalType.Lantern, 0), (ladder.mFestivalType, ladder.mRechargeItemDataList[0].mState));
    }

    [Fact]
    public void An_event_that_ends_while_it_is_shown_leaves_no_page_behind()
    {
        Game.PassDays(3);
        Open("庆典签到").Tap($"{Days}/0/Content/Button_SignIn");
        Game.Form(UIFormId.FestivalSigninAdForm);

        // From day 4 to day 11: the sign-in ends together with the dialog above it, and the
        // exchange is left. With a single page the hub hides its tabs.
        Game.PassDays(7);
        Assert.Equal((false, false), (Game.IsOpen(UIFormId.FestivalSigninAdForm), Hub.Shows("Contain/ButtonNode")));
        Assert.Contains("活动结束倒计时", Page.Text("ContentNode/TitleNode/Image_TitleNameBg/Text_Timer"));

        Game.Open(UIFormId.MergeServerForm);
        // Day 13 closes the festival, while the merge celebration stays open and can still be
        // claimed from. It ends with day 17, so five days later its form is gone too.
        Game.PassDays(2);
        Assert.Equal((false, true), (Game.IsOpen(UIFormId.FestivalForm), Game.IsOpen(UIFormId.MergeServerForm)));
        Game.Form(UIFormId.MergeServerForm).Tap("Main/Signin/SigninList/Viewport/Content/1/GetBtn");
        Collect();

        Game.PassDays(5);
        Assert.False(Game.IsOpen(UIFormId.MergeServerForm));
    }

    [Fact]
    public void A_page_that_asks_for_more_after_its_end_goes_without_a_word()
    {
        // Day 10. The first midnight leaves the exchange as the last page, the second, after day
        // 12, closes the hub. Neither may show the player an error.
        Game.PassDays(9);
        Open("累计好礼");
        SitThroughMidnight();
        Assert.False(Hub.Shows("Contain/ButtonNode"));

        Game.PassDays(1);
        SitThroughMidnight();
        Assert.False(Game.IsOpen(UIFormId.FestivalForm));
        Assert.Empty(Game.Tips);

        // Between two heartbeats, so that the page is the first to be heard on the new day.
        void SitThroughMidnight()
        {
            var beats = Game.CountSent(Command_HeartBeat);
            Game.Until(() => Game.CountSent(Command_HeartBeat) > beats);
            // Stops two seconds before midnight, soon after a heartbeat, so that the next one is
            // not yet due when the day changes. The 12 seconds that follow leave time for the
            // page's request and its answer.
            Game.Device.Sleep(GMTimeUtils.CurrentNetTime.Date.AddDays(1).AddSeconds(-2) - GMTimeUtils.CurrentNetTime);
            Game.Wait(12);
        }
    }

    [Theory]
    [InlineData("春节兑换", "ContentNode/TitleNode/Button_BuyProp", UIFormId.SlotsGetLotteryNumberForm, 12)]
    [InlineData("庆典转盘", "ContentNode/Content/TurntableNode/Prop1/Button_Add", UIFormId.SlotsGetLotteryNumberForm, 10)]
    [InlineData("庆典转盘", "ContentNode/Content/TurntableNode/Button_Shop", UIFormId.FestivalTurntableExchangeForm, 10)]
    public void A_shop_above_a_page_stays_until_its_last_day_is_over(string tab, string button, UIFormId shop, int lastDay)
    {
        // Opened on day 3, so lastDay - 3 more days lead to the last day, where the shop is still
        // there. For 12 that is 3 + 9, and one day later it must be gone.
        Game.PassDays(2);
        Open(tab).Tap(button);
        Game.Form(shop);

        Game.PassDays(lastDay - 3);
        Assert.True(Game.IsOpen(shop));
        Game.PassDays(1);
        Assert.False(Game.IsOpen(shop));
    }

    [Fact]
    public void A_pack_of_the_exchange_fills_its_purse_and_the_hub_gives_way_to_the_mall()
    {
        Game.PassDays(2);
        // Exactly the price of the pack. Afterwards the purse is empty and the page behind the
        // shop shows the 20 haws.
        Game.Hold(Diamond, 50);
        Open("春节兑换").Tap("ContentNode/TitleNode/Button_BuyProp");
        Game.Form(UIFormId.SlotsGetLotteryNumberForm).Tap($"ContentNode/{Rows}/0/Button");
        Game.Agree();
        Collect();
        Game.Close(UIFormId.SlotsGetLotteryNumberForm);
        Assert.Equal((0, "20"), (Held(Diamond), Page.Text("ContentNode/TitleNode/Prop1/Text_Number")));

        GMNotification.Push(this, Constant.Notification.EventId_FestivaToMall);
        Game.Form(UIFormId.MallForm);
        Game.Until(() => !Game.IsOpen(UIFormId.FestivalForm));
    }

    /// <summary>
    /// Finds the tab by its caption, since its place depends on the events that are running. A
    /// caption that is not among the first five places throws. The page is looked up after the tap,
    /// when it has changed.
    /// </summary>
    View Open(string tabName)
    {
        var hub = Game.Open(UIFormId.FestivalForm);
        hub.Tap($"{Tabs}/{Enumerable.Range(0, 5).First(place => hub.Text($"{Tabs}/{place}") == tabName)}");
        return Page;
    }
}
