/*
 * Compares the published odds of three games with 10,000 real draws on the test server. The test
 * first checks that the activity's text contains the promise, then counts how often each outcome
 * came and compares that with its percentage. Outcomes is an endless sequence that draws only when
 * asked, so Take decides how many draws are made.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

[Trait("kind", "slow")]
public sealed class OddsTests
{
    const int Draws = 10_000;

    /// <summary>
    /// The index is the grade for the slots and the place on the board for the others. Each row
    /// adds up to 100: for the slots, 70 is what 1, 6 and 23 leave for no prize.
    /// </summary>
    [Theory]
    [InlineData(Lottery.Slots, 1, "一等奖百分之一，二等奖百分之六，三等奖百分之二十三", new[] { 70, 1, 6, 23 })]
    [InlineData(Lottery.Snatch, 2, "四个极品格各占百分之一，其余十二格各占百分之八", new[] { 1, 8, 8, 8, 1, 8, 8, 8, 1, 8, 8, 8, 1, 8, 8, 8 })]
    [InlineData(Lottery.FestivalWheel, 100500, "两个极品格各占百分之二，其余六格各占百分之十六", new[] { 2, 16, 16, 16, 2, 16, 16, 16 })]
    public void The_shares_of_many_draws_are_those_that_the_players_read(Lottery lottery, int activityId, string promise, int[] percents)
    {
        using var game = Game.As(PreparedPlayer.Week);
        Assert.Contains(promise, ActivityDao.Instance.GetActivityData(activityId)!.Context);
        game.Server.CutLink(game.Role);

        var outcomes = game.Server.For(game.Role, player =>
        {
            Inventory.Give(player, ArticleType.Diamond, 10_000_000);
            // ToList makes the draws run here, while the player is at hand.
            return Outcomes(player, lottery).Take(Draws).ToList();
        });

        foreach (var (outcome, percent) in percents.Index())
        {
            // The spread of a binomial count. For 1 percent, 100 hits are expected with a
            // deviation of about 9.95, so 61 to 139 pass.
            var (expected, deviation) = (Draws * percent / 100.0, Math.Sqrt(Draws * percent * (100 - percent)) / 100);
            Assert.InRange(outcomes.Count(drawn => drawn == outcome), expected - 4 * deviation, expected + 4 * deviation);
        }
    }

    // The promise is of a full board, and leaves out the sure prize.
    static IEnumerable<int> Outcomes(Player player, Lottery lottery)
    {
        var (command, one) = (Gambling.StallOf(lottery).Command, new NetIntValue(1));
        while (true)
        {
            // Refilling the board before each draw keeps the odds the same. The slots have no
            // board to refill.
            if (lottery != Lottery.Slots)
                player.Ask(lottery == Lottery.Snatch ? Command_SnatchTreasureRefreshData : Command_TurntableRefresh);

            var reply = player.Ask(command, one);
            if (reply is SlotRecLotData slots) yield return slots.mLotDatas[0].mGrade;
            else if (reply is TurntableLottery wheel) yield return wheel.mRewardList[0].mPos;
            else if (reply is SnatchTreasureAwardData { mFreeNumber: > 0 } snatch) yield return snatch.mAwardList[0];
        }
    }
}
