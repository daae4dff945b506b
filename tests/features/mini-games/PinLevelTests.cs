/*
 * Checks the pin puzzle levels against a hand-kept table of winning and losing orders. The test
 * first holds the table of levels to the ids in the game's data, then plays the orders on a
 * PinBoard over a connected game. Each digit of an order names one switch, pulled from left to
 * right.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

[Trait("kind", "slow")]
public sealed class PinLevelTests
{
    /// <summary>For each level the switches that win it, and those that kill the hero; the first level has no danger.</summary>
    static readonly (int Level, string Wins, string Loses)[] Orders =
    [
        (0, "0", ""), (1, "01", "1"), (2, "01", "1"), (3, "10", "0"), (4, "0", "1"),
        (5, "01", "1"), (6, "10", "0"), (7, "01", "1"), (8, "10", "0"), (9, "201", "1"),
        (10, "10", "0"), (11, "01", "1"), (12, "0132", "2"), (13, "30412", "2"), (14, "0132", "2"),
        (15, "0312", "2"), (16, "0132", "2"), (17, "302", "1"), (18, "10", "0"), (19, "0312", "2"),
        (20, "0132", "2"), (21, "30412", "2"), (22, "032154", "2"), (23, "5103", "0"), (24, "032154", "2"),
        (25, "01", "1"), (26, "0312", "2"), (27, "10", "0"), (28, "10", "0"), (29, "30412", "2"),
        (30, "032154", "2"), (31, "032154", "2"), (32, "0312", "2"), (33, "302", "1"), (34, "032154", "2"),
        (35, "0132", "2"), (36, "063215", "2"), (37, "30412", "2"), (38, "032154", "2"), (39, "10", "0"),
        (40, "032154", "2"), (41, "302", "2"), (42, "10", "0"), (43, "0312", "2"), (44, "0132", "2"),
        (45, "30412", "2"), (46, "10", "0"), (47, "4103", "0"), (48, "4103", "0"), (49, "302", "1"),
        (50, "032154", "2"), (51, "0132", "2"), (52, "0132", "2"), (53, "30412", "2"), (54, "032154", "2"),
        (55, "032154", "2"), (56, "1403", "0"), (57, "302", "2"), (58, "0132", "2"), (59, "032154", "2"),
    ];

    [Fact]
    public void Every_level_is_won_by_its_order_and_lost_by_a_hasty_one()
    {
        using var game = Game.Connected();
        // Ids and their order must match the game's table, so a level added there without a row
        // here fails before a board is opened.
        Assert.Equal(TableSet.Shared.All<GMPullStickMapInfo>().Select(row => row.Id), Orders.Select(order => order.Level));
        var board = new PinBoard(game);

        // The sequence counts as much as the choice: in level 12 switch 2 ends the winning order
        // 0132 but loses when pulled first.
        Assert.All(Orders, order =>
        {
            Assert.Equal(PinOutcome.Won, board.Open(order.Level).Pull(order.Wins));
            // The level is opened again because the winning order has already ended it. Level 0
            // has an empty losing order, so nothing is pulled and the outcome stays Open.
            Assert.Equal(order.Loses == "" ? PinOutcome.Open : PinOutcome.Lost, board.Open(order.Level).Pull(order.Loses));
        });
    }
}
