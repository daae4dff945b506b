/*
 * Turns a recipe into one raster. Paint handles a whole picture and keeps the result; PaintGroup
 * lays the children of a picture or group on a new canvas; PaintLayer gets a patch from ImageLayer
 * or PatternLayer, grades and clips it, casts its shadow, finishes its edges and blends it in.
 * ImageLayer receives the painter itself, so that it can reach the library and the kept pictures.
 */
namespace Tavoro.Content;

/// <summary>A painted layer, and where its upper left corner lies on the picture below.</summary>
readonly record struct Patch(Raster Pixels, int X, int Y);

/// <summary>Paints composed pictures, layer by layer from the bottom. A zoom is pixels for one unit of a recipe.</summary>
sealed class ScenePainter(SceneLibrary library)
{
    static readonly Vector3 GroundShadow = Colour.Parse("#150c2c");

    /// <summary>
    /// The zoom is part of the key, because another size is painted anew. The dictionary has no
    /// lock; SceneBaker, which paints in parallel, makes a painter for each picture.
    /// </summary>
    readonly Dictionary<(Layer Picture, float Zoom), Raster> painted = [];

    public SceneLibrary Library => library;

    /// <summary>A whole picture with its own grading and edges; the caller may change the result.</summary>
    public Raster Paint(Layer picture, float zoom)
    {
        if (!painted.TryGetValue((picture, zoom), out var pixels))
        {
            painted[(picture, zoom)] = pixels = picture.Line.Blame(() =>
            {
                var layers = PaintGroup(picture, zoom);
                Grading.Apply(layers, picture, library);
                return Edges.Finish(layers, picture, zoom, margin: 0);
            });
        }
        return pixels.Copy();
    }

    /// <summary>The layers of a picture or a group. With "fine" they are painted so many times larger, and then reduced.</summary>
    public Raster PaintGroup(Layer group, float zoom)
    {
        var fine = group.Number("fine", 1);
        // The lengths below follow the larger zoom, so layers need not know of "fine": 100 units
        // at zoom 1 with fine 2 make 200 pixels, reduced to 100 at the end.
        zoom *= fine;
        var size = group.Pair("size") * zoom;
        var canvas = new Raster(Curve.Round(size.X), Curve.Round(size.Y));
        var masks = new Masks(canvas.Width, canvas.Height, zoom, library);
        foreach (var layer in group.Children)
        {
            // A mask is defined when its turn comes, so it has to stand before the layers that it
            // clips.
            if (layer.Kind == "mask") layer.Line.Blame(() => masks.Define(layer));
            else layer.Line.Blame(() => PaintLayer(canvas, layer, zoom, masks));
        }
        return canvas.Resize(Curve.Round(canvas.Width / fine), Curve.Round(canvas.Height / fine));
    }

    void PaintLayer(Raster canvas, Layer layer, float zoom, Masks masks)
    {
        var patch = layer.Kind is "image" or "group"
            ? new ImageLayer(layer, zoom, this).Paint()
            : new PatternLayer(layer, zoom, canvas, library).Paint();
        Grading.Apply(patch.Pixels, layer, library);
        if (layer.Has("clip")) Clip(patch, masks.Of(layer), layer, zoom);
        // The shadow must reach the canvas before the layer that lies on it, and follow the clip,
        // because it is measured from the clipped shape.
        if (layer.Number("ground") > 0) CastShadow(canvas, patch, layer.Number("ground"), zoom);

        var margin = Edges.Margin(layer, zoom);
        // Padding moves the pixels right and down by the margin; laying them that much further
        // left and up puts them back.
        var finished = Edges.Finish(margin > 0 ? patch.Pixels.Pad(margin) : patch.Pixels, layer, zoom, margin);
        canvas.Lay(finished, patch.X - margin, patch.Y - margin, BlendOf(layer), layer.Number("opacity", 1));
    }

    static Blend BlendOf(Layer layer) => layer.Has("blend")
        ? Enum.Parse<Blend>(layer.Text("blend"), ignoreCase: true)
        : layer.Kind is "light" or "rays" or "sparks" ? Blend.Screen : Blend.Over;

    static void Clip(Patch patch, Field mask, Layer layer, float zoom)
    {
        if (layer.Numbers("relief") is [var depth, var power])
            Edges.Chisel(patch, mask, depth * zoom, power, Colour.Parse(layer.Text("dark", "#5a1c08")));
        patch.Pixels.Multiply((x, y) => mask.At(x + patch.X, y + patch.Y));
    }

    static void CastShadow(Raster canvas, Patch patch, float power, float zoom)
    {
        var box = patch.Pixels.Bounds(.3f);
        // For a box 100 pixels wide the radii are 62 and 17; the centre lies 47 from the box's
        // left and 6 units above its bottom.
        var radius = new Vector2(.62f, .17f) * box.Width;
        var corner = new Vector2(patch.X + box.Left + box.Width * .47f, patch.Y + box.Bottom - 6 * zoom) - radius;
        var shadow = new Raster((int)(2 * radius.X), (int)(2 * radius.Y) + 2, (x, y) =>
        {
            var inside = Math.Max(0, 1 - (new Vector2(x, y) / radius - Vector2.One).Length());
            return GroundShadow.Premultiply(Math.Min(1, MathF.Pow(inside, .9f) * 1.15f) * power);
        });
        canvas.Lay(shadow, (int)corner.X, (int)corner.Y);
    }
}
