/*
 * Paints one layer of a scene from formulas and seeded dice. The constructor turns the layer's
 * place into pixels and reads its ramp; Paint then picks a painter by the layer's kind and returns
 * the pixels with their corner on the canvas. The painters work out a strength or a lightness for
 * a pixel and let the ramp colour it, and Cover puts the result at the layer's place. Light is the
 * exception: it makes a raster just large enough for its ellipse and ignores "place".
 */
namespace Tavoro.Content;

/// <summary>A layer made from numbers alone. It covers its "place", or else the whole picture.</summary>
sealed class PatternLayer
{
    const int Directions = 4096;

    readonly Layer layer;
    readonly float zoom;
    readonly Ramp colours;
    readonly int left, top, width, height;

    public PatternLayer(Layer layer, float zoom, Raster canvas, SceneLibrary library)
    {
        (this.layer, this.zoom) = (layer, zoom);
        colours = library.Ramp(layer.Text("colours", layer.Text("colour", "#ffffff")));
        // Without exactly four numbers the layer is as large as the canvas, which is scaled
        // already.
        var place = Array.ConvertAll(layer.Numbers("place"), units => Curve.Round(units * zoom));
        (left, top, width, height) = place is [var x, var y, var w, var h] ? (x, y, w, h) : (0, 0, canvas.Width, canvas.Height);
    }

    int Seed => (int)layer.Number("seed", 1);

    public Patch Paint() => layer.Kind switch
    {
        "fill" => Fill(),
        "light" => Light(),
        "rays" => Rays(),
        "sparks" => Sparks(),
        "noise" => Smoke(),
        "stones" => Shade(new Stones(layer, zoom, width, height).Lightness()),
        "grass" => Shade(Grass.Lightness((int)layer.Number("seed", 12), zoom, width, height)),
        _ => throw layer.Line.Mistake("there is no such layer"),
    };

    Patch Cover(Func<int, int, Vector4> pixel) => new(new(width, height, pixel), left, top);

    Patch Shade(Field lightness) => Cover((x, y) => colours.Pixel(lightness[x, y]));

    Patch Fill()
    {
        var across = layer.Text("way") == "right";
        var (from, to) = layer.Numbers("span") is [var start, var end] ? (start * zoom, end * zoom) : (0, across ? width : height);
        // One line of colours serves the whole patch, since the colour depends on one coordinate.
        // The .5 samples pixel centres: a height of 4 without a span gives .125, .375, .625 and
        // .875.
        var line = Enumerable.Range(0, across ? width : height).Select(i => colours.Pixel((i + .5f - from) / (to - from))).ToArray();
        return Cover((x, y) => line[across ? x : y]);
    }

    Patch Light()
    {
        var (centre, radius, power) = (layer.Pair("at") * zoom, layer.Pair("size") * zoom, layer.Number("power", 2));
        var corner = Vector2.Truncate(centre - radius);
        // The strength is 1 at the centre and 0 on the ellipse; half way out, a power of 2 leaves
        // .25. Max keeps the corners from raising a negative number to a power.
        var light = new Raster((int)(2 * radius.X) + 2, (int)(2 * radius.Y) + 2, (x, y) =>
            colours.Pixel(0, MathF.Pow(Math.Max(0, 1 - ((new Vector2(x, y) + corner - centre) / radius).Length()), power)));
        return new(light, (int)corner.X, (int)corner.Y);
    }

    Patch Rays()
    {
        var (centre, reach, strengths) = (layer.Pair("at") * zoom, layer.Number("size", 900) * zoom, RayStrengths());
        return Cover((x, y) =>
        {
            var away = new Vector2(x + left, y + top) - centre;
            // Atan2 gives -.5 to .5 of a turn; adding 1 before the cast keeps the index positive,
            // and the remainder wraps it. Straight right is 4096 % 4096 = 0, straight up is .75 *
            // 4096 = 3072.
            var strength = Math.Min(1, strengths[(int)((MathF.Atan2(away.Y, away.X) / MathF.Tau + 1) * Directions) % Directions]);
            return colours.Pixel(0, strength * strength * (1 - away.Length() / reach));
        });
    }

    float[] RayStrengths()
    {
        var (dice, strengths) = (new Random(Seed), new float[Directions]);
        for (var rays = (int)layer.Number("count", 34); rays > 0; rays--)
        {
            var (angle, strength, narrowness) = (dice.NextSingle() * MathF.Tau, dice.NextSingle(), 400 + 2500 * dice.NextSingle());
            // Directions more than about 26 degrees away are skipped: at a nearness of .9 even the
            // smallest exponent, 400, leaves nothing visible.
            for (var i = 0; i < Directions; i++)
                if (MathF.Cos(i * MathF.Tau / Directions - angle) is > .9f and var nearness)
                    strengths[i] += strength * MathF.Pow(nearness, narrowness);
        }
        return strengths;
    }

    Patch Sparks()
    {
        var (dice, glow, size) = (new Random(Seed), new Field(width, height), layer.Number("size", 2) * zoom);
        for (var sparks = (int)layer.Number("count", 100); sparks > 0; sparks--)
        {
            var centre = new Vector2(dice.NextSingle() * width, dice.NextSingle() * height);
            AddSpark(glow, centre, size * (.5f + 1.1f * MathF.Pow(dice.NextSingle(), 3)), .4f + .6f * dice.NextSingle());
        }
        return Cover((x, y) => colours.Pixel(0, Math.Min(1, glow[x, y])));
    }

    void AddSpark(Field glow, Vector2 centre, float radius, float strength)
    {
        // Nine radii out, the wide halo is down to .16 * exp(-4.5), about .002, so cutting it
        // there shows no edge.
        var reach = (int)(radius * 9) + 1;
        for (var y = Math.Max(0, (int)centre.Y - reach); y < Math.Min(height, centre.Y + reach); y++)
        {
            for (var x = Math.Max(0, (int)centre.X - reach); x < Math.Min(width, centre.X + reach); x++)
            {
                var away = Vector2.DistanceSquared(new(x, y), centre) / (radius * radius);
                glow[x, y] += strength * (MathF.Exp(-away / 2) + .16f * MathF.Exp(-away / 18));
            }
        }
    }

    /// <summary>Fog, flames, patches of light: noise that is clear below its "range" and full above it.</summary>
    Patch Smoke()
    {
        // With the default range, noise of .5 becomes (.5 - .45) / .25 = .2.
        var range = layer.Pair("range", new(.45f, .7f));
        var density = Field.Noise(width, height, layer.Number("cells", 200) * zoom, Seed)
            .Map(noise => Curve.Unit((noise - range.X) / (range.Y - range.X)));
        return Cover((x, y) => colours.Pixel(density[x, y], density[x, y]));
    }
}
