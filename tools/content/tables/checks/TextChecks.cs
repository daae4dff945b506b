/*
 * Checks the text columns of one table at a time, cell by cell. Run picks the columns and hands
 * each filled cell to Check, which goes by the column's type and by the text itself to decide
 * whether CheckRewards, CheckTags or CheckBraces must look too. Only rewards are compared with
 * other tables; the rest is judged from the cell alone, with the patterns at the end.
 */
using System.Text.RegularExpressions;

namespace Tavoro.Content;

/// <summary>What holds for every cell of text in every table: clean ends, sound rewards, tags and placeholders.</summary>
sealed partial class TextChecks(SourceTables tables)
{
    /// <summary>Tables whose texts never pass through a format.</summary>
    static readonly string[] Unformatted = ["ErrorCodeInfo", "GMInfo", "StatisticsInfo", "ChatInfo"];

    /// <summary>
    /// Empty cells are dropped here, and CheckBraces counts on that when it reads the first
    /// character of a text.
    /// </summary>
    public void Run(SourceTable table)
    {
        foreach (var column in table.Columns.Where(column => column.Type.Property.StartsWith("string", StringComparison.Ordinal)))
        {
            Action<Cell> check = cell => Check(cell, column.Type);
            foreach (var cell in table.Cells(column.Name).Where(cell => !cell.IsEmpty)) CheckStoppedException.Contain(check, cell);
        }
    }

    void Check(Cell cell, CellType type)
    {
        cell.Expect(cell.Text.Trim().Trim('"') == cell.Text, "no blank or quote at either end");
        if (type == CellType.Texts) cell.Expect(!CellType.Pieces(cell.Text).Contains(""), "no empty entry");
        // An empty list would satisfy All, so the pattern asks for a first entry as well.
        if (type == CellType.Reward) cell.Expect(cell.JsonEntries is [_, ..] all && all.All(IsReward), "a list of \"gid\" and \"nums\"");
        if (cell.Text.StartsWith('[') && cell.Text.Contains("\"gid\"")) CheckRewards(cell);
        if (cell.Text.Contains('<')) CheckTags(cell);
        if (type != CellType.Lines) cell.Expect(!cell.Text.Contains('\\'), "no backslash: only the type lines turns \\n into a line feed");
        if ((type == CellType.Text || type == CellType.Lines) && cell.Text.AsSpan().ContainsAny('{', '}')) CheckBraces(cell);

        static bool IsReward(Cell entry) => entry.Rewards.Count == 1;
    }

    void CheckRewards(Cell cell)
    {
        var (goods, articles) = (tables["GoodsInfo"], tables["ArticleInfo"]);
        // The guild boss lists what it may drop, without saying how much.
        var least = cell.Row.Table.Name == "UnionBossReward" ? 0 : 1;
        foreach (var reward in cell.Rewards)
        {
            // Goods may name a row of either table; the article is optional and is looked up only
            // when given.
            if (!goods.Has(reward.Goods) && !articles.Has(reward.Goods)) cell.Fault($"goods {reward.Goods} to be in GoodsInfo");
            if (reward.Article is { } article && !articles.Has(article)) cell.Fault($"article {article} to be in ArticleInfo");
            if (reward.Count < least) cell.Fault($"a count of {least} or more for goods {reward.Goods}");
        }
    }

    static void CheckTags(Cell cell)
    {
        // Tags must close in reverse order: b, i, /b stops at /b, because i was opened last.
        var open = new Stack<string>();
        foreach (Match tag in Tag.Matches(cell.Text))
        {
            var name = tag.Groups["name"].Value;
            if (!tag.Groups["closing"].Success) open.Push(name);
            else if (!open.TryPop(out var last) || last != name) throw cell.Stop($"</{name}> to close the tag that was opened last");
        }
        cell.Expect(open.Count == 0, "every tag to be closed");
        cell.Expect(!BadColour.IsMatch(cell.Text), "colours as #RRGGBB or #RRGGBBAA");
    }

    static void CheckBraces(Cell cell)
    {
        if (cell.Text[0] is '[' or '{' || cell.Text.Contains("\"id\"") || Unformatted.Contains(cell.Row.Table.Name)) return;
        // Placeholders are taken out first, and any brace that remains is a fault: {0} passes,
        // {10} and {0:N} do not.
        cell.Expect(!Placeholder.Replace(cell.Text, "").AsSpan().ContainsAny('{', '}'), "braces only around the number of a placeholder");
    }

    [GeneratedRegex(@"\{(\d)\}")]
    public static partial Regex Placeholder { get; }

    /// <summary>
    /// The \b keeps a short name from matching the start of a longer one, such as b in br.
    /// </summary>
    [GeneratedRegex(@"<(?<closing>/)?(?<name>color|size|b|i|u|link|material|quad)\b")]
    private static partial Regex Tag { get; }

    /// <summary>
    /// Matches a colour that is not # with six or eight hex digits: red and #FFF are caught,
    /// #FF8800 is not.
    /// </summary>
    [GeneratedRegex("<color=(?!#[0-9A-Fa-f]{6}([0-9A-Fa-f]{2})?>)")]
    private static partial Regex BadColour { get; }
}
