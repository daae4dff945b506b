/*
 * Tests the two prize wheels, the festival's and the world boss's; their pages have the same node
 * names, so one theory runs the arrow on both. Prizes are pretended where the arrow is watched,
 * while stock, record, limits and lost answers are tested with what the server itself replies.
 * Results are read from the page and from the dao singletons. Each test has its own Game, which
 * Dispose ends.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using static Gambling;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class WheelTests : IDisposable
{
    const int BossScore = 10064, Stardust = 12904, DrawTicket = 10083;

    readonly Game game = Game.As(PreparedPlayer.Week);

    static WorldBossTurntableDao Boss => WorldBossTurntableDao.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Lottery.FestivalWheel)]
    [InlineData(Lottery.BossWheel)]
    public void The_arrow_rests_on_each_prize_from_the_last_to_the_first_and_a_new_ring_waits_for_it(Lottery lottery)
    {
        // All eight cells occur. The pair of 7s makes the arrow leave a cell and come back to it,
        // since each stop must begin with a movement.
        int[] won = [3, 0, 7, 7, 1, 6, 2, 5, 4, 0];
        var page = game.Visit(lottery, isAnimated: true);
        ITurntableStore store = lottery == Lottery.BossWheel ? Boss : TurntableDao.Instance;
        var (ring, arrow) = (store.TurntableData!.mTurntableRewardList, page["Arrow"].Node);
        var counts = ring.ConvertAll(cell => $"{cell.mMallRspData.mCount}");
        game.Pretend(StallOf(lottery).Command, new TurntableLottery { mValue = 1, mRewardList = [.. won.Select(pos => ring[pos])] });
        page["ButtonNode/Button_Refresh"].Node.Get<Button>()!.Click();

        foreach (var pos in Enumerable.Reverse(won))
        {
            // IsAtRest steps the game by one frame and compares the rotation, so each probe moves
            // time on. Waiting for movement first keeps the previous stop from being taken for the
            // next one.
            game.Until(() => !IsAtRest(), seconds: 1);
            game.Until(IsAtRest, seconds: 1.2);
            // The arrow's tip is 330 units along its own axis; exactly one active cell may lie
            // within 5 units of it.
            var tip = arrow.ToCanvas(new(0, 330));
            var cell = Assert.Single(page["Turntable"].Node.Children, cell => cell.Active && Vector2.Distance(cell.Position, tip) < 5);
            Assert.Equal(($"{pos}", counts[pos]), (cell.Name, cell.Find<Text>("Number").Value));
        }

        Assert.Equal(10, game.TakePopup().Count);
        var fresh = store.TurntableData.mTurntableRewardList.ConvertAll(cell => $"{cell.mMallRspData.mCount}");
        // Shows that the ring in the store has really changed; otherwise the next check would also
        // pass with the old one.
        Assert.NotEqual(counts, fresh);
        Assert.Equal(fresh, Enumerable.Range(0, 8).Select(pos => page.Text($"Turntable/{pos}/Number")));

        bool IsAtRest()
        {
            var angle = arrow.Rotation;
            game.Step();
            return angle == arrow.Rotation;
        }
    }

    [Fact]
    public void A_precious_prize_is_won_only_while_some_are_left_and_then_turns_grey()
    {
        game.Hold(BossScore, 100 * 1900);
        var ring = game.Ask(Command_WorldBossTurntableData).Read<FestivalTurntableData>().mTurntableRewardList;
        // ToList makes the hundred tenfold draws happen here and once. Left lazy, the query would
        // draw again at each later use.
        var won = game.Server.For(game.Role, player => Enumerable.Range(0, 100)
            .SelectMany(_ => ((TurntableLottery)player.Ask(Command_WorldBossTurntableLottery, new NetIntValue(10))!).mRewardList).ToList());

        Assert.All(won, prize => Assert.Equal(Tool.Serialize(ring[prize.mPos].mMallRspData), Tool.Serialize(prize.mMallRspData)));
        // The ring was read before the draws, so its stock must equal the number won: all the
        // precious prizes went, and not one more.
        Assert.Equal((ring[0].mSurplusLottery, ring[5].mSurplusLottery),
            (won.Count(prize => prize.mPos == 0), won.Count(prize => prize.mPos == 5)));
        var page = game.Visit(Lottery.BossWheel);
        Assert.Equal([0, 5], Enumerable.Range(0, 8).Where(pos => page[$"Turntable/{pos}"].Node.Grey));
        Assert.Equal(0, Held(BossScore));
    }

    [Fact]
    public void The_record_keeps_each_of_the_latest_twenty_draws_once()
    {
        game.Hold(BossScore, 3 * 1900);
        List<int> drawn = [];
        for (var visit = 1; visit <= 3; visit++)
        {
            game.Visit(Lottery.BossWheel).Tap("ButtonNode/Button_Ten");
            game.TakePopup();
            drawn.AddRange(Boss.TurntableLottery!.mRewardList.Select(prize => prize.mMallRspData.mGoodsId));
            game.Close(UIFormId.WorldBossTurntable);

            game.Visit(Lottery.BossWheel);
            // The page was closed and opened again, so the record is checked as a new visit shows
            // it, oldest first. After the third visit thirty prizes are drawn and the first ten
            // have dropped out.
            Assert.Equal(drawn.TakeLast(20), Boss.TurntableLotteryRecordList.Select(line => line.mMallRspData.mGoodsId));
            game.Close(UIFormId.WorldBossTurntable);
        }
    }

    [Fact]
    public void The_record_holds_a_draw_whose_answer_has_died_with_the_link()
    {
        game.Hold(BossScore, 1900);
        game.Visit(Lottery.BossWheel)["ButtonNode/Button_Ten"].Node.Get<Button>()!.Click();
        Game.LoseAnswers();
        game.Until(() => SocketManager.Instance is { IsOpen: true, AwaitsAnswers: false });
        game.Settle();

        // The price was paid and ten prizes are on record, although the client lost the answer.
        Assert.Equal((0, 10), (Held(BossScore), Boss.TurntableLotteryRecordList.Count));
    }

    [Fact]
    public void An_offer_is_taken_up_to_its_limit_which_begins_anew_with_the_next_festival()
    {
        // Rows count from 0 and offers from 1, so row 5 is offer 6 in the calls below.
        const string Row = "Content/Scroll View/Viewport/Content/5";
        game.Hold(Stardust, 100);
        var tickets = Held(DrawTicket);
        game.Visit(Lottery.FestivalWheel).Tap("Button_Shop");
        var shop = game.Form(UIFormId.FestivalTurntableExchangeForm);
        for (var time = 0; time < 2; time++)
        {
            shop.Tap($"{Row}/Button_Exchange");
            game.TakePopup();
        }
        Assert.Equal(("春节积分兑换", "次数:0/2"), (shop.Text("CommonBg1/Bg/Title"), shop.Text($"{Row}/Text_SurplusTimes")));
        Assert.Equal(-1, game.Ask(Command_TurntableShopExchange, new NetIntValue(6)).Read<ExchangeGetRewardData>().mValue);
        // Two exchanges at 30 turn 100 into 40 and bring a ticket each; the refused third has cost
        // nothing.
        Assert.Equal((40, tickets + 2), (Held(Stardust), Held(DrawTicket)));

        game.PassDays(10);
        Assert.Equal((7, 2),
            (TurntableDao.Instance.TurntableData!.mFestivalType, TurntableDao.Instance.GetTurntableShopItemData(6)!.mSurplusTimes));
    }
}
