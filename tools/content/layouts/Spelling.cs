namespace Tavoro.Content;

/// <summary>Guesses what a mistyped name was meant to be.</summary>
static class Spelling
{
    /// <summary>"; did you mean 'x'?", or nothing when no known word is near.</summary>
    public static string Suggestion(string word, IEnumerable<string> known)
    {
        var best = known.MinBy(other => Distance(other, word));
        return best != null && Distance(best, word) <= Math.Max(2, word.Length / 3) ? $"; did you mean '{best}'?" : "";
    }

    static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        foreach (var letter in a)
        {
            for (int j = 1, diagonal = row[0]++; j <= b.Length; j++)
            {
                var replaced = diagonal + (char.ToLowerInvariant(letter) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(Math.Min(row[j], row[j - 1]) + 1, replaced);
            }
        }
        return row[^1];
    }
}
