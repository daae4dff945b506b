using System.Text.RegularExpressions;

namespace Tavoro;

public static partial class Util
{
    /// <summary>By their values; the last is another 2.</summary>
    const string Digits = "零一二三四五六七八九两";

    const string Numerals = $"{Digits}十百千万亿";
    const int Wan = 10_000, Yi = 100_000_000;

    // A numeral before one of the four other letters is a part of a word.
    [GeneratedRegex($"(?<![{Numerals}])[{Numerals}]+(?![会下定阵{Numerals}])")]
    private static partial Regex FreeNumeral { get; }

    /// <summary>A number from ten thousand on in 万, 亿 or 万亿, with its decimals cut off after so many.</summary>
    public static string FomatStringNum(long num, int count_after_point)
    {
        if (num < Wan) return $"{num}";

        var (size, unit) = num switch { < Yi => (Wan, "万"), < (long)Wan * Yi => (Yi, "亿"), _ => ((float)Wan * Yi, "万亿") };
        var pieces = $"{num / size:G7}".Split('.');
        return pieces is [var whole, var decimals] && count_after_point > 0
            ? $"{whole}.{decimals[..Math.Min(decimals.Length, count_after_point)]}{unit}"
            : pieces[0] + unit;
    }

    /// <summary>With commas between groups of three digits.</summary>
    public static string GetNumberString(long num) => $"{num:N0}";

    /// <summary>The Chinese digit for 0 to 9; empty for any other number.</summary>
    public static string ToBigNum(int num) => num is >= 0 and <= 9 ? $"{Digits[num]}" : "";

    /// <summary>The value of plain digits or of Chinese numerals; 0 for anything else.</summary>
    /// <exception cref="OverflowException">It has more than 32 bits.</exception>
    public static int ConvertToInt(string? value)
    {
        if (string.IsNullOrEmpty(value)) return 0;
        if (value.All(char.IsAsciiDigit)) return int.Parse(value);
        return value.All(Numerals.Contains) ? ReadNumerals(value) : 0;
    }

    /// <summary>Writes every Chinese numeral that stands by itself in plain digits.</summary>
    public static string ReplaceBigNums(string? value) => FreeNumeral.Replace(value ?? "", numeral => $"{ConvertToInt(numeral.Value)}");

    static int ReadNumerals(string numerals)
    {
        var (total, pending) = (0, 0);
        foreach (var numeral in numerals)
        {
            var digit = Digits.IndexOf(numeral);
            if (digit >= 0 && pending != 0) return 0;

            total = checked(numeral switch
            {
                '十' => total + 10 * Math.Max(1, pending),
                '百' => total + 100 * pending,
                '千' => total + 1000 * pending,
                '万' => total - total % Yi + (total % Yi + pending) * Wan,
                '亿' => (total + pending) * Yi,
                _ => total,
            });
            pending = numeral == '两' ? 2 : Math.Max(0, digit);
        }
        return checked(total + pending);
    }
}
