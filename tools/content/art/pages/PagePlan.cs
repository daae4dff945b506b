namespace Tavoro.Content;

/// <summary>Where pictures lie on one page. They are dropped in, the tallest first, each to the highest place that is free.</summary>
sealed class PagePlan
{
    readonly PageStyle style;
    readonly int side;

    /// <summary>For each column of pixels, the first free row.</summary>
    readonly int[] skyline;

    PagePlan(PageStyle style, int side) => (this.style, this.side, skyline) = (style, side, new int[side]);

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>The upper left corner of each picture, within its edge.</summary>
    public List<(int Index, int X, int Y)> Spots { get; } = [];

    public static List<PagePlan> Arrange(IReadOnlyList<(int Width, int Height)> sizes, PageStyle style)
    {
        var pages = new List<PagePlan>();
        foreach (var (index, size) in sizes.Index().OrderByDescending(entry => (entry.Item.Height, entry.Item.Width)))
        {
            var (width, height) = (style.Room(size.Width), style.Room(size.Height));
            if (pages.Exists(page => page.side == style.Side && page.TryPlace(index, width, height))) continue;
            pages.Add(new(style, Math.Max(style.Side, Math.Max(width, height))));
            pages[^1].TryPlace(index, width, height);
        }
        return pages;
    }

    bool TryPlace(int index, int width, int height)
    {
        var (left, top) = (0, side);
        for (var x = 0; x + width <= side; x++)
        {
            if (x > 0 && skyline[x] == skyline[x - 1]) continue;
            var free = new ArraySegment<int>(skyline, x, width).Max();
            if (free < top)
            {
                left = x;
                top = free;
            }
        }
        if (top + height > side) return false;

        skyline.AsSpan(left, width).Fill(top + height);
        Spots.Add((index, left + style.Edge, top + style.Edge));
        Width = Math.Max(Width, left + width);
        Height = Math.Max(Height, top + height);
        return true;
    }
}
