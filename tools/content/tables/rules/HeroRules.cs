/*
 * Checks that skills and talents have a value and a price for each level and that these grow.
 * Talents are spread over several tables: TalentInfo holds the tree, TalentLevelInfo the values
 * under the same id, and TalentPointInfo the prices by level, which Prices reads. The tree is
 * checked for its pages, its chains of parents and the points that open each talent. Compare
 * serves both skills and talents to judge growth.
 */
namespace Tavoro.Content;

/// <summary>The hero's skills and talents.</summary>
sealed class HeroRules : RuleSet
{
    const int TalentPages = 4, SecondsAnHour = 3600;

    SourceTable Talents => Tables["TalentInfo"];

    /// <summary>The price of each level of a talent, up to its highest.</summary>
    public static IEnumerable<Cell> Prices(SourceTables tables, SourceRow talent) =>
        Enumerable.Range(0, talent["Maxlevel"].Int)
            .Select(level => tables["TalentPointInfo"].Row(level)[talent["Cost"].Int == 1 ? "Cost1" : "Cost2"]);

    [Rule("HeroSkillInfo")]
    void ASkillHasAnEntryForEachLevel(SourceRow skill)
    {
        foreach (var list in new[] { skill["MPCost"], skill["SkillValue"], skill["MoneyCost"] })
            list.Expect(list.Pieces.Length == Param(14).Int, $"{Param(14).Int} entries, one for each level");
        skill["PropertyId"].Expect(skill["PropertyId"].Pieces.Length <= 2, "one or two properties");
        skill["CDTime"].Expect(skill["CDTime"].Int > skill["HoldTime"].Int, "more than HoldTime");
    }

    [Rule("HeroSkillInfo")]
    void ASkillHasTheValuesThatItsTextsShow(SourceRow skill)
    {
        // Two values are due once either text contains {1}; otherwise each level has a single one.
        var two = (skill["Des"].Text + skill["BtnDes"].Text).Contains("{1}");
        var levels = skill["SkillValue"].Pieces;
        foreach (var level in levels)
            level.Expect(level.Split(';').Length == (two ? 2 : 1), two ? "a;b, as the texts show two values" : "one value");
        // Compare goes by the first pair that differs: after 5;3 both 5;4 and 6;1 pass, 5;2 fails.
        // Equal levels are allowed here, unlike for talents.
        foreach (var (before, level) in levels.Neighbours())
            level.Expect(Compare(level.Split(';'), before.Split(';')) >= 0, $"no less than {before.Text} before it");
    }

    [Rule("HeroSSkillInfo")]
    void ASuperSkillCanBeShown(SourceRow skill)
    {
        skill["Duration"].Expect(skill["Duration"].Int % SecondsAnHour == 0, "whole hours, in seconds");
        // A property of 0 means that the skill grants none.
        if (skill["PropertyId"].Int != 0) Tables.ExpectGrant(skill["PropertyId"], skill["PropertyValue"]);
        if (skill.Id == 10009) skill["Desc"].Expect(skill["Desc"].Text.Contains("{0}"), "{0} for the gold");
    }

    [Rule]
    void TheTalentTablesFitEachOther()
    {
        ExpectSameIds("TalentLevelInfo", "TalentInfo");
        var (points, top) = (Tables["TalentPointInfo"], Talents.Cells("Maxlevel").Select(level => level.Int).DefaultIfEmpty().Max());
        // Rows start at 0, so a highest level of 20 needs 21 of them. Prices reads rows 0 to 19
        // for such a talent.
        points.Expect(points.Rows.Count == top + 1, "Id", $"rows 0 to {top}, the highest level of a talent");
    }

    [Rule]
    void EachPageOfTalentsIsFull()
    {
        var pages = Talents.By("Group");
        Talents.Expect(pages.Count == TalentPages && Counts(pages.Select(page => page.Key), 1), "Group", $"pages 1 to {TalentPages}");
        foreach (var page in pages)
            Talents.Expect(page.Count() == pages[1].Count(), "Group", $"as many talents on page {page.Key} as on page 1");
    }

    [Rule("TalentInfo")]
    void ATalentDescendsFromARootOfItsPage(SourceRow talent)
    {
        // Ids already passed on the way up. Meeting one again means a loop, which would never
        // reach a parent of 0, even if the talent itself is not part of it.
        var seen = new HashSet<int>();
        for (var at = talent; at["PId"].Int != 0; at = at["PId"].RowIn(Talents))
        {
            if (!seen.Add(at.Id)) throw talent["PId"].Stop("a chain of parents that ends at 0");
            at["PId"].Expect(at["PId"].RowIn(Talents)["Group"].Int == at["Group"].Int, "a talent of the same page");
        }
    }

    [Rule("TalentInfo")]
    void ATalentGrowsWithEachLevel(SourceRow talent)
    {
        var (properties, values) = (talent["Propertys"].Pieces, Row("TalentLevelInfo", talent.Id));
        // The values stand in columns Level1, Level2 and so on, up to the talent's own Maxlevel;
        // columns beyond it are not read.
        var levels = Enumerable.Range(1, talent["Maxlevel"].Int).Select(level => values[$"Level{level}"]).ToList();
        foreach (var level in levels)
        {
            // Zip would silently drop whatever has no partner, so a wrong number of values stops
            // the check first.
            if (level.Pieces.Length != properties.Length) throw level.Stop($"{properties.Length} numbers, one for each property");
            foreach (var (property, value) in properties.Zip(level.Pieces)) Tables.ExpectGrant(property, value);
        }
        foreach (var (before, level) in levels.Neighbours())
            level.Expect(Compare(level.Pieces, before.Pieces) > 0, "more than the level before");
    }

    [Rule("TalentInfo")]
    void ATalentCanBeBought(SourceRow talent)
    {
        foreach (var price in Prices(Tables, talent)) price.Expect(price.Int > 0, $"a price, as talent {talent.Id} still rises here");

        var asked = talent["Point"];
        // Adds up all prices of the talents on the same page that ask for fewer points. If two
        // talents ask for 0 and cost 1 + 2 + 3 each, 12 can be spent, so the next may ask for 12
        // but not 13. Those that ask for the least on a page have nothing before them and may not
        // ask for more than 0.
        var spendable = Talents.Where("Group", talent["Group"].Int)
            .Where(other => other["Point"].Int < asked.Int)
            .Sum(other => Prices(Tables, other).Sum(price => price.Int));
        asked.Expect(asked.Int <= spendable, $"at most {spendable}, all that can be spent before it opens");
    }

    /// <summary>The first pair of values that differs decides.</summary>
    static int Compare(Cell[] a, Cell[] b) => a.Zip(b, (x, y) => x.Number.CompareTo(y.Number)).FirstOrDefault(order => order != 0);
}
