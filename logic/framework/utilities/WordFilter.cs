namespace Tavoro.Hotfix;

/// <summary>
/// Finds the blocked words of the table BlockInfo in what players write, in any letter case and with other characters slipped in.
/// The server makes one over its own tables.
/// </summary>
public sealed class WordFilter(ITableSource tables) : ServiceInstance<WordFilter>
{
    const char Mask = '*';

    public WordFilter() : this(HotfixGameEntry.DataTable)
    {
    }

    /// <summary>Whether the text holds a blocked word.</summary>
    public bool Filter(string content) => Filter(content, out _, checkOnly: true);

    /// <summary>Whether the text holds a blocked word; in the result each is masked from its first letter to its last.</summary>
    /// <param name="content">The text to examine.</param>
    /// <param name="result">The masked text.</param>
    /// <param name="filterDeep">How many other characters may lie between two letters of a word.</param>
    /// <param name="checkOnly">Stops at the first word and masks nothing.</param>
    /// <param name="trim">Takes the white space off both ends first.</param>
    /// <param name="mask">What each masked character becomes.</param>
    public bool Filter(string content, out string result, int filterDeep = 1, bool checkOnly = false, bool trim = false, char mask = Mask)
    {
        result = trim ? content.Trim() : content;
        var found = false;
        foreach (var row in tables.All<GMBlockInfo>())
        {
            // Without the mask in it, a word cannot be found again in its own masked span.
            var word = row.Content.Replace($"{mask}", "");
            while (Find(result, word, filterDeep) is var (start, end))
            {
                GMDebug.Log($"存在敏感字:{row.Content}");
                if (checkOnly) return true;

                result = result[..start] + new string(mask, end - start) + result[end..];
                found = true;
            }
        }

        return found;
    }

    // Every place of the first letter is a possible start, or an earlier one would hide the word.
    static (int Start, int End)? Find(string text, string word, int gap)
    {
        if (word.Length == 0) return null;

        for (var start = 0; start < text.Length; start++)
        {
            if (Same(text[start], word[0]) && EndOfRest(text, start + 1, word.AsSpan(1), gap) is { } end) return (start, end);
        }

        return null;
    }

    static int? EndOfRest(string text, int from, ReadOnlySpan<char> rest, int gap)
    {
        if (rest.IsEmpty) return from;

        for (var at = from; at <= from + gap && at < text.Length; at++)
        {
            if (Same(text[at], rest[0]) && EndOfRest(text, at + 1, rest[1..], gap) is { } end) return end;
        }

        return null;
    }

    static bool Same(char a, char b) => char.ToUpperInvariant(a) == char.ToUpperInvariant(b);
}
