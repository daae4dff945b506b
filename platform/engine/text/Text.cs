namespace Tavoro.Engine;

/// <summary>Writing in a node's rectangle, with the tags of <see cref="RichText"/>.</summary>
public sealed partial class Text : Graphic, IMeasurable
{
    /// <summary>Lines have air above and below their letters, so they may be a little higher than the box and still fit.</summary>
    const float HeightLeeway = 1.1f;

    TextBlock? block;
    bool parsed;
    (Vector2 Room, float Size)? fitted;

    public string Value { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary>The em: a Chinese character is as wide as this.</summary>
    public float FontSize { get; set => Change(ref field, value); } = 30;

    /// <summary>The text shrinks down to this size until it fits its box; null never shrinks.</summary>
    public float? SmallestSize { get; set => Change(ref field, value); }

    public FontWeight Weight { get; set => Change(ref field, value); }
    public float LetterSpacing { get; set => Change(ref field, value); }

    /// <summary>Room added after each line feed.</summary>
    public float ParagraphGap { get; set => Change(ref field, value); }

    public bool Wraps { get; set => Change(ref field, value); }

    /// <summary>Whether tags are read; switch it off for what players write.</summary>
    public bool IsRich { get; set => Change(ref field, value); } = true;

    public Sides Padding { get; set => Change(ref field, value); }
    public Alignment Alignment { get; set; } = Alignment.Center;

    /// <summary>Shades the letters from top to bottom for as long as their colour is the top one.</summary>
    public (Color Top, Color Bottom)? Gradient { get; set; }

    /// <summary>Painted letters in place of the font's, with their own colours and outline.</summary>
    public BitmapFont? BitmapFont { get; set; }

    public float OutlineWidth { get; set; }

    /// <summary>The colour of outline and shadow.</summary>
    public Color OutlineColor { get; set; } = Color.Rgb(0x1a1423);

    /// <summary>The letters and their outline are drawn once more, a little lower; not below a grey node.</summary>
    public bool Shadow { get; set; }

    /// <summary>The width of the longest line, if none were wrapped.</summary>
    public float PreferredWidth => Measure(float.NaN).X;

    /// <summary>The height at the node's present width.</summary>
    public float PreferredHeight => Measure(Node.Width).Y;

    public Vector2 Measure(float width)
    {
        var size = Broken(FontSize, width - Padding.Sum.X).Size;
        return new Vector2(MathF.Ceiling(size.X), size.Y) + Padding.Sum;
    }

    /// <summary>The id of the link under a canvas point, or null.</summary>
    public string? LinkAt(Vector2 canvasPoint) => LetterAt(canvasPoint) is (var index, true) ? block!.Letters[index].Style.Link : null;

    /// <summary>Whether the text fits a box, shrunk as far as it may be. Unless it wraps, only its width counts.</summary>
    internal bool CanFit(Vector2 box)
    {
        var room = box - Padding.Sum;
        var text = Broken(Math.Min(SmallestSize ?? FontSize, FontSize), room.X);
        return Wraps ? Fits(text, room) : text.Size.X <= room.X;
    }

    /// <summary>The letter nearest to a canvas point (one past a line's last, beyond its end), and whether the point lies on it.</summary>
    internal (int Index, bool Hit) LetterAt(Vector2 canvasPoint)
    {
        var point = Node.Down(Node.ToLocal(canvasPoint)) + Node.PivotInBox(Node.Size);
        var text = Fitted(Node.Size);
        var row = 0;
        while (row < text.Lines.Length - 1 && point.Y >= BoxOf(text.Lines[row], Node.Size).Max.Y) row++;

        var (line, box) = (text.Lines[row], BoxOf(text.Lines[row], Node.Size));
        var index = line.Start;
        while (index < line.End && point.X - box.X >= text.Letters[index].X + text.Letters[index].Width) index++;
        return (index, index < line.End && box.Contains(point));
    }

    /// <summary>The upright line before a letter, in the node's box.</summary>
    internal Rect CaretBefore(int index, Vector2 size)
    {
        var text = Fitted(size);
        var row = 0;
        while (row < text.Lines.Length - 1 && index >= text.Lines[row + 1].Start) row++;
        var line = text.Lines[row];
        var box = BoxOf(line, size);
        return new(box.X + (index < line.End ? text.Letters[index].X : line.Width), box.Y, 0, box.Height);
    }

    /// <summary>Where the letters lie in the node's box, without the air around the lines, and the size of the smallest of them.</summary>
    internal (Rect Box, float SmallestLetter) Extent(Vector2 size)
    {
        var text = Fitted(size);
        var smallest = float.PositiveInfinity;
        foreach (ref var letter in text.Letters)
        {
            if (letter.Glyph is { Ink.IsEmpty: false }) smallest = Math.Min(smallest, letter.Size);
        }
        var lines = new Rect(Padding.Corner + (size - Padding.Sum - text.Size) * Alignment.Share, text.Size);
        return (lines.Grow(new(0, text.FontSize * (1 - TextBlock.Pitch) / 2)), smallest);
    }

    protected override Component Copy() => new Text
    {
        Value = Value,
        FontSize = FontSize,
        SmallestSize = SmallestSize,
        Weight = Weight,
        LetterSpacing = LetterSpacing,
        ParagraphGap = ParagraphGap,
        Wraps = Wraps,
        IsRich = IsRich,
        Padding = Padding,
        Alignment = Alignment,
        Gradient = Gradient,
        BitmapFont = BitmapFont,
        OutlineWidth = OutlineWidth,
        OutlineColor = OutlineColor,
        Shadow = Shadow,
    };

    void Change<T>(ref T field, T value)
    {
        if (!SetLaidOut(ref field, value)) return;
        parsed = false;
        fitted = null;
    }

    TextBlock Broken(float fontSize, float width)
    {
        block ??= new();
        if (!parsed) block.Set(Value, IsRich, Weight, LetterSpacing, ParagraphGap);
        parsed = true;
        block.Break(fontSize, Wraps && !float.IsNaN(width) ? width : float.PositiveInfinity);
        return block;
    }

    /// <summary>The lines at the largest size that fits a box, as far as shrinking is allowed.</summary>
    TextBlock Fitted(Vector2 box)
    {
        var room = box - Padding.Sum;
        if (fitted?.Room != room)
        {
            var size = FontSize;
            while (size > Math.Max(1, SmallestSize ?? size) && !Fits(Broken(size, room.X), room)) size--;
            fitted = (room, size);
        }
        return Broken(fitted.Value.Size, room.X);
    }

    // Each line has air above and below its letters, and only air may lie outside.
    static bool Fits(TextBlock text, Vector2 room)
    {
        var airBelow = text.FontSize * (TextBlock.Pitch - 1) / 2;
        return text.Size.X <= room.X && text.Size.Y <= Math.Min(room.Y * HeightLeeway, room.Y + airBelow);
    }

    Rect BoxOf(in TextLine line, Vector2 size)
    {
        var free = size - Padding.Sum - new Vector2(line.Width, block!.Size.Y);
        return new(Padding.Corner + free * Alignment.Share + new Vector2(0, line.Top), new Vector2(line.Width, line.Height));
    }
}
