namespace Tavoro.Hotfix;

/// <summary>What the rows of players and of guilds have in common: ground, place, damage and rewards.</summary>
/// <param name="isMy">The player's own row below the list.</param>
sealed class WorldBossRankLine(Node row, bool isMy)
{
    readonly RankPlace place = new(row.Find<Image>("Rank/ImgRank"), row.Find<Text>("Rank/TextRank"));
    readonly ItemGroup<RewardData> prizes = new(row.Find("PanelReward/Viewport/Content/RankReward"), cell => new RankRewardItem(cell));

    /// <summary>Shows a place on a board of so many rows; rank 0 covers the row with a word that it has none.</summary>
    public void Show(int rank, int listed, int damage, List<RewardData>? rewards, bool isOwn)
    {
        row.SetActive("Null", rank == 0);
        row.SetActive("Head", rank != 0);
        row.SetImage("", $"Common_Other/rank_bg_{(isMy ? 5 : isOwn ? 1 : 4)}");
        place.Show(rank > listed ? 0 : rank, "榜外");
        row.SetText("TextNum", $"{damage}");
        prizes.Show(rewards ?? []);
    }
}
