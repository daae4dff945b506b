/*
 * Compares the mercenary tables with one another: shared ids, skills against their levels, and
 * mining yields against the number of rebirths. A rule that names a table receives one row of it
 * at a time, while a plain rule walks whole tables. The rules keep no state and do not rely on
 * running in any order.
 */
namespace Tavoro.Content;

/// <summary>The mercenaries, their skills and what they dig.</summary>
sealed class MercenaryRules : RuleSet
{
    SourceTable Mercenaries => Tables["MercenaryInfo"];

    [Rule]
    void EveryMercenaryHasArmsAndDigs()
    {
        ExpectSameIds("MercenaryEquipInfo", "MercenaryInfo");
        ExpectSameIds("MiningStrengthenInfo", "MercenaryInfo");
        Tables["MercenaryGodEquipInfo"].Expect(Tables["MercenaryGodEquipInfo"].Rows.Count > 0, "Id", "a row");
    }

    /// <summary>
    /// Several mercenaries may share a group, as the group keys are what is counted: 1, 2, 4 fails
    /// for the missing 3.
    /// </summary>
    [Rule]
    void ThirdRebirthsFormAChain() =>
        Mercenaries.Expect(Counts(Mercenaries.By("ThreeGroup").Select(group => group.Key), 1), "ThreeGroup", "1, 2, 3 ... without gaps");

    [Rule("MercenaryInfo")]
    void EachSkillHasItsLevel(SourceRow mercenary)
    {
        var (levels, skills) = (mercenary["SkillUnlockLevel"], mercenary["Skill"].Pieces.Length);
        levels.Expect(levels.Pieces.Length == skills, $"{skills} levels, one for each skill");
    }

    [Rule]
    void EverySkillIsLearnt() => ExpectAllNamed("MercenarySkillInfo", Mercenaries.Cells("Skill"), "a mercenary");

    /// <summary>
    /// Row 1 is the yardstick for the number of grades, so changing that row changes what the
    /// others must have.
    /// </summary>
    [Rule("MercenaryThreeSkillInfo")]
    void AwakeningSkillsHaveTheSameGrades(SourceRow skill)
    {
        var grades = skill["PropertyLevel"];
        grades.Expect(grades.Pieces.Length == skill.Table.Row(1)["PropertyLevel"].Pieces.Length, "as many grades as the first skill has");
        foreach (var grade in grades.Pieces) Tables.ExpectGrant(skill["PropertyId"], grade);
    }

    [Rule]
    void ThereIsAYieldForEachRebirth()
    {
        var (helpers, tiers) = (Tables["MiningStrengthenInfo"], MercenaryTiers);
        foreach (var yields in Tables["MiningInfo"].Cells("Yield").Concat(helpers.Cells("BattleYield")).Concat(helpers.Cells("HelpYield")))
        {
            // Entries are counted from rebirth 0, so four tiers need at least four entries; extra
            // ones are accepted but must not fall either.
            yields.Expect(yields.Pieces.Length >= tiers, $"{tiers} yields or more, one for each rebirth from 0");
            yields.Pieces.ExpectNotFalling();
        }
    }
}
