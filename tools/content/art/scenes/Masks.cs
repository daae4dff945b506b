/*
 * Makes fields of cover, as large as the picture, from shapes in recipe units. Define stores a
 * mask by name, and Of serves both masks and layers with a clip: Outline draws the shapes or looks
 * up a stored mask, then the optional changes follow in a fixed order. A mask must be defined
 * before a clip names it, since the lookup throws otherwise.
 */
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>The masks of one picture or group: paths and letters, then grown, roughened, softened and moved.</summary>
sealed class Masks(int width, int height, float zoom, SceneLibrary library)
{
    const int RoughSeed = 9;

    readonly Dictionary<string, Field> named = [];

    /// <summary>
    /// A second mask of the same name replaces the first.
    /// </summary>
    public void Define(Layer mask) => named[mask.Text("name")] = Of(mask);

    /// <summary>The shape of a mask, or of a layer's clip.</summary>
    public Field Of(Layer layer)
    {
        var mask = Outline(layer);
        // Growing can leave small gaps between parts that nearly meet, so they are closed at once,
        // before roughening and blurring work on the edges.
        if (layer.Has("grow")) mask = CloseHoles(mask.Grow(layer.Number("grow") * zoom));
        if (layer.Numbers("rough") is [var cell, var power]) mask = Roughen(mask, cell * zoom, power);
        if (layer.Has("soft")) mask = mask.Blur(layer.Number("soft") * zoom);
        // Moving comes last, so a rough or soft edge travels with its shape. Fractions of a pixel
        // are cut off.
        return layer.Numbers("move") is [var x, var y] ? mask.Move((int)(x * zoom), (int)(y * zoom)) : mask;
    }

    // A clip that begins with M is a path; any other is a name.
    Field Outline(Layer layer) => layer.Text("clip") is [not 'M', ..] name
        ? named.GetValueOrDefault(name) ?? throw layer.Line.Mistake($"there is no mask '{name}'")
        : Raster.Draw(width, height, canvas =>
        {
            canvas.Scale(zoom);
            foreach (var shape in layer.Kind == "mask" ? layer.Children : [layer]) DrawShape(canvas, shape);
        }).Alpha();

    void DrawShape(SKCanvas canvas, Layer shape)
    {
        // With "wide" a shape is drawn as a line of that width, otherwise it is filled.
        using var paint = new SKPaint { IsAntialias = true, IsStroke = shape.Has("wide"), StrokeWidth = shape.Number("wide") };
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.StrokeCap = SKStrokeCap.Round;
        if (shape.Kind == "letters") DrawLetters(canvas, shape, paint);
        else DrawPath(canvas, shape, paint);
    }

    void DrawLetters(SKCanvas canvas, Layer letters, SKPaint paint)
    {
        using var face = SKTypeface.FromFile(library.Font.FullName);
        using var font = new SKFont(face, letters.Number("high", 100));
        using var path = font.GetTextPath(letters.Text("text"));
        using var restore = new SKAutoCanvasRestore(canvas);
        // Read from the last step to the first: the letters are centred on the origin, stretched
        // there, and then moved, so "at" is their middle and stretching doesn't shift them.
        canvas.Translate(letters.Pair("at"));
        canvas.Scale(letters.Pair("stretch", Vector2.One));
        canvas.Translate(-path.TightBounds.MidX, -path.TightBounds.MidY);
        canvas.DrawPath(path, paint);
    }

    /// <summary>With around="x y times step" the path is repeated around a point; without a step, evenly.</summary>
    static void DrawPath(SKCanvas canvas, Layer shape, SKPaint paint)
    {
        var data = shape.Text(shape.Kind == "path" ? "d" : "clip");
        using var path = SKPath.ParseSvgPathData(data) ?? throw shape.Line.Mistake($"'{data}' is no path");
        var (around, centre) = (shape.Numbers("around"), shape.Pair("around", Vector2.Zero));
        var times = around.Length > 2 ? (int)around[2] : 1;
        for (var i = 0; i < times; i++)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            // "50 50 6" turns by 60 degrees each time; "50 50 3 10" draws at 0, 10 and 20. The
            // first copy is unturned.
            canvas.RotateDegrees(i * (around.Length > 3 ? around[3] : 360f / times), centre.X, centre.Y);
            canvas.DrawPath(path, paint);
        }
    }

    static Field CloseHoles(Field mask)
    {
        var wideOpen = mask.Map(value => value < .5f ? 1 : 0).WithoutSpecks(0, .04f);
        // Only pixels that were open, but whose open area was removed as a speck, are filled; soft
        // edges keep their values.
        return mask.Zip(wideOpen, (value, open) => open == 0 && value < .5f ? 1 : value);
    }

    /// <summary>
    /// The blur widens the edge to a band, the noise shifts it, and the steep curve from .42 to .52
    /// makes it firm again. At power .4 a blurred value of .3 is outside for noise .5, but noise 1
    /// lifts it to .5, well inside.
    /// </summary>
    Field Roughen(Field mask, float cell, float power) => mask.Blur(cell / 4)
        .Zip(Field.Noise(width, height, cell, RoughSeed), (value, noise) => Curve.Smooth((value + (noise - .5f) * power - .42f) / .1f));
}
