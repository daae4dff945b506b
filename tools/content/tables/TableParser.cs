/*
 * Turns one tab-separated file into a SourceTable, and reports what it cannot accept through the
 * build. Parse first has ParseHead make the columns from the four head lines, then hands each
 * later line to ParseRow. A fault in the head refuses the whole table, as no row can be judged
 * without its columns; a fault in one row leaves the following rows to be read.
 */
namespace Tavoro.Content;

/// <summary>Reads the source of one table and reports whatever has the wrong shape.</summary>
sealed class TableParser(ContentBuild build, string name)
{
    /// <summary>
    /// Counted from 1, as faults give them, so reading from the array of lines takes one off.
    /// </summary>
    public const int NamesLine = 1, TypesLine = 2, ChecksLine = 3, DescriptionsLine = 4;

    /// <summary>The table, or null when its head lines are of no use.</summary>
    public SourceTable? Parse()
    {
        var lines = File.ReadAllLines(Path.Combine(build.Content, SourceTable.FileOf(name)));
        if (ParseHead(lines) is not { } columns) return null;

        var table = new SourceTable(build, name, columns);
        // DescriptionsLine, 4, is also the index of the fifth line, the first that can hold a row.
        // Blank lines are skipped but still counted, so faults name the true line.
        for (var index = DescriptionsLine; index < lines.Length; index++)
        {
            if (lines[index].Length > 0) ParseRow(table, index + 1, lines[index].Split('\t'));
        }
        return table;
    }

    Column[]? ParseHead(string[] lines)
    {
        if (!IsName(name)) return Refuse(NamesLine, "expected a file name of letters and digits");
        if (lines.Length < DescriptionsLine) return Refuse(NamesLine, "expected four head lines: names, types, checks, descriptions");

        var heads = lines[NamesLine - 1].Split('\t');
        // A head such as "Costs.Gold" gives the column Gold and, further down, the list Costs;
        // without a dot the whole head is the name.
        var names = Array.ConvertAll(heads, head => head[(head.IndexOf('.') + 1)..]);
        var types = lines[TypesLine - 1].Split('\t');
        var checks = lines[ChecksLine - 1].Split('\t');
        var descriptions = lines[DescriptionsLine - 1].Split('\t');
        if (names[0] != "Id" || types[0] != CellType.Int.Name) return Refuse(NamesLine, "expected the first column to be Id, an int");
        if (checks.Length > names.Length) return Refuse(ChecksLine, $"expected at most {names.Length} cells; found {checks.Length}");
        if (types.Length != names.Length) return Refuse(TypesLine, $"expected {names.Length} types; found {types.Length}");
        if (descriptions.Length != names.Length || descriptions.Contains(""))
            return Refuse(DescriptionsLine, $"expected a description for each of the {names.Length} columns");

        var columns = new Column[names.Length];
        foreach (var (index, column) in names.Index())
        {
            // Names must differ because SourceTable keys its positions by them, and a repeated key
            // would throw there.
            if (!IsName(column) || Array.IndexOf(names, column) < index)
                return Refuse(NamesLine, $"column '{column}': expected a name of its own, of letters and digits");
            if (CellType.All.FirstOrDefault(known => known.Name == types[index]) is not { } type)
                return Refuse(TypesLine, $"column {column}: expected one of {KnownTypes}; found '{types[index]}'");
            var list = heads[index] == column ? null : heads[index][..^(column.Length + 1)];
            // A list may not share a column's name, since SourceTable.Shipped groups by list or
            // column name and would merge the two. Its entries must be ints, as a list ships as
            // CellType.Ints.
            if (list != null && (type != CellType.Int || !IsName(list) || names.Contains(list)))
                return Refuse(NamesLine, $"column '{heads[index]}': expected a list with a name of its own, and an int as its entry");
            // The checks line may be shorter than the others; a column beyond its end has no
            // checks.
            columns[index] = new(column, type, ChecksOf(checks.ElementAtOrDefault(index) ?? ""), descriptions[index], list);
        }
        return columns;
    }

    static void ParseRow(SourceTable table, int line, string[] cells)
    {
        // Both tests come before the row is made: its constructor parses the first cell, and its
        // cells are looked up by column position.
        if (!CellType.IsInt(cells[0])) table.Fault(line, $"column Id: expected {CellType.Int.Expected}; found '{cells[0]}'");
        else if (cells.Length != table.Columns.Count)
            table.Fault(line, $"row {cells[0]}: expected {table.Columns.Count} cells; found {cells.Length}");
        else table.Add(CheckTypes(table, new(table, line, cells)));
    }

    static SourceRow CheckTypes(SourceTable table, SourceRow row)
    {
        // Starts at 1, as ParseRow has already tested the id.
        for (var index = 1; index < table.Columns.Count; index++)
        {
            var type = table.Columns[index].Type;
            row[index].Expect(type.Accepts(row.Texts[index]), type.Expected);
        }
        return row;
    }

    static string KnownTypes => string.Join(", ", CellType.All.Select(type => type.Name));

    static string[] ChecksOf(string cell) => cell.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    static bool IsName(string text) => text is [>= 'A' and <= 'Z', ..] && text.All(char.IsAsciiLetterOrDigit);

    /// <summary>
    /// Reports and yields null, so ParseHead ends at its first fault.
    /// </summary>
    Column[]? Refuse(int line, string text)
    {
        build.Fault(SourceTable.FileOf(name), line, text);
        return null;
    }
}
