namespace Tavoro.Engine;

/// <summary>One character of a font, with the one distance-field picture that serves every size, colour and outline.</summary>
sealed class Glyph(Font font, int id, float advance)
{
    /// <summary>Pixels an em in the picture.</summary>
    public const float Em = 48;

    /// <summary>Pixels around the ink over which the field runs out. It bounds the outline to a fifth of the size.</summary>
    public const int Spread = 10;

    /// <summary>About 900 glyphs a page. When chat has filled them all, they are dropped and made again as needed.</summary>
    const int MostPages = 5;

    static readonly List<GlyphPage> pages = [];

    GlyphPage? page;
    Rect? ink;

    public int Id => id;

    /// <summary>The pen's way, in ems.</summary>
    public float Advance => advance;

    /// <summary>What it covers, in pixels of the picture from the pen on the baseline; empty for a space.</summary>
    public Rect Ink => ink ??= font.InkOf(this, Em);

    /// <summary>Where <see cref="Ink"/> lies on the page; known once <see cref="Page"/> has been asked for.</summary>
    public Rect Source { get; private set; }

    public GlyphPage Page => page is { IsRetired: false } ? page : page = Place();

    GlyphPage Place()
    {
        var (width, height) = ((int)Ink.Width + 2 * Spread, (int)Ink.Height + 2 * Spread);
        byte[] MakePixels() => DistanceField.FromCoverage(font.Rasterise(this, Em, Spread), width, height, Spread);

        var room = pages.Count > 0 ? pages[^1].TryAdd(width, height, MakePixels) : null;
        room ??= NewPage().TryAdd(width, height, MakePixels);
        Source = room!.Value.Grow(new(-Spread));
        return pages[^1];
    }

    static GlyphPage NewPage()
    {
        if (pages.Count == MostPages)
        {
            pages.ForEach(full => full.IsRetired = true);
            pages.Clear();
        }
        pages.Add(new());
        return pages[^1];
    }
}
