using SkiaSharp;

namespace Tavoro.Content;

/// <summary>The three tones of something that icons are made of.</summary>
sealed record Material(SKColor Light, SKColor Middle, SKColor Dark);

/// <summary>An outline in a glyph's units, and what it is made of.</summary>
sealed record IconShape(SKPath Path, Material Material);

/// <summary>Paints a glyph as a cartoon: shadow, ink line, dark rim, the gradient of its material, light from the upper left.</summary>
/// <param name="under">Shapes beneath the glyph: liquids, set gems, faces of shields.</param>
/// <param name="parts">Areas in which the glyph has another material, later ones on top.</param>
sealed class IconPainter(IconShape glyph, IconShape[] under, IconShape[] parts) : IDisposable
{
    public const float GlyphSide = 512;

    const int Pixels = 192;

    // In a glyph's units. The margin is room for the ink line and the shadow.
    const float Margin = 38.4f, InkWidth = 34, RimWidth = 16, ShadowDrop = 20;

    static readonly SKColor Shadow = new(0x6b0c0718), Shade = new(0x802a0f3c), Shine = new(0xb8ffffff);

    public Bitmap Paint(int zoom) => Bitmap.Draw(Pixels * zoom, Pixels * zoom, canvas =>
    {
        canvas.Scale(Pixels * zoom / (GlyphSide + 2 * Margin));
        canvas.Translate(Margin, Margin);
        PaintShadow(canvas);
        foreach (var shape in under) Stroke(canvas, shape.Path, Colour.Ink.ToSkia(), InkWidth);
        foreach (var shape in under) Fill(canvas, shape.Path, shape.Material, shape.Path.TightBounds);
        Stroke(canvas, glyph.Path, Colour.Ink.ToSkia(), InkWidth);
        InEachMaterial(canvas, (material, _) => Stroke(canvas, glyph.Path, material.Dark, RimWidth));

        canvas.SaveLayer();
        InEachMaterial(canvas, (material, box) => Fill(canvas, glyph.Path, material, box));
        PaintEdge(canvas, Shade, new(-14, -20), softness: 4);
        PaintEdge(canvas, Shine, new(13, 17), softness: 3);
        canvas.Restore();
    });

    public void Dispose()
    {
        foreach (var shape in under.Concat(parts).Append(glyph)) shape.Path.Dispose();
    }

    void PaintShadow(SKCanvas canvas)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(0, ShadowDrop);
        Stroke(canvas, glyph.Path, Shadow, InkWidth);
    }

    void InEachMaterial(SKCanvas canvas, Action<Material, SKRect> draw)
    {
        draw(glyph.Material, glyph.Path.TightBounds);
        foreach (var part in parts)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(part.Path, antialias: true);
            draw(part.Material, SKRect.Intersect(glyph.Path.TightBounds, part.Path.TightBounds));
        }
    }

    /// <summary>Colours what a moved copy of the glyph leaves uncovered, softened, and only on the glyph itself.</summary>
    void PaintEdge(SKCanvas canvas, SKColor colour, SKPoint move, float softness)
    {
        using var blur = SKImageFilter.CreateBlur(softness, softness);
        using var layer = new SKPaint { ImageFilter = blur, BlendMode = SKBlendMode.SrcATop, Color = colour };
        using var cover = new SKPaint { IsAntialias = true, Color = colour.WithAlpha(255) };
        using var cut = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut };
        canvas.SaveLayer(layer);
        canvas.DrawPath(glyph.Path, cover);
        canvas.Translate(move);
        canvas.DrawPath(glyph.Path, cut);
        canvas.Restore();
    }

    static void Stroke(SKCanvas canvas, SKPath path, SKColor colour, float width)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };
        paint.Style = SKPaintStyle.StrokeAndFill;
        canvas.DrawPath(path, paint);
    }

    static void Fill(SKCanvas canvas, SKPath path, Material material, SKRect box)
    {
        SKColor[] tones = [material.Light, material.Middle, material.Dark];
        var end = new SKPoint(box.Left + box.Width * .75f, box.Bottom);
        using var gradient = SKShader.CreateLinearGradient(box.Location, end, tones, [0, .45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = gradient };
        canvas.DrawPath(path, paint);
    }
}
