/*
 * Finds the check behind each word of a column's third head line and runs it on that column's
 * cells. A word is tried first as a check of the whole column, then of one cell, then of one entry
 * in a cell, and each level wraps the next to fit. Null from all three means the word is unknown,
 * which is a fault of the head line.
 */
namespace Tavoro.Content;

/// <summary>Carries out the checks of each table's third head line; <c>content/tables/README.md</c> lists the words.</summary>
sealed class DeclaredChecks(SourceTables tables, ArtNames art)
{
    public void Run(SourceTable table)
    {
        foreach (var column in table.Columns)
        {
            foreach (var word in column.Checks)
            {
                if (OfColumn(word) is { } check) CheckStoppedException.Contain(check, table.Cells(column.Name));
                else table.Fault(TableParser.ChecksLine, $"column {column.Name}: expected a known check; found '{word}'");
            }
        }
    }

    /// <summary>
    /// Words for a cell skip empty cells, so a column that must have values needs "filled" as well.
    /// </summary>
    Action<IEnumerable<Cell>>? OfColumn(string word) => word switch
    {
        "asc" => cells => cells.ExpectNotFalling(),
        "rising" => cells => cells.ExpectRising(),
        "unique" => cells => cells.ExpectUnique(),
        "from0" => cells => cells.ExpectCounting(0),
        "from1" => cells => cells.ExpectCounting(1),
        "filled" => Each(cell => cell.Expect(!cell.IsEmpty, "a value")),
        _ when OfCell(word) is { } check => cells => Each(check)(cells.Where(cell => !cell.IsEmpty)),
        _ => null,
    };

    /// <summary>
    /// "x3" asks for three entries. A word that is no cell check is applied to each entry of the
    /// cell.
    /// </summary>
    Action<Cell>? OfCell(string word) => word switch
    {
        "steps" => cell => cell.Pieces.ExpectRising(),
        "hex" => cell => cell.Expect(IsHexColour(cell.Text), "six hex digits without #"),
        "grant" => tables.ExpectGrant,
        "grants" => cell => Array.ForEach(cell.Split('&'), tables.ExpectGrant),
        ['x', .. var digits] when int.TryParse(digits, out var count) =>
            cell => cell.Expect(cell.Pieces.Length == count, $"{count} entries"),
        _ when OfEntry(word) is { } check => cell => Array.ForEach(cell.Pieces, check),
        _ => null,
    };

    /// <summary>
    /// "0|1..5" drops its first two characters and resolves "1..5", so an entry may be 0, or from 1
    /// to 5. Art words allow "" and "0" without that prefix. "-&gt;" with an unknown table ends as
    /// null.
    /// </summary>
    Action<Cell>? OfEntry(string word) => word switch
    {
        ['-', '>', .. var table] when tables.Has(table) => entry => entry.RowIn(tables[table]),
        ['0', '|', .. var rest] when OfEntry(rest) is { } check => UnlessNone(check),
        _ when ArtNames.IsKind(word) => UnlessNone(entry => entry.Expect(art.Has(word, entry.Text), $"a name of content/art: {word}")),
        _ when word.Split("..") is [var low, var high] => InRange(low, high),
        _ => null,
    };

    static Action<Cell>? InRange(string from, string to)
    {
        var high = double.PositiveInfinity;
        // With "2.." the upper end is empty, so high stays infinite and the text reads "2 or
        // more"; a lower end is required.
        if (!CellType.IsNumber(from, out var low) || (to.Length > 0 && !CellType.IsNumber(to, out high))) return null;
        var expected = to.Length > 0 ? $"{from} to {to}" : $"{from} or more";
        return entry => entry.Expect(entry.Number >= low && entry.Number <= high, expected);
    }

    /// <summary>
    /// Compares the text, so "0.0" still goes to the check.
    /// </summary>
    static Action<Cell> UnlessNone(Action<Cell> check) => entry =>
    {
        if (entry.Text is not ("" or "0")) check(entry);
    };

    /// <summary>
    /// Contains each cell by itself, so one that stops its check doesn't keep the later cells from
    /// theirs.
    /// </summary>
    static Action<IEnumerable<Cell>> Each(Action<Cell> check) => cells =>
    {
        foreach (var cell in cells) CheckStoppedException.Contain(check, cell);
    };

    public static bool IsHexColour(string text) => text.Length == 6 && text.All(char.IsAsciiHexDigit);
}
