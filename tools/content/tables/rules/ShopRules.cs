/*
 * Holds the shop's tables to the prices, labels, counts and ids that the game's code and forms
 * rely on. RuleSet.RunAll creates the set, hands it the tables and runs the marked methods: one
 * that names a table gets its rows one by one, one without a name runs once and fetches its tables
 * itself. The rules keep no state between them, so their order doesn't matter.
 */
namespace Tavoro.Content;

/// <summary>The mall, boxes, cards, membership and packs.</summary>
sealed class ShopRules : RuleSet
{
    /// <summary>
    /// Six pages from 40201 on means the types 40201 to 40206, in the order of the rows.
    /// </summary>
    const int FirstMallPage = 40201, MallPages = 6, PackOwnPicture = 5;

    [Rule]
    void TheMallsPagesStandInTheOrderOfItsTabs()
    {
        var mall = Tables["MallInfo"];
        mall.Expect(mall.Rows.Count == MallPages, "Type", $"{MallPages} pages");
        mall.Cells("Type").ExpectCounting(FirstMallPage);
    }

    [Rule]
    void TheShelfOffersNothingTwice() => Tables["DiamondAllProps"].Cells("Reward").ExpectUnique();

    [Rule]
    void TheAdvertThatCodeNamesPays()
    {
        var rewards = Tables["AdRewardInfo"];
        // One row for the place is enough, as long as its prizes aren't empty.
        rewards.Expect(rewards.Where("AdInfoId", 1014).Exists(row => !row["Prizes"].IsEmpty), "AdInfoId", "a reward for place 1014");
    }

    [Rule("BattleBoxInfo")]
    void ABoxIsPricedAndLabelledAsItsFormSays(SourceRow box)
    {
        var (seconds, quality) = (box["OpenTime"].Int, box["Quality"].Int);
        // The letter is found first, so a quality outside 1 to 3 stops the check of this box
        // before anything is derived from it.
        var letter = quality switch { 1 => 'S', 2 => 'A', 3 => 'B', _ => throw box["Quality"].Stop("1 to 3") };
        // 3600, 5400 and 7200 pass; 4500 leaves 900 and fails.
        box["OpenTime"].Expect(seconds >= 3600 && seconds % 1800 == 0, "whole or half hours, one or more, in seconds");
        // 5400 seconds are 90 minutes and cost 900.
        box["DiamondPrice"].ExpectInt(seconds / 60 * 10, "ten for each minute");
        box["QualityTxt"].Expect(box["QualityTxt"].Text.StartsWith(letter), $"a label that begins with {letter}");
        box["OpenEfId"].ExpectInt(10900 + quality, "10900 + Quality");
    }

    [Rule]
    void TheMallsBoxesExist()
    {
        var boxes = Tables["BattleBoxInfo"];
        // Each pair is a box type and its quality. The pattern [var box] wants exactly one row of
        // the type, so none or two fail as well.
        foreach (var (type, quality) in new[] { (1, 3), (2, 2), (3, 1) })
            boxes.Expect(
                boxes.Where("BoxType", type) is [var box] && box["Quality"].Int == quality, "Quality", $"{quality} for box type {type}");
    }

    [Rule("VipSystemInfo")]
    void AGradeKeepsTheBonusesOfTheOneBelow(SourceRow grade)
    {
        grade["VipLevel"].ExpectInt(grade.Id, "the id");
        // The first grade has none below it; any other looks up the row with the id before its
        // own.
        if (grade.Id == 1) return;

        var own = Bonuses(grade);
        foreach (var (property, value) in Bonuses(grade.Table.Row(grade.Id - 1)))
        {
            // A bonus may grow but not shrink or vanish: after 7|20, the next grade needs property
            // 7 with 20 or more.
            var kept = own.Exists(bonus => bonus.Property.Int == property.Int && bonus.Value.Number >= value.Number);
            grade["VipProperty"].Expect(kept, $"{property.Text}|{value.Text} or more, as only the current grade counts");
        }

        static List<(Cell Property, Cell Value)> Bonuses(SourceRow grade) =>
            [.. grade["VipProperty"].Split('&').Select(bonus => bonus.Pair)];
    }

    [Rule("VipStoreInfo")]
    void MembersPayLessThanBefore(SourceRow pack) => pack["Cost"].Expect(pack["Cost"].Int < pack["OldCost"].Int, "less than OldCost");

    [Rule]
    void CardsAreWhatTheirPagesSay()
    {
        ExpectInts("PrivilegeCardInfo", "Type", "1-4", 1, "a card that lists properties");
        ExpectInts("PrivilegeCardInfo", "Type", "5 6", 2, "a card that shows OtherEarnings");
        var trial = Row("PrivilegeCardInfo", 1)["Other"];
        var grants = trial.Text.Split('&');
        // 4500 in 15 minutes is 5 a second, and 75 is 5 a minute. The grants are compared as whole
        // texts, in any order.
        trial.Expect(
            grants.Contains("57|5") && grants.Contains("38|5"), "57|5 and 38|5: its tip promises 4500 taps and 75 points in 15 minutes");
    }

    [Rule("PurchasePushGiftbagInfo")]
    void APushedPackCanBeDrawn(SourceRow pack)
    {
        var (figure, thing) = (pack["CharactersIcon"], pack["CharactersItem"]);
        pack["BtnIcon"].Expect(pack["BtnIcon"].Split('|').Length == 2, "selected|plain");
        figure.Expect(figure.Int >= 1 && figure.Int <= Param(1910).Split('|').Length, "the number of a figure of ParamInfo 1910");
        thing.Expect(
            thing.Int == PackOwnPicture || thing.Int <= Param(1911).Split('|').Length, "5, or the number of a thing of ParamInfo 1911");
    }

    [Rule]
    void OrdersAreToldApartByIdAlone()
    {
        string[] offers = ["PurchaseGiftbagInfo", "PurchaseDiamondInfo", "PurchaseRebateInfo", "PurchasePushGiftbagInfo"];
        // The ids of all these tables go into one pool. Zeros are dropped first, so several rows
        // may hold 0.
        offers.SelectMany(table => Tables[table].Cells("Id"))
            .Concat(Tables["PrivilegeCardInfo"].Cells("OrderId"))
            .Concat(Tables["VipStoreInfo"].Cells("BuyId"))
            .Where(order => order.Int != 0)
            .ExpectUnique();
    }
}
