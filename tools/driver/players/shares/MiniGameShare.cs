namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>Some levels of the pin game, this week's best scores in the game centre, and points to spend there.</summary>
static class MiniGameShare
{
    [On]
    static void Play(Player player, Preparing preparing)
    {
        LevelGame.SetLevel(player, preparing.Pick(2, 12, 36));
        Inventory.Give(player, ArticleType.MiniGamePoint, preparing.Pick(16, 130, 460));
        foreach (var game in CentreGame.All.Where(game => Unlocks.IsOpen(player, game.Feature)))
            Scores.Raise(player, game.Id, Calendar.Demand(player, game.Id), preparing.Pick(240, 610, 1130));
    }
}
