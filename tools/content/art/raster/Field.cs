/*
 * Stores values row by row and offers the per-pixel steps that masks and filters are built from.
 * Map, Zip, Move and FilterLines each return a new field, while the indexer and Values give direct
 * access to the stored numbers. Noise adds up ever finer random grids, which SampleSmoothly reads
 * between their points.
 */
namespace Tavoro.Content;

/// <summary>One number for each pixel: a mask, a distance, a lightness.</summary>
sealed class Field(int width, int height, float[] values)
{
    public Field(int width, int height) : this(width, height, new float[width * height]) { }

    public Field(int width, int height, Func<int, int, float> value) : this(width, height)
    {
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                this[x, y] = value(x, y);
    }

    public int Width => width;
    public int Height => height;
    public float[] Values => values;

    /// <summary>
    /// Only the combined index is checked: an x just past the row's end reaches the next row. Use
    /// At where a point may lie outside.
    /// </summary>
    public ref float this[int x, int y] => ref values[y * width + x];

    /// <summary>Clouds from 0 to 1, whose largest are so many pixels wide.</summary>
    public static Field Noise(int width, int height, float cell, int seed, int octaves = 4)
    {
        var sum = new Field(width, height);
        var (strength, total) = (1f, 0f);
        // Each octave has half the cell and half the strength of the last, and cells under 2
        // pixels are left out. At least one octave must run, or total stays 0.
        for (var octave = 0; octave < octaves && cell >= 2; octave++, strength /= 2, cell /= 2)
        {
            var dice = new Random(seed * 31 + octave);
            // Sampling reads one point beyond the cell it is in, so the grid must reach past the
            // last pixel.
            var grid = new Field((int)(width / cell) + 3, (int)(height / cell) + 3, (_, _) => dice.NextSingle());
            for (var y = 0; y < height; y++)
                for (var x = 0; x < width; x++)
                    sum[x, y] += strength * grid.SampleSmoothly(x / cell, y / cell);
            total += strength;
        }
        // Two octaves weigh 1 and 0.5, so dividing by 1.5 brings the sum back to the range of the
        // dice.
        return sum.Map(value => value / total);
    }

    public Field Map(Func<float, float> change) => new(width, height, [.. values.Select(change)]);

    /// <summary>
    /// The other field must be at least as large, as it is read at this one's coordinates.
    /// </summary>
    public Field Zip(Field other, Func<float, float, float> join) => new(width, height, (x, y) => join(this[x, y], other[x, y]));

    /// <summary>The value at any point: 0 outside.</summary>
    public float At(int x, int y) => (uint)x < width && (uint)y < height ? this[x, y] : 0;

    public Field Move(int right, int down) => new(width, height, (x, y) => At(x - right, y - down));

    /// <summary>The rise between a pixel's neighbours, across and down; none on the border.</summary>
    public Vector2 Slope(int x, int y) => x > 0 && y > 0 && x < width - 1 && y < height - 1
        ? new(this[x + 1, y] - this[x - 1, y], this[x, y + 1] - this[x, y - 1])
        : Vector2.Zero;

    /// <summary>A copy in which a filter has changed every row, and then every column.</summary>
    public Field FilterLines(Action<ReadOnlySpan<float>, Span<float>> filter) => FilterRowsTurning(filter).FilterRowsTurning(filter);

    /// <summary>
    /// Writes each filtered row as a column, so the second call filters the original columns and
    /// turns the field upright again: 4 x 3 becomes 3 x 4, then 4 x 3. The line is reused, so a
    /// filter must set every value or the previous row's shows through.
    /// </summary>
    Field FilterRowsTurning(Action<ReadOnlySpan<float>, Span<float>> filter)
    {
        var turned = new Field(height, width);
        var line = new float[width];
        for (var y = 0; y < height; y++)
        {
            filter(values.AsSpan(y * width, width), line);
            for (var x = 0; x < width; x++) turned[y, x] = line[x];
        }
        return turned;
    }

    /// <summary>
    /// Takes no negative places, since the cast cuts towards 0 and the weights would be wrong.
    /// </summary>
    float SampleSmoothly(float x, float y)
    {
        var (left, top) = ((int)x, (int)y);
        var (across, down) = (Curve.Smooth(x - left), Curve.Smooth(y - top));
        var upper = float.Lerp(this[left, top], this[left + 1, top], across);
        return float.Lerp(upper, float.Lerp(this[left, top + 1], this[left + 1, top + 1], across), down);
    }
}
