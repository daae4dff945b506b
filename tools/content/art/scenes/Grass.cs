/*
 * Paints a meadow in greys and returns it as a field of lightness. Lightness makes the uneven
 * ground from noise, and a Grass that lives for one drawing lays strokes and then tufts over it,
 * each taking its grey from the ground beneath. All randomness comes from one seeded sequence, so
 * adding or reordering calls of Between changes the whole meadow.
 */
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>A meadow, laid in short strokes with lighter tufts between them.</summary>
sealed class Grass(SKCanvas canvas, SKPaint pen, Field ground, Random dice, float zoom)
{
    const float SquareUnitsForStroke = 62, StrokesForTuft = 5;

    public static Field Lightness(int seed, float zoom, int width, int height)
    {
        // Broad patches swing the lightness about three times as far as the fine noise, around
        // .47.
        var ground = Field.Noise(width, height, 300 * zoom, 2)
            .Zip(Field.Noise(width, height, 60 * zoom, 3), (wide, fine) => Curve.Unit(.47f + (wide - .5f) * .95f + (fine - .5f) * .3f));
        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        var meadow = Raster.Draw(width, height, canvas => new Grass(canvas, pen, ground, new(seed), zoom).Paint());
        // Red alone is enough, as everything is drawn in grey.
        return meadow.Measure(pixel => pixel.X).Blur(.8f * zoom);
    }

    void Paint()
    {
        canvas.Clear(SKColors.Gray);
        // Dividing by the squared zoom keeps the count the same at any zoom: 620 by 620 at zoom 1
        // and 1240 by 1240 at zoom 2 both get 6200 strokes.
        var strokes = ground.Width * ground.Height / (zoom * zoom) / SquareUnitsForStroke;
        for (var i = 0; i < strokes; i++) PaintStroke(AnySpot());
        for (var i = 0; i < strokes / StrokesForTuft; i++) PaintTuft(AnySpot());
    }

    void PaintStroke(Vector2 at) =>
        Line(at, new(Between(7, 30), Between(-3, 3)), Between(2, 6), ground.At((int)at.X, (int)at.Y) + Between(-.1034f, .1166f));

    void PaintTuft(Vector2 at)
    {
        var lightness = ground.At((int)at.X, (int)at.Y) + Between(.15f, .31f);
        // Three blades of one grey fan out from the spot; the negative y points up.
        for (var blade = -1; blade <= 1; blade++)
            Line(at with { X = at.X + blade * 3 * zoom }, new(blade * 2 + Between(-2, 2), -Between(6, 13)), 2, lightness);
    }

    void Line(Vector2 from, Vector2 way, float width, float lightness)
    {
        var grey = (byte)(Curve.Unit(lightness) * 255);
        pen.Color = new(grey, grey, grey);
        pen.StrokeWidth = width * zoom;
        canvas.DrawLine(from, from + way * zoom, pen);
    }

    Vector2 AnySpot() => new(Between(0, ground.Width), Between(0, ground.Height));

    float Between(float least, float most) => least + dice.NextSingle() * (most - least);
}
