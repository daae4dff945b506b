using System.Runtime.InteropServices;
using System.Text;

namespace Tavoro.Engine;

/// <summary>One character of a text, and after breaking its size and its place in the line.</summary>
record struct Letter(Rune Rune, TextStyle Style)
{
    public Glyph? Glyph;
    public float Size, X, Width;
}

/// <summary>The letters from <paramref name="Start"/> up to <paramref name="End"/>.</summary>
readonly record struct TextLine(int Start, int End, float Top, float Width, float Height);

/// <summary>A text broken into lines. It keeps its lists, so a text that changes every step allocates nothing.</summary>
sealed class TextBlock
{
    /// <summary>From line to line, and from a line's middle down to where its letters stand, in parts of the size.</summary>
    public const float Pitch = 1.38f, Baseline = 0.37f;

    const string NeverFirst = "，。！？、；：”’）》】…%,.!?;:)", NeverLast = "（“‘《【(";

    /// <summary>Chinese characters begin here; only what lies below is kerned.</summary>
    const int FirstIdeograph = 0x2E80;

    /// <summary>A tab leads to the next multiple of this.</summary>
    const float TabEms = 4.5f;

    readonly List<Letter> letters = [];
    readonly List<TextLine> lines = [];
    Font font = null!;
    float spacing, paragraphGap, limit;

    public Span<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);
    public Vector2 Size { get; private set; }

    /// <summary>The size at which it was last broken; not a number until then.</summary>
    public float FontSize { get; private set; }

    public void Set(string text, bool readsTags, FontWeight weight, float letterSpacing, float gap = 0)
    {
        font = Font.Of(weight);
        spacing = letterSpacing;
        paragraphGap = gap;
        FontSize = float.NaN;
        letters.Clear();
        RichText.Parse(text, readsTags, letters);
        foreach (ref var letter in Letters) letter.Glyph = Rune.IsControl(letter.Rune) ? null : font.GlyphOf(letter.Rune);
    }

    /// <summary>Breaks at line feeds, and wherever a line would get wider than <paramref name="width"/>.</summary>
    public void Break(float fontSize, float width)
    {
        if (fontSize == FontSize && width == limit) return;
        FontSize = fontSize;
        limit = width;
        Size = Vector2.Zero;
        lines.Clear();
        for (var start = 0; start <= letters.Count;)
        {
            var end = Fill(start);
            AddLine(start, end);
            if (end < letters.Count && letters[end].Rune.Value == '\n') Size += new Vector2(0, paragraphGap);
            start = end == letters.Count || letters[end].Rune.Value is '\n' or ' ' ? end + 1 : end;
        }
    }

    int Fill(int start)
    {
        var all = Letters;
        var (end, x) = (start, 0f);
        for (; end < all.Length && all[end].Rune.Value != '\n'; end++)
        {
            ref var letter = ref all[end];
            letter.Size = letter.Style.Size ?? FontSize;
            letter.X = x + (end > start ? Kerning(all[end - 1], letter) * letter.Size : 0);
            var blank = letter.Rune.Value == '\t' ? TabEms - letter.X / letter.Size % TabEms : 0;
            letter.Width = (letter.Glyph?.Advance ?? blank) * letter.Size;
            x = letter.X + letter.Width + spacing;
            if (x > limit + 0.5f && end > start) return BreakBefore(start, end);
        }
        return end;
    }

    float Kerning(in Letter first, in Letter second) =>
        first is { Rune.Value: < FirstIdeograph, Glyph: { } a } && second is { Rune.Value: < FirstIdeograph, Glyph: { } b }
            ? font.Kerning(a, b)
            : 0;

    int BreakBefore(int start, int end)
    {
        var at = end;
        while (at > start + 1 && BelongTogether(letters[at - 1].Rune, letters[at].Rune)) at--;
        return at > start + 1 ? at : end;
    }

    static bool BelongTogether(Rune before, Rune after)
    {
        if (!before.IsBmp || !after.IsBmp) return false;
        var (a, b) = ((char)before.Value, (char)after.Value);
        var isOneWord = char.IsAsciiLetterOrDigit(a) ? char.IsAsciiLetterOrDigit(b) : a == '.' && char.IsAsciiDigit(b);
        var isFraction = (char.IsAsciiDigit(a) && b == '/') || (a == '/' && char.IsAsciiDigit(b));
        return isOneWord || isFraction || NeverFirst.Contains(b) || NeverLast.Contains(a);
    }

    void AddLine(int start, int end)
    {
        var (width, largest) = (0f, end == start ? FontSize : 0);
        foreach (ref var letter in Letters[start..end])
        {
            width = letter.X + letter.Width;
            largest = Math.Max(largest, letter.Size);
        }

        lines.Add(new(start, end, Size.Y, width, largest * Pitch));
        Size = new(Math.Max(Size.X, width), Size.Y + largest * Pitch);
    }
}
