namespace Tavoro;

public partial struct BindBigNum
{
    const string NotationSetting = "ScientificNotation";
    const int FirstUnitDecade = 3;
    const int Alphabet = 26;

    /// <summary>Reads 1.5e20, 1.5E+20 or a plain number; a bad text gives zero and a log line.</summary>
    public BindBigNum(string? num)
    {
        if (string.IsNullOrEmpty(num)) GMDebug.Error("Num is null or empty");
        else if (!BigText.TryRead(num, out Key, out JingDu)) BigText.WarnInvalid(num);
    }

    public static BindBigNum Parse(string? s) => new(s);

    /// <summary>The plain value of a table cell, which should state its exponent.</summary>
    public static double ToDouble(string num)
    {
        BigText.ExpectScientific(num);
        var value = new BindBigNum(num);
        return BigMath.ToDouble(value.Key, value.JingDu);
    }

    /// <summary>The text in which the value goes to the game logic, with seven digits.</summary>
    public readonly string SaveString() => BigText.Save(Key, JingDu);

    public override readonly string ToString() => SaveString();

    /// <summary>
    /// The text that the player reads: in full below 1,000 (whole for a currency), then with K, M, B and T, and from 1e15 on
    /// with an exponent or with letters, as the local setting says. Articles are shown like everything else.
    /// </summary>
    public readonly string Show(bool isCurrency = false, bool isArticle = false) => JingDu switch
    {
        < FirstUnitDecade => BigText.InFull(Key, JingDu, isCurrency),
        < BigText.FirstLetterDecade => BigText.WithUnit(Key, JingDu),
        _ when GameEntryBase.Setting.GetBool(NotationSetting, true) => BigText.Scientific(Key, JingDu),
        _ => $"{BigMath.ToDouble(Key, JingDu % 3):.##}{LetterUnit(JingDu)}",
    };

    // aa to az, ba to Zz, ZA to ZZ; then the same pairs behind one prefix letter, which stops at Z.
    static string LetterUnit(int jingDu)
    {
        const string letters = BigText.Letters;
        var (round, index) = Math.DivRem((jingDu - BigText.FirstLetterDecade) / 3, BigText.LetterPairs);
        var (first, second) = Math.DivRem(index, Alphabet);
        var pair = first < letters.Length ? $"{letters[first]}{letters[second]}" : $"Z{letters[Alphabet + second]}";
        return round == 0 ? pair : letters[Math.Min(round, letters.Length) - 1] + pair;
    }
}
