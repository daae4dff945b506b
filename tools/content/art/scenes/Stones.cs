/*
 * Computes the lightness of a stone surface, pixel by pixel, for a ramp to colour. The constructor
 * throws the dice for a grid of stones, each with a centre and a tone, and makes the grain;
 * Lightness then runs Cobbled or Hewn over the picture. Both measure in stones instead of pixels
 * and change none of the tables, so the order of the pixels doesn't matter.
 */
namespace Tavoro.Content;

/// <summary>Paving and masonry: stones in rows, each with its own tone, and dark joints between them.</summary>
sealed class Stones
{
    /// <summary>Rows and columns of stones before the picture's first, so that its edge cuts through stones.</summary>
    const int Overhang = 2;

    readonly string cut;
    readonly Vector2 size;
    readonly float jitter, joint, light;
    readonly int columns, rows;
    /// <summary>
    /// Row by row; the picture's own column 0, row 0 is at index Overhang * columns + Overhang.
    /// Hewn uses the tones alone.
    /// </summary>
    readonly (Vector2 Centre, float Tone)[] stones;
    readonly Field grain;

    public Stones(Layer layer, float zoom, int width, int height)
    {
        (cut, size) = (layer.Text("cut"), layer.Pair("size") * zoom);
        (jitter, joint, light) = (layer.Number("jitter", .85f), layer.Number("joint", 5.5f), layer.Number("light", .6f));
        (columns, rows) = ((int)(width / size.X) + 3 * Overhang, (int)(height / size.Y) + 3 * Overhang);
        var seed = (int)layer.Number("seed", 5);
        var dice = new Random(seed);
        stones = new (Vector2, float)[columns * rows];
        for (var i = 0; i < stones.Length; i++)
        {
            var (row, column) = Math.DivRem(i, columns);
            var stray = new Vector2(dice.NextSingle() - .5f, dice.NextSingle() - .5f) * jitter;
            stones[i] = (new Vector2(column - Overhang + row % 2 * .5f, row - Overhang) + stray, dice.NextSingle() - .5f);
        }
        grain = Field.Noise(width, height, 60 * zoom, seed, octaves: 5).Map(noise => noise - .5f);
    }

    public Field Lightness() => new(grain.Width, grain.Height, cut == "" ? Cobbled : Hewn);

    /// <summary>Square stones; as bricks, every second row is moved by half a stone.</summary>
    float Hewn(int x, int y)
    {
        var at = new Vector2(x, y) / size + new Vector2(grain[x, y] * .1f * jitter);
        var row = (int)MathF.Floor(at.Y);
        // Row -1, which the grain can reach at the top, moves by -.5 instead; that leaves its
        // joints in the same places.
        if (cut == "bricks") at.X += row % 2 * .5f;
        var column = (int)MathF.Floor(at.X);
        var within = at - new Vector2(column, row);

        var tone = stones[Math.Clamp(row + Overhang, 0, rows - 1) * columns + Math.Clamp(column + Overhang, 0, columns - 1)].Tone;
        var toEdges = Vector2.Min(within, Vector2.One - within) * size;
        // Measured against the shorter side, the joint is equally wide all round: on a stone of 80
        // by 40, 4 pixels from the nearest edge is .1 either way.
        var edge = Math.Min(toEdges.X, toEdges.Y) / Math.Min(size.X, size.Y);
        var bevel = Curve.Unit(1 - Math.Abs(edge - .09f) * 24) * (.1f - .15f * Curve.Smooth(within.Y * 1.6f - .3f));
        // A larger "joint" makes a narrower gap: with 5.5 the light rises from .35 at the edge to
        // full at .65 / 16.5, about .04.
        return (light + .24f * tone + .16f * (.5f - within.Y) + grain[x, y] * .5f + bevel) * Curve.Unit(edge * joint * 3 + .35f);
    }

    /// <summary>A pixel belongs to the nearest stone; a joint is where the second nearest is as near.</summary>
    float Cobbled(int x, int y)
    {
        var at = new Vector2(x, y) / size;
        var (ownColumn, ownRow) = ((int)at.X + Overhang, (int)at.Y + Overhang);
        var (nearest, first, second) = (stones[0], float.MaxValue, float.MaxValue);
        // Centres lie around whole numbers, so a pixel sits between ownRow and ownRow + 1, and the
        // search goes one row beyond both. The overhang keeps it inside the table.
        for (var row = ownRow - 1; row <= ownRow + 2; row++)
        {
            foreach (var stone in stones.AsSpan(row * columns + ownColumn - 2, 5))
            {
                var distance = Vector2.Distance(stone.Centre, at);
                if (distance < first)
                {
                    second = first;
                    first = distance;
                    nearest = stone;
                }
                else second = Math.Min(second, distance);
            }
        }
        var face = light + .28f * nearest.Tone - .17f * (at.Y - nearest.Centre.Y) + grain[x, y] * .35f;
        return face * Curve.Unit((second - first) * joint + .42f);
    }
}
