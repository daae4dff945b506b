namespace Tavoro.Content;

/// <summary>One line of a table's source, with a cell for every column.</summary>
sealed class SourceRow(SourceTable table, int line, string[] cells)
{
    public int Id { get; } = int.Parse(cells[0]);

    public int Line => line;

    public IReadOnlyList<string> Cells => cells;

    public string this[string column] => cells[table.PositionOf(column)];

    /// <summary>Fails the build with the place of a cell, what belongs there and what is there.</summary>
    public void Fault(string column, string expected)
    {
        const int Shown = 60;
        var cell = this[column];
        table.Fault(line, $"row {Id}, column {column}: expected {expected}; found '{(cell.Length > Shown ? cell[..Shown] + "…" : cell)}'");
    }
}
