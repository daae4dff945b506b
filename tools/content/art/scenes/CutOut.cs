namespace Tavoro.Content;

/// <summary>What a recipe does to a source picture before it is sized: "solid", "dye" and "key".</summary>
static class CutOut
{
    public static void Apply(Raster picture, Layer layer)
    {
        if (layer.Has("solid")) DropShadows(picture, layer.Number("solid"));
        if (layer.Words("dye") is [var old, var dye]) Dye(picture, Colour.Parse(old), Colour.Parse(dye));
        if (layer.Words("key") is [var sky, var clear, var full])
            DropColour(picture, Colour.Parse(sky), float.Parse(clear), float.Parse(full));
    }

    static void DropShadows(Raster picture, float leastAlpha) =>
        picture.Multiply(picture.Measure(pixel => pixel.W >= leastAlpha ? 1 / pixel.W : 0).WithoutSpecks(0, .06f));

    /// <summary>Everything of the old colour's hue takes the dye.</summary>
    static void Dye(Raster picture, Vector3 old, Vector3 dye)
    {
        var oldHue = Vector3.Normalize(Chroma(old));
        picture.Recolour(colour =>
        {
            var richness = Chroma(colour).Length();
            if (richness < .02f) return colour;
            var likeness = Curve.Unit((Vector3.Dot(Chroma(colour), oldHue) / richness - .8f) / .12f) * Curve.Unit((richness - .04f) * 14);
            var value = MathF.Pow(Math.Max(colour.X, Math.Max(colour.Y, colour.Z)), 1.7f) * 1.8f;
            var highlight = new Vector3(.3f * Math.Max(0, colour.Lightness() - .6f));
            return Vector3.Lerp(colour, dye * value + highlight, likeness);
        });
    }

    static Vector3 Chroma(Vector3 colour) => colour - new Vector3(Vector3.Sum(colour) / 3);

    /// <summary>Clear up to one distance from the colour, full from another: a sky behind towers.</summary>
    static void DropColour(Raster picture, Vector3 colour, float clear, float full)
    {
        var unlike = picture.Measure(pixel => Curve.Smooth((Vector3.Distance(pixel.AsVector3(), colour) - clear) / (full - clear)));
        picture.Multiply(unlike.Blur(.7f));
    }
}
