/*
 * Softens a field by filtering its rows and then its columns through FilterLines, which works
 * because a Gaussian separates into the two directions. Blur picks the method by sigma: nothing, a
 * weighted sum, or three running averages whose cost does not grow with the radius.
 */
namespace Tavoro.Content;

/// <summary>The Gaussian blur; beyond the border the outermost value goes on.</summary>
static class Blurring
{
    const float LeastSigma = .3f;

    /// <summary>From here on three box filters look the same and cost less.</summary>
    const float BoxSigma = 2.5f;

    public static Field Blur(this Field field, float sigma)
    {
        // This is the same field, not a copy, so writing to the result would change the source.
        if (sigma < LeastSigma) return field;
        // Three boxes of radius r have a variance of ((2r + 1)² - 1) / 4; solving for r at sigma 9
        // gives 8.5, rounded to 9.
        if (sigma > BoxSigma) return ThreeBoxes(field, Math.Max(1, Curve.Round((MathF.Sqrt(4 * sigma * sigma + 1) - 1) / 2)));
        var radius = (int)MathF.Ceiling(sigma * 3);
        var bell = Enumerable.Range(-radius, 2 * radius + 1).Select(i => MathF.Exp(-i * i / (2 * sigma * sigma))).ToArray();
        var total = bell.Sum();
        var weights = Array.ConvertAll(bell, weight => weight / total);
        return field.FilterLines((line, result) => Convolve(line, result, weights));
    }

    static Field ThreeBoxes(Field field, int radius)
    {
        var between = new float[Math.Max(field.Width, field.Height)];
        return field.FilterLines((line, result) =>
        {
            Box(line, result, radius);
            Box(result, between, radius);
            // Box reads values behind the one it writes, so input and output must differ; three
            // passes by way of the spare line end in result.
            Box(between.AsSpan(0, line.Length), result, radius);
        });
    }

    static void Convolve(ReadOnlySpan<float> line, Span<float> result, float[] weights)
    {
        var radius = weights.Length / 2;
        for (var x = 0; x < line.Length; x++)
        {
            var sum = 0f;
            for (var i = 0; i < weights.Length; i++) sum += line[Math.Clamp(x + i - radius, 0, line.Length - 1)] * weights[i];
            result[x] = sum;
        }
    }

    static void Box(ReadOnlySpan<float> line, Span<float> result, int radius)
    {
        // The sum starts as the window at 0 without its rightmost value, which the loop adds. For
        // 3 6 9 and radius 1 it starts at 6, and the results are 4, 6 and 8.
        var (last, share, sum) = (line.Length - 1, 1f / (2 * radius + 1), line[0] * radius);
        for (var i = 0; i < radius; i++) sum += line[Math.Min(i, last)];
        for (var x = 0; x <= last; x++)
        {
            sum += line[Math.Min(x + radius, last)];
            result[x] = sum * share;
            sum -= line[Math.Max(x - radius, 0)];
        }
    }
}
