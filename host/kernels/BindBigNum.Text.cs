namespace Tavoro;

public partial struct BindBigNum
{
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
}
