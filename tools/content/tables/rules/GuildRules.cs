/*
 * Checks the guild's tables row by row: members and rebirths for each level, models and odds for
 * each boss, and single rewards in the shop. The number of members stands in two tables and must
 * agree between them, and it must stay the same above LastMemberLevel.
 */
namespace Tavoro.Content;

/// <summary>The guild's altar, boss and shop.</summary>
sealed class GuildRules : RuleSet
{
    const int LastMemberLevel = 10, OrdinaryBoss = 9, BossModels = 50000;

    [Rule("AltarQuiltyInfo")]
    void AllTablesTellTheSameNumberOfMembers(SourceRow level)
    {
        level["ManNum"].ExpectInt(Row("UnionBossActivityInfo", level.Id)["UnionManNum"].Int, "as in UnionBossActivityInfo");
        // Level 12, for example, must repeat the number of level 10.
        if (level.Id > LastMemberLevel)
            level["ManNum"].ExpectInt(level.Table.Row(LastMemberLevel)["ManNum"].Int, "as the member page reads level 10 from there on");
        level["RebornNum"].Expect(level["RebornNum"].Int < MercenaryTiers, "a rebirth that exists");
    }

    [Rule("UnionBossReward")]
    void ABossHasAModelAndOddsForItsRewards(SourceRow boss)
    {
        var rewards = boss["PropId"].Rewards.Count;
        // Both lists belong to the rewards by position, so their lengths must match.
        foreach (var list in new[] { boss["Probability"], boss["PropType"] })
            list.Expect(list.Pieces.Length == rewards, $"{rewards} entries, one for each reward");
        // Boss 3 needs model 50003; boss 9 is the one that needs none.
        boss["Id"].Expect(
            boss.Id == OrdinaryBoss || Tables["ModelInfo"].Has(BossModels + boss.Id), $"a model {BossModels + boss.Id} in ModelInfo");
    }

    [Rule("UnionShopInfo")]
    void TheShopSellsOneThingARow(SourceRow offer) => offer["PropId"].Expect(offer["PropId"].Rewards.Count == 1, "one reward");
}
