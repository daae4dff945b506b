using System.Globalization;

namespace Tavoro.Engine;

/// <summary>A colour with straight alpha.</summary>
public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    /// <summary>A pastel is at least this bright, and has no channel below the second figure.</summary>
    const int PastelBrightness = 172, PastelChannel = 120;

    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(255, 255, 255, 0);

    /// <summary>Alpha from 0 to 1.</summary>
    public float Alpha => A / 255f;

    /// <summary>The grey of the same brightness.</summary>
    public Color Greyed => new(Brightness, Brightness, Brightness, A);

    /// <summary>How bright it looks, from 0 to 255.</summary>
    public byte Brightness => (byte)((R * 77 + G * 150 + B * 29) >> 8);

    /// <summary>The same hue, with just so much white that it neither sinks into a dark ground nor glares on it.</summary>
    public Color Pastel
    {
        get
        {
            var white = Math.Max(WhiteToReach(PastelBrightness, Brightness), WhiteToReach(PastelChannel, Math.Min(R, Math.Min(G, B))));
            return Lerp(this, White with { A = A }, white);
        }
    }

    /// <summary>An opaque colour from 0xRRGGBB.</summary>
    public static Color Rgb(int rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);

    /// <summary>A colour from channels between 0 and 1.</summary>
    public static Color FromFloats(float r, float g, float b, float a = 1) => new(ToByte(r), ToByte(g), ToByte(b), ToByte(a));

    /// <summary>Reads "#rrggbb" or "#rrggbbaa"; the '#' may be left out.</summary>
    public static Color Parse(ReadOnlySpan<char> text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour: expected #rrggbb or #rrggbbaa");

    /// <inheritdoc cref="Parse"/>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        var digits = text.StartsWith('#') ? text[1..] : text;
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out var value)) return false;
        color = digits.Length == 6 ? Rgb((int)value) : Rgb((int)(value >> 8)) with { A = (byte)value };
        return true;
    }

    public static Color Lerp(Color from, Color to, float part) =>
        new(Mix(from.R, to.R, part), Mix(from.G, to.G, part), Mix(from.B, to.B, part), Mix(from.A, to.A, part));

    public static Color operator *(Color a, Color b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));

    public Color WithAlpha(float alpha) => this with { A = ToByte(alpha) };

    public override string ToString() => A == 255 ? $"#{R:x2}{G:x2}{B:x2}" : $"#{R:x2}{G:x2}{B:x2}{A:x2}";

    internal static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);

    static float WhiteToReach(int least, int value) => value >= least ? 0 : (least - value) / (255f - value);

    static byte Mix(byte from, byte to, float part) => ToByte(float.Lerp(from, to, part) / 255);
}
