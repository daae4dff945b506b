namespace Tavoro.Engine;

/// <summary>How the rows of a recycling list lie in its scroll view. The first child of the view's content is their template.</summary>
public sealed class ListLayout : Component
{
    public Axis Axis { get; set; } = Axis.Down;

    /// <summary>Cells side by side in one line.</summary>
    public int PerLine { get; set => field = Math.Max(1, value); } = 1;

    public Vector2 Spacing { get; set; }
    public Sides Padding { get; set; }

    /// <summary>Where the lines lie across the list's way.</summary>
    public Alignment Alignment { get; set; }

    /// <summary>The places of all cells. Going down, cells that are too wide shrink, and several in a line spread evenly.</summary>
    public ListPlan Plan(Vector2 view, Vector2 cell)
    {
        var (gap, cross) = (Spacing, 1 - (int)Axis);
        if (Axis == Axis.Down)
        {
            var room = (view.X - gap.X * (PerLine + 1) - Padding.Sum.X) / PerLine;
            if (cell.X > room) cell = new(room, PerLine > 1 ? cell.Y * room / cell.X : cell.Y);
            else if (PerLine > 1) gap.X = (view.X - cell.X * PerLine - Padding.Sum.X) / (PerLine + 1);
        }

        var (first, last) = (Padding.Corner, Padding.Sum - Padding.Corner);
        var free = view[cross] - (cell[cross] + gap[cross]) * PerLine + gap[cross];
        first[cross] = Alignment.Share[cross] switch { 0 => first[cross], 1 => free - last[cross], _ => free / 2 };
        return new(Axis, PerLine, first, cell, gap, last[(int)Axis]);
    }

    protected override Component Copy() =>
        new ListLayout { Axis = Axis, PerLine = PerLine, Spacing = Spacing, Padding = Padding, Alignment = Alignment };
}

/// <summary>The places of a list's cells, from the content's upper left corner, right and down.</summary>
public readonly record struct ListPlan(Axis Axis, int PerLine, Vector2 First, Vector2 Cell, Vector2 Gap, float EndPadding)
{
    /// <summary>From one line to the next.</summary>
    public float LineStep => (Cell + Gap)[(int)Axis];

    public Rect BoxOf(int index)
    {
        var (line, place) = Math.DivRem(index, PerLine);
        return new(First + (Axis == Axis.Down ? new Vector2(place, line) : new Vector2(line, place)) * (Cell + Gap), Cell);
    }

    /// <summary>How long the content is with so many cells.</summary>
    public float LengthOf(int count) => count == 0 ? 0 : BoxOf(count - 1).Max[(int)Axis] + EndPadding;
}
