/*
 * Checks what a player can wear, show and say. Looks are matched with the gear or the parameter
 * that uses them, then with the model table. Names and prepared chat share ExpectNotBlocked, which
 * searches them for every word of BlockInfo, so a new blocked word can turn existing texts into
 * faults. The other rules cover badges, frames, heads and the statistics of the profile.
 */
namespace Tavoro.Content;

/// <summary>How a player looks, is called and is described.</summary>
sealed class PlayerRules : RuleSet
{
    const int Weapon = 1, Body = 2;

    IEnumerable<string> BlockedWords => Tables["BlockInfo"].Cells("Content").Select(word => word.Text);

    // Heads may be bare and auras are entities only; weapons and bodies are models too.
    [Rule]
    void EveryLookIsWornBySomething()
    {
        var slots = new Dictionary<int, int>();
        foreach (var gear in Tables["EquipInfo"].Rows) slots[gear["AniPartId"].Int] = gear["Part"].Int;
        // The position in row 131 is the slot, counted from 1, so its first look is a weapon. It
        // is written after the gear and replaces the slot of a look found in both.
        foreach (var (index, look) in Param(131).Ints.Index()) slots[look] = index + 1;

        foreach (var id in Tables["HeroAniPartInfo"].Cells("Id"))
        {
            id.Expect(slots.TryGetValue(id.Int, out var slot), "a look that a piece of gear or a new hero has");
            // A look that was not found leaves slot at 0, which is neither Weapon nor Body, so it
            // is reported once, by the line above.
            id.Expect(slot is not (Weapon or Body) || Tables["ModelInfo"].Has(id.Int), "an id of ModelInfo");
        }
    }

    [Rule("ModelInfo")]
    void OnlyLooksOfTheHeroBelongToSets(SourceRow model)
    {
        var set = model["Set"];
        // Most of the rule is for models with a set; an empty cell passes.
        if (set.IsEmpty) return;
        set.Expect(set.Pair is { Key.Int: >= 0, Value.Int: >= 1 and <= 3 }, "set|slot with slot 1, 2 or 3");
        set.Expect(Tables["HeroAniPartInfo"].Has(model.Id), "nothing, as this is no row of HeroAniPartInfo");
    }

    [Rule("BadgeInfo", "FrameInfo")]
    void DecorationsLastForEverOrAWeek(SourceRow row) => row["Time"].Expect(row["Time"].Text is "-1" or "7", "-1 for ever, or 7 days");

    [Rule]
    void ThereIsAHeadToChoose() =>
        Tables["PlayerHeadInfo"].Expect(
            Tables["PlayerHeadInfo"].Cells("IsShow").Any(shown => shown.Int != 0), "IsShow", "a head to choose");

    [Rule("PlayerNameInfo", "UnionName")]
    void ProposedNamesPassTheGamesOwnTests(SourceRow row)
    {
        foreach (var name in new[] { row["Param1"], row["Param2"] })
        {
            var plain = name.Text.All(sign => char.IsAsciiLetterOrDigit(sign) || sign is >= '一' and <= '龥');
            // All is true for an empty text, so emptiness is tested separately.
            name.Expect(plain && !name.IsEmpty, "Chinese signs, letters and digits only");
            ExpectNotBlocked(name);
        }
    }

    [Rule("ChatInfo")]
    void PreparedChatPassesTheFilter(SourceRow line) => ExpectNotBlocked(line["Desc"]);

    /// <summary>
    /// The length also rules out an empty word, which Contains would find in every text.
    /// </summary>
    [Rule("BlockInfo")]
    void NoSingleSignIsBlocked(SourceRow word) =>
        word["Content"].Expect(word["Content"].Text.Length > 1, "more than one sign, as every text that holds it is masked");

    [Rule("PlayerStatisticsInfo")]
    void TheProfileListsOnlyWhatCodeComputes(SourceRow line)
    {
        // Ids below 1000 must be rows of PropertyInfo; from 1000 on they must be among the values
        // named here or in ProfileLines.
        var computed = line.Id < 1000
            ? Tables["PropertyInfo"].Has(line.Id)
            : line.Id is 1001 or 1009 || Ids(RequiredRows.ProfileLines).Contains(line.Id);
        line["Id"].Expect(computed, "a property, or a value that the code computes");
    }

    [Rule]
    void StatisticsOfTheMomentAreReplaced() =>
        ExpectInts("StatisticsPlayerPropertyInfo", "Type", "9 18-26", 2, "as the newest value counts");

    /// <summary>
    /// Matches anywhere in the text and without regard to case, so a blocked word inside a longer
    /// one counts too. The first match is the one reported.
    /// </summary>
    void ExpectNotBlocked(Cell cell)
    {
        if (BlockedWords.FirstOrDefault(word => cell.Text.Contains(word, StringComparison.OrdinalIgnoreCase)) is { } blocked)
            cell.Fault($"no blocked word such as {blocked}");
    }
}
