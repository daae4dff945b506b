/*
 * Works on the borders of shapes, which it finds from alpha or from a mask by blurring, moving or
 * measuring distances. Finish takes a layer's picture through rim light, then halo and outline,
 * then fading; Margin tells how much room around the picture the halo and outline take. Chisel
 * stands apart: it lights the pixels of a patch in place, by a mask in whose coordinates the patch
 * is positioned.
 */
namespace Tavoro.Content;

/// <summary>What a recipe does to the edges of a layer: rim light, halo, outline, fading, relief.</summary>
static class Edges
{
    static readonly Vector3 Sunlight = new(1, .984f, .878f), Glint = new(1, .965f, .784f);

    /// <summary>The pixels that a layer's outline and halo need around it.</summary>
    public static int Margin(Layer layer, float zoom)
    {
        // Both widths are in the recipe's units until the zoom is applied: an outline of 3 and a
        // halo of 4 at zoom 2 give max(5, 10) * 2 = 20 pixels.
        var outline = layer.Words("outline") is [var width, ..] ? float.Parse(width) + 2 : 0;
        return (int)MathF.Ceiling(Math.Max(outline, 2.5f * layer.Number("halo")) * zoom);
    }

    /// <summary>May change the picture that it is given. Fades are measured within the margin.</summary>
    public static Raster Finish(Raster picture, Layer layer, float zoom, int margin)
    {
        // The order matters: rims are found from the picture's own alpha, before halo and outline
        // widen it, and fades come last so that they take those along. Surround returns another
        // raster, so callers must go on with the result.
        foreach (var rim in layer.Entries("rim")) LightRim(picture, Colour.Parse(rim[0]), Array.ConvertAll(rim[1..], float.Parse), zoom);
        if (layer.Has("outline") || layer.Has("halo")) picture = Surround(picture, layer, zoom);
        foreach (var fade in layer.Entries("fade")) Fade(picture, fade, zoom, margin);
        return picture;
    }

    /// <summary>Chiselled metal: light from above on the slopes that rise from a mask's edge.</summary>
    public static void Chisel(Patch patch, Field mask, float depth, float power, Vector3 dark)
    {
        var inside = mask.DistanceTo(value => value <= .5f);
        // The height rises with the distance from the edge and stops at the depth, so the middle
        // is a flat plateau without shading; the blur rounds the bend between the two.
        var height = inside.Map(distance => Math.Min(distance, depth)).Blur(Math.Max(1, depth * .1f));
        var glintDepth = depth * .13f;
        for (var y = Math.Max(1, patch.Y); y < Math.Min(mask.Height - 1, patch.Y + patch.Pixels.Height); y++)
        {
            for (var x = Math.Max(1, patch.X); x < Math.Min(mask.Width - 1, patch.X + patch.Pixels.Width); x++)
            {
                ref var pixel = ref patch.Pixels[x - patch.X, y - patch.Y];
                if (mask[x, y] <= 0 || pixel.W <= 0) continue;
                // Light works on plain colour, so alpha is divided out here and multiplied in
                // again below. As y grows downwards, slopes that rise to the lower right, those
                // along the upper left edges, are lit.
                var lit = Light(pixel.AsVector3() / pixel.W, Vector2.Dot(height.Slope(x, y), new(.45f, .85f)) / 2 * power, dark);
                // The glint is strongest at its own depth and gone at 0 and at twice that: for a
                // depth of 10 it peaks 1.3 pixels inside and ends at 2.6.
                pixel = Vector3.Lerp(lit, Glint, Curve.Unit(1 - Math.Abs(inside[x, y] - glintDepth) / glintDepth) / 2).Premultiply(pixel.W);
            }
        }
    }

    /// <summary>
    /// Lit slopes are screened with sunlight, which cannot pass 1; slopes turned away go to the
    /// dark colour, fully from a facing of about -.87.
    /// </summary>
    static Vector3 Light(Vector3 colour, float facing, Vector3 dark) => facing > 0
        ? Vector3.Lerp(colour, colour + Sunlight - colour * Sunlight, Math.Min(1, facing))
        : Vector3.Lerp(colour, dark, Math.Min(1, -facing * 1.15f));

    static void LightRim(Raster picture, Vector3 light, float[] numbers, float zoom)
    {
        if (numbers is not [var x, var y, var softness, var power]) throw new InvalidDataException("a rim is: colour x y softness power");
        // A moved and blurred copy of the alpha acts as a shade. What it leaves uncovered, on the
        // side it moved away from, becomes the rim.
        var shade = picture.Alpha().Move(Curve.Round(x * zoom), Curve.Round(y * zoom)).Blur(softness * zoom);
        for (var i = 0; i < picture.Pixels.Length; i++)
        {
            ref var pixel = ref picture.Pixels[i];
            var amount = Curve.Unit(Curve.Unit(pixel.W - shade.Values[i]) * power);
            // Screens the light within the pixel's alpha, which itself stays: at alpha 1, a
            // channel of .6 with light of .5 becomes .6 + .5 * .4 = .8.
            pixel += new Vector4(light * amount, 0) * (new Vector4(pixel.W) - pixel);
        }
    }

    static Raster Surround(Raster picture, Layer layer, float zoom)
    {
        var (alpha, under) = (picture.Alpha(), new Raster(picture.Width, picture.Height));
        if (layer.Has("halo")) under.Lay(Coloured(alpha.Blur(layer.Number("halo") * zoom), layer.Text("halocolour", "#ffb84a")));
        if (layer.Words("outline") is [var width, var ink])
        {
            // The half pixel gives the outline a soft border: width 3 at zoom 2 reaches 6.5, so
            // the cover is 1 at distance 5.5, .5 at 6 and 0 at 6.5.
            var reach = float.Parse(width) * zoom + .5f;
            under.Lay(Coloured(alpha.DistanceTo(value => value > .5f).Map(distance => Curve.Unit(reach - distance)), ink));
        }
        under.Lay(picture);
        return under;
    }

    static Raster Coloured(Field cover, string colour)
    {
        var ramp = new Ramp(colour);
        return new(cover.Width, cover.Height, (x, y) => ramp.Pixel(0, cover[x, y]));
    }

    /// <summary>"top 0 300": clear up to the first distance from that side, full from the second. "round 40": inside an ellipse.</summary>
    static void Fade(Raster picture, string[] words, float zoom, int margin)
    {
        // A "round" fade has one number, the width of its soft band, and doesn't use the second.
        // In a picture 200 wide, 40 gives full cover from the centre to .6 of the way out, as (1 -
        // .6) * 100 / 40 = 1.
        var (clear, full) = (float.Parse(words[1]) * zoom, words.Length > 2 ? float.Parse(words[2]) * zoom : 1);
        var (width, height) = (picture.Width - 2 * margin, picture.Height - 2 * margin);
        Func<int, int, float> cover = words[0] switch
        {
            "left" => (x, _) => (x - clear) / (full - clear),
            "right" => (x, _) => (width - x - clear) / (full - clear),
            "top" => (_, y) => (y - clear) / (full - clear),
            "bottom" => (_, y) => (height - y - clear) / (full - clear),
            "round" => (x, y) => (1 - float.Hypot((x + .5f) / width * 2 - 1, (y + .5f) / height * 2 - 1)) * width / 2 / clear,
            _ => throw new InvalidDataException($"there is no side '{words[0]}' to fade"),
        };
        picture.Multiply((x, y) => Curve.Smooth(cover(x - margin, y - margin)));
    }
}
