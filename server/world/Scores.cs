namespace Tavoro.Server;

/// <summary>What a role has scored on the boards that begin at 0 with each period. A board goes by its activity's id.</summary>
static class Scores
{
    public static long Of(Player player, int boardId, Period period) =>
        player.State<Sheet>().ByBoard.GetValueOrDefault(boardId) is { } line && line.Start == period.Start ? line.Score : 0;

    /// <summary>Adds to the score of this period.</summary>
    public static void Add(Player player, int boardId, Period period, long amount) =>
        Raise(player, boardId, period, long.CreateSaturating((Int128)Of(player, boardId, period) + amount));

    /// <summary>Keeps the best score of this period.</summary>
    public static void Raise(Player player, int boardId, Period period, long score)
    {
        if (score > Of(player, boardId, period)) player.State<Sheet>().ByBoard[boardId] = new(period.Start, score);
    }

    sealed record Line(long Start, long Score);

    [Saved("scores")]
    sealed class Sheet
    {
        public Dictionary<int, Line> ByBoard = [];
    }
}
