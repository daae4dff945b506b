namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>
/// Each mercenary stands where the gold of a hundred kills takes it, with all skills that this allows. Something is left to do:
/// the newest one's story, a hire on the first evening, and a reincarnation after a month.
/// </summary>
static class MercenaryShare
{
    /// <summary>After the stage, and before the features that send mercenaries out.</summary>
    const int Early = -50;

    /// <summary>The gold of a hundred kills, in hit points of an enemy.</summary>
    const float Budget = 3;

    const int RareMetal = 10012;

    [On(Order = Early)]
    static void Prepare(Player player, Preparing preparing)
    {
        var gold = new BigNum(BindBattleDao.ToCalEnemyHp(HeroShare.StageOf(preparing.Who))) * Budget;
        var (hired, reborn) = (preparing.Pick(13, 30, 36), preparing.Pick(0, 0, 23));
        foreach (var row in player.Tables.All<GMMercenaryInfo>().Take(hired))
        {
            var tier = row.Id <= reborn ? 1 : 0;
            var mercenary = Mercenaries.Place(player, row.Id, tier, LevelsFor(player, new(row.BasicCosts[tier]), gold));
            mercenary.mSkillLevel = row.SkillUnlockLevel.Count(level => tier > 0 || level <= mercenary.mLevel);
            mercenary.mReceive = row.Id < hired ? 1 : 0;
        }
        Arm(player, preparing, hired);
    }

    static int LevelsFor(Player player, BigNum first, BigNum gold)
    {
        var ratio = player.Params.MercenaryBaseNumber;
        var levels = BindUserDao.ReverseGeometricProgression(first.Key, first.JingDu, ratio, curLevel: 0, gold.Key, gold.JingDu);
        return Math.Clamp(levels, 1, MercenaryRules.TopLevel);
    }

    static void Arm(Player player, Preparing preparing, int hired)
    {
        // Ingots are rare, and most go to the strongest: a level is worth some 180 stages.
        var (each, best) = preparing.Pick((0, 0), (1, 4), (2, 7));
        for (var id = 1; each > 0 && id <= hired; id++) MercenaryGear.SetArms(player, id, id == hired ? best : each);
        foreach (var relic in player.Tables.All<GMMercenaryGodEquipInfo>().Take(preparing.Pick(0, 1, 3)))
            MercenaryGear.Relics(player)[relic.ConfigId] = 1;

        Inventory.Give(player, ArticleType.MetalStone, preparing.Pick(4, 20, 60));
        Inventory.Give(player, RareMetal, preparing.Pick(0, 0, 2));
    }
}
