/*
 * Returns a repainted copy of a drawing and leaves the drawing itself alone. Overpaint first
 * prepares three fields: brush strokes from Dabs, slow noise for warm and cool areas, and a
 * blurred alpha whose slope tells which way an edge faces. It then combines them for each pixel.
 * Sizes are in units of the drawing and multiplied by zoom, so that the look holds at any scale.
 */
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>Lays brush work over the even fills of a drawing, and a cool light from behind on its right. Its ink lines stay as they are.</summary>
static class Overpainting
{
    // In units of the drawing.
    const float SquareUnitsForDab = 80, ToneSize = 170, LightDepth = 9;

    const float BrushPower = 1.05f, LightPower = 0.5f;

    static readonly Vector3 Warm = new(1.05f, 1.01f, 0.95f), Cool = new(0.95f, 0.95f, 1.04f), BackLight = new(0.62f, 0.72f, 1);
    static readonly Vector2 TowardsLight = Vector2.Normalize(new(1, 0.6f));

    public static Raster Overpaint(this Raster drawing, float zoom)
    {
        var (width, height) = (drawing.Width, drawing.Height);
        var dabs = Dabs(width, height, zoom);
        var tones = Field.Noise(width, height, ToneSize * zoom, seed: 8, octaves: 2);
        var rise = drawing.Alpha().Blur(LightDepth * zoom);
        return new(width, height, (x, y) =>
        {
            var pixel = drawing[x, y];
            // Clear pixels leave here, as the next step divides by alpha.
            if (pixel.W <= 0) return pixel;

            var colour = pixel.AsVector3() / pixel.W;
            // Rises from 0 at lightness 0.16 to 1 at 0.36. Colour.Ink has about 0.09, so ink gets
            // neither dabs nor back light, though the warm or cool tint still reaches it.
            var fill = Curve.Unit(colour.Lightness() * 5 - 0.8f);
            colour = Deepen(colour, 1 - dabs[x, y] * fill) * Vector3.Lerp(Cool, Warm, Curve.Unit(tones[x, y] * 3 - 1));
            // Alpha rises inwards, so the negated slope points out of the shape. A wider blur
            // flattens the slope in proportion, which the factor LightDepth * zoom makes up for.
            var facing = Vector2.Dot(-rise.Slope(x, y), TowardsLight) * LightDepth * zoom;
            // Light begins at a facing of about 0.1 and is full at 0.52; lighter fills take more
            // of it.
            colour += BackLight * (0.25f + colour.Lightness()) * Curve.Unit(facing * 2.4f - 0.25f) * fill * LightPower;
            return Vector3.Clamp(colour, Vector3.Zero, Vector3.One).Premultiply(pixel.W);
        });
    }

    /// <summary>Short strokes of a broad brush, lighter and darker than 0, whose direction changes slowly.</summary>
    static Field Dabs(int width, int height, float zoom)
    {
        // The fixed seed repeats the same strokes on each run; adding or reordering a draw from
        // the dice changes all that follow.
        var dice = new Random(5);
        var picture = Raster.Draw(width, height, canvas =>
        {
            canvas.Clear(new SKColor(128, 128, 128));
            using var brush = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, Style = SKPaintStyle.Stroke };
            // One dab for each 80 square units: 400 x 400 at zoom 1 and 800 x 800 at zoom 2 both
            // get 2000.
            for (var left = width * height / (zoom * zoom * SquareUnitsForDab); left > 0; left--) PaintDab(canvas, brush);
        });
        return picture.Measure(pixel => (pixel.X - 0.5f) * BrushPower);

        void PaintDab(SKCanvas canvas, SKPaint brush)
        {
            var (x, y) = (dice.NextSingle() * width, dice.NextSingle() * height);
            var turn = -0.85f + 0.9f * MathF.Sin(x / zoom / 130) + 0.5f * MathF.Sin(y / zoom / 90) + 0.5f * dice.NextSingle();
            var length = (5 + 11 * dice.NextSingle()) * zoom;
            // Reach goes both ways from the middle, so a stroke is 10 to 32 units long before its
            // round caps.
            var reach = new SKPoint(length * MathF.Cos(turn), length * MathF.Sin(turn));
            brush.StrokeWidth = (4 + 9 * dice.NextSingle()) * zoom;
            brush.Color = (dice.Next(2) == 0 ? SKColors.White : SKColors.Black).WithAlpha((byte)dice.Next(18, 52));
            canvas.DrawLine(new SKPoint(x, y) - reach, new SKPoint(x, y) + reach, brush);
        }
    }

    /// <summary>Darker by a power above 1, which keeps a colour rich.</summary>
    static Vector3 Deepen(Vector3 colour, float power) =>
        new(MathF.Pow(colour.X, power), MathF.Pow(colour.Y, power), MathF.Pow(colour.Z, power));
}
