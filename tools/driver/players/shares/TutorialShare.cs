namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>The guides and showcases that a player has reached lie behind, and their goods are spent.</summary>
static class TutorialShare
{
    /// <summary>The guide to a mercenary's rebirth, which only the player of a month has seen.</summary>
    const int Rebirth = 27;

    [On]
    static void Prepare(Player player, Preparing preparing)
    {
        var (progress, stage) = (Tutorial.Record(player), HeroShare.StageOf(preparing.Who));
        var reached = player.Tables.All<GMGuideInfo>().Where(step => step.GuideIndex == 1 && Tutorial.StageOf(player, step) <= stage)
            .Where(step => step.GuideType != Rebirth || preparing.Who == PreparedPlayer.Month).ToList();
        progress.Done.UnionWith(reached.Select(step => step.GuideType));
        progress.PaidSteps.UnionWith(reached.Select(step => step.Id));
        progress.PaidShowcases.UnionWith(player.Tables.All<GMGuideWindowInfo>().Where(row => row.Unlock <= stage).Select(row => row.Id));
    }
}
