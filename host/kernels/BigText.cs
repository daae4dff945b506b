using System.Globalization;

namespace Tavoro;

/// <summary>The texts that the big numbers of the host and of the game logic have in common.</summary>
public static class BigText
{
    /// <summary>The letters of which the units from <see cref="FirstLetterDecade"/> on are made.</summary>
    public const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>The first exponent beyond the units K, M, B and T.</summary>
    public const int FirstLetterDecade = 15;

    /// <summary>How many units of two letters there are before a prefix is needed.</summary>
    public const int LetterPairs = 1378;

    const string Units = "KMBT";
    const string SavedDigits = "G7";

    /// <summary>The text in which a number is saved and sent, such as 1.234568e8: seven digits, and no exponent where it is 0.</summary>
    public static string Save(float key, int jingDu)
    {
        var mantissa = key == 0 ? "0" : key.ToString(SavedDigits, CultureInfo.InvariantCulture);
        return jingDu == 0 ? mantissa : $"{mantissa}e{jingDu}";
    }

    /// <summary>A mantissa as it comes back from its save text.</summary>
    public static float AsSaved(float key)
    {
        Span<char> text = stackalloc char[16];
        key.TryFormat(text, out var length, SavedDigits, CultureInfo.InvariantCulture);
        return float.Parse(text[..length], CultureInfo.InvariantCulture);
    }

    /// <summary>Whether a text states its exponent, as 1.5e20 and 1.5E+20 do.</summary>
    public static bool HasExponent(ReadOnlySpan<char> text) => text.ContainsAny('+', 'e');

    /// <summary>Reads a text with an exponent as it stands, and splits a plain one; false and zeros for no finite number.</summary>
    public static bool TryRead(ReadOnlySpan<char> text, out float key, out int jingDu)
    {
        if ((HasExponent(text) ? TryReadParts(text, out key, out jingDu) : TryReadPlain(text, out key, out jingDu)) && float.IsFinite(key))
        {
            return true;
        }

        key = 0;
        jingDu = 0;
        return false;
    }

    /// <summary>Reports a text that <see cref="TryRead"/> has refused.</summary>
    public static void WarnInvalid(string text) => GMDebug.LogWarning($"Invalid number:{text}");

    /// <summary>Reports a table cell that should have stated its exponent and does not.</summary>
    public static void ExpectScientific(string text)
    {
        if (!text.Contains("E+") && !text.Contains('e')) GMDebug.LogError("表中数据必须使用科学记数格式");
    }

    /// <summary>A number written out: whole for a currency, else with up to two decimals.</summary>
    public static string InFull(float key, int jingDu, bool isCurrency)
    {
        var text = BigMath.ToDouble(key, jingDu).ToString(isCurrency ? "0" : "0.##", CultureInfo.InvariantCulture);
        return text == "-0" ? "0" : text;
    }

    /// <summary>A number from 1e3 to below 1e15 in thousands, millions, billions or trillions, such as 12.35K.</summary>
    public static string WithUnit(float key, int jingDu) => $"{BigMath.ToDouble(key, jingDu % 3):0.##}{Units[jingDu / 3 - 1]}";

    /// <summary>A number such as 1.23e16.</summary>
    public static string Scientific(float key, int jingDu) => $"{key:0.##}e{jingDu}";

    static bool TryReadParts(ReadOnlySpan<char> text, out float key, out int jingDu)
    {
        key = 0;
        jingDu = 0;
        var plus = text.LastIndexOf('+');
        var mark = plus >= 0 ? plus : text.LastIndexOf('e');
        var mantissaEnd = plus >= 0 ? plus - 1 : mark;
        return mantissaEnd > 0
            && float.TryParse(text[..mantissaEnd], NumberStyles.Float, CultureInfo.InvariantCulture, out key)
            && int.TryParse(text[(mark + 1)..], CultureInfo.InvariantCulture, out jingDu);
    }

    static bool TryReadPlain(ReadOnlySpan<char> text, out float key, out int jingDu)
    {
        var isNumber = double.TryParse(text, CultureInfo.InvariantCulture, out var value);
        (key, jingDu) = BigMath.Split(value);
        return isNumber;
    }
}
