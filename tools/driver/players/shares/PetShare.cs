namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>Pets of several qualities, most of their levels on the common ones, and some eggs, food and spirits to use.</summary>
static class PetShare
{
    /// <summary>In the order in which they came, with their levels on the first evening, after a week and after a month.</summary>
    static readonly (int Race, int Evening, int Week, int Month)[] Found =
    [
        (40002, 4, 44, 66), (40007, 2, 40, 62), (40001, 0, 38, 68), (40010, 0, 34, 58), (40016, 0, 22, 24), (40023, 0, 7, 9),
        (40004, 0, 0, 70), (40012, 0, 0, 60), (40009, 0, 0, 26), (40019, 0, 0, 22),
    ];

    [On]
    static void Prepare(Player player, Preparing preparing)
    {
        foreach (var (race, evening, week, month) in Found)
        {
            if (preparing.Pick(evening, week, month) is > 0 and var levels) Pets.Give(player, race, levels).mIsNew = false;
        }

        var fighter = Pets.InBattle(player)!;
        fighter.mRank = preparing.Pick(0, 1, 1);
        foreach (var food in PetRules.Foods(player.Tables)) Inventory.Give(player, food.Id, preparing.Pick(0, 6, 24));
        Inventory.Give(player, ArticleType.AncientPetSpirit, preparing.Pick(0, 20, 180));
        Inventory.Give(player, ArticleType.PegEgg, preparing.Pick(1, 3, 5));
        TaskEvents.Report(player, TaskEvent.EggsHatched, Pets.Levels(player));
    }
}
