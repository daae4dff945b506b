namespace Tavoro;

/// <summary>Keeps an array in one preference. The defaults apply only to a key that was never written.</summary>
public static class PlayerPrefsExtension
{
    const char NumberSeparator = '|';
    const char LineFeed = '\n';

    /// <summary>Stores the numbers; false when there are none, which is stored too.</summary>
    public static bool SetIntArray(string key, int[] intArray)
    {
        Stage.Preferences[key] = string.Join(NumberSeparator, intArray);
        return intArray.Length > 0;
    }

    public static int[] GetIntArray(string key, int defaultValue = 0, int defaultSize = 0) =>
        Stored<int>(key, NumberSeparator) ?? [.. Enumerable.Repeat(defaultValue, defaultSize)];

    public static int[] GetIntArrayDefaultInts(string key, int[] defaultValue, int defaultSize) =>
        Stored<int>(key, NumberSeparator) ?? defaultValue[..defaultSize];

    /// <summary>Stores the texts; false when there are none, which leaves the earlier value in place.</summary>
    public static bool SetStringArray(string key, char separator, string[] stringArray)
    {
        if (stringArray.Length == 0) return false;

        Stage.Preferences[key] = string.Join(separator, stringArray);
        return true;
    }

    /// <inheritdoc cref="SetStringArray(string, char, string[])"/>
    public static bool SetStringArray(string key, string[] stringArray) => SetStringArray(key, LineFeed, stringArray);

    public static string[] GetStringArray(string key, char separator, string defaultValue = "", int defaultSize = 0) =>
        Stored<string>(key, separator) ?? [.. Enumerable.Repeat(defaultValue, defaultSize)];

    public static string[] GetStringArray(string key, string defaultValue = "", int defaultSize = 0) =>
        GetStringArray(key, LineFeed, defaultValue, defaultSize);

    static T[]? Stored<T>(string key, char separator) where T : IParsable<T> =>
        Stage.Preferences[key] is { } text ? StringUtils.GetArray<T>(text, separator) ?? [] : null;
}
