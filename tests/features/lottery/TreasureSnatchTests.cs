/*
 * Tests the treasure snatch lottery through its page and through the server's draws. Where the
 * page is watched, Pretend hands it made-up replies, so the slots won are known beforehand; the
 * draw rules are tested inside OnServer, where a player is asked without any page. What the client
 * has learnt is read back from the SnatchTreasureDao singleton. Each test runs in a Game of its
 * own, which Dispose ends.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class TreasureSnatchTests : IDisposable
{
    const int Ticket = 12902;
    const string Content = "ContentNode/Content";

    static readonly int[] Corners = [0, 4, 8, 12];

    readonly Game game = Game.As(PreparedPlayer.Week);

    static SnatchTreasureDao Store => SnatchTreasureDao.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_selector_stops_on_each_slot_won_in_turn_and_a_new_board_waits_for_it()
    {
        // All sixteen slots occur, and 12 comes twice running, so the second win there must swell
        // twice again: four 12s in a row are expected.
        int[] won = [5, 12, 12, 3, 0, 15, 1, 14, 2, 13, 4, 11, 6, 10, 7, 9, 8];
        var page = game.Visit(Lottery.Snatch, isAnimated: true);
        var (selector, slots, prize) = (page[$"{Content}/Select"].Node, page[$"{Content}/ZhuanPan"].Node.Children, FirstCount());
        game.Pretend(Command_SnatchTreasureLottery, new SnatchTreasureAwardData { mAwardList = [.. won] });
        // The new board arrives before the selector has run, so its 777 may be seen only after the
        // last stop.
        game.Pretend(Command_SnatchTreasureRefreshData,
            new SnatchTreasureRefreshData { mSnatchTreasureItemDataList = [new(0, 10002, 777)] });
        Assert.Equal(prize, FirstCount());

        // It swells twice at each stop.
        List<int> swellings = [];
        // A swelling counts only when the scale rises past 1.15, not on each frame above it.
        // FindIndex gives -1 away from any slot, so swelling in the wrong place fails too.
        for (var wasLarge = false; selector.Active; game.Step())
        {
            var isLarge = selector.Scale.X > 1.15f;
            if (isLarge && !wasLarge)
                swellings.Add(slots.ToList().FindIndex(slot => Vector2.Distance(slot.Position, selector.Position) < 1));
            wasLarge = isLarge;
        }
        Assert.Equal(won.SelectMany(pos => new[] { pos, pos }), swellings);
        Assert.Equal("777", FirstCount());

        string FirstCount() => page.Text($"{Content}/ZhuanPan/0/UIGoodsItem/Number");
    }

    [Fact]
    public void Every_draw_pays_its_slot_and_the_one_after_a_full_progress_is_a_best_prize_even_when_all_are_gone()
    {
        game.Hold(Ticket, 1000);
        game.OnServer(player =>
        {
            var page = (SnatchTreasureData)player.Ask(Command_SnatchTreasureData)!;
            var (progress, gone, sure) = (page.mFreeNumber, page.mNotSelectPos.ToHashSet(), 0);
            // Six sure draws reach the last rule: each takes a corner that is not yet gone, so
            // after four at the latest none is left, and the next may land on any corner.
            while (sure < 6)
            {
                var slots = page.mSnatchTreasureRefreshData.mSnatchTreasureItemDataList;
                var before = slots.ConvertAll(slot => Inventory.Count(player, slot.gid));
                var draw = (SnatchTreasureAwardData)player.Ask(Command_SnatchTreasureLottery, new NetIntValue(1))!;
                var (pos, isSure) = (Assert.Single(draw.mAwardList), progress == 300);
                Assert.Equal((slots[pos].gid, slots[pos].nums),
                    (draw.mReward[0].mGoodsId, Inventory.Count(player, slots[pos].gid) - before[pos]));
                // Arguments are evaluated from left to right, so the expected value still uses the
                // old progress while the second argument stores the new one: 290 leads to 300, and
                // 300 to 0.
                Assert.Equal(isSure ? 0 : progress + 10, progress = draw.mFreeNumber);

                if (isSure) Assert.Contains(pos, gone.Count < Corners.Length ? Corners.Except(gone) : Corners);
                else Assert.DoesNotContain(pos, gone);
                if (Corners.Contains(pos)) gone.Add(pos);
                if (isSure) sure++;
            }
        });
    }

    [Fact]
    public void A_best_prize_stays_grey_until_the_board_is_dealt_anew()
    {
        var page = game.Visit(Lottery.Snatch).Tap($"{Content}/RefreshBtn");
        game.Pretend(Command_SnatchTreasureLottery,
            new SnatchTreasureAwardData { mAwardList = [4, 5], mReward = [new() { mId = 10002, mCount = 1 }] });
        game.TakePopup();
        Assert.Equal([4], Grey());
        Assert.Equal(1, game.CountSent(Command_SnatchTreasureGetBestAward));

        // Read after the first refresh, so the 20 diamonds are the price of the second one alone.
        var diamonds = Held(10002);
        page.Tap($"{Content}/RefreshBtn");
        Assert.Equal((0, diamonds - 20), (Grey().Count(), Held(10002)));

        IEnumerable<int> Grey() => Enumerable.Range(0, 16).Where(pos => page[$"{Content}/ZhuanPan/{pos}"].Node.Grey);
    }

    [Fact]
    public void Adverts_pay_two_draws_a_day_and_the_week_brings_a_new_board()
    {
        var (page, tickets) = (game.Visit(Lottery.Snatch), Held(Ticket));
        for (var advert = 0; advert < 2; advert++)
        {
            page.Tap($"{Content}/AdvLottery");
            Assert.Single(game.TakePopup());
            game.Wait(3);
        }
        Assert.Equal((true, tickets), (page[$"{Content}/AdvLottery"].Node.Grey, Held(Ticket)));
        Assert.Equal(ErrorCode.DailyLimit, game.Ask(Command_SnatchTreasureLottery, new NetIntValue(0)).Error);

        var (board, progress) = (Board(), Store.SnatchTreasureData!.mFreeNumber);
        game.PassDays(1);
        Assert.Equal((2, board, "2026-1-19"), (Store.SnatchTreasureData.mAdvertTimes, Board(), Store.GetTime()));

        // Six days move GetTime on by seven, so it does not simply follow the day. The board
        // changes with it, while the progress towards the best prize is kept.
        game.PassDays(6);
        Assert.Equal((progress, "2026-1-26"), (Store.SnatchTreasureData.mFreeNumber, Store.GetTime()));
        Assert.NotEqual(board, Board());

        // Serialised, so that boards are compared by content and not by reference.
        static string Board() => Tool.Serialize(Store.SnatchTreasureData!.mSnatchTreasureRefreshData);
    }

    [Fact]
    public void Replies_without_a_page_are_ignored_and_a_missing_price_sells_nothing()
    {
        var page = game.Visit(Lottery.Snatch);
        // Empties the store under an open page; the replies that follow must not fill it again.
        Store.RstData();
        game.Pretend(Command_SnatchTreasureLottery, new SnatchTreasureAwardData { mAwardList = [1] });
        game.Pretend(Command_SnatchTreasureRefreshData, new SnatchTreasureRefreshData { mSnatchTreasureItemDataList = [new(0, 10002, 1)] });
        Assert.Equal((null, null), (Store.SnatchTreasureData, Store.SnatchTreasureAwardData));

        // One price is listed where the page sells more than one thing, so neither button may send
        // a request. The end time is far off, yet can be multiplied by 100,000 without overflow.
        game.Pretend(Command_SnatchTreasureData, new SnatchTreasureData { mPayDamiondsList = [60], mFinishTime = long.MaxValue / 100_000 });
        page.Tap($"{Content}/LotteryTen").Tap($"{Content}/RefreshBtn");
        Assert.Equal((0, 0), (game.CountSent(Command_SnatchTreasureLottery), game.CountSent(Command_SnatchTreasureRefreshData)));
    }
}
