namespace Tavoro.Content;

/// <summary>The colour attributes of a layer, in their order: saturation, brightness, contrast, ramp, tint.</summary>
static class Grading
{
    static readonly Vector3 MiddleGrey = new(.5f);

    public static void Apply(Raster picture, Layer layer, SceneLibrary library)
    {
        var brightness = layer.Number("brightness", 1);
        var saturation = layer.Number("saturation", 1);
        var contrast = layer.Number("contrast", 1);
        if ((brightness, saturation, contrast) != (1, 1, 1))
            picture.Recolour(colour => (colour.Saturate(saturation) * brightness - MiddleGrey) * contrast + MiddleGrey);
        if (layer.Words("ramp") is [var name, .. var numbers])
            ApplyRamp(picture, library.Ramp(name), Array.ConvertAll(numbers, float.Parse));
        if (layer.Words("tint") is [var tint, var amount]) Tint(picture, Colour.Parse(tint), float.Parse(amount));
    }

    /// <summary>Mixes in the ramp's colour for each pixel's lightness; the numbers are the amount and a gamma.</summary>
    static void ApplyRamp(Raster picture, Ramp ramp, float[] numbers)
    {
        var (amount, gamma) = (numbers is [var first, ..] ? first : 1, numbers is [_, var second] ? second : 1);
        picture.Recolour(colour => Vector3.Lerp(colour, ramp[MathF.Pow(Curve.Unit(colour.Lightness()), gamma)].AsVector3(), amount));
    }

    static void Tint(Raster picture, Vector3 tint, float amount) => picture.Recolour(colour => Vector3.Lerp(colour, tint, amount));
}
