namespace Tavoro.Driver;

/// <summary>Reads the words of a script's line, and says what is wrong with one that does not fit.</summary>
static class ScriptWords
{
    /// <summary>Asked for a far larger window, the window system ends the process without a word about the script.</summary>
    const int LongestSide = 8192;

    public static float Number(string word) =>
        float.TryParse(word, out var number) && float.IsFinite(number) ? number : throw new ScriptException($"'{word}' is no number");

    public static float Amount(string word) =>
        Number(word) is >= 0 and var amount ? amount : throw new ScriptException($"'{word}' is negative");

    public static int Count(string word) =>
        int.TryParse(word, out var count) && count > 0 ? count : throw new ScriptException($"'{word}' is no whole number above 0");

    public static int Side(string word) =>
        Count(word) <= LongestSide ? Count(word) : throw new ScriptException($"no window has {word} pixels");

    public static Vector2 Point(string x, string y) => new(Number(x), Number(y));

    public static Vector2 OnCanvas(string x, string y) =>
        Canvas.Screen.Contains(Point(x, y)) ? Point(x, y) : throw new ScriptException($"{x} {y} lies outside the canvas");

    public static T Named<T>(string word) where T : struct, Enum =>
        Enum.TryParse(word, ignoreCase: true, out T value) && Enum.IsDefined(value) && !value.Equals(default(T))
            ? value
            : throw new ScriptException($"'{word}' is no {typeof(T).Name}");
}
