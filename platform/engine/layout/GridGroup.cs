/*
 * Lays out the flowing children of a node in lines of equal cells. Measure gives the size of the
 * whole grid, and Arrange, called by the layout pass, gives each child its box. Both rely on
 * Columns and Extent, so they count lines and gaps alike. A child's own size plays no part.
 */
namespace Tavoro.Engine;

/// <summary>Cells of one size, line by line.</summary>
public sealed class GridGroup : LayoutGroup
{
    public Vector2 CellSize { get; set => SetLaidOut(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => SetLaidOut(ref field, value); }

    /// <summary>Cells in a line; 0 takes as many as fit.</summary>
    public int PerLine { get; set => SetLaidOut(ref field, value); }

    /// <summary>Whether a last line that is not full lies in the middle below the others.</summary>
    public bool CentersRest { get; set => SetLaidOut(ref field, value); }

    /// <summary>
    /// With a free width and no PerLine, all children count as one line. An empty grid then passes
    /// 0 columns, which Extent returns on before it divides.
    /// </summary>
    public override Vector2 Measure(float width) =>
        Padding.Sum + Extent(float.IsNaN(width) && PerLine == 0 ? CountFlowing() : Columns(width - Padding.Sum.X));

    internal override void Arrange(Vector2 size)
    {
        var room = size - Padding.Sum;
        var (columns, count, index) = (Columns(room.X), CountFlowing(), 0);
        var start = Padding.Corner + (room - Extent(columns)) * Alignment.Share;
        // Seven children in three columns leave a rest of 1, which shifts by (3 - 1) / 2 = 1 cell
        // into the middle. A single short line has no rest, as Extent has already aligned it.
        var rest = CentersRest && count > columns ? count % columns : 0;
        foreach (var child in Node.ChildList)
        {
            if (!Flows(child)) continue;
            var shift = index < count - rest ? 0 : (columns - rest) / 2f;
            child.PlaceInCorner(new(start + new Vector2(index % columns + shift, index / columns) * (CellSize + Spacing), CellSize));
            index++;
        }
    }

    protected override Component Copy() => new GridGroup
    {
        Padding = Padding,
        Alignment = Alignment,
        CellSize = CellSize,
        Spacing = Spacing,
        PerLine = PerLine,
        CentersRest = CentersRest,
    };

    /// <summary>
    /// A line has one gap fewer than cells, so one gap is added to the width: (320 + 10) / (100 +
    /// 10) makes 3. At least 1, since callers divide by it.
    /// </summary>
    int Columns(float width) => PerLine > 0 ? PerLine : Math.Max(1, (int)((width + Spacing.X) / (CellSize.X + Spacing.X)));

    Vector2 Extent(int columns)
    {
        var count = CountFlowing();
        if (count == 0) return Vector2.Zero;
        return new Vector2(Math.Min(columns, count), (count + columns - 1) / columns) * (CellSize + Spacing) - Spacing;
    }
}
