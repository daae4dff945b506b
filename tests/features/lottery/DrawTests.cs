/*
 * Runs the same checks on the lottery games: payment, prizes shown once, the mask, broken links
 * and refusals by the server. StallOf supplies the form, command and controls of a game, Visit
 * opens its page, and TakePopup reads and closes the rewards. Some tests play against the test
 * server, others use Pretend to hand the client a made-up reply. Expected prizes come from the
 * last reply through Won, so a draw must have been answered before Won is called.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Gambling;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What holds for the draws of all four games.</summary>
public sealed class DrawTests : IDisposable
{
    const int Diamond = 10002, SlotsTicket = 12901, SnatchTicket = 12902, WheelTicket = 12903, BossScore = 10064;

    readonly Game game = Game.As(PreparedPlayer.Week);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Lottery.Slots, SlotsTicket, 450)]
    [InlineData(Lottery.Snatch, SnatchTicket, 540)]
    [InlineData(Lottery.FestivalWheel, WheelTicket, 450)]
    public void Tickets_pay_first_and_diamonds_only_where_they_are_too_few(Lottery lottery, int ticket, int price)
    {
        var stall = StallOf(lottery);
        // 19 tickets pay for one ten-fold draw and leave 9, too few for a second.
        game.Hold(ticket, 19);
        game.Hold(Diamond, 0);
        var page = game.Visit(lottery).Tap(stall.Ten);
        TakePrizes(page);
        Assert.Equal((9, false), (Held(ticket), game.IsOpen(UIFormId.RequireItemForm)));

        // One diamond short: the page opens the form that asks for more and sends nothing, so the
        // count stays at 1 from the first draw.
        game.Hold(Diamond, price - 1);
        page.Tap(stall.Ten);
        Assert.Equal((1, true), (game.CountSent(stall.Command), game.IsOpen(UIFormId.RequireItemForm)));
        // Asks the server directly, past the check of the page. The slots take 2 as the value for
        // ten draws, the other games take 10.
        Assert.Equal(ErrorCode.NotEnoughDiamonds, game.Ask(stall.Command, new NetIntValue(lottery == Lottery.Slots ? 2 : 10)).Error);

        game.Close(UIFormId.RequireItemForm);
        game.Hold(Diamond, price);
        game.Wait(2);
        page.Tap(stall.Ten);
        // Diamonds pay for the whole draw, and the 9 tickets stay untouched. With the exact price
        // held, only diamonds among the prizes can remain, hence the sum.
        Assert.Equal((9, Won(lottery).Where(goods => goods.mGoodsId == Diamond).Sum(goods => goods.mCount)), (Held(ticket), Held(Diamond)));
    }

    [Theory]
    [InlineData(Lottery.Slots, true)]
    [InlineData(Lottery.Slots, false)]
    [InlineData(Lottery.Snatch, true)]
    [InlineData(Lottery.Snatch, false)]
    [InlineData(Lottery.FestivalWheel, true)]
    [InlineData(Lottery.FestivalWheel, false)]
    [InlineData(Lottery.BossWheel, true)]
    [InlineData(Lottery.BossWheel, false)]
    public void A_draw_shows_its_prizes_once_although_its_page_has_closed(Lottery lottery, bool isInMidSpin)
    {
        var stall = StallOf(lottery);
        // The boss wheel is paid with score, and this covers the ten-fold draw and the single one
        // at the end.
        game.Hold(BossScore, 4000);
        var page = game.Visit(lottery, isAnimated: true);
        // Clicks the component directly, so that the page can be closed right away in the cases
        // that do not wait for the spin.
        page[stall.Ten].Node.Get<Button>()!.Click();
        if (isInMidSpin) game.Wait(2);
        Assert.False(game.IsOpen(UIFormId.MallArticleForm));

        game.Close(stall.Form);
        // Arguments are evaluated from left to right: TakePopup waits until the prizes are there,
        // and only then does Won look for the reply. Both sides are sorted, so the order of the
        // cells does not matter.
        Assert.Equal(game.TakePopup(), Won(lottery).Select(goods => goods.mCount).Order());
        game.Wait(2);
        // The popup was closed by TakePopup, and the same prizes must not bring up a second one.
        Assert.False(game.IsOpen(UIFormId.MallArticleForm));

        game.Visit(lottery).Tap(stall.One);
        // One draw before and one after: the closed page has not left the game blocked.
        Assert.Equal(2, game.CountSent(stall.Command));
    }

    [Theory]
    [InlineData(Lottery.Slots, "TopNode/Mask")]
    [InlineData(Lottery.Snatch, "TopNode/Mask")]
    [InlineData(Lottery.FestivalWheel, "TopNode")]
    public void The_hub_is_masked_during_a_draw_and_free_after_one_of_any_size(Lottery lottery, string mask)
    {
        var stall = StallOf(lottery);
        game.Visit(lottery, isAnimated: true);
        var hub = game.Form(stall.Form);
        var goods = new MallRspData { mId = Diamond, mGoodsId = Diamond, mType = 2, mCount = 7 };

        // A reply without prizes has nothing to spin for, and it must not leave the mask up.
        game.Pretend(stall.Command, Result(0));
        game.Wait(1);
        Assert.False(hub.Shows(mask));

        game.Pretend(stall.Command, Result(2));
        game.Wait(1);
        Assert.True(hub.Shows(mask));
        // The spin runs its course before the popup comes, so the limit is 12 and not the usual 3.
        // Two prizes of 7 give two cells.
        Assert.Equal([7, 7], game.TakePopup(seconds: 12));
        Assert.False(hub.Shows(mask));

        // Builds a reply with the given number of prizes in the shape that the game's command
        // returns. The snatch game needs two lists of equal length, places and goods.
        object Result(int count) => lottery switch
        {
            Lottery.Slots => new SlotRecLotData { mLotDatas = [.. Enumerable.Repeat(new LotteryData { mReward = [goods] }, count)] },
            Lottery.Snatch => new SnatchTreasureAwardData
                { mAwardList = [.. Enumerable.Repeat(1, count)], mReward = [.. Enumerable.Repeat(goods, count)] },
            _ => new TurntableLottery
                { mValue = 1, mRewardList = [.. Enumerable.Repeat(new TurntableRewardData { mMallRspData = goods }, count)] },
        };
    }

    [Theory]
    [InlineData(Lottery.Slots, SlotsTicket)]
    [InlineData(Lottery.Snatch, SnatchTicket)]
    [InlineData(Lottery.FestivalWheel, WheelTicket)]
    public void A_draw_is_paid_and_shown_once_whenever_its_link_dies(Lottery lottery, int ticket)
    {
        var stall = StallOf(lottery);
        // The three deaths: the link is cut before the click, the answer is lost after it, or the
        // link is cut while the spin runs.
        Action cut = () => game.Server.CutLink(game.Role), none = () => { };
        (Action Before, Action Behind)[] deaths = [(cut, none), (none, Game.LoseAnswers), (none, CutInMidSpin)];
        game.Hold(Diamond, 0);
        // One ticket for each draw and no diamonds, so a draw that was charged twice would leave a
        // later one unpaid.
        game.Hold(ticket, deaths.Length);
        var page = game.Visit(lottery, isAnimated: true);

        foreach (var (before, behind) in deaths)
        {
            before();
            page[stall.One].Node.Get<Button>()!.Click();
            behind();
            // A single draw of the slots ends in a result panel on the page, while the other games
            // show the rewards popup.
            if (lottery == Lottery.Slots)
            {
                game.Until(() => page.Shows("TopNode/LotteryResultNode"), seconds: 20);
                page.Tap("TopNode/LotteryResultNode/ContentNode/Button");
            }
            else Assert.Single(game.TakePopup(seconds: 20));
        }

        // Taken before the new login, so that what the client believed to own can be compared with
        // what it gets on logging in again.
        var bag = Bag();
        game.Relogin();
        // No ticket is left and the command was sent once for each draw, in spite of the broken
        // links.
        Assert.Equal((0, deaths.Length), (Held(ticket), game.CountSent(stall.Command)));
        Assert.Equal(bag, Bag());

        void CutInMidSpin()
        {
            game.Wait(1);
            cut();
        }

        static Dictionary<int, int> Bag() => ArticleDao.Instance.ArticleConfigs.ToDictionary(row => row.Id, row => Held(row.Id));
    }

    [Fact]
    public void A_log_out_in_mid_spin_leaves_no_popup_and_no_mask_behind()
    {
        game.Visit(Lottery.Slots, isAnimated: true).Tap(StallOf(Lottery.Slots).Ten);
        game.Relogin();
        Assert.False(game.IsOpen(UIFormId.MallArticleForm));

        game.Visit(Lottery.Slots).Tap(StallOf(Lottery.Slots).One);
        // The count goes on across the login. A mask left behind would have kept the second draw
        // from being sent.
        Assert.Equal(2, game.CountSent(Command_SlotsLottery));
    }

    [Fact]
    public void The_server_refuses_what_the_pages_do_not_offer()
    {
        // Plenty of diamonds, so that the refusals below cannot come from a lack of them, while
        // 199 score is too little for a draw or an exchange.
        game.Hold(Diamond, 100_000);
        game.Hold(BossScore, 199);
        (string Command, int Value, int Error)[] cases =
        [
            (Command_SlotsLottery, 10, ErrorCode.BadArgument),
            (Command_SnatchTreasureLottery, 2, ErrorCode.BadArgument),
            (Command_TurntableLottery, 5, ErrorCode.BadArgument),
            (Command_WorldBossTurntableLottery, 1, ErrorCode.NotEnoughArticles),
            (Command_WorldBossTurntableShopExchange, 1, ErrorCode.NotEnoughArticles),
            (Command_SlotsAddLotteryTime, 8, ErrorCode.ActivityClosed),
            (Command_SlotsAddLotteryTime, 14, ErrorCode.ActivityClosed),
        ];
        // Each case is copied with the error that the server really gave. A mismatch thus shows
        // command and value beside the wrong error.
        Assert.Equal(cases, cases.Select(wish => wish with { Error = game.Ask(wish.Command, new NetIntValue(wish.Value)).Error }));

        game.PassDays(3);
        Assert.Equal(ErrorCode.ActivityClosed, game.Ask(Command_TurntableLottery, new NetIntValue(1)).Error);
        // The refused requests have cost no diamonds.
        Assert.Equal(100_000, Held(Diamond));
    }

    [Fact]
    public void Names_in_records_and_on_the_banner_are_not_read_as_markup()
    {
        // An opening size tag followed by one plain character. If a text passed the tag on intact,
        // what follows could be drawn at that size.
        const string Name = "<size=99>甲", Forged = "<size=99>";
        // The name is set in the server's record, so the wheel's record line gets it by the normal
        // way.
        game.OnServer(player => Profiles.Record(player).mRoleName = Name);
        var wheel = game.Visit(Lottery.FestivalWheel).Tap(StallOf(Lottery.FestivalWheel).One);
        game.TakePopup();
        var line = wheel.Text("Scroll View/Viewport/Content/10");
        game.Close(UIFormId.FestivalForm);

        // This draw puts an entry into the slots' own record, which is read below.
        game.Ask(Command_SlotsLottery, new NetIntValue(1));
        game.TakePopup();
        var slots = game.Visit(Lottery.Slots).Tap("ContentNode/Title/TitleBg/RecordBtn");
        // Only the name on the banner is made up. The finish time is taken from the present data,
        // so that the activity does not change its end.
        game.Pretend(Command_SlotsData, new SlotsData { mLastLotteryName = Name, mFinishTime = SlotsDao.Instance.SlotsData!.mFinishTime });
        game.Settle();

        var record = slots["TopNode/SlotsAwardRecordNode/ContentNode/Scroll View/Viewport/Content"];
        string[] texts = [line, slots.Text("ContentNode/Content/Title/Bg"), record.Text("0/Name")];
        // The plain character must still be there, so dropping the name altogether would fail too.
        Assert.All(texts, text => Assert.Equal((true, false), (text.Contains('甲'), text.Contains(Forged, StringComparison.Ordinal))));
    }

    void TakePrizes(View page)
    {
        game.Wait(1);
        // The slots put a result panel before the popup, and its button leads on. The other games
        // come straight to the popup.
        if (page.Shows("TopNode/LotteryResultNode")) page.Tap("TopNode/LotteryResultNode/ContentNode/Button");
        Assert.Equal(10, game.TakePopup().Count);
    }

    /// <summary>
    /// Each game packs its goods differently, and this brings them to one sequence. Both wheels
    /// share the last case, and of a slots outcome the first reward is taken.
    /// </summary>
    IEnumerable<MallRspData> Won(Lottery lottery) => (lottery, StallOf(lottery).Command) switch
    {
        (Lottery.Slots, var command) => game.Last<SlotRecLotData>(command).mLotDatas.Select(outcome => outcome.mReward[0]),
        (Lottery.Snatch, var command) => game.Last<SnatchTreasureAwardData>(command).mReward,
        var (_, command) => game.Last<TurntableLottery>(command).mRewardList.Select(cell => cell.mMallRspData),
    };
}
