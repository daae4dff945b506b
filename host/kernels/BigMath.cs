using System.Runtime.CompilerServices;

namespace Tavoro;

/// <summary>
/// The arithmetic on a mantissa and an exponent of ten that the big numbers of the host and of the game logic have in common.
/// Nothing here normalizes: each of the two has a normal form of its own.
/// </summary>
public static class BigMath
{
    /// <summary>An addend that lies this many decades or more below the other is dropped.</summary>
    public const int DroppedDecades = 6;

    const int LowestDecade = -45;
    const int HighestDecade = 38;
    const int HighestDoubleDecade = 308;
    const int HighestIntDecade = 9;

    // A plain number keeps five digits from the first of these decades up to, not including, the second.
    const int FirstCutDecade = 5;
    const int FirstUncutDecade = 15;

    static readonly float[] PowersOfTen =
        [.. Enumerable.Range(LowestDecade, HighestDecade - LowestDecade + 1).Select(decade => (float)Math.Pow(10, decade))];

    /// <summary>Ten to a power that a float can hold.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float PowerOfTen(int decade) => PowersOfTen[decade - LowestDecade];

    /// <summary>The exponent of the highest power of ten that is not above a positive, finite number.</summary>
    public static int Decade(float size)
    {
        var decade = 0;
        while (decade < HighestDecade && size >= PowerOfTen(decade + 1)) decade++;
        while (size < PowerOfTen(decade)) decade--;
        return decade;
    }

    /// <summary>Whether a factor makes a product zero, which an infinite one does too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool Annuls(float factor) => factor == 0 || float.IsInfinity(factor);

    /// <summary>Whether the first number is the greater; right only between normalized ones.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool IsGreater(float key, int jingDu, float otherKey, int otherJingDu) =>
        jingDu != otherJingDu && key * otherKey > 0 ? jingDu > otherJingDu == key > 0 : key > otherKey;

    /// <summary>A whole power by repeated squaring; a negative count gives the number back as it is.</summary>
    public static T Pow<T>(T number, int count, T one) where T : IMultiplyOperators<T, T, T>
    {
        if (count < 0) return number;

        var result = one;
        for (; count > 0; count >>= 1)
        {
            if (int.IsOddInteger(count)) result *= number;
            number *= number;
        }

        return result;
    }

    /// <summary>Raises mantissa and exponent apart, in single precision; by logarithms where a float cannot hold the mantissa.</summary>
    public static (float Key, int JingDu) Pow(float key, int jingDu, float power)
    {
        var decades = jingDu * power;
        var whole = (int)MathF.Floor(decades);
        var mantissa = (float)Math.Pow(key, power) * (float)Math.Pow(10, decades - whole);
        return key > 0 && !float.IsNormal(mantissa) ? FromLog((Math.Log10(key) + jingDu) * power) : (mantissa, whole);
    }

    /// <summary>The logarithm to base ten, in single precision.</summary>
    public static float Log10(float key, int jingDu = 0) => (float)Math.Log10(key) + jingDu;

    /// <summary>Splits a plain number: from 1e5 to below 1e15 cut to five digits, below 1 with a mantissa in (0.1, 1].</summary>
    public static (float Key, int JingDu) Split(double value)
    {
        if (value == 0) return (0, 0);
        if (!double.IsFinite(value)) return ((float)value, 0);

        var size = Math.Abs(value);
        var (key, jingDu) = size < PowerOfTen(FirstCutDecade) ? SplitSmall(size) : SplitByDigits(size);
        return (value < 0 ? -key : key, jingDu);
    }

    /// <summary>The plain value, whatever its range.</summary>
    public static double ToDouble(float key, int jingDu) => key * Math.Pow(10, jingDu);

    /// <summary>The plain value, or the largest double where the exponent is too high for one.</summary>
    public static double ToCappedDouble(float key, int jingDu) => jingDu < HighestDoubleDecade ? ToDouble(key, jingDu) : double.MaxValue;

    /// <summary>The nearest int, ties to even; from 1e9 on an error line and the largest int.</summary>
    public static int CastToInt(float key, int jingDu) =>
        Fits(key, jingDu, HighestIntDecade, "int") ? (int)Math.Round(ToDouble(key, jingDu)) : int.MaxValue;

    /// <summary>The nearest float; from 1e38 on an error line and the largest float.</summary>
    public static float CastToFloat(float key, int jingDu) =>
        Fits(key, jingDu, HighestDecade, "float") ? (float)ToDouble(key, jingDu) : float.MaxValue;

    /// <summary>The plain value; from 1e308 on an error line and the largest double.</summary>
    public static double CastToDouble(float key, int jingDu) =>
        Fits(key, jingDu, HighestDoubleDecade, "double") ? ToDouble(key, jingDu) : double.MaxValue;

    static bool Fits(float key, int jingDu, int limit, string type)
    {
        if (jingDu < limit) return true;

        GMDebug.Error($"{BigText.Save(key, jingDu)}精度超过{type}上限!");
        return false;
    }

    static (float Key, int JingDu) FromLog(double log) => ((float)Math.Pow(10, log - Math.Floor(log)), (int)Math.Floor(log));

    static (float Key, int JingDu) SplitSmall(double size)
    {
        if (!float.IsNormal((float)size)) return SplitByDigits(size);

        var decade = (int)Math.Log10(size);
        return ((float)size / PowerOfTen(decade), decade);
    }

    // The exponent comes from the digits too: the logarithm of 999999999999999 rounds up to 15.
    static (float Key, int JingDu) SplitByDigits(double size)
    {
        Span<char> buffer = stackalloc char[32];
        size.TryFormat(buffer, out var length, "E14");
        var text = buffer[..length];
        var letter = text.IndexOf('E');
        var decade = int.Parse(text[(letter + 1)..]);
        var kept = decade is >= FirstCutDecade and < FirstUncutDecade ? "0.0000".Length : letter;
        return (float.Parse(text[..kept]), decade);
    }
}
