using System.Text;

namespace Tavoro.Hotfix;

public partial struct BigNum
{
    const int FirstUnitDecade = 4;
    const int Alphabet = 26;
    const int PrefixBase = 53;

    /// <summary>Whether numbers from 1e15 on show an exponent, not letters.</summary>
    public static bool ShowsExponent { get; set; } = true;

    /// <summary>Reads a text as <see cref="TryParse"/> does; a bad one gives zero and a warning.</summary>
    public BigNum(string? num)
    {
        if (string.IsNullOrEmpty(num)) GMDebug.LogWarning("num is null or empty");
        else if (!TryParse(num, out this)) BigText.WarnInvalid(num);
    }

    public static BigNum Parse(string? s) => new(s);

    /// <summary>Reads 1.5e20 and 1.5E+20 as they stand, without normalizing, and converts a plain number.</summary>
    public static bool TryParse(string? text, out BigNum value)
    {
        if (!BigText.TryRead(text, out value.Key, out value.JingDu)) return false;

        if (!BigText.HasExponent(text)) value.Normalize();
        return true;
    }

    /// <summary>The plain value of a table cell, which should state its exponent.</summary>
    public static double ToDouble(string num)
    {
        BigText.ExpectScientific(num);
        return ToDouble(new BigNum(num));
    }

    /// <summary>A positive number with two decimals and an exponent, such as 1.23e4.</summary>
    public static string ConvertDoubleNumToString(double num)
    {
        var decade = num > 0 ? (int)Math.Log10(num) : 0;
        return $"{num / Math.Pow(10, decade):f2}e{decade}";
    }

    /// <summary>The display text of a quantity that is no currency.</summary>
    public static string ConvertNum(BigNum num) => num.Show(isCurrency: false);

    /// <summary>The text in which the value is saved and sent, with seven digits.</summary>
    public readonly string SaveString() => BigText.Save(Key, JingDu);

    public override readonly string ToString() => SaveString();

    /// <summary>A copy whose mantissa is cut, not rounded, to two decimals.</summary>
    public readonly BigNum ConvertBlockValue()
    {
        var digits = BigText.Save(Key, 0);
        var kept = digits is [_, '.', _, _, ..] ? digits[.."0.00".Length] : digits;
        return new(float.Parse(kept), Clone().JingDu);
    }

    /// <summary>
    /// The text that the player reads: in full below 10,000 (whole for a currency), then with K, M, B and T,
    /// and from 1e15 on with an exponent or with letters, as the player has chosen.
    /// </summary>
    public readonly string Show(bool isCurrency = false)
    {
        if (this == zero) return "0";

        var (key, jingDu) = RoundsUpToTen(isCurrency) ? (1, JingDu + 1) : (Key, JingDu);
        return jingDu switch
        {
            < FirstUnitDecade => BigText.InFull(key, jingDu, isCurrency),
            < BigText.FirstLetterDecade => BigText.WithUnit(key, jingDu),
            _ when ShowsExponent => BigText.Scientific(key, jingDu),
            _ => $"{BigMath.ToDouble(key, jingDu % 3):.#}{LetterUnit(jingDu)}",
        };
    }

    readonly bool RoundsUpToTen(bool isCurrency)
    {
        var shownPlaces = JingDu switch
        {
            < FirstUnitDecade => isCurrency ? JingDu : JingDu + 2,
            < BigText.FirstLetterDecade => JingDu % 3 + 2,
            _ => ShowsExponent ? 2 : JingDu % 3 + 1,
        };
        return Math.Round(BigMath.ToDouble(Key, shownPlaces)) == Math.Pow(10, shownPlaces + 1);
    }

    // aa to az, ba to Zz, up to ZZ; then the same pairs behind as many prefix letters as it takes.
    static string LetterUnit(int jingDu)
    {
        var unit = new StringBuilder();
        var index = (jingDu - BigText.FirstLetterDecade) / 3;
        if (index > BigText.LetterPairs) index = AppendPrefix(unit, index);

        var (first, second) = index switch
        {
            < Alphabet => (0, unit.Length == 0 ? index : index - 1),
            < Alphabet * Alphabet * 2 => Math.DivRem(index, Alphabet),
            _ => (BigText.Letters.Length - 1, index - BigText.LetterPairs + BigText.Letters.Length - 1),
        };
        return unit.Append(BigText.Letters[first]).Append(BigText.Letters[second]).ToString();
    }

    // Returns what is left of the index: 1 to LetterPairs.
    static int AppendPrefix(StringBuilder unit, int index)
    {
        var place = BigText.LetterPairs;
        while (index > (long)place * PrefixBase) place *= PrefixBase;

        for (; place >= BigText.LetterPairs; place /= PrefixBase)
        {
            var digit = (index - 1) / place;
            unit.Append(BigText.Letters[Math.Max(digit - 1, 0)]);
            index -= digit * place;
        }

        return index;
    }
}
