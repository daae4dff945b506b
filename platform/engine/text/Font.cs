using System.Text;
using FontStashSharp.Interfaces;
using FontStashSharp.Rasterizers.StbTrueTypeSharp;

namespace Tavoro.Engine;

/// <summary>The three weights of the game's one typeface.</summary>
public enum FontWeight { Medium, Bold, Black }

/// <summary>One weight of the typeface. Measures are parts of the em, exact and the same in every window and without one.</summary>
public sealed class Font
{
    /// <summary>The rasteriser rounds to whole pixels; at this size that no longer matters.</summary>
    const float MeasuringSize = 4000;

    static readonly Lazy<Font>[] fonts = [.. Enum.GetValues<FontWeight>().Select(weight => new Lazy<Font>(() => new(weight)))];

    readonly IFontSource source;
    readonly float emsPerPixel;
    readonly Dictionary<Rune, Glyph> glyphs = [];
    readonly Dictionary<(int, int), float> kerning = [];

    Font(FontWeight weight)
    {
        // Another weight stands in for a missing one, so that the game can still say what it lacks.
        var file = Enum.GetValues<FontWeight>().Prepend(weight).Select(FileOf).FirstOrDefault(File.Exists) ?? FileOf(weight);
        source = new StbTrueTypeSharpLoader(new()).Load(File.ReadAllBytes(file));
        // The rasteriser's "size" is ascent minus descent. A Chinese character is one em wide, which gives the ratio.
        source.GetGlyphMetrics(source.GetGlyphId('国') ?? 0, MeasuringSize, out var advance, out _, out _, out _, out _);
        emsPerPixel = 1f / advance;
    }

    /// <summary>Whether the files of all weights are among the resources.</summary>
    public static bool IsInstalled => Enum.GetValues<FontWeight>().All(weight => File.Exists(FileOf(weight)));

    /// <summary>Reads all weights on other threads, so that the first text need not wait for them.</summary>
    public static Task LoadAhead() => Task.WhenAll(fonts.Select(font => Task.Run(() => font.Value)));

    internal static Font Of(FontWeight weight) => fonts[(int)weight].Value;

    internal Glyph GlyphOf(Rune letter)
    {
        if (glyphs.TryGetValue(letter, out var known)) return known;
        var id = source.GetGlyphId(letter.Value) ?? 0;
        source.GetGlyphMetrics(id, MeasuringSize, out var advance, out _, out _, out _, out _);
        return glyphs[letter] = new(this, id, advance * emsPerPixel);
    }

    internal float Kerning(Glyph first, Glyph second)
    {
        var pair = (first.Id, second.Id);
        if (kerning.TryGetValue(pair, out var known)) return known;
        return kerning[pair] = source.GetGlyphKernAdvance(first.Id, second.Id, MeasuringSize) * emsPerPixel;
    }

    /// <summary>The pixels that a glyph covers at so many pixels an em, from the pen on the baseline.</summary>
    internal Rect InkOf(Glyph glyph, float em)
    {
        source.GetGlyphMetrics(glyph.Id, RasterSize(em), out _, out var left, out var top, out var right, out var bottom);
        return new(left, top, right - left, bottom - top);
    }

    /// <summary>The coverage of a glyph with a clear margin around it. Safe on any thread.</summary>
    internal byte[] Rasterise(Glyph glyph, float em, int margin)
    {
        var ink = InkOf(glyph, em);
        var (width, height) = ((int)ink.Width, (int)ink.Height);
        var stride = width + 2 * margin;
        var pixels = new byte[stride * (height + 2 * margin)];
        source.RasterizeGlyphBitmap(glyph.Id, RasterSize(em), pixels, margin * stride + margin, width, height, stride);
        return pixels;
    }

    static string FileOf(FontWeight weight) => ResourceFiles.PathOf($"fonts/{weight.ToString().ToLowerInvariant()}.ttf");

    float RasterSize(float em) => em * MeasuringSize * emsPerPixel;
}
