namespace Tavoro.Content;

/// <summary>Small functions that painting needs everywhere.</summary>
static class Curve
{
    /// <summary>Held between 0 and 1.</summary>
    public static float Unit(float value) => Math.Clamp(value, 0, 1);

    /// <summary>From 0 to 1 with a soft start and end.</summary>
    public static float Smooth(float value)
    {
        var t = Unit(value);
        return t * t * (3 - 2 * t);
    }

    public static int Round(float value) => (int)MathF.Round(value);
}
