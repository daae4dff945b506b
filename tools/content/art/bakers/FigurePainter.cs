/*
 * Makes two pictures from one painting: Figure, the body with its outline, and Head, a round
 * portrait. Both start from Cut, which crops, masks, dyes, grades and fades an area given in the
 * painting's own pixels. Figure then pads the result, derives the inked shape from its opacity and
 * lays the body over an outline computed from the distance to that shape. The row's box and soft
 * sides are read once and shared by both.
 */
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>Cuts one figure out of its painting, grades it, and gives it an ink line with a pale glow.</summary>
sealed class FigurePainter(RecipeRow row, FileInfo painting)
{
    // In pixels. The margin is room for the line and the glow.
    const int Margin = 9, HeadSide = 128;
    const float InkWidth = 2.1f, ThinnestBody = 5, SmallestInkedShape = 130;

    const float HeadCrop = 1.18f;

    static readonly Vector3 Glow = Colour.Parse("#d9ccff");

    readonly SKRectI box = row.Box("box");
    readonly (string Side, float Depth)[] softSides = row.Pairs("soft", ';');

    /// <summary>The point of <see cref="Figure"/> that stands on the ground line.</summary>
    public Vector2 Foot => new(row.Number("centre_x") - box.Left + Margin, row.Number("line_y") - box.Top + Margin);

    public bool IsWhole => row.OneOf("cut", "full", "knee", "waist", "bust") == "full";

    public Raster Figure()
    {
        // The padding must come before the distances are measured, or the line and glow would have
        // no pixels outside the box.
        var body = Cut(box).Pad(Margin);
        var distance = InkedShape(body).DistanceTo(value => value > 0);
        // After padding, the box's left side lies at x = Margin, which is what Presence measures
        // from.
        var figure = new Raster(body.Width, body.Height, (x, y) => Outline(distance[x, y], Presence(x, y, Margin)));
        figure.Lay(body);
        // A figure cut at the knee or higher gets no line under the cut: with a box 400 high the
        // picture has 418 rows, and rows 409 to 417 are cleared.
        if (!IsWhole) figure.Pixels.AsSpan((figure.Height - Margin) * figure.Width).Clear();
        return figure;
    }

    public Raster Head()
    {
        var head = row.Integers("head", 3);
        var radius = Curve.Round(head[2] * HeadCrop);
        var picture = Cut(SKRectI.Create(head[0] - radius, head[1] - radius, 2 * radius, 2 * radius)).Resize(HeadSide, HeadSide);
        // Sharpens when the crop is enlarged more than 1.1 times: a radius of 58 gives 127.6 and
        // is sharpened, 59 gives 129.8 and is not.
        if (HeadSide > 2.2f * radius) picture.Sharpen(1, .4f);
        picture.CutRound();
        return picture;
    }

    Raster Cut(SKRectI area)
    {
        var picture = Raster.Load(painting).Crop(area);
        if (row["mask"] != "") picture.Multiply(Polygon(area).Blur(4));
        // An empty dye splits into a single item, so it does not match and the colours stay.
        if (row["dye"].Split(' ') is [var old, var dye]) picture.Dye(Colour.Parse(old), Colour.Parse(dye));
        foreach (var (kind, amount) in row.Pairs("grade", ';')) picture.Recolour(Grade(kind, amount));
        // Adding the area's corner returns to painting coordinates, so a head fades by its place
        // in the box and not by its place in its own crop.
        picture.Multiply((x, y) => Presence(x + area.Left, y + area.Top, box.Left));
        return picture;
    }

    Field Polygon(SKRectI area)
    {
        var corners = row["mask"].Split(';').Select(corner => Array.ConvertAll(corner.Split(','), int.Parse));
        using var shape = new SKPathBuilder();
        shape.AddPoly([.. corners.Select(corner => new SKPoint(corner[0] - area.Left, corner[1] - area.Top))], true);
        using var path = shape.Detach();
        using var paint = new SKPaint { IsAntialias = true };
        return Raster.Draw(area.Width, area.Height, canvas => canvas.DrawPath(path, paint)).Alpha();
    }

    Func<Vector3, Vector3> Grade(string kind, float amount) => kind switch
    {
        "gamma" => colour => new(MathF.Pow(colour.X, amount), MathF.Pow(colour.Y, amount), MathF.Pow(colour.Z, amount)),
        "saturation" => colour => colour.Saturate(amount),
        "warm" => colour => Warm(colour, amount),
        _ => throw row.Line.Mistake($"there is no grade '{kind}'"),
    };

    /// <summary>Gives what is nearly white the colour of skin.</summary>
    static Vector3 Warm(Vector3 colour, float amount)
    {
        // Judged by the darkest channel: 165 or less of 255 is left alone, 195 counts half and 225
        // or more fully. Pure white at amount 1 becomes (.99, .88, .78).
        var whiteness = Curve.Unit((Math.Min(colour.X, Math.Min(colour.Y, colour.Z)) * 255 - 165) / 60);
        return colour * (Vector3.One - new Vector3(.01f, .12f, .22f) * whiteness * amount);
    }

    /// <summary>1, but towards a side that the painter cut off: there the figure dissolves like smoke.</summary>
    /// <param name="left">The x of the box's left side.</param>
    float Presence(int x, int y, int left)
    {
        var presence = 1f;
        foreach (var (side, depth) in softSides)
        {
            var inside = side switch
            {
                "left" => x - left,
                "right" => left + box.Width - 1 - x,
                _ => throw row.Line.Mistake($"the soft side '{side}' is neither left nor right"),
            };
            var wisp = .22f * MathF.Sin(y / 23f) + .14f * MathF.Sin(y / 11f + 1.7f) + .08f * MathF.Sin(y / 5.5f + .6f);
            // The waves add up to at most .44 either way. With a depth of 50 the figure starts to
            // appear about 11 pixels inside and is whole at 50, each shifted by up to 11 as the
            // wave moves, so the outermost column stays empty.
            presence *= Curve.Smooth(Curve.Unit(inside / depth - .22f - .5f * wisp) / .78f);
        }
        return presence;
    }

    /// <summary>What gets a line: never sparks, and with "body" nothing thin or faint either, such as wings of glass.</summary>
    Field InkedShape(Raster body)
    {
        var onlyBody = row.OneOf("ink", "all", "body") == "body";
        var shape = body.Measure(pixel => pixel.W > (onlyBody ? .745f : .43f) ? 1 : 0);
        if (onlyBody)
        {
            // First the depth of each pixel inside the shape, then the distance to the nearest
            // pixel deeper than 5, kept up to 5. A strip 8 wide has no such core and vanishes
            // unless it lies beside one, while a broad body grows back to about its old outline.
            shape = shape.DistanceTo(value => value == 0)
                .DistanceTo(depth => depth > ThinnestBody)
                .Map(distance => distance <= ThinnestBody ? 1 : 0);
        }
        return shape.WithoutSpecks(SmallestInkedShape, .02f);
    }

    static Vector4 Outline(float distance, float presence)
    {
        // The half pixel softens the rim: full ink up to a distance of 1.6, half at 2.1, none from
        // 2.6. The glow below ends at 8.5, just inside the margin of 9.
        var line = Curve.Unit(InkWidth + .5f - distance);
        var glow = MathF.Pow(Curve.Unit(1 - (distance - InkWidth) / (Margin - InkWidth - .5f)), 1.6f) * .3f * (1 - line);
        // The outline fades faster than the body, which is multiplied by presence once: at .5 the
        // ink keeps a quarter and the glow an eighth.
        return (Colour.Ink.Premultiply(line) + Glow.Premultiply(glow * presence)) * presence * presence;
    }
}
