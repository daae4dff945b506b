/*
 * Checks that each row of PropertyInfo fits the way the formulas use it. The constants and the id
 * lists in the rules sort properties by whether they multiply or add and by their unit, so a
 * changed formula may need its id moved between them. ExpectInts compares a column with one fixed
 * value, and Cells fetches cells for looser tests.
 */
namespace Tavoro.Content;

/// <summary>The properties, as the formulas read them.</summary>
sealed class PropertyRules : RuleSet
{
    const string Table = "PropertyInfo";
    const string Products = "1-20 34 41 42 44 45 62-69 86 87 89-93 96 100 107 126";
    const string Sums = "21-33 35 36 38 40 43 46 50 51 54 56-61 70-72 74 75 77 79 81 85 88 94 95 104 106 108 109 125";

    /// <summary>
    /// Ids from 1000 on are left out; those below must count up from 1.
    /// </summary>
    [Rule]
    void TheViewerCanCountThroughThem() => Tables[Table].Cells("Id").Where(id => id.Int < 1000).ExpectCounting(1);

    [Rule(Table)]
    void ALineHasOnePlaceForItsValue(SourceRow property)
    {
        var line = property["Describe"];
        // The pattern matches exactly one placeholder, so a second {0} or a lone {1} is a fault.
        line.Expect(TextChecks.Placeholder.Matches(line.Text) is [{ Value: "{0}" }], "{0} once");
    }

    [Rule]
    void TotalsCombineAsTheirFormulasDo()
    {
        ExpectInts(Table, "ProSymbol", Products, 1, "as its formula multiplies");
        // Asks the row whether it multiplies instead of comparing the symbol, since more than one
        // symbol means adding.
        foreach (var symbol in Cells(Table, "ProSymbol", Sums)) symbol.Expect(!symbol.Row.Multiplies, "0 or 2, as its formula adds");
    }

    [Rule]
    void TotalsHaveTheUnitsOfTheirFormulas()
    {
        ExpectInts(Table, "ProType", "15 63-67 93", 1, "a plain factor");
        ExpectInts(Table, "ProType", "21 22 33 36 40 60 74 77 81 125", 2, "a share in percent");
    }

    [Rule]
    void DiscountsNeverReachTheWholePrice()
    {
        // Both ends are excluded: a cap of 1 would allow a discount of the whole price, and 0 none
        // at all.
        foreach (var cap in Cells(Table, "Max", "33 40 74 77 79 81")) cap.Expect(cap.Number is > 0 and < 1, "a cap between 0 and 1");
    }
}
