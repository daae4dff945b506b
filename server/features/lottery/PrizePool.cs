namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The prizes of the table PrizePoolInfo.</summary>
static class PrizePool
{
    /// <summary>The two grades that a board has.</summary>
    public const int Ordinary = 0, Best = 1;

    public static Prize[] Of(Player player, int game, int grade) =>
    [
        .. from row in player.Tables.All<GMPrizePoolInfo>()
           where row.Game == game && row.Grade == grade
           select new Prize(row.Goods, row.Count, row.Left),
    ];
}
