/*
 * Resizes a picture in two passes, first along the rows into a raster of the new width, then down
 * that raster's columns. Taps works out beforehand which old pixels make each new column or row,
 * and Tap.Sum adds them up by weight.
 */
namespace Tavoro.Content;

/// <summary>Gives pictures another size, by the Lanczos filter of three lobes.</summary>
static class Resampling
{
    const int Lobes = 3;

    /// <summary>The picture itself, if it has that size.</summary>
    public static Raster Resize(this Raster source, int width, int height)
    {
        if (width == source.Width && height == source.Height) return source;
        var (across, down) = (Taps(source.Width, width), Taps(source.Height, height));
        var narrow = new Raster(width, source.Height, (x, y) => across[x].Sum(source.Pixels, y * source.Width, 1));
        return new Raster(width, height, (x, y) =>
        {
            var pixel = down[y].Sum(narrow.Pixels, x, width);
            // The filter's negative lobes can overshoot, so the colour is held between 0 and the
            // pixel's own alpha, as premultiplied colour needs.
            return Vector4.Clamp(pixel, Vector4.Zero, new(Curve.Unit(pixel.W)));
        });
    }

    public static Raster Resize(this Raster source, float factor) =>
        source.Resize(Curve.Round(source.Width * factor), Curve.Round(source.Height * factor));

    static Tap[] Taps(int from, int to)
    {
        var step = (float)from / to;
        // Shrinking widens the filter by the step, so that old pixels between two centres still
        // count. From 4 to 2 the step is 2, and new pixel 0 is centred at .5, between old pixels 0
        // and 1.
        var spread = Math.Max(1, step);
        return [.. Enumerable.Range(0, to).Select(i => TapAround((i + .5f) * step - .5f, spread, from))];
    }

    static Tap TapAround(float centre, float spread, int count)
    {
        var first = Math.Max(0, (int)MathF.Ceiling(centre - Lobes * spread));
        var last = Math.Min(count - 1, (int)MathF.Floor(centre + Lobes * spread));
        var weights = Enumerable.Range(first, last - first + 1).Select(i => Lanczos((i - centre) / spread * MathF.PI)).ToArray();
        // The picture's border cuts the filter short; dividing by the total keeps the sum of the
        // weights at 1, so borders don't darken.
        var total = weights.Sum();
        return new(first, Array.ConvertAll(weights, weight => weight / total));
    }

    /// <summary>
    /// At 0 the quotient would be 0 / 0; its limit is 1.
    /// </summary>
    static float Lanczos(float t) => MathF.Abs(t) < 1e-4f ? 1 : Lobes * MathF.Sin(t) * MathF.Sin(t / Lobes) / (t * t);

    /// <summary>The old pixels of a row or column that make one new pixel.</summary>
    readonly record struct Tap(int First, float[] Weights)
    {
        public Vector4 Sum(Vector4[] pixels, int start, int stride)
        {
            var sum = Vector4.Zero;
            for (var i = 0; i < Weights.Length; i++) sum += pixels[start + (First + i) * stride] * Weights[i];
            return sum;
        }
    }
}
