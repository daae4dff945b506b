using System.Globalization;
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>Colours as vectors of red, green and blue from 0 to 1.</summary>
static class Colour
{
    /// <summary>The dark line around everything painted.</summary>
    public static readonly Vector3 Ink = Parse("#1a1423");

    /// <summary>Reads "#rrggbb" or "#rrggbbaa"; the result is not multiplied by its alpha.</summary>
    public static Vector4 ParseWithAlpha(string hex) =>
        hex is ['#', ..] and { Length: 7 or 9 } && uint.TryParse(hex[1..].PadRight(8, 'f'), NumberStyles.HexNumber, null, out var rgba)
            ? new Vector4(rgba >> 24, rgba >> 16 & 255, rgba >> 8 & 255, rgba & 255) / 255
            : throw new InvalidDataException($"'{hex}' is no colour");

    public static Vector3 Parse(string hex) => ParseWithAlpha(hex).AsVector3();

    public static float Lightness(this Vector3 colour) => colour.X * .299f + colour.Y * .587f + colour.Z * .114f;

    /// <summary>0 gives grey, 1 the colour as it is.</summary>
    public static Vector3 Saturate(this Vector3 colour, float amount)
    {
        var grey = new Vector3(colour.Lightness());
        return grey + (colour - grey) * amount;
    }

    /// <summary>The pixel of this colour at an opacity.</summary>
    public static Vector4 Premultiply(this Vector3 colour, float alpha) => new(colour * alpha, alpha);

    public static SKColor ToSkia(this Vector3 colour, byte alpha = 255) => new(ToByte(colour.X), ToByte(colour.Y), ToByte(colour.Z), alpha);

    public static byte ToByte(float channel) => (byte)(Math.Clamp(channel, 0, 1) * 255 + .5f);
}
