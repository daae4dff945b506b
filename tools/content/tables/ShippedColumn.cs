namespace Tavoro.Content;

/// <summary>A column of the shipped files: one of the source, or a list whose entries are columns there.</summary>
sealed record ShippedColumn(string Name, IReadOnlyList<(int Place, Column Column)> Sources)
{
    public bool IsList => Sources[0].Column.List != null;

    public CellType Type => IsList ? CellType.Ints : Sources[0].Column.Type;

    public string Description =>
        IsList ? $"The columns {string.Join(", ", Sources.Select(source => source.Column.Name))}" : Sources[0].Column.Description;

    public string CellOf(SourceRow row) => Type.Shipped(string.Join('|', Sources.Select(source => row.Texts[source.Place])));
}
