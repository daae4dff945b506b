/*
 * Filters whole pictures of premultiplied colour, to hide the blur and grain of enlarging or to
 * change a hue. Sharpen and Dye write into the picture they are given, while Blur, Crisp and Brush
 * read one raster and return another. Crisp moves the place where a pixel is sampled, by the slope
 * of a blurred map of edges. Brush collects the pixels around each pixel into overlapping sectors
 * and mixes the sectors' means, the calmest weighing most.
 */
namespace Tavoro.Content;

/// <summary>Filters that make an enlarged painting look painted at that size.</summary>
static class Retouching
{
    const int Sectors = 8;

    public static Raster Blur(this Raster source, float sigma)
    {
        var channels = Enumerable.Range(0, 4).Select(channel => source.Measure(pixel => pixel[channel]).Blur(sigma)).ToArray();
        return new(source.Width, source.Height, (x, y) => new(channels[0][x, y], channels[1][x, y], channels[2][x, y], channels[3][x, y]));
    }

    /// <summary>
    /// Adds the difference from a blurred copy, times the power. The copy is finished before the
    /// loop starts to overwrite pixels. Alpha stays, and colour is held within it.
    /// </summary>
    public static void Sharpen(this Raster picture, float sigma, float power)
    {
        var blurred = picture.Blur(sigma);
        for (var i = 0; i < picture.Pixels.Length; i++)
        {
            var pixel = picture.Pixels[i];
            picture.Pixels[i] = Vector4.Clamp(pixel + (pixel - blurred.Pixels[i]) * power, Vector4.Zero, new(pixel.W)) with { W = pixel.W };
        }
    }

    /// <summary>Everything of the old colour's hue takes the dye.</summary>
    public static void Dye(this Raster picture, Vector3 old, Vector3 dye)
    {
        // Only the direction of the chroma counts, so the old colour must not be a grey, which has
        // none.
        var oldHue = Vector3.Normalize(Chroma(old));
        picture.Recolour(colour =>
        {
            var richness = Chroma(colour).Length();
            // Near-greys have no clear hue, and leaving here also keeps the division below away
            // from 0.
            if (richness < .02f) return colour;
            // The cosine between the two hues counts from .8 and fully from .92; richness counts
            // from .04 and fully from about .11. A cosine of .86 and a richness of .1 give .5 *
            // .84 = .42.
            var likeness = Curve.Unit((Vector3.Dot(Chroma(colour), oldHue) / richness - .8f) / .12f) * Curve.Unit((richness - .04f) * 14);
            // The dye appears at its own strength where the largest channel is about .71; darker
            // colours darken it and lighter ones brighten it.
            var value = MathF.Pow(Math.Max(colour.X, Math.Max(colour.Y, colour.Z)), 1.7f) * 1.8f;
            var highlight = new Vector3(.3f * Math.Max(0, colour.Lightness() - .6f));
            return Vector3.Lerp(colour, dye * value + highlight, likeness);
        });
    }

    /// <summary>Thins the soft edges that enlarging leaves: each pixel takes its colour from farther off the nearest edge.</summary>
    public static Raster Crisp(this Raster source, float depth, float softness)
    {
        // Alpha has a share in the lightness, so the outline of a cut-out counts as an edge even
        // where the colours are alike.
        var light = source.Measure(pixel => pixel.AsVector3().Lightness() + pixel.W * .25f).Blur(softness * .5f);
        var edges = new Field(source.Width, source.Height, (x, y) => Math.Min(light.Slope(x, y).Length() * softness, .35f)).Blur(softness);
        var farthest = softness * 1.6f;
        return new(source.Width, source.Height, (x, y) =>
        {
            // The slope rises towards an edge, so subtracting the shift samples away from it. The
            // cap stops strong edges from fetching colour from too far: a softness of 2 allows 3.2
            // pixels.
            var shift = edges.Slope(x, y) * depth;
            if (shift.Length() > farthest) shift *= farthest / shift.Length();
            return Sample(source, x - shift.X, y - shift.Y);
        });
    }

    /// <summary>Brush work: of the sectors around each pixel the calmest give the colour. Takes away grain and blur, keeps edges.</summary>
    public static Raster Brush(this Raster source, int radius)
    {
        var bristles = Bristles(radius).ToArray();
        return new(source.Width, source.Height, (x, y) => CalmestColour(source, x, y, bristles));
    }

    static Vector4 Sample(Raster source, float x, float y)
    {
        // Staying just below the last pixel leaves a right neighbour to mix with. The inner Max
        // keeps the range valid for a picture one pixel wide.
        x = Math.Clamp(x, 0, Math.Max(0, source.Width - 1.001f));
        y = Math.Clamp(y, 0, Math.Max(0, source.Height - 1.001f));
        var (left, top) = ((int)x, (int)y);
        var (right, bottom) = (Math.Min(left + 1, source.Width - 1), Math.Min(top + 1, source.Height - 1));
        var upper = Vector4.Lerp(source[left, top], source[right, top], x - left);
        return Vector4.Lerp(upper, Vector4.Lerp(source[left, bottom], source[right, bottom], x - left), y - top);
    }

    static IEnumerable<Bristle> Bristles(int radius)
    {
        for (var y = -radius; y <= radius; y++)
        {
            for (var x = -radius; x <= radius; x++)
            {
                var distance = MathF.Sqrt(x * x + y * y);
                // The extra .45 rounds the disc: at radius 2 the offset (1, 2) stays, at distance
                // 2.24, and (2, 2) goes, at 2.83.
                if (distance > radius + .45f) continue;
                // The angle is counted in sectors from 0 up to 8, and its fraction is the share of
                // the next one. The offset (2, 1) gives .59: 41 % of its weight goes to sector 0
                // and 59 % to sector 1.
                var angle = (MathF.Atan2(y, x) / MathF.Tau * Sectors + Sectors) % Sectors;
                var (weight, share) = (MathF.Exp(-distance * distance / (radius * radius * .55f)), angle - (int)angle);
                yield return new(x, y, (int)angle % Sectors, weight * (1 - share), weight * share);
            }
        }
    }

    static Vector4 CalmestColour(Raster source, int x, int y, Bristle[] bristles)
    {
        Span<Sector> sectors = stackalloc Sector[Sectors];
        foreach (var bristle in bristles)
        {
            var pixel = source[Math.Clamp(x + bristle.X, 0, source.Width - 1), Math.Clamp(y + bristle.Y, 0, source.Height - 1)];
            sectors[bristle.Sector].Add(pixel, bristle.Weight);
            sectors[(bristle.Sector + 1) % Sectors].Add(pixel, bristle.WeightInNext);
        }

        var (sum, total) = (Vector4.Zero, 0f);
        foreach (var sector in sectors)
        {
            if (sector.Weight <= 0) continue;
            var mean = sector.Sum / sector.Weight;
            // The mean of the squares less the square of the mean; rounding can push it just below
            // 0.
            var variance = Math.Max(0, sector.Squares / sector.Weight - mean.LengthSquared());
            // The fourth power makes the choice steep: a variance of .001 weighs about 1000, one
            // of .01 about .1. The first term keeps a flat sector from dividing by 0.
            var calm = 1 / (1e-7f + variance * variance * variance * variance * 1e9f + variance * 1e-3f);
            sum += mean * calm;
            total += calm;
        }
        return sum / total;
    }

    /// <summary>A neighbour of a pixel; it counts in the two sectors between whose middles it lies.</summary>
    readonly record struct Bristle(int X, int Y, int Sector, float Weight, float WeightInNext);

    /// <summary>
    /// Running sums of one sector. Add changes the struct in place, which works because a span's
    /// indexer gives a reference and not a copy.
    /// </summary>
    struct Sector
    {
        public Vector4 Sum;
        public float Squares;
        public float Weight;

        public void Add(Vector4 pixel, float weight)
        {
            Sum += pixel * weight;
            Squares += pixel.LengthSquared() * weight;
            Weight += weight;
        }
    }

    /// <summary>
    /// What is left of a colour without its grey: (.9, .3, .3) has the mean .5 and gives (.4, -.2,
    /// -.2), and a grey gives zero.
    /// </summary>
    static Vector3 Chroma(Vector3 colour) => colour - new Vector3(Vector3.Sum(colour) / 3);
}
