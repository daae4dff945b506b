/*
 * Checks gear, its sets and skills, and the upgrades and gems that improve it. Slots is the shared
 * measure: sets here and in CollectionRules must list their pieces in its order, and gems must
 * exist for each of its entries. Property values go through Tables.ExpectGrant, after the cell has
 * been split into single pieces. Skills are also checked from the other side, by gathering the
 * cells that name them.
 */
using System.Text.RegularExpressions;

namespace Tavoro.Content;

/// <summary>Gear with its sets, skills, upgrades and gems.</summary>
sealed partial class GearRules : RuleSet
{
    /// <summary>The five wearing slots, in the order in which lists name them.</summary>
    public static readonly int[] Slots = [1, 2, 3, 4, 5];

    SourceTable Gear => Tables["EquipInfo"];

    [Rule("EquipInfo")]
    void GearHasOneBaseProperty(SourceRow gear)
    {
        // Stops unless there are exactly two pieces, as the checks below need both the property
        // and its value.
        if (gear["BasicsPro"].Pieces is not [var property, var value]) throw gear["BasicsPro"].Stop("property|value");
        // Shuts out 63 to 67 and 93; 62 and 68 pass.
        property.Expect(property.Int is not (>= 63 and <= 67 or 93), "no property that multiplies gear itself");
        Tables.ExpectGrant(property, value);
    }

    [Rule("EquipSetInfo")]
    void ASetHasALookForEachSlot(SourceRow set)
    {
        // The first gear with a look tells its slot. A look of 0, or one that no gear has, becomes
        // slot 0, which never equals an entry of Slots.
        var slots =
            set["AniPartIds"].Ints.Select(look => Gear.Where("AniPartId", look) is [var gear, ..] && look > 0 ? gear["Part"].Int : 0);
        set["AniPartIds"].Expect(slots.SequenceEqual(Slots), "five looks of gear, for slots 1 to 5");
    }

    [Rule("EquipSkillInfo")]
    void ASkillOfGearDoesSomething(SourceRow skill)
    {
        foreach (var value in Ids("2-4").SelectMany(quality => skill[$"QualityProVal{quality}"].Pieces))
            Tables.ExpectGrant(skill["PropertyId"], value);
    }

    [Rule]
    void EverySkillOfGearOccurs()
    {
        // Museum sets can grant skills that no gear carries, so their three columns of affixes
        // count too.
        var affixes = Ids("1-3").SelectMany(number => Tables["MuseumInfo"].Cells($"Affixs{number}"));
        ExpectAllNamed("EquipSkillInfo", Gear.Cells("Skills").Concat(affixes), "a piece of gear or a museum set");
    }

    [Rule("EquipUpGradeInfo")]
    void AnUpgradeTellsItsOutcomeAsItIs(SourceRow outcome)
    {
        var (start, chance) = (outcome["StartLevel"], outcome["Prob"].Text);
        // Only the first row is held to 1; later rows may start at 0.
        start.Expect(outcome != outcome.Table.Rows[0] || start.Int >= 1, "1 or more in the first row, which feeds the preview");
        start.Expect(start.Int <= outcome["EndLevel"].Int, "no more than EndLevel");
        // Numbers are compared as text, so the digits before each % must be written just as in
        // Prob. A description without a percentage passes.
        outcome["Describe"].Expect(
            Percentage.Matches(outcome["Describe"].Text).All(told => told.Value == chance), $"{chance}%, as it is drawn");
    }

    [Rule("GemInfo")]
    void AGemCanBeReadAndMultiplied(SourceRow gem)
    {
        // Only two digits are left for the level: an id ending in 07 means level 7, and level 100
        // would not fit.
        gem["Id"].Expect(gem.Id % 100 == gem["Level"].Int, "an id that ends in the gem's level, which the profile reads there");
        foreach (var property in gem["Pro"].Split('&').Select(grant => grant.Pair.Key))
        {
            var row = property.RowIn(Tables["PropertyInfo"]);
            property.Expect(row.Multiplies && row["ProType"].Int == 1, "a plain factor, as gems are multiplied with each other");
        }
    }

    [Rule]
    void EachSlotHasAllLevelsOfGems()
    {
        var gems = Tables["GemInfo"];
        var bySlot = gems.By("Part");
        foreach (var slot in Slots)
        {
            var levels = bySlot[slot].Select(gem => gem["Level"].Int).ToList();
            // Slot 1 sets the number of levels for the others, and Counts makes sure that they run
            // from 1 without a gap.
            gems.Expect(
                levels.Count == bySlot[1].Count() && Counts(levels, 1), "Level", $"levels 1 to {bySlot[1].Count()} for slot {slot}");
        }
    }

    [GeneratedRegex(@"\d+(?=%)")]
    private static partial Regex Percentage { get; }
}
