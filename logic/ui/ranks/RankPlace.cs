namespace Tavoro.Hotfix;

/// <summary>A place on a board: its number, in a wreath for the first three.</summary>
public sealed class RankPlace(Image wreath, Text number)
{
    /// <summary>What stands for a place that is not on the board.</summary>
    public const string Unranked = "未上榜";

    const int LastWithWreath = 3;

    /// <summary>The ground of a row on a board that gilds its first three; the player's own row stands out from the rest.</summary>
    public static string RowSprite(int rank, bool isOwn) => $"Common_Other/rank_bg_{(HasWreath(rank) ? rank : isOwn ? 5 : 4)}";

    /// <summary>Shows a place; one below 1 reads <paramref name="unranked"/>.</summary>
    public void Show(int rank, string unranked = Unranked)
    {
        wreath.Node.Active = HasWreath(rank);
        if (HasWreath(rank)) wreath.Load($"Common_Other/rank_icon_{rank}");
        number.Value = rank < 1 ? unranked : rank.ToString();
    }

    static bool HasWreath(int rank) => rank is >= 1 and <= LastWithWreath;
}
