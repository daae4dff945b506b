/*
 * Turns one layer into a patch, which is a picture with its position in pixels. Paint chooses the
 * source: joined tiles and loaded paintings go through PlacePainting, which cuts and resizes
 * finished pixels, while groups and composed pictures go through PlaceRecipe, which has them
 * painted at the final size. Both ways flip the picture and end in Bend, if there are corners, or
 * in Turn; only a standing recipe goes to Turn regardless of corners.
 */
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>A layer that shows a source picture, another composed picture or a group: cut, sized, and turned or bent.</summary>
sealed class ImageLayer(Layer layer, float zoom, ScenePainter painter)
{
    /// <summary>Clear pixels kept around a cut-out that stands on its foot.</summary>
    const int Rim = 2;

    /// <summary>
    /// Left, top, and optionally width and height, in the recipe's units.
    /// </summary>
    readonly float[] place = layer.Numbers("place");

    bool Stands => layer.Has("foot");

    public Patch Paint()
    {
        // Joined tiles are put together at their own size, and then enlarged as one painting.
        if (layer.Has("join")) return PlacePainting(painter.PaintGroup(layer, 1));
        // A group is its own recipe; for other layers the library may know a composed picture.
        // Without either, the layer is loaded as a painting.
        if ((layer.Kind == "group" ? layer : painter.Library.PictureOf(layer)) is { } recipe) return PlaceRecipe(recipe);
        var painting = painter.Library.Load(layer);
        return PlacePainting(layer.Numbers("crop") is [var x, var y, var width, var height]
            ? painting.Crop((int)x, (int)y, (int)width, (int)height)
            : painting);
    }

    /// <summary>A recipe is painted at the size at which it is shown, so it is never enlarged.</summary>
    Patch PlaceRecipe(Layer recipe)
    {
        var size = recipe.Pair("size");
        // The height in "high" wins, then the width in "place", then its height; a place of two
        // numbers or fewer leaves the size alone. A width of 0 therefore needs a height after it.
        var scale = layer.Number("high") > 0 ? layer.Number("high") / size.Y
            : place.Length <= 2 ? 1
            : place[2] > 0 ? place[2] / size.X : place[3] / size.Y;
        var pixels = Flip(recipe == layer ? painter.PaintGroup(recipe, zoom * scale) : painter.Paint(recipe, zoom * scale));
        if (!Stands) return layer.Has("corners") ? Bend(pixels) : Turn(pixels, layer.Pair("place", Vector2.Zero) * zoom);

        // The foot is a point in the recipe's own units, by default the middle of its lower edge,
        // and a flip mirrors it along with the picture.
        var foot = recipe.Pair("foot", new(size.X / 2, size.Y));
        if (layer.Text("flip").Contains('x')) foot.X = size.X - foot.X;
        // For a foot of (200, 300), a scale of .5 and a target of (500, 600), the corner is (400,
        // 450) before zoom.
        return Turn(pixels, (layer.Pair("foot") - foot * scale) * zoom);
    }

    Patch PlacePainting(Raster painting)
    {
        // Cutting comes first, because the alpha that it leaves decides the bounds of a standing
        // figure and how Enlarge treats the outline.
        CutOut.Apply(painting, layer);
        if (Stands) painting = painting.Crop(SKRectI.Inflate(painting.Bounds(.3f), Rim, Rim));
        painting = Flip(painting);
        if (layer.Has("corners")) return Bend(painting);
        var (corner, size) = Stands ? BoxOnFoot(painting) : BoxInPlace(painting);
        return Turn(Enlarge(painting, size), corner);
    }

    (Vector2 Corner, Vector2 Size) BoxOnFoot(Raster painting)
    {
        // "high" measures the figure without its rims. A painting 104 high has a body of 100;
        // shown 200 high it gets a scale of 2 and a box of 208, placed so that the body, not the
        // rim, ends at the foot.
        var body = painting.Height - 2 * Rim;
        var height = layer.Number("high", body) * zoom;
        var scale = height / body;
        var (size, foot) = (new Vector2(scale * painting.Width, height + 2 * Rim * scale), layer.Pair("foot") * zoom);
        return (new(foot.X - size.X / 2, foot.Y - size.Y + Rim * scale), size);
    }

    /// <summary>A width or a height of 0 keeps the proportion.</summary>
    (Vector2 Corner, Vector2 Size) BoxInPlace(Raster painting)
    {
        // A missing width means the painting's own, while one written as 0 follows from the
        // height: 0 by 50 for a painting of 200 by 100 gives 100 by 50.
        var (width, height) = ((place.Length > 2 ? place[2] : painting.Width) * zoom, place.Length > 3 ? place[3] * zoom : 0);
        if (height <= 0) height = width * painting.Height / painting.Width;
        if (width <= 0) width = height * painting.Width / painting.Height;
        return (layer.Pair("place", Vector2.Zero) * zoom, new(width, height));
    }

    Raster Enlarge(Raster painting, Vector2 size)
    {
        // "brush" works on the painting's own pixels before sizing, so its marks grow with the
        // picture; "strokes" works afterwards, at a radius in the recipe's units.
        if (layer.Has("brush")) painting = painting.Blur(1.1f).Brush((int)layer.Number("brush"));
        var (growth, isCutOut) = (size.X / painting.Width, Array.Exists(painting.Pixels, pixel => pixel.W < .5f));
        var picture = painting.Resize(Curve.Round(size.X), Curve.Round(size.Y));
        if (layer.Has("strokes")) picture = picture.Brush(Math.Max(1, Curve.Round(layer.Number("strokes") * zoom)));
        if (growth > 1.4f)
        {
            // Softness stops growing at 2.2: a growth of 3 gives a depth of 12 and a softness of
            // 1.65, one of 5 a depth of 20 and 2.2. Sharpening comes after, on the edges already
            // thinned.
            picture = picture.Crisp(4 * growth, Math.Min(growth * .55f, 2.2f));
            picture.Sharpen(growth * .7f, .35f);
        }
        if (isCutOut && growth > 1.2f) SmoothOutline(picture, Math.Min(growth * .6f, 2.4f));
        return picture;
    }

    static void SmoothOutline(Raster picture, float sigma)
    {
        var alpha = picture.Alpha();
        // Blurred alpha from .42 to .72 is stretched to 0 to 1. Multiply scales the alpha that is
        // there, so the new one is divided by the old: old .8 and blurred .57 give .5 / .8. Almost
        // clear pixels become 0 instead of being divided.
        picture.Multiply(alpha.Zip(alpha.Blur(sigma), (old, blurred) => old > .002f ? Curve.Unit((blurred - .42f) / .3f) / old : 0));
    }

    Raster Flip(Raster picture) =>
        layer.Has("flip") ? picture.Flip(layer.Text("flip").Contains('x'), layer.Text("flip").Contains('y')) : picture;

    Patch Turn(Raster picture, Vector2 corner)
    {
        var (x, y, degrees) = (Curve.Round(corner.X), Curve.Round(corner.Y), layer.Number("turn"));
        // An unturned picture is passed on as it is, without the loss of resampling.
        if (degrees == 0) return new(picture, x, y);

        var (sin, cos) = (Math.Abs(MathF.Sin(degrees * MathF.PI / 180)), Math.Abs(MathF.Cos(degrees * MathF.PI / 180)));
        // The box that holds the turned picture, with a little room for soft edges. Its offset
        // below keeps the centre in place: 100 by 40 turned by 90 degrees becomes 43 by 103, and
        // moves 28 right and 31 up.
        var width = (int)(cos * picture.Width + sin * picture.Height) + 3;
        var height = (int)(sin * picture.Width + cos * picture.Height) + 3;
        using var image = picture.ToBitmap().ToImage();
        var turned = Raster.Draw(width, height, canvas =>
        {
            canvas.Translate(width / 2f, height / 2f);
            canvas.RotateDegrees(degrees);
            canvas.DrawImage(image, -picture.Width / 2f, -picture.Height / 2f, new SKSamplingOptions(SKCubicResampler.CatmullRom));
        });
        return new(turned, x + (picture.Width - width) / 2, y + (picture.Height - height) / 2);
    }

    /// <summary>A floor or a wall: the picture in perspective between four corners, clockwise from the upper left.</summary>
    Patch Bend(Raster picture)
    {
        if (layer.Numbers("corners") is not { Length: 8 } numbers) throw layer.Line.Mistake("corners must be four points");
        var corners = numbers.Chunk(2).Select(point => new Vector2(point) * zoom).ToArray();
        var (min, max) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        var (x, y) = ((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y));
        using var image = picture.ToBitmap().ToImage();
        using var paint = new SKPaint { IsAntialias = true };
        var bent = Raster.Draw((int)MathF.Ceiling(max.X) - x, (int)MathF.Ceiling(max.Y) - y, canvas =>
        {
            // The last transformation is applied to points first: Perspective maps the picture to
            // its corners, then this moves them into the new raster.
            canvas.Translate(-x, -y);
            canvas.Concat(Perspective(picture.Width, picture.Height, corners));
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        });
        return new(bent, x, y);
    }

    /// <summary>
    /// Maps the rectangle to the corners with a divisor that is 1 at the first corner. The depth is
    /// solved so that the third corner fits as well; for a parallelogram the skew is 0 and no
    /// perspective remains. The second, third and fourth corners must not lie on one line, or the
    /// divisor is 0.
    /// </summary>
    static SKMatrix Perspective(float width, float height, Vector2[] corners)
    {
        var (right, bottom, skew) = (corners[1] - corners[2], corners[3] - corners[2], corners[0] - corners[1] + corners[2] - corners[3]);
        var depth = new Vector2(Vector2.Cross(skew, bottom), Vector2.Cross(right, skew)) / Vector2.Cross(right, bottom);
        var across = (corners[1] - corners[0] + depth.X * corners[1]) / width;
        var down = (corners[3] - corners[0] + depth.Y * corners[3]) / height;
        return new(across.X, down.X, corners[0].X, across.Y, down.Y, corners[0].Y, depth.X / width, depth.Y / height, 1);
    }
}
