namespace Tavoro.Engine;

/// <summary>Lays one sprite over boxes: whole, in nine slices, or partly filled. Its glow and shadow stand outside the box.</summary>
public readonly struct SpriteBrush(DrawList list, Sprite sprite, Matrix3x2 matrix, Color color, Color effect)
{
    /// <summary>From so many device pixels for one of its own, a picture looks soft.</summary>
    const float SoftFrom = 1.05f;

    public void Draw(Rect box) => Draw(box, null);

    /// <summary>Side by side at its native size; the last of each row and column are cut off.</summary>
    public void DrawTiles(Rect box)
    {
        for (var y = box.Y; y < box.Max.Y; y += sprite.Size.Y)
        {
            for (var x = box.X; x < box.Max.X; x += sprite.Size.X) Slice(new(new(x, y), sprite.Size), sprite.Source, box);
        }
    }

    /// <summary>A bar with ends gets shorter; below its smallest width, and for all other pictures, the rest is cut off.</summary>
    public void DrawBar(Rect box, FillWay way, float part)
    {
        var size = box.Size * (way is FillWay.Right or FillWay.Left ? new Vector2(part, 1) : new Vector2(1, part));
        var shown = new Rect(way is FillWay.Left or FillWay.Up ? box.Max - size : box.Min, size);
        var ends = sprite.Slices.Sum.X * sprite.Scale * box.Height / sprite.Size.Y;
        if (ends == 0 || way != FillWay.Right) Draw(box, shown);
        else if (shown.Width >= ends) Draw(shown);
        else Draw(box with { Width = Math.Min(box.Width, ends) }, shown);
    }

    /// <summary>A part of the full turn, clockwise from the top.</summary>
    public void DrawSector(Rect box, float part)
    {
        box = box.Grow(sprite.Bleed * sprite.Scale * box.Size / sprite.Size);
        var (centre, from, end) = (Corner(box, new(0.5f)), Corner(box, new(0.5f, 0)), part * MathF.Tau);

        // One triangle up to each corner that the hand has passed, and a last one up to the hand.
        for (var (angle, reached) = (MathF.PI / 4, 0f); reached < end; angle += MathF.PI / 2)
        {
            reached = Math.Min(angle, end);
            var (sin, cos) = MathF.SinCos(reached);
            var to = Corner(box, new Vector2(0.5f) + new Vector2(sin, -cos) * 0.5f / Math.Max(Math.Abs(sin), Math.Abs(cos)));
            list.Quad(sprite.Page, centre, from, to, to);
            from = to;
        }
    }

    Vertex Corner(Rect box, Vector2 part)
    {
        var pixel = sprite.Source.Min + part * sprite.Source.Size;
        return new(Vector2.Transform(box.Min + part * box.Size, matrix), sprite.Page.ToUv(pixel), color, effect);
    }

    void Draw(Rect box, Rect? cut)
    {
        var (slices, source, scale) = (sprite.Slices, sprite.Source, UnitsPerPixel(box));
        if (sprite.Sharper is { } sharper && LooksSoft(scale))
        {
            new SpriteBrush(list, sharper, matrix, color, effect).Draw(box, cut);
            return;
        }

        var outer = box.Grow(scale * sprite.Bleed);
        if (slices == default)
        {
            Slice(outer, source, cut);
            return;
        }

        var ends = Math.Min(scale.X, outer.Width / Math.Max(1, slices.Sum.X));
        ReadOnlySpan<float> x = [outer.X, outer.X + slices.Left * ends, outer.Max.X - slices.Right * ends, outer.Max.X];
        ReadOnlySpan<float> y = [outer.Y, outer.Y + slices.Top * scale.Y, outer.Max.Y - slices.Bottom * scale.Y, outer.Max.Y];
        ReadOnlySpan<float> u = [source.X, source.X + slices.Left, source.Max.X - slices.Right, source.Max.X];
        ReadOnlySpan<float> v = [source.Y, source.Y + slices.Top, source.Max.Y - slices.Bottom, source.Max.Y];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++) Slice(Cell(x, y, column, row), Cell(u, v, column, row), cut);
        }
    }

    bool LooksSoft(Vector2 unitsPerPixel) =>
        list.PixelsPerUnit * MathF.Sqrt(MathF.Abs(unitsPerPixel.X * unitsPerPixel.Y * matrix.GetDeterminant())) > SoftFrom;

    static Rect Cell(ReadOnlySpan<float> x, ReadOnlySpan<float> y, int column, int row) =>
        new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);

    // No margins: all is scaled. Only left and right: scaled to the height. Else the corners keep their size while they fit.
    Vector2 UnitsPerPixel(Rect box)
    {
        var (margins, whole) = (sprite.Slices.Sum, box.Size / sprite.Size * sprite.Scale);
        if (margins.Y == 0) return margins.X == 0 ? whole : new(whole.Y);
        var fitting = box.Size / Vector2.Max(Vector2.One, margins - new Vector2(2 * sprite.Bleed));
        return new(Math.Min(sprite.Scale, Math.Min(fitting.X, fitting.Y)));
    }

    void Slice(Rect box, Rect source, Rect? cut)
    {
        var shown = cut?.Intersect(box) ?? box;
        if (shown.IsEmpty || source.IsEmpty) return;
        if (cut != null) source = new(source.Min + (shown.Min - box.Min) * source.Size / box.Size, shown.Size * source.Size / box.Size);
        list.Quad(sprite.Page, matrix, shown, source, color, effect);
    }
}
