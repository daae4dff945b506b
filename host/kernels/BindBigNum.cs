namespace Tavoro;

/// <summary>
/// The big number in which the host's formulas compute; it reaches the game logic as save text. Its normal form is looser than
/// that of the game logic's number: a mantissa of exactly 10 stays, and one below 1 never drives the exponent below 0.
/// </summary>
public partial struct BindBigNum : IEquatable<BindBigNum>, IMultiplyOperators<BindBigNum, BindBigNum, BindBigNum>
{
    public static readonly BindBigNum zero;
    public static readonly BindBigNum one = new(1, 0);

    /// <summary>The mantissa.</summary>
    public float Key;

    /// <summary>The exponent of ten.</summary>
    public int JingDu;

    /// <summary>Stores both as they are.</summary>
    public BindBigNum(float key, int jingDu) => (Key, JingDu) = (key, jingDu);

    public BindBigNum(BindBigNum num) => this = num;

    public static BindBigNum Zero() => zero;

    public static BindBigNum One() => one;

    /// <summary>Brings the value into normal form; a mantissa that is not finite stays as it is.</summary>
    public void Normalize() => this = Normalized(Key, JingDu);

    /// <summary>The sum; an addend six decades or more below the other is dropped.</summary>
    public static BindBigNum operator +(BindBigNum a, BindBigNum b) => (b.JingDu - a.JingDu) switch
    {
        <= -BigMath.DroppedDecades => a,
        >= BigMath.DroppedDecades => b,
        var gap => Normalized(a.Key + b.Key * BigMath.PowerOfTen(gap), a.JingDu),
    };

    public static BindBigNum operator -(BindBigNum a, BindBigNum b) => a + -b;

    public static BindBigNum operator -(BindBigNum a) => new(-a.Key, a.JingDu);

    public static BindBigNum operator *(BindBigNum a, BindBigNum b) =>
        BigMath.Annuls(a.Key) || BigMath.Annuls(b.Key) ? zero : Normalized(a.Key * b.Key, a.JingDu + b.JingDu);

    /// <summary>The product with all digits of the factor, where a conversion might keep only five.</summary>
    public static BindBigNum operator *(BindBigNum a, float factor) => a * new BindBigNum(factor, 0);

    /// <summary>The quotient; zero, with an error line, for a divisor of zero.</summary>
    public static BindBigNum operator /(BindBigNum a, BindBigNum b)
    {
        if (a.Key == 0) return zero;
        return b.Key == 0 ? DividedByZero(a, b) : Normalized(a.Key / b.Key, a.JingDu - b.JingDu);
    }

    public static bool operator ==(BindBigNum a, BindBigNum b) => a.Key == b.Key && a.JingDu == b.JingDu;

    public static bool operator !=(BindBigNum a, BindBigNum b) => !(a == b);

    public static bool operator >(BindBigNum a, BindBigNum b) => BigMath.IsGreater(a.Key, a.JingDu, b.Key, b.JingDu);

    public static bool operator <(BindBigNum a, BindBigNum b) => a != b && !(a > b);

    public static bool operator >=(BindBigNum a, BindBigNum b) => a == b || a > b;

    public static bool operator <=(BindBigNum a, BindBigNum b) => !(a > b);

    public static implicit operator BindBigNum(int value) => ConvertNumToBigNum(value);

    public static implicit operator BindBigNum(float value) => ConvertNumToBigNum(value);

    public static implicit operator BindBigNum(double value) => ConvertNumToBigNum(value);

    public static explicit operator int(BindBigNum num) => BigMath.CastToInt(BigText.AsSaved(num.Key), num.JingDu);

    public static explicit operator float(BindBigNum num) => BigMath.CastToFloat(BigText.AsSaved(num.Key), num.JingDu);

    public static explicit operator double(BindBigNum num) => BigMath.CastToDouble(BigText.AsSaved(num.Key), num.JingDu);

    /// <summary>Converts a plain number without normalizing; from 1e5 to below 1e15 only its first five digits are kept.</summary>
    public static BindBigNum ConvertNumToBigNum(double value)
    {
        var (key, jingDu) = BigMath.Split(value);
        return new(key, jingDu);
    }

    /// <summary>The plain value of the seven digits that are saved, with no check of its range.</summary>
    public static double ToDouble(BindBigNum num) => BigMath.ToDouble(BigText.AsSaved(num.Key), num.JingDu);

    /// <summary>The plain value, silently capped at the largest double.</summary>
    public static double Parse(BindBigNum a) => BigMath.ToCappedDouble(a.Key, a.JingDu);

    public static BindBigNum Max(BindBigNum a, BindBigNum b) => a > b ? a : b;

    /// <summary>The power by repeated squaring; a negative count gives the number back as it is.</summary>
    public static BindBigNum Pow(BindBigNum num, int count) => BigMath.Pow(num, count, one);

    public static BindBigNum Pow(BindBigNum num, float p)
    {
        var (key, jingDu) = BigMath.Pow(num.Key, num.JingDu, p);
        return Normalized(key, jingDu);
    }

    /// <summary>The logarithm to base <paramref name="p"/>.</summary>
    public static float Log(BindBigNum num, float p) => BigMath.Log10(num.Key, num.JingDu) / BigMath.Log10(p);

    /// <summary>The logarithm to base <paramref name="p"/>.</summary>
    public static float Log(BindBigNum num, BindBigNum p) => BigMath.Log10(num.Key, num.JingDu) / BigMath.Log10(p.Key, p.JingDu);

    public readonly bool Equals(BindBigNum other) => this == other;

    public override readonly bool Equals(object? obj) => obj is BindBigNum other && this == other;

    public override readonly int GetHashCode() => Key.GetHashCode() ^ (JingDu << 2);

    // A decade at a time: each step rounds, and the last digit of every formula depends on it.
    static BindBigNum Normalized(float key, int jingDu)
    {
        if (key == 0) return new(0, Math.Min(jingDu, 0));

        for (; MathF.Abs(key) is > 10 and < float.PositiveInfinity; jingDu++) key /= 10;
        for (; MathF.Abs(key) < 1 && jingDu > 0; jingDu--) key *= 10;
        return new(key, jingDu);
    }

    static BindBigNum DividedByZero(BindBigNum a, BindBigNum b)
    {
        GMDebug.Error($"{a} / {b} 分母为零");
        return zero;
    }
}
