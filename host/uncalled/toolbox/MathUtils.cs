namespace Tavoro;

/// <summary>Plain numbers with a letter for each step of a thousand: K, M, B and so on, then aa, ab. The battle has its own.</summary>
public static class MathUtils
{
    const string Units = "KMBTPEZYS";
    const int GroupLength = 3, Letters = 26;

    /// <summary>From <paramref name="iMin"/> to below <paramref name="iMax"/>.</summary>
    public static int GetRandNumber(int iMin, int iMax) => Stage.Dice.Next(iMin, iMax);

    /// <summary>The first one or two groups of three digits, with <paramref name="mark"/> between, and a unit for the rest.</summary>
    public static string GetFormattedData(string value, int digit, char mark)
    {
        if (value.Length <= GroupLength) return value;
        if (value.Contains("e+", StringComparison.OrdinalIgnoreCase)) value = ScientificNotation(double.Parse(value));

        var (groups, first) = ((value.Length + GroupLength - 1) / GroupLength, (value.Length - 1) % GroupLength + 1);
        var unit = digit < groups ? UnitOf(groups - digit - 1) : "";
        return digit == 1 || groups == 1 ? value[..first] + unit : $"{value[..first]}{mark}{value.AsSpan(first, GroupLength)}{unit}";
    }

    /// <inheritdoc cref="GetFormattedData(string, int, char)"/>
    public static string GetFormattedData(double value, int digit, char mark) => GetFormattedData(ScientificNotation(value), digit, mark);

    /// <summary>The whole part of a number in plain digits, however large.</summary>
    public static string ScientificNotation(double value) => ScientificNotationByString($"{Math.Truncate(value):G15}");

    /// <summary>The whole part of a text such as 1.5E+20 in plain digits.</summary>
    public static string ScientificNotationByString(string value)
    {
        var halves = value.Split('E', 'e');
        var (mantissa, exponent) = (halves[0].Split('.'), halves is [_, var power] ? Math.Max(0, int.Parse(power)) : 0);
        return mantissa[0] + (mantissa.ElementAtOrDefault(1) ?? "").PadRight(exponent, '0')[..exponent];
    }

    /// <summary>The number in a text that may end with a unit's letter; not a number when it is none.</summary>
    public static double ScientificNotation(string value)
    {
        if (double.TryParse(value, out var plain)) return plain;

        var unit = value is [.., var last] ? Units.IndexOf(last) : -1;
        return unit >= 0 && double.TryParse(value[..^1], out var count) ? count * Thousands(unit + 1) : double.NaN;
    }

    /// <exception cref="FormatException">The text is no number, with or without a unit's letter.</exception>
    public static double UnitToDouble(string valueStr) =>
        ScientificNotation(valueStr) is var number and not double.NaN ? number : throw new FormatException($"'{valueStr}' is no number");

    /// <summary>In its unit, with 1 to 3 decimals unless it is whole; with any other count of them it stays as it is.</summary>
    public static string DoubleToUnit(float value, int digit = 1)
    {
        var steps = Math.Max(0, int.Parse($"{value:E6}".Split('E')[1])) / GroupLength;
        var (scaled, unit) = (value / Thousands(steps), steps == 0 ? "" : UnitOf(steps - 1));
        if (float.IsInteger(scaled)) return $"{scaled:G7}{unit}";
        return digit is >= 1 and <= 3 ? scaled.ToString($"F{digit}") + unit : $"{value:G7}";
    }

    /// <inheritdoc cref="DoubleToUnit"/>
    public static string StringToUnit(string value, int digit = 1) => DoubleToUnit(float.Parse(value), digit);

    public static int GetMaxValue(IReadOnlyList<int> a) => a.Max();

    public static int GetMinValue(IReadOnlyList<int> a, int defaultMinValue) => a.DefaultIfEmpty(defaultMinValue).Min();

    public static double CentToDollar(long cent) => cent * 0.01;

    /// <summary>Without zeros at the end: 150 is "1.5".</summary>
    public static string CentToDollarString(long cent) => $"{cent / 100m:0.##}";

    static float Thousands(int steps) => MathF.Pow(10, GroupLength * steps);

    static string UnitOf(int index) => index < Units.Length
        ? $"{Units[index]}"
        : $"{(char)('a' + (index - Units.Length) / Letters)}{(char)('a' + (index - Units.Length) % Letters)}";
}
