using System.Text;

namespace Tavoro.Engine;

/// <summary>What tags say of a stretch of text. No size or colour: the text's own.</summary>
readonly record struct TextStyle(float? Size, Color? Color, bool Underline, string? Link);

/// <summary>Reads the tags color, size, u, link and b, nested and in any letter case. What is no such tag stays text.</summary>
public static class RichText
{
    /// <summary>Sizes above this are not taken, so that no text from outside can cover the screen.</summary>
    const float LargestSize = 200;

    const char Joiner = '\u2060';

    static readonly List<(Tag Tag, TextStyle Style)> open = [];

    static readonly Dictionary<string, Color>.AlternateLookup<ReadOnlySpan<char>> namedColors =
        new Dictionary<string, Color>(StringComparer.OrdinalIgnoreCase)
        {
            ["white"] = Color.White,
            ["black"] = Color.Black,
            ["grey"] = Color.Rgb(0xa8a2bd),
            ["red"] = Color.Rgb(0xff6a6a),
            ["orange"] = Color.Rgb(0xffa64a),
            ["yellow"] = Color.Rgb(0xffe05a),
            ["green"] = Color.Rgb(0x7be37b),
            ["blue"] = Color.Rgb(0x6fb8ff),
            ["purple"] = Color.Rgb(0xc79bff),
        }.GetAlternateLookup<ReadOnlySpan<char>>();

    static readonly Dictionary<string, Tag>.AlternateLookup<ReadOnlySpan<char>> tags =
        Enum.GetValues<Tag>().ToDictionary(tag => tag.ToString(), StringComparer.OrdinalIgnoreCase)
            .GetAlternateLookup<ReadOnlySpan<char>>();

    enum Tag { Color, Size, U, Link, B }

    /// <summary>Makes a player's words safe to put into a rich text: they look the same and hold no tag.</summary>
    public static string Escape(string words) => words.Replace("<", $"<{Joiner}", StringComparison.Ordinal);

    internal static void Parse(ReadOnlySpan<char> text, bool readsTags, List<Letter> letters)
    {
        open.Clear();
        var style = default(TextStyle);
        while (!text.IsEmpty)
        {
            if (readsTags && text[0] == '<' && text.IndexOf('>') is > 1 and var end && TryApply(text[1..end]))
            {
                text = text[(end + 1)..];
                style = Merged();
                continue;
            }
            Rune.DecodeFromUtf16(text, out var rune, out var length);
            text = text[length..];
            if (rune.Value is not ('\r' or Joiner)) letters.Add(new(rune, style));
        }
    }

    static bool TryApply(ReadOnlySpan<char> inside)
    {
        var closes = inside[0] == '/';
        var equals = inside.IndexOf('=');
        var name = inside[(closes ? 1 : 0)..(equals < 0 ? inside.Length : equals)];
        if (!tags.TryGetValue(name, out var tag)) return false;

        if (closes) Close(tag);
        else open.Add((tag, StyleOf(tag, equals < 0 ? [] : inside[(equals + 1)..].Trim('"'))));
        return true;
    }

    static void Close(Tag tag)
    {
        var last = open.Count - 1;
        while (last >= 0 && open[last].Tag != tag) last--;
        if (last >= 0) open.RemoveAt(last);
    }

    static TextStyle StyleOf(Tag tag, ReadOnlySpan<char> value) => tag switch
    {
        Tag.Color when Color.TryParse(value, out var color) || namedColors.TryGetValue(value, out color) => new() { Color = color },
        Tag.Size when float.TryParse(value, out var size) && size is > 0 and <= LargestSize => new() { Size = size },
        Tag.U => new() { Underline = true },
        Tag.Link => new() { Link = value.ToString() },
        _ => default,
    };

    static TextStyle Merged()
    {
        var all = default(TextStyle);
        foreach (var (_, inner) in open)
            all = new(inner.Size ?? all.Size, inner.Color ?? all.Color, inner.Underline || all.Underline, inner.Link ?? all.Link);
        return all;
    }
}
