namespace Tavoro.Content;

/// <summary>What a recipe does to a source picture before it is sized: "solid", "dye" and "key".</summary>
static class CutOut
{
    public static void Apply(Raster picture, Layer layer)
    {
        if (layer.Has("solid")) DropShadows(picture, layer.Number("solid"));
        if (layer.Words("dye") is [var old, var dye]) picture.Dye(Colour.Parse(old), Colour.Parse(dye));
        if (layer.Words("key") is [var sky, var clear, var full])
            DropColour(picture, Colour.Parse(sky), float.Parse(clear), float.Parse(full));
    }

    static void DropShadows(Raster picture, float leastAlpha) =>
        picture.Multiply(picture.Measure(pixel => pixel.W >= leastAlpha ? 1 / pixel.W : 0).WithoutSpecks(0, .06f));

    /// <summary>Clear up to one distance from the colour, full from another: a sky behind towers.</summary>
    static void DropColour(Raster picture, Vector3 colour, float clear, float full)
    {
        var unlike = picture.Measure(pixel => Curve.Smooth((Vector3.Distance(pixel.AsVector3(), colour) - clear) / (full - clear)));
        picture.Multiply(unlike.Blur(.7f));
    }
}
