namespace Tavoro.Content;

/// <summary>Measures and changes the shapes in a mask.</summary>
static class Morphology
{
    const float FarSquared = 1e12f;

    /// <summary>Each pixel's distance to the nearest one whose value passes the test.</summary>
    public static Field DistanceTo(this Field field, Func<float, bool> test)
    {
        var longest = Math.Max(field.Width, field.Height);
        var (apexes, starts) = (new int[longest], new float[longest + 1]);
        return field.Map(value => test(value) ? 0 : FarSquared)
            .FilterLines((line, result) => LowerEnvelope(line, result, apexes, starts))
            .Map(MathF.Sqrt);
    }

    /// <summary>The shapes, wider by so many pixels on every side.</summary>
    public static Field Grow(this Field mask, float pixels) => pixels <= 0
        ? mask
        : mask.Zip(mask.DistanceTo(value => value > .5f), (value, distance) => Math.Max(Curve.Unit(pixels + .5f - distance), value));

    /// <summary>The mask without the connected shapes that have fewer pixels than a number, or than a share of the largest.</summary>
    public static Field WithoutSpecks(this Field mask, float leastPixels, float leastShare)
    {
        var shapeOf = new int[mask.Values.Length];
        List<int> sizes = [0];
        for (var i = 0; i < shapeOf.Length; i++)
            if (mask.Values[i] > 0 && shapeOf[i] == 0)
                sizes.Add(Flood(mask, shapeOf, i, sizes.Count));
        var least = Math.Max(leastPixels, leastShare * sizes.Max());
        return new(mask.Width, mask.Height, (x, y) => sizes[shapeOf[y * mask.Width + x]] < least ? 0 : mask[x, y]);
    }

    static int Flood(Field mask, int[] shapeOf, int start, int shape)
    {
        var size = 0;
        var open = new Stack<int>();
        Reach(start);
        while (open.TryPop(out var at))
        {
            size++;
            if (at % mask.Width > 0) Reach(at - 1);
            if (at % mask.Width < mask.Width - 1) Reach(at + 1);
            Reach(at - mask.Width);
            Reach(at + mask.Width);
        }
        return size;

        void Reach(int pixel)
        {
            if ((uint)pixel >= shapeOf.Length || mask.Values[pixel] <= 0 || shapeOf[pixel] != 0) return;
            shapeOf[pixel] = shape;
            open.Push(pixel);
        }
    }

    // Squared distances along one line: the lowest of the parabolas that stand on its values (Felzenszwalb and Huttenlocher).
    static void LowerEnvelope(ReadOnlySpan<float> line, Span<float> result, int[] apexes, float[] starts)
    {
        var top = 0;
        apexes[0] = 0;
        starts[0] = float.NegativeInfinity;
        starts[1] = float.PositiveInfinity;
        for (var x = 1; x < line.Length; x++)
        {
            while (Crossing(line, apexes[top], x) <= starts[top]) top--;
            starts[top + 1] = Crossing(line, apexes[top], x);
            apexes[++top] = x;
            starts[top + 1] = float.PositiveInfinity;
        }

        var lowest = 0;
        for (var x = 0; x < line.Length; x++)
        {
            while (starts[lowest + 1] < x) lowest++;
            float away = x - apexes[lowest];
            result[x] = away * away + line[apexes[lowest]];
        }
    }

    static float Crossing(ReadOnlySpan<float> line, int a, int b) =>
        (float)((line[b] + (double)b * b - (line[a] + (double)a * a)) / (2.0 * (b - a)));
}
