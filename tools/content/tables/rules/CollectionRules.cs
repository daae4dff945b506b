/*
 * Checks that gear, treasures and museum sets have usable values and that their ids, levels and
 * lists fit together. Treasures are judged twice: ALevelOfATreasureCanBeFound looks at one row,
 * TreasuresHaveRowsForTheirExtraLevels at all levels of each article of that kind. Museum sets are
 * split into their lists, whose entries belong together by position, so order matters as much as
 * content. Quality, kind and slots come from the constants here, in GoodsRules and in GearRules.
 */
namespace Tavoro.Content;

/// <summary>Divine gear, treasures and the sets of the museum.</summary>
sealed class CollectionRules : RuleSet
{
    const int ExtraTreasureLevels = 125, BestQuality = 5;

    /// <summary>Whether the pieces of a museum set are built there; those of tabs 5 and 6 are won elsewhere.</summary>
    public static bool IsForged(SourceRow set) => set["OrderId"].Int is not (5 or 6);

    [Rule("GodEquipInfo")]
    void DivineGearGrows(SourceRow gear)
    {
        // Para2 is excused only when both columns are 1; one of them is not enough.
        var byPower = gear["Income"].Int == 1 && gear["NewIncome"].Int == 1;
        gear["Para1"].Expect(gear["Para1"].Number > 0, "more than 0");
        gear["Para2"].Expect(byPower || gear["Para2"].Number > 0, "more than 0, unless Income and NewIncome are 1");
    }

    [Rule("ArtifactInfo")]
    void ALevelOfATreasureCanBeFound(SourceRow level)
    {
        var treasure = level["ArtifactId"];
        var article = treasure.RowIn(Articles);
        treasure.Expect(
            article["MainType"].Int == GoodsRules.Treasure && article["Quality"].Int >= 1, "the article of a treasure, with a quality");
        // Level 3 of treasure 110012 has the id 12 x 10000 + 3 = 120003. GoodsRules keeps
        // treasures above 110000, so the first factor is at least 1.
        level["Id"].ExpectInt((treasure.Int - 110000) * 10000 + level["Level"].Int, "(treasure - 110000) x 10000 + level");
        Tables.ExpectGrant(level["PropertyId1"], level["PropertyValue1"]);
        // The second property is optional: 0 or less means that there is none.
        if (level["PropertyId2"].Int > 0) Tables.ExpectGrant(level["PropertyId2"], level["PropertyValue2"]);
    }

    [Rule]
    void TreasuresHaveRowsForTheirExtraLevels()
    {
        var table = Tables["ArtifactInfo"];
        var byTreasure = table.By("ArtifactId");
        // A Max that is not above 0 counts as a share of 1, which doubles the levels.
        var share = Row("PropertyInfo", ExtraTreasureLevels)["Max"].Number is > 0 and var cap ? cap : 1;
        foreach (var article in Articles.Where("MainType", GoodsRules.Treasure))
        {
            var levels = byTreasure[article.Id].ToList();
            // Counts the levels up to the first one without a price; the loop below makes sure
            // that no price follows later.
            var sold = levels.TakeWhile(level => !level["Cost"].IsEmpty).Count();
            // With 25 sold levels and a share of 0.1, the extra 2.5 is rounded up to 3, so 28 rows
            // are needed. From BestQuality on, the sold levels are enough.
            var needed = article["Quality"].Int >= BestQuality ? sold : sold + (int)Math.Ceiling(sold * share);
            levels.Select(level => level["Level"]).ExpectCounting(1);
            foreach (var level in levels.Skip(sold)) level["Cost"].Expect(level["Cost"].IsEmpty, "no price behind a level without one");
            table.Expect(sold > 0, "Cost", $"levels with a price for treasure {article.Id}");
            // The number of rows can stand for the highest level only because the levels were
            // checked to count from 1.
            table.Expect(levels.Count >= needed, "Level", $"rows up to level {needed} for treasure {article.Id}");
        }
    }

    [Rule("MuseumInfo")]
    void ASetShowsItsOwnFivePieces(SourceRow set)
    {
        // RowIn turns each id into its row of EquipInfo, and the list is kept because both slots
        // and looks are read from it.
        var pieces = set["EquipsId"].Split('|').Select(id => id.RowIn(Tables["EquipInfo"])).ToList();
        var looks = set["EquipModelId"].Split('|').Select(id => id.RowIn(Tables["HeroAniPartInfo"]).Id);
        set["EquipsId"].Expect(pieces.Select(piece => piece["Part"].Int).SequenceEqual(GearRules.Slots), "five pieces, for slots 1 to 5");
        set["EquipModelId"].Expect(looks.SequenceEqual(pieces.Select(piece => piece["AniPartId"].Int)), "the looks of EquipsId");
        set["GetWay"].Expect(IsForged(set) || !set["GetWay"].IsEmpty, "where the pieces come from, as this tab builds none");
    }

    [Rule("MuseumInfo")]
    void ASetHasValuesForItsBonuses(SourceRow set)
    {
        var (tiers, lists) = (set["ProIds"].Split('|'), set["ProVals"].Split('|'));
        // A tier of 0 grants nothing and has no list in ProVals. With ProIds of 0|7&8|0|9|0 there
        // are three properties, so three lists are due, not five.
        var properties = tiers.Where(tier => tier.Text != "0").SelectMany(tier => tier.Split('&')).ToList();
        set["ProIds"].Expect(tiers.Length == GearRules.Slots.Length, "an entry for each number of pieces, 1 to 5");
        set["ProVals"].Expect(lists.Length == properties.Count, $"{properties.Count} lists, one for each property");
        foreach (var (property, list) in properties.Zip(lists))
        {
            list.Split('&').ExpectRising();
            foreach (var value in list.Split('&')) Tables.ExpectGrant(property, value);
        }
    }

    [Rule]
    void TheMuseumsTabsHaveNoHoles()
    {
        var museum = Tables["MuseumInfo"];
        var tabs = museum.By("OrderId");
        // An empty table has no tab to count, so it needs its own test. Tabs count from 1, the
        // sets within them from 0.
        museum.Expect(tabs.Count > 0 && Counts(tabs.Select(tab => tab.Key), 1), "OrderId", "tabs 1, 2, 3 ... without an empty one");
        foreach (var tab in tabs) museum.Expect(Counts(tab.Select(set => set["Shunxu"].Int), 0), "Shunxu", $"0, 1, 2 ... in tab {tab.Key}");
    }
}
