/*
 * Tests what belongs to the slot machine alone: the reels, the result panel, the announcement of a
 * first prize, the purse and the purchase of tickets. Where an exact outcome is needed, Pretend
 * delivers one built by Outcomes; the other tests draw or buy on the test server. After a draw the
 * result panel comes first, and its button must be tapped to go on.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Gambling;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class SlotMachineTests : IDisposable
{
    const int Diamond = 10002, Ticket = 12901;
    const string Result = "TopNode/LotteryResultNode/ContentNode", Purse = "ContentNode/Title/Damionds/Damionds";

    static readonly Stall Slots = StallOf(Lottery.Slots);

    readonly Game game = Game.As(PreparedPlayer.Week);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_reels_stop_one_after_another_on_the_symbols_of_the_grade()
    {
        const float Crown = 0, Gem = -240;
        // With the two above, these are six symbols at steps of 240, from 480 down to -720.
        float[] others = [240, -480, 480, -720];
        var page = game.Visit(Lottery.Slots, isAnimated: true);

        Assert.Equal([Crown, Crown, Crown], Roll(1));
        Assert.Equal([Gem, Gem, Gem], Roll(2));
        // Distinct leaves a single value only if all three reels agree, on a symbol that is
        // neither of the first two.
        Assert.Contains(Assert.Single(Roll(3).Distinct()), others);
        // Intersect drops repeats, so a count of 3 means that a lost draw shows three different
        // symbols.
        Assert.Equal(3, Roll(0).Intersect([Crown, Gem, .. others]).Count());

        float[] Roll(int grade)
        {
            game.Pretend(Command_SlotsLottery, Outcomes(grade));
            // By now the first reel has to stand while the third still turns. The comparison with
            // the final places below proves both.
            game.Wait(3.3);
            var early = Strips();
            game.Until(() => page.Shows(Result), seconds: 2.5);
            Assert.Equal((true, false), (early[0] == Strips()[0], early[2] == Strips()[2]));
            Assert.Equal((grade > 0, grade == 0), (page.Shows($"{Result}/Success"), page.Shows($"{Result}/Failed")));
            page.Tap($"{Result}/Button");
            return Strips();
        }

        // Reads the height of each reel's strip, a child that bears the same name as its reel.
        float[] Strips() =>
            [.. page["ContentNode/Content/Slots/SlotsBg"].Node.Children.Select(reel => reel.Find(reel.Name).LocalPosition.Y)];
    }

    [Fact]
    public void Ten_draws_show_the_last_of_their_first_prizes_and_then_all()
    {
        var page = game.Visit(Lottery.Slots);
        // First prizes stand at places 2 and 7. As Outcomes counts its prizes up from 1, the last
        // of them shows the number 7.
        game.Pretend(Command_SlotsLottery, Outcomes(0, 1, 0, 2, 0, 3, 1, 0, 0, 0));
        game.Wait(1);
        Assert.Equal(("一等奖", "7"),
            (page.Text($"{Result}/Success/AwardGrade/Image"), page.Text($"{Result}/Success/AwardGrade/UIGoodsItem/Number")));

        page.Tap($"{Result}/Button");
        // The popup lists all ten prizes, those of grade 0 included.
        Assert.Equal(Enumerable.Range(1, 10), game.TakePopup());
        // Two first prizes in one draw still lead to one request.
        Assert.Equal(1, game.CountSent(Command_SlotsGetBestAward));
    }

    [Fact]
    public void The_area_hears_of_a_first_prize_once_and_only_of_one_that_was_won()
    {
        // Sent once before counting, so that an announcement still due cannot disturb the
        // comparison.
        game.Ask(Command_SlotsGetBestAward);
        var before = Announcements();
        game.Ask(Command_SlotsGetBestAward);
        Assert.Equal(before, Announcements());

        // At the promised one percent a first prize takes about 100 draws on average, so 5000
        // tickets leave ample room for the loop.
        game.Hold(Ticket, 5000);
        game.OnServer(player =>
        {
            while (((SlotRecLotData)player.Ask(Command_SlotsLottery, new NetIntValue(1))!).mLotDatas[0].mGrade != 1) { }
        });
        game.Ask(Command_SlotsGetBestAward);
        // The second request after the same win must not announce it again.
        game.Ask(Command_SlotsGetBestAward);
        game.Settle();
        Assert.Equal(before + 1, Announcements());
        Assert.Equal(game.Server.For(game.Role, player => Profiles.Record(player).mRoleName),
            SlotsDao.Instance.SlotsData!.mLastLotteryName);

        int Announcements() => game.Received.Count(reply => reply.Data.Contains("摇中了一等奖"));
    }

    [Fact]
    public void A_refused_draw_gives_the_page_its_diamonds_back()
    {
        game.Hold(Diamond, 20);
        game.Hold(Ticket, 0);
        var page = game.Visit(Lottery.Slots);
        // Lowers the price in the client's data only. The page believes that 20 diamonds suffice
        // and sends the draw, which the server then refuses.
        SlotsDao.Instance.SlotsData!.mSlotsLotteryDataList[0].mPrice = 5;

        // The page takes off the price at once, 20 - 5 = 15, and returns to 20 after the refusal.
        Assert.Equal("15", page.Tap(Slots.One).Text(Purse));
        game.Wait(2);
        Assert.Equal(("20", false), (page.Text(Purse), page.Shows(Result)));
    }

    [Fact]
    public void A_pack_is_bought_after_a_question_and_the_buttons_then_ask_for_its_tickets()
    {
        game.Hold(Diamond, 460);
        game.Hold(Ticket, 0);
        var page = game.Visit(Lottery.Slots).Tap("ContentNode/Title/Ticks/BtnAdd");
        Assert.Equal("450", page.Text($"{Slots.Ten}/Num"));

        game.Form(UIFormId.SlotsGetLotteryNumberForm).Tap("ContentNode/Scroll View/Viewport/Content/1/Button");
        game.Agree();
        Assert.Equal([10], game.TakePopup());
        // 460 - 450 leaves 10 diamonds, and the pack brings 10 tickets. The button now shows 10
        // tickets in place of the 450 diamonds.
        Assert.Equal((10, 10, "10"), (Held(Diamond), Held(Ticket), page.Text($"{Slots.Ten}/Num")));

        game.Ask(Command_SlotsAddLotteryTime, new NetIntValue(1));
        // The 10 diamonds left do not pay for a second pack, so the tip explains it and the
        // tickets stay at 10.
        Assert.Equal(("购买道具失败\n您的钻石数量可能不足，请检查", 10), (game.Tips[^1], Held(Ticket)));
    }

    /// <summary>Outcomes of these grades, whose prizes count up from 1.</summary>
    static SlotRecLotData Outcomes(params int[] grades) => new()
    {
        mLotDatas = [.. grades.Select((grade, place) => new LotteryData
        {
            mGrade = grade,
            mReward = [new() { mId = Diamond, mGoodsId = Diamond, mType = 2, mCount = place + 1 }],
        })],
    };
}
