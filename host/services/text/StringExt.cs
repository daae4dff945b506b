using System.Diagnostics.CodeAnalysis;

namespace Tavoro;

/// <summary>Small questions about a text.</summary>
public static class StringExt
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? target) => string.IsNullOrEmpty(target);

    public static string RemoveWhitespace(this string target) => string.Concat(target.Where(letter => !char.IsWhiteSpace(letter)));

    /// <summary>Every index at which <paramref name="value"/> occurs, ascending.</summary>
    public static int[] AllIndexOf(this string target, char value) =>
        [.. Enumerable.Range(0, target.Length).Where(index => target[index] == value)];
}
