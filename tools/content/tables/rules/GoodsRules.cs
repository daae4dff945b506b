/*
 * Checks that the kind of an article or of goods agrees with its id, its content and the tables
 * that depend on it. Some rules look up fixed ids and compare their kind with the constants;
 * others judge each row by the kind it states. For pets, the race is cut out of the content with
 * PetContent and then looked up. The last rule concerns texts, where a Latin n has a meaning of
 * its own.
 */
using System.Text.RegularExpressions;

namespace Tavoro.Content;

/// <summary>Articles and goods: their kind decides what the client does with them.</summary>
sealed partial class GoodsRules : RuleSet
{
    /// <summary>
    /// Kinds as they stand in MainType of ArticleInfo. Pet is compared with GoodsType of GoodsInfo
    /// as well, and CollectionRules finds the treasures by Treasure.
    /// </summary>
    public const int Pet = 11, FestivalCurrency = 30, Ticket = 31, PetFood = 39, Treasure = 46;

    const int ComputedGold = 0;

    [Rule]
    void ArticlesThatCodeNamesHaveTheirKind()
    {
        ExpectInts("ArticleInfo", "MainType", "10036 10079", Ticket, "a ticket");
        ExpectInts("ArticleInfo", "MainType", "10050-10059", PetFood, "food for pets");
        ExpectInts("ArticleInfo", "MainType", "10031 10032 10034 10035", FestivalCurrency, "the currency of a festival");
        foreach (var price in Cells("ArticleInfo", "DiamondCost", "10008-10011 10036 10079"))
            price.Expect(price.Int > 0, "a price: it is sold singly");
    }

    [Rule("ArticleInfo")]
    void PetsAndTreasuresHaveTheIdsOfTheirRows(SourceRow article)
    {
        var kind = article["MainType"];
        // Holds both ways: a race without this kind fails like an article of this kind without a
        // race. The next check goes one way only, so other kinds may have ids in that range.
        kind.Expect((kind.Int == Pet) == Tables["PetRaceInfo"].Has(article.Id), $"{Pet} for the races of pets, and only for them");
        kind.Expect(kind.Int != Treasure || article.Id is > 110000 and < 120000, $"{Treasure} only for the ids of treasures");
    }

    [Rule("GoodsInfo")]
    void GoodsSayWhatIsComputed(SourceRow goods)
    {
        var content = goods["Content"];
        if (goods["GoodsType"].Int == ComputedGold) content.Expect(content.Int is >= 1 and <= 5, "1 to 5: which gold is computed");
        if (goods["GoodsType"].Int != Pet) return;

        // A text that does not match stops the check, as there is no race to look up.
        var race =
            PetContent.Match(content.Text) is { Success: true } match ? match.Groups[1].Value : throw content.Stop("""{""id"":race}""");
        (content with { Text = race }).RowIn(Tables["PetRaceInfo"]);
    }

    [Rule]
    void TheFirstGoodsAreGoldAndRelicStones()
    {
        ExpectInts("GoodsInfo", "GoodsType", "1-5", ComputedGold, "computed gold");
        // Together with the line above, goods 1 to 5 compute gold 1 to 5 in the same order.
        Cells("GoodsInfo", "Content", "1-5").ExpectCounting(1);
        var stones = Row("GoodsInfo", 6)["GoodsType"];
        stones.Expect(stones.Int != ComputedGold, "not 0: relic stones are computed elsewhere");
    }

    [Rule]
    void ALatinNStandsOnlyForALineBreak()
    {
        IEnumerable<Cell> plain =
            [.. Articles.Cells("Desc"), .. Tables["GoodsInfo"].Cells("Desc"), .. Tables["PurchasePushGiftbagInfo"].Cells("BtnName")];
        // Only the small letter is looked for; a capital N passes.
        foreach (var text in plain) text.Expect(!text.Text.Contains('n'), "no Latin n: it breaks the line");
        foreach (var text in Cells("ActivityDataInfo", "Context", "17 19 22 23 30 31"))
            text.Expect(!StrayN.IsMatch(text.Text), "a Latin n only between two Chinese signs, where it breaks the line");
    }

    /// <summary>
    /// In a raw literal doubled quotes stay doubled, so the cell must contain them that way:
    /// {""id"":12} yields 12.
    /// </summary>
    [GeneratedRegex("""^\{""id"":(\d+)\}$""")]
    private static partial Regex PetContent { get; }

    /// <summary>
    /// Finds an n that lacks a sign outside ASCII before it or after it. One at the start or end of
    /// the text is therefore found, and so are both in a row of two.
    /// </summary>
    [GeneratedRegex(@"(?<![^\x00-\x7f])n|n(?![^\x00-\x7f])")]
    private static partial Regex StrayN { get; }
}
