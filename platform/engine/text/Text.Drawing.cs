namespace Tavoro.Engine;

public sealed partial class Text
{
    // In parts of the size.
    const float ShadowDrop = 0.06f, GradientTop = 0.8f, GradientBottom = 0.06f, UnderlineDrop = 0.14f, UnderlineWidth = 0.06f;

    /// <summary>Half the width of a letter's soft edge, in device pixels.</summary>
    const float Softness = 0.6f;

    static readonly System.Text.Rune bar = new('█');

    protected internal override void Draw(DrawList list, in Placed placed)
    {
        if (Value.Length == 0 || Color.A == 0) return;
        if (BitmapFont is { } painted) DrawPainted(list, placed, painted);
        else DrawLines(list, placed);
    }

    void DrawPainted(DrawList list, in Placed placed, BitmapFont font)
    {
        var width = font.WidthOf(Value);
        var height = Math.Min(FontSize * TextBlock.Pitch, placed.Size.X / width);
        var pen = (placed.Size - new Vector2(width * height, height)) * Alignment.Share;
        var ink = Ink(Color.White.WithAlpha(Alpha), placed);
        foreach (var letter in Value)
        {
            var sprite = font.SpriteOf(letter);
            list.Quad(sprite.Page, placed.Matrix, new(pen, sprite.Size * height / sprite.Size.Y), sprite.Source, ink, Look(placed));
            pen.X += font.AdvanceOf(letter) * height;
        }
    }

    void DrawLines(DrawList list, in Placed placed)
    {
        var text = Fitted(placed.Size);
        var pixelsPerUnit = list.PixelsPerUnit * MathF.Sqrt(MathF.Abs(placed.Matrix.GetDeterminant()));
        if (pixelsPerUnit == 0) return;

        foreach (ref readonly var line in text.Lines)
        {
            var box = BoxOf(line, placed.Size);
            if (!box.Grow(new(line.Height / 2)).Bounds(placed.Matrix).Overlaps(list.Clip)) continue;
            var pen = new Vector2(box.X, box.Center.Y + line.Height / TextBlock.Pitch * TextBlock.Baseline);
            var letters = text.Letters[line.Start..line.End];

            // A whole line's outline comes before its letters, or each outline would cover its neighbour.
            var drop = new Vector2(0, Math.Max(2, text.FontSize * ShadowDrop));
            if (Shadow && !placed.Grey) DrawOutline(list, placed, letters, pen + drop, pixelsPerUnit);
            if (OutlineWidth > 0) DrawOutline(list, placed, letters, pen, pixelsPerUnit);
            DrawLetters(list, placed, letters, pen, pixelsPerUnit);
        }
    }

    void DrawOutline(DrawList list, in Placed placed, ReadOnlySpan<Letter> letters, Vector2 pen, float pixelsPerUnit)
    {
        var ink = Ink(OutlineColor.WithAlpha(OutlineColor.Alpha * Alpha), placed);
        foreach (ref readonly var letter in letters) DrawGlyph(list, placed, letter, pen, OutlineWidth, pixelsPerUnit, ink, ink);
    }

    void DrawLetters(DrawList list, in Placed placed, ReadOnlySpan<Letter> letters, Vector2 pen, float pixelsPerUnit)
    {
        var plain = Ink(Color, placed);
        var shaded = Gradient is { } gradient && gradient.Top with { A = Color.A } == Color;
        var low = shaded ? Ink(Gradient!.Value.Bottom with { A = Color.A }, placed) : plain;
        foreach (ref readonly var letter in letters)
        {
            var (top, bottom) = (plain, low);
            if (letter.Style.Color is { } own) top = bottom = Ink(Toned(own).WithAlpha(own.Alpha * Alpha), placed);
            DrawGlyph(list, placed, letter, pen, 0, pixelsPerUnit, top, bottom);
            if (letter.Style.Underline) DrawUnderline(list, placed, letter, pen, pixelsPerUnit, bottom);
        }
    }

    /// <summary>Light writing stands on a dark ground, whatever ground the tags in its words were chosen for.</summary>
    Color Toned(Color tag) => Color.Brightness > byte.MaxValue / 2 ? tag.Pastel : tag;

    static void DrawGlyph(DrawList list, in Placed placed, in Letter letter, Vector2 pen, float outline, float pixelsPerUnit, Color top,
        Color bottom)
    {
        if (letter.Glyph is not { Ink.IsEmpty: false } glyph) return;

        // Distances in pixels of the glyph's picture. The quad is no larger than what can show, which spares the graphics card.
        var scale = letter.Size / Glyph.Em;
        var soft = Math.Min(Softness / (scale * pixelsPerUnit), Glyph.Spread / 3f);
        var reach = Math.Min(outline / scale, Glyph.Spread - soft - 0.5f);
        var margin = new Vector2(Math.Min(reach + soft + 1, Glyph.Spread - 0.5f));
        var ink = glyph.Ink.Grow(margin);
        if (top != bottom) (top, bottom) = (Shade(top, bottom, ink.Y), Shade(top, bottom, ink.Max.Y));

        var box = new Rect(pen + new Vector2(letter.X, 0) + ink.Min * scale, ink.Size * scale);
        var cut = new Color(Color.ToByte(0.5f - reach / (2 * Glyph.Spread)), Math.Max((byte)1, Color.ToByte(soft / (2 * Glyph.Spread))), 0);
        list.Quad(glyph.Page, placed.Matrix, box, glyph.Source.Grow(margin), top, bottom, cut);
    }

    // The middle of the font's solid block is a plain fill on the page of the letters, so a line costs no change of texture.
    void DrawUnderline(DrawList list, in Placed placed, in Letter letter, Vector2 pen, float pixelsPerUnit, Color ink)
    {
        var solid = Font.Of(Weight).GlyphOf(bar);

        // A thinner line would vanish wherever it falls between two rows of pixels.
        var thickness = Math.Max(letter.Size * UnderlineWidth, 1 / pixelsPerUnit);
        var box = new Rect(pen.X + letter.X, pen.Y + letter.Size * UnderlineDrop, letter.Width + LetterSpacing, thickness);
        list.Quad(solid.Page, placed.Matrix, box, new(solid.Source.Center, Vector2.Zero), ink, new Color(128, 1, 0));
    }

    static Color Shade(Color top, Color bottom, float belowBaseline) =>
        Color.Lerp(top, bottom, Math.Clamp((belowBaseline / Glyph.Em + GradientTop) / (GradientTop + GradientBottom), 0, 1));
}
