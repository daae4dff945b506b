namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>An entry of a pool of prizes, and a cell of a board.</summary>
sealed record Prize(int gid, int nums, int left = 1);

/// <summary>What kind of board a game has.</summary>
/// <param name="Game">That of its pools.</param>
/// <param name="Best">The cells of the best prizes, which can be won only while some are left.</param>
/// <param name="OddsParam">The percent of each best cell and of each other one.</param>
sealed record BoardRules(int Game, int Size, int[] Best, int OddsParam);

/// <summary>The prizes that lie before a role on a wheel or at the snatch, within one window of the game.</summary>
sealed record PrizeBoard(long WindowStart, List<Prize> Cells)
{
    /// <summary>Fills the cells from the pools, with no entry twice.</summary>
    public static PrizeBoard Deal(Player player, BoardRules rules, Period window)
    {
        var (best, others) = (Shuffled(PrizePool.Best), Shuffled(PrizePool.Ordinary));
        return new(window.Start, [.. Enumerable.Range(0, rules.Size).Select(pos => (rules.Best.Contains(pos) ? best : others).Dequeue())]);

        Queue<Prize> Shuffled(int grade)
        {
            var pool = PrizePool.Of(player, rules.Game, grade);
            player.World.Random.Shuffle(pool);
            return new(pool);
        }
    }

    /// <summary>The board that a role has kept, or a new one if that belongs to another window.</summary>
    public static PrizeBoard Current(PrizeBoard? kept, Player player, BoardRules rules, Period window) =>
        kept?.WindowStart == window.Start ? kept : Deal(player, rules, window);

    /// <summary>Draws a cell. The chance of a best prize that is gone passes to all other cells, in proportion.</summary>
    public int Draw(Player player, BoardRules rules)
    {
        var odds = player.Params.GetArrayValue<int>(rules.OddsParam);
        var weights = Cells.Select((cell, pos) => !rules.Best.Contains(pos) ? odds[1] : cell.left > 0 ? odds[0] : 0);
        return player.World.Random.Weighted([.. weights]);
    }

    /// <summary>Notes that a best prize has been won.</summary>
    public void Take(int pos) => Cells[pos] = Cells[pos] with { left = Math.Max(0, Cells[pos].left - 1) };
}
