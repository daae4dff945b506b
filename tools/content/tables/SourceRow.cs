namespace Tavoro.Content;

/// <summary>One line of a table's source, with a cell for every column.</summary>
sealed class SourceRow(SourceTable table, int line, string[] cells)
{
    public int Id { get; } = int.Parse(cells[0]);

    public SourceTable Table => table;

    public int Line => line;

    public IReadOnlyList<string> Texts => cells;

    public Cell this[string column] => new(this, column, cells[table.PositionOf(column)]);

    public Cell this[int position] => new(this, table.Columns[position].Name, cells[position]);
}
