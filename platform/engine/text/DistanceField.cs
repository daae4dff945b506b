/*
 * Measures, for each pixel, the squared distance to the covered and to the uncovered side in two
 * halves of a rented buffer. Transform does this with TransformLine, whose envelope is built from
 * the points that Crossing finds. The difference of the two roots then replaces the coverage.
 */
using System.Buffers;

namespace Tavoro.Engine;

/// <summary>Turns a glyph's coverage into its distance from the edge, by the lower envelope of parabolas.</summary>
static class DistanceField
{
    /// <summary>
    /// Must stay finite: two infinite heights would subtract to NaN in Crossing.
    /// </summary>
    const float Far = 1e6f;

    /// <summary>In place: 128 on the edge, 255 at <paramref name="spread"/> pixels inside, 0 as far outside.</summary>
    public static byte[] FromCoverage(byte[] pixels, int width, int height, int spread)
    {
        var room = ArrayPool<float>.Shared.Rent(2 * pixels.Length);
        Span<float> outside = room.AsSpan(0, pixels.Length), inside = room.AsSpan(pixels.Length, pixels.Length);
        for (var i = 0; i < pixels.Length; i++)
        {
            // A partly covered pixel tells how far the edge lies from its centre.
            var beyond = 0.5f - pixels[i] / 255f;
            outside[i] = pixels[i] == 0 ? Far : beyond > 0 ? beyond * beyond : 0;
            inside[i] = pixels[i] == 255 ? Far : beyond < 0 ? beyond * beyond : 0;
        }

        Transform(outside, width, height);
        Transform(inside, width, height);
        // At a spread of 10, five pixels inside give 0.5 + 5 / 20 = 0.75.
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = Color.ToByte(0.5f + (MathF.Sqrt(inside[i]) - MathF.Sqrt(outside[i])) / (2 * spread));
        ArrayPool<float>.Shared.Return(room);
        return pixels;
    }

    static void Transform(Span<float> squares, int width, int height)
    {
        // Rows build on the finished columns: vertical squares plus horizontal ones make the full
        // squared distance.
        for (var x = 0; x < width; x++) TransformLine(squares[x..], width, height);
        for (var y = 0; y < height; y++) TransformLine(squares[(y * width)..], 1, width);
    }

    static void TransformLine(Span<float> squares, int stride, int count)
    {
        Span<float> heights = stackalloc float[count], starts = stackalloc float[count + 1];
        Span<int> roots = stackalloc int[count];
        // Copied, because results overwrite the line while its old heights are still needed.
        for (var i = 0; i < count; i++) heights[i] = squares[i * stride];

        roots[0] = 0;
        starts[0] = float.NegativeInfinity;
        starts[1] = float.PositiveInfinity;
        // With heights 0, 4, 0, pixel 1 starts at 2.5, but pixel 2 crosses it at -0.5, so pixel 1
        // is dropped and pixel 2 starts at 1. The negative infinity in front ends the dropping.
        for (int i = 1, last = 0; i < count; i++)
        {
            while (Crossing(heights, roots[last], i) <= starts[last]) last--;
            starts[last + 1] = Crossing(heights, roots[last], i);
            roots[++last] = i;
            starts[last + 1] = float.PositiveInfinity;
        }

        // The infinity behind the last start ends this walk.
        for (int i = 0, lowest = 0; i < count; i++)
        {
            while (starts[lowest + 1] < i) lowest++;
            squares[i * stride] = heights[roots[lowest]] + (i - roots[lowest]) * (i - roots[lowest]);
        }
    }

    static float Crossing(Span<float> heights, int a, int b) => (heights[b] - heights[a] + b * b - a * a) / (2f * (b - a));
}
