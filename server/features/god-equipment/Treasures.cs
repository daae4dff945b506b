namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The levels that a role has bought for its treasures. Extra levels are the client's matter.</summary>
static class Treasures
{
    [Command(Command_ArtifactData, ReadOnly = true)]
    static NetArray<ArtifactData> All(Player player) =>
        new(ArtifactLevels.Treasures(player.Tables).Select(article => Entry(player, article)));

    [Command(Command_ArtifactUpgrade)]
    static ArtifactData Raise(Player player, NetIntValue id)
    {
        Unlocks.Demand(player, EnumSystemId.Artifact);
        var article = ArtifactLevels.Treasures(player.Tables).FirstOrDefault(row => row.Id == id.Value)
            ?? throw new Refusal(ErrorCode.NoSuchRow);
        var levels = player.State<Treasury>().Levels;
        var price = ArtifactLevels.PriceAbove(player.Tables, article.Id, levels.GetValueOrDefault(article.Id));
        Refusal.Unless(price.Count > 0, ErrorCode.HighestLevel);

        Inventory.Take(player, price);
        levels.AddExt(article.Id, 1);
        return Entry(player, article);
    }

    // All treasures are activated with one kind of piece, so there is no rate at which one would turn into another.
    [Command(Command_ArtifactExchangePiece, ReadOnly = true)]
    static void Exchange(Player _) => throw new Refusal(ErrorCode.NoSuchRow);

    [On]
    static void CatchUp(Player player, Reconnected _) => player.Push(Command_ArtifactData, All(player));

    static ArtifactData Entry(Player player, GMArticleInfo article) =>
        new() { mId = article.Id, mQuality = article.Quality, mLevel = player.State<Treasury>().Levels.GetValueOrDefault(article.Id) };

    [Saved("treasures")]
    sealed class Treasury
    {
        public Dictionary<int, int> Levels = [];
    }
}
