namespace Tavoro.Engine;

/// <summary>The seamless cloud by which pictures dissolve: every value is as frequent as any other, so they go at an even pace.</summary>
static class DissolveNoise
{
    public const int Side = 64;

    /// <summary>The canvas units after which it repeats.</summary>
    public const float Span = 256;

    /// <summary>One byte a pixel, the same at every start.</summary>
    public static byte[] Make()
    {
        var random = new Random(1);
        var heights = new float[Side * Side];
        for (var cells = 8; cells < Side; cells *= 2) AddOctave(heights, cells, random);

        var byHeight = Enumerable.Range(0, heights.Length).ToArray();
        Array.Sort(heights, byHeight);
        var pixels = new byte[heights.Length];
        for (var rank = 0; rank < pixels.Length; rank++) pixels[byHeight[rank]] = (byte)(rank * 256 / pixels.Length);
        return pixels;
    }

    static void AddOctave(float[] heights, int cells, Random random)
    {
        var corners = new byte[cells * cells];
        random.NextBytes(corners);
        var size = Side / cells;
        for (var i = 0; i < heights.Length; i++)
        {
            var (column, x) = Math.DivRem(i % Side, size);
            var (row, y) = Math.DivRem(i / Side, size);
            var upper = float.Lerp(Corner(column, row), Corner(column + 1, row), (float)x / size);
            var lower = float.Lerp(Corner(column, row + 1), Corner(column + 1, row + 1), (float)x / size);
            heights[i] += float.Lerp(upper, lower, (float)y / size) / cells;
        }

        float Corner(int column, int row) => corners[row % cells * cells + column % cells];
    }
}
