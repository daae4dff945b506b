using System.Runtime.CompilerServices;

namespace Tavoro.Hotfix;

/// <summary>
/// The number of gold, damage, hit points and costs: a float mantissa times a power of ten.
/// In normal form the mantissa lies from 1 to below 10, of either sign, or mantissa and exponent are both 0.
/// </summary>
public partial struct BigNum
    : IEquatable<BigNum>, IAdditionOperators<BigNum, BigNum, BigNum>, IMultiplyOperators<BigNum, BigNum, BigNum>
{
    public static readonly BigNum zero;
    public static readonly BigNum one = new(1, 0);

    /// <summary>The mantissa.</summary>
    public float Key;

    /// <summary>The exponent of ten.</summary>
    public int JingDu;

    /// <summary>The normalized value of <paramref name="key"/> times ten to the power <paramref name="jingDu"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public BigNum(float key, int jingDu)
    {
        // Most results are off by one decade at the most.
        var size = MathF.Abs(key);
        if (size is >= 1 and < 10) (Key, JingDu) = (key, jingDu);
        else if (size is >= 10 and < 100) (Key, JingDu) = (key / 10, jingDu + 1);
        else if (size is >= 0.1f and < 1) (Key, JingDu) = (key / 0.1f, jingDu - 1);
        else this = Rescaled(key, jingDu);
    }

    /// <summary>A copy as it stands, normalized or not.</summary>
    public BigNum(BigNum num) => this = num;

    /// <summary>The mantissa; writing it does not normalize.</summary>
    public float OutKey { readonly get => Key; set => Key = value; }

    /// <summary>The exponent; writing it does not normalize.</summary>
    public int OutJingDu { readonly get => JingDu; set => JingDu = value; }

    public static BigNum Zero() => zero;

    public static BigNum One() => one;

    /// <summary>A normalized copy.</summary>
    public readonly BigNum Clone() => new(Key, JingDu);

    /// <summary>Brings the value into normal form; a mantissa that is not finite stays as it is.</summary>
    public void Normalize() => this = Clone();

    /// <summary>The sum; an addend six decades or more below the other is dropped.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static BigNum operator +(BigNum a, BigNum b) => (b.JingDu - a.JingDu) switch
    {
        <= -BigMath.DroppedDecades => a,
        >= BigMath.DroppedDecades => b,
        var gap => new(a.Key + b.Key * BigMath.PowerOfTen(gap), a.JingDu),
    };

    public static BigNum operator -(BigNum a, BigNum b) => a + -b;

    public static BigNum operator -(BigNum a) => a with { Key = -a.Key };

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static BigNum operator *(BigNum a, BigNum b) =>
        BigMath.Annuls(a.Key) || BigMath.Annuls(b.Key) ? zero : new(a.Key * b.Key, a.JingDu + b.JingDu);

    /// <summary>The product with all digits of the factor, where a conversion might keep only five.</summary>
    public static BigNum operator *(BigNum a, float factor) => a * new BigNum { Key = factor };

    /// <summary>The quotient; zero, with a warning, for a divisor of zero.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static BigNum operator /(BigNum a, BigNum b)
    {
        if (a.Key == 0) return zero;
        return b.Key == 0 ? DividedByZero(a, b) : new(a.Key / b.Key, a.JingDu - b.JingDu);
    }

    public static bool operator ==(BigNum a, BigNum b) => a.Key == b.Key && a.JingDu == b.JingDu;

    public static bool operator !=(BigNum a, BigNum b) => !(a == b);

    public static bool operator >(BigNum a, BigNum b) => BigMath.IsGreater(a.Key, a.JingDu, b.Key, b.JingDu);

    public static bool operator <(BigNum a, BigNum b) => a != b && !(a > b);

    public static bool operator >=(BigNum a, BigNum b) => a == b || a > b;

    public static bool operator <=(BigNum a, BigNum b) => !(a > b);

    public static implicit operator BigNum(int value) => ConvertNumToBigNum(value);

    public static implicit operator BigNum(float value) => ConvertNumToBigNum(value);

    public static implicit operator BigNum(double value) => ConvertNumToBigNum(value);

    public static explicit operator int(BigNum num) => BigMath.CastToInt(num.Key, num.JingDu);

    public static explicit operator float(BigNum num) => BigMath.CastToFloat(num.Key, num.JingDu);

    public static explicit operator double(BigNum num) => BigMath.CastToDouble(num.Key, num.JingDu);

    /// <summary>Converts a plain number; from 1e5 to below 1e15 only its first five digits are kept.</summary>
    public static BigNum ConvertNumToBigNum(double value)
    {
        var (key, jingDu) = BigMath.Split(value);
        return new(key, jingDu);
    }

    /// <summary>The plain value, with no check of its range.</summary>
    public static double ToDouble(BigNum num) => BigMath.ToDouble(num.Key, num.JingDu);

    /// <summary>The plain value, silently capped at the largest double.</summary>
    public static double Parse(BigNum a) => BigMath.ToCappedDouble(a.Key, a.JingDu);

    public static BigNum Max(BigNum a, BigNum b) => a > b ? a : b;

    /// <summary>The power by repeated squaring; a negative count gives the number back as it is.</summary>
    public static BigNum Pow(BigNum num, int count) => BigMath.Pow(num, count, one);

    public static BigNum Pow(BigNum num, float p)
    {
        var (key, jingDu) = BigMath.Pow(num.Key, num.JingDu, p);
        return new(key, jingDu);
    }

    /// <summary>The logarithm to base <paramref name="p"/>.</summary>
    public static float Log(BigNum num, float p) => BigMath.Log10(num.Key, num.JingDu) / BigMath.Log10(p);

    /// <summary>The logarithm to base <paramref name="p"/>.</summary>
    public static float Log(BigNum num, BigNum p) => BigMath.Log10(num.Key, num.JingDu) / BigMath.Log10(p.Key, p.JingDu);

    public readonly bool Equals(BigNum other) => this == other;

    public override readonly bool Equals(object? obj) => obj is BigNum other && this == other;

    public override readonly int GetHashCode() => Key.GetHashCode() ^ (JingDu << 2);

    [MethodImpl(MethodImplOptions.NoInlining)]
    static BigNum Rescaled(float key, int jingDu)
    {
        if (key == 0) return zero;
        if (!float.IsFinite(key)) return new() { Key = key, JingDu = jingDu };

        // The quotient may round up to 10, which the constructor carries over.
        var decade = BigMath.Decade(MathF.Abs(key));
        return new(key / BigMath.PowerOfTen(decade), jingDu + decade);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static BigNum DividedByZero(BigNum a, BigNum b)
    {
        GMDebug.LogWarning($"{a} / {b} 分母为零");
        return zero;
    }
}
