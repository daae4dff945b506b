/*
 * Checks the numbered parameters in two ways. Tables of ids at the top describe lists of numbers,
 * lists of texts and references to other tables, and Check runs one test over every id they name.
 * The remaining rules compare single parameters with fixed values, with each other or with the
 * size of the table they speak of. Entries splits a value at '|' and checks the count for both
 * kinds. A parameter may stand in several of these places, so a new one may need more than one
 * entry.
 */
namespace Tavoro.Content;

/// <summary>The parameters: each has the form that its reader parses, and fits the tables that it speaks of.</summary>
sealed class ParamRules : RuleSet
{
    /// <summary>
    /// Least is an inclusive bound, so a tiny positive number stands for "more than 0". The check
    /// compares with this very constant to choose its message.
    /// </summary>
    const double AboveZero = 1e-6;

    /// <summary>Parameters of numbers between '|'. No count means any.</summary>
    static readonly (string Ids, bool Whole, int? Count, double Least)[] NumberLists =
    [
        ("1 4 6 14 18 19 21 30 31 37 40 41 43 44 46 48-50 62-66 73 91 92 96 101 111 112 114 115 133 151-153 171 172 191", true, 1, 1),
        ("404 405 410 411 506 508 511 600 700-702 705 707 710-712 1000 1001 1100-1102", true, 1, 1),
        ("310", true, 1, int.MinValue),
        ("33 38 67 403 406", true, null, 1),
        ("71 121 122 221 233 900-902", true, null, 0),
        ("161", true, 2, int.MinValue),
        ("507 516", true, 2, 0),
        ("501", true, 4, 0),
        ("502 505", true, 4, 1),
        ("27 131", true, 5, 1),
        ("13 15 22 23 26 68 69 400 401 407-409 517-519 704 706 800", false, 1, AboveZero),
        ("25 95", false, 1, 0),
        // The distance from which a blow does nothing; below 100, far blows would heal.
        ("515", false, 1, 100),
        ("141", false, null, 0.001),
        ("402 522 523", false, null, 0.01),
        ("260", false, null, 1),
        ("513", false, 2, 0.01),
        ("504", false, 3, 0),
        ("503", false, 4, AboveZero),
        ("9", false, 5, 0),
    ];

    /// <summary>
    /// A null count allows any number of entries, but none of them may be empty.
    /// </summary>
    static readonly (string Ids, int? Count)[] TextLists = [("97 250 509 510", null), ("888", 2), ("24 61 70 72 211 212", 3), ("20", 4)];

    /// <summary>
    /// The ids here are also in NumberLists, which sets their count and least value; this list adds
    /// that each entry is the id of a row.
    /// </summary>
    static readonly (string Ids, string Table)[] References =
    [
        ("67 901", "ModelInfo"), ("121 122", "SoundInfo"), ("131", "HeroAniPartInfo"), ("900", "EntityInfo"), ("902", "EffectInfo"),
        ("1101", "ArticleInfo"),
    ];

    [Rule]
    void NumbersCanBeRead() => Check(NumberLists, list => list.Ids, (value, list) =>
    {
        foreach (var entry in Entries(value, list.Count))
        {
            // Whole lists are read through Int, the others through Number. The bound itself
            // passes: with a least value of 100, 100 is accepted and 99.5 is a fault.
            if ((list.Whole ? entry.Int : entry.Number) < list.Least)
                entry.Fault(list.Least == AboveZero ? "more than 0" : $"{list.Least} or more");
        }
    });

    [Rule]
    void TextsCanBeRead() => Check(TextLists, list => list.Ids, (value, list) =>
        value.Expect(Entries(value, list.Count).All(entry => !entry.IsEmpty), "no empty entry"));

    [Rule]
    void IdsPointAtRows() => Check(References, list => list.Ids, (value, list) =>
        Array.ForEach(value.Split('|'), id => id.RowIn(Tables[list.Table])));

    /// <summary>
    /// These values are tied to code or formulas, so changing one in the table alone is reported
    /// here.
    /// </summary>
    [Rule]
    void FixedValuesStay()
    {
        Param(42).ExpectInt(10, "which the code counts on");
        Param(213).ExpectInt(6000, "the level that the mercenaries' formulas count on");
        Param(93).Expect(Param(93).Number is -1 or 0 or 1, "-1, 0 or 1");
        Param(115).Expect(Param(115).Int < 50000, "less than 50000, where the formula of strengthening has a step");
    }

    [Rule]
    void ListsAreInOrder()
    {
        foreach (var id in Ids("71 161 221")) Param(id).Pieces.ExpectRising();
        // Unlike the three lists above, this one may repeat a value.
        Param(260).Pieces.ExpectNotFalling();
        Param(27).Pieces[0].ExpectInt(1, "so that the first kind of enemy is there from stage 1");
        // Each entry is compared with the one after it: 3, 2, 2 passes and 2, 3 fails.
        Param(504).Expect(Param(504).Numbers.Neighbours().All(zones => zones.Before >= zones.Item), "the inner zone strongest");
        Param(233).Expect(Param(233).Ints is { Length: >= 7 } order && Counts(order, 0), "0 to 6 or more, each once");
    }

    [Rule]
    void ListsCoverWhatTheyPrice()
    {
        // The returned entries are dropped, as the call is made for its check of the count. The
        // count is one less than row 37: with 5 places, 4 entries are needed.
        Entries(Param(38), Param(37).Int - 1, "one for each digging place that can be bought");
        Entries(Param(221), Tables["GemInfo"].Cells("Level").Max(level => level.Int), "one for each level of gems");
        Entries(Param(260), Tables["GodEquipInfo"].Rows.Count, "one for each row of GodEquipInfo");
        foreach (var id in Ids("901 902")) Entries(Param(id), Param(900).Pieces.Length, "one for each altar of row 900");

        // The appended 7 sets a lower limit: if the highest tag is 5, seven names are still
        // needed, and if it is 9, nine are.
        var tags = Tables["EquipInfo"].Cells("Tag").Select(tag => tag.Int).Append(7).Max();
        Param(250).Expect(Param(250).Split('|').Length >= tags, $"a name for each of {tags} tags");
    }

    [Rule]
    void LimitsFitEachOther()
    {
        Param(112).Expect(Param(112).Int < Param(111).Int, "less than row 111: the bag warns before it is full");
        Param(101).Expect(Param(101).Int <= Param(30).Int, "no more than the highest hero level, row 30");
        Param(411).Expect(Param(411).Int <= Param(14).Int, "no more than the highest skill level, row 14");
        Param(214).Expect(Tables["MercenaryInfo"].Ids.All(id => id < Param(214).Int), "more than every mercenary's id");
        // Row 406 counts in tenths of a second and row 401 in seconds, and the limit is rounded
        // up: 1.25 seconds give 12.5, so 13 passes and 14 does not.
        Param(406).Expect(Param(406).Ints.Max() <= Math.Ceiling(Param(401).Number * 10), "tenths of a second within row 401");
    }

    [Rule]
    void OtherFormsCanBeRead()
    {
        // The pattern asks for at least one cost, because All alone would accept an empty list.
        Param(300).Expect(Param(300).Rewards is [_, ..] costs && costs.All(cost => cost.Article != null), "costs, each with \"mId\"");
        Param(311).Expect(Param(311).Rewards.Count > 0, "a reward list");
        Param(888).Expect(Param(888).Text.Split('|').All(DeclaredChecks.IsHexColour), "hex colours without #");
        Tables.ExpectGrant(Param(521));
    }

    /// <summary>
    /// Expands each list's text into single ids and wraps the check of each id, not of the whole
    /// list, in Contain.
    /// </summary>
    void Check<T>(T[] lists, Func<T, string> idsOf, Action<Cell, T> check)
    {
        foreach (var list in lists)
        {
            foreach (var id in Ids(idsOf(list))) CheckStoppedException.Contain(id => check(Param(id), list), id);
        }
    }

    /// <summary>
    /// A null count accepts any length, and a count of 1 means that the value holds no '|'. The
    /// reason is shown for other counts only.
    /// </summary>
    static Cell[] Entries(Cell value, int? count, string reason = "between '|'")
    {
        var entries = value.Split('|');
        value.Expect(count is null || entries.Length == count, count == 1 ? "one value" : $"{count} values, {reason}");
        return entries;
    }
}
