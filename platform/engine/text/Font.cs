using System.Diagnostics.CodeAnalysis;
using System.IO.MemoryMappedFiles;
using System.Text;
using static StbTrueTypeSharp.StbTrueType;

namespace Tavoro.Engine;

/// <summary>The three weights of the game's one typeface.</summary>
public enum FontWeight { Medium, Bold, Black }

/// <summary>One weight of the typeface. Measures are parts of the em, exact and the same in every window and without one.</summary>
[SuppressMessage("Design", "CA1001", Justification = "The three fonts live as long as the process.")]
public sealed unsafe class Font
{
    static readonly ResourceCache<Font>[] fonts =
        [.. Enum.GetValues<FontWeight>().Select(weight => new ResourceCache<Font>(() => new(weight)))];

    // Mapped for the life of the process, not read: of a file's 10 MB only what was touched since the last new glyph takes memory.
    readonly MemoryMappedViewAccessor view;
    readonly stbtt_fontinfo face = new();
    readonly float emsPerUnit;
    readonly Dictionary<Rune, Glyph> glyphs = [];
    readonly Dictionary<(int, int), float> kerning = [];

    Font(FontWeight weight)
    {
        // Another weight stands in for a missing one, so that the game can still say what it lacks.
        var file = Enum.GetValues<FontWeight>().Prepend(weight).Select(FileOf).FirstOrDefault(File.Exists) ?? FileOf(weight);
        using var mapping = MemoryMappedFile.CreateFromFile(
            File.OpenRead(file), null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, leaveOpen: false);
        view = mapping.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        if (stbtt_InitFont(face, (byte*)view.SafeMemoryMappedViewHandle.DangerousGetHandle(), 0) == 0)
            throw new InvalidDataException($"{file} is no TrueType font");
        emsPerUnit = stbtt_ScaleForMappingEmToPixels(face, 1);
    }

    /// <summary>Whether the files of all weights are among the resources.</summary>
    public static bool IsInstalled => Enum.GetValues<FontWeight>().All(weight => File.Exists(FileOf(weight)));

    /// <summary>A text without the letters that the typeface lacks. Safe on any thread.</summary>
    public static string Legible(string text) => string.Concat(text.EnumerateRunes().Where(Has));

    /// <summary>Whether the typeface has a letter; any other would show as an empty box.</summary>
    internal static bool Has(Rune letter) => stbtt_FindGlyphIndex(Of(FontWeight.Medium).face, letter.Value) != 0;

    internal static Font Of(FontWeight weight) => fonts[(int)weight].Value;

    internal Glyph GlyphOf(Rune letter)
    {
        if (glyphs.TryGetValue(letter, out var known)) return known;
        int id = stbtt_FindGlyphIndex(face, letter.Value), advance;
        stbtt_GetGlyphHMetrics(face, id, &advance, null);
        return glyphs[letter] = new(this, id, advance * emsPerUnit);
    }

    internal float Kerning(Glyph first, Glyph second)
    {
        var pair = (first.Id, second.Id);
        if (kerning.TryGetValue(pair, out var known)) return known;
        return kerning[pair] = stbtt_GetGlyphKernAdvance(face, first.Id, second.Id) * emsPerUnit;
    }

    /// <summary>The pixels that a glyph covers at so many pixels an em, from the pen on the baseline.</summary>
    internal Rect InkOf(Glyph glyph, float em)
    {
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBox(face, glyph.Id, em * emsPerUnit, em * emsPerUnit, &left, &top, &right, &bottom);
        return new(left, top, right - left, bottom - top);
    }

    /// <summary>The coverage of a glyph with a clear margin around it. Safe on any thread.</summary>
    internal byte[] Rasterise(Glyph glyph, float em, int margin)
    {
        var ink = InkOf(glyph, em);
        var (width, height) = ((int)ink.Width, (int)ink.Height);
        var stride = width + 2 * margin;
        var pixels = new byte[stride * (height + 2 * margin)];
        fixed (byte* corner = &pixels[margin * stride + margin])
            stbtt_MakeGlyphBitmap(face, corner, width, height, stride, em * emsPerUnit, em * emsPerUnit, glyph.Id);
        NativeMemoryHints.LetGo(view.SafeMemoryMappedViewHandle);
        return pixels;
    }

    static string FileOf(FontWeight weight) => ResourceFiles.PathOf($"fonts/{weight.ToString().ToLowerInvariant()}.ttf");
}
