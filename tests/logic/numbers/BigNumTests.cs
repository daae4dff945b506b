/*
 * Pins down BigNum, a number held as a mantissa (Key) and a power of ten (JingDu): its arithmetic,
 * comparison, conversion, parsing, and texts for saving and display. Most expectations are
 * compared as saved text, which shows mantissa and exponent together. Bad input doesn't throw but
 * logs a line, so a LogWatch listens during each test. The style of display hangs on the static
 * UserDao.ScientificNum, which Dispose sets back to true.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class BigNumTests : IDisposable
{
    readonly LogWatch log = new();

    public void Dispose()
    {
        UserDao.ScientificNum = true;
        log.Dispose();
    }

    /// <summary>
    /// A term six decades below the other is dropped and one five below still counts: 1e20 + 3e14
    /// stays 1e20, but adding 3e15 gives 1.00003e20. Results are brought back to one leading digit:
    /// -4e-3 * 5e1 is -20e-2, hence -2e-1. Zero divided by zero is 0 and logs nothing, unlike 5000
    /// / 0 further down.
    /// </summary>
    [Theory]
    [InlineData("1e20", '+', "3e14", "1e20")]
    [InlineData("1e20", '+', "3e15", "1.00003e20")]
    [InlineData("3e15", '+', "1e20", "1.00003e20")]
    [InlineData("0", '+', "5e10", "5e10")]
    [InlineData("1e10", '+', "0", "1e10")]
    [InlineData("2e3", '-', "5e9", "-5e9")]
    [InlineData("5e3", '-', "5e3", "0")]
    [InlineData("1e3", '-', "7.5e2", "2.5e2")]
    [InlineData("9.5e4", '*', "2", "1.9e5")]
    [InlineData("5e3", '*', "0", "0")]
    [InlineData("-4e-3", '*', "5e1", "-2e-1")]
    [InlineData("1", '/', "8e3", "1.25e-4")]
    [InlineData("0", '/', "0", "0")]
    public void Arithmetic_normalizes_and_drops_what_lies_six_decades_below(string left, char sign, string right, string expected)
    {
        var (a, b) = (new BigNum(left), new BigNum(right));

        var result = sign switch { '+' => a + b, '-' => a - b, '*' => a * b, _ => a / b };

        Assert.Equal(expected, result.SaveString());
        Assert.Empty(log.Lines);
    }

    [Fact]
    public void Every_mantissa_comes_to_lie_from_one_to_below_ten()
    {
        // These decades span nearly all of float, down into its subnormal numbers.
        for (var decade = -44; decade <= 38; decade++)
        {
            var power = (float)Math.Pow(10, decade);
            // Rounding is most likely to push a mantissa to 10 or just below 1 right beside a
            // power of ten, so each power is tried with both its neighbours.
            float[] keys = [MathF.BitDecrement(power), power, MathF.BitIncrement(power)];

            // InRange includes its upper bound, so the bound is the largest float below ten.
            Assert.All(keys, key => Assert.InRange(new BigNum(key, 0).Key, 1, MathF.BitDecrement(10)));
        }
    }

    /// <summary>
    /// From 1e5 to below 1e15 the digits after the fifth are cut and not rounded: 123456789 gives
    /// 1.2345e8, where rounding would give 1.2346e8. Outside that range the text is rounded to
    /// seven digits, so 12345.67 stays 1.234567e4.
    /// </summary>
    [Theory]
    [InlineData(0.5, "5e-1")]
    [InlineData(0.05, "5e-2")]
    [InlineData(99999, "9.9999e4")]
    [InlineData(12345.67, "1.234567e4")]
    [InlineData(123456789, "1.2345e8")]
    [InlineData(-123456, "-1.2345e5")]
    [InlineData(999999999999999, "9.9999e14")]
    [InlineData(1.23456789e15, "1.234568e15")]
    [InlineData(2.5e300, "2.5e300")]
    [InlineData(2.5e-300, "2.5e-300")]
    public void A_plain_number_keeps_five_digits_from_1e5_to_1e15(double value, string expected) =>
        Assert.Equal(expected, ((BigNum)value).SaveString());

    [Fact]
    public void Powers_and_logarithms()
    {
        Assert.Equal(BigNum.one, BigNum.Pow(2, 0));
        Assert.Equal("1.024e3", BigNum.Pow(2, 10).SaveString());
        Assert.Equal("7", BigNum.Pow(7, -1).SaveString());
        // The square root of 4e10 is 2e5.
        Assert.Equal("2e5", BigNum.Pow(new BigNum(4, 10), 0.5f).SaveString());
        // The result lies far beyond the largest float, about 3.4e38, so the power can't be worked
        // out as a single float.
        Assert.Equal("1.606938e60", BigNum.Pow(2, 200f).SaveString());
        Assert.Equal(10, BigNum.Log(1024, 2f), 1e-5);
        Assert.Equal(3, BigNum.Log(new BigNum(1, 300), new BigNum(1, 100)));
        // An infinite factor leaves no usable mantissa, and the product becomes zero.
        Assert.Equal(BigNum.zero, BigNum.one * float.PositiveInfinity);
    }

    [Fact]
    public void Comparison_orders_across_signs_and_exponents()
    {
        // The list must rise strictly, as the expected outcome of each comparison is read from the
        // positions alone. It covers the cases where a larger exponent means a smaller number
        // (-1e9 < -1e6) and where a negative exponent still lies above zero (0.05).
        BigNum[] rising = [-1e9, -1e6, -1e5, -2, -0.5, 0, 0.05, 1, 9e4, 1e5, 1e9];

        foreach (var (i, a) in rising.Index())
        {
            Assert.All(rising, (b, j) => Assert.Equal((i < j, i <= j, i == j, i >= j, i > j), (a < b, a <= b, a == b, a >= b, a > b)));
        }

        Assert.True(new BigNum("1.5e2") == 150);
        // A mantissa read from text isn't normalized, nor is it by copying: 15e0 keeps 15, while
        // the number 15 is held as 1.5e1, and the two don't count as equal.
        Assert.False(new BigNum(new BigNum("15e0")) == 15);
    }

    [Fact]
    public void What_has_no_result_is_logged_and_gives_zero_or_the_maximum()
    {
        Assert.Equal(2, (int)(BigNum)2.5);
        Assert.Equal(int.MaxValue, (int)(BigNum)5e9);
        Assert.Equal(float.MaxValue, (float)(BigNum)1e40);
        Assert.Equal(double.MaxValue, (double)new BigNum(-1, 308));
        Assert.Equal(BigNum.zero, (BigNum)5000 / 0);
        Assert.Equal(BigNum.zero, new BigNum(""));
        // A plain text is still converted, but logs that scientific notation is required.
        Assert.Equal(150, BigNum.ToDouble("150"));

        // One line for each call above from the second on, in the order of the calls. The
        // conversion of 2.5 loses its fraction without a word.
        string[] expected =
        [
            "5e9精度超过int上限!", "1e40精度超过float上限!", "-1e308精度超过double上限!", "5e3 / 0 分母为零",
            "num is null or empty", "表中数据必须使用科学记数格式",
        ];
        Assert.Equal(expected.Select(line => "[Tavoro] " + line), log.Lines);
    }

    /// <summary>
    /// A mantissa written with an exponent is kept as it stands, so 15e3 stays 15 and 3. A plain
    /// number is normalized and cut to five digits, as with a double: 123456789 becomes 1.2345 and
    /// 8. An exponent may have E+ before it, even with a minus sign following.
    /// </summary>
    [Theory]
    [InlineData("1.5e20", 1.5f, 20)]
    [InlineData("1.5E+20", 1.5f, 20)]
    [InlineData("1.5E+-3", 1.5f, -3)]
    [InlineData("15e3", 15f, 3)]
    [InlineData("5e-3", 5f, -3)]
    [InlineData("150", 1.5f, 2)]
    [InlineData("123456789", 1.2345f, 8)]
    [InlineData("130000", 1.3f, 5)]
    public void A_text_is_read_in_its_three_forms(string text, float key, int jingDu) =>
        Assert.Equal(new BigNum { Key = key, JingDu = jingDu }, BigNum.Parse(text));

    /// <summary>
    /// NaN and Infinity are words that .NET's own float parsing accepts, so they need a refusal of
    /// their own. The long exponent doesn't fit an int. Each bad text gives exactly one warning.
    /// </summary>
    [Theory]
    [InlineData("abc")]
    [InlineData("+5")]
    [InlineData("1e")]
    [InlineData("1e99999999999")]
    [InlineData("NaN")]
    [InlineData("Infinitye5")]
    public void A_bad_text_reads_as_zero_with_a_warning(string text)
    {
        Assert.Equal(BigNum.zero, new BigNum(text));
        Assert.Equal(["[Tavoro] Invalid number:" + text], log.Lines);
    }

    [Fact]
    public void Saved_texts_have_seven_digits_and_block_values_are_cut()
    {
        Assert.Equal("1.234568e8", new BigNum(1.2345679f, 8).ToString());
        // Negating zero must not leave a minus sign in the saved text.
        Assert.Equal("0", (-BigNum.zero).ToString());
        Assert.Equal("1.23e4", BigNum.ConvertDoubleNumToString(12345));
        // Block values lose what follows the second decimal: 1.23956 becomes 1.23, although
        // rounding would give 1.24.
        Assert.Equal(new BigNum(1.23f, 10), new BigNum(1.23956f, 10).ConvertBlockValue());
        Assert.Equal(new BigNum(5, 3), new BigNum(5, 3).ConvertBlockValue());
    }

    /// <summary>
    /// Rounding comes before the choice of unit: 9999.996 becomes 10000.00 and so shows as 10K,
    /// while 9999.99 still fits plain. The currency form has no decimals below 1000 or so much as
    /// 1234.5, which shows as 1235, and so reaches 10K sooner. A value that rounds to zero loses
    /// its sign.
    /// </summary>
    [Theory]
    [InlineData("0", "0", "0")]
    [InlineData("5e-1", "0.5", "1")]
    [InlineData("-1e-3", "0", "0")]
    [InlineData("1.23456e2", "123.46", "123")]
    [InlineData("1.2345e3", "1234.5", "1235")]
    [InlineData("9.99999e3", "9999.99", "10K")]
    [InlineData("9.999996e3", "10K", "10K")]
    [InlineData("1.2345e4", "12.35K", "12.35K")]
    [InlineData("9.99999e5", "1M", "1M")]
    [InlineData("-9.99999e5", "-1000K", "-1000K")]
    [InlineData("1.5e9", "1.5B", "1.5B")]
    [InlineData("2.5e14", "250T", "250T")]
    [InlineData("9.99996e14", "1e15", "1e15")]
    [InlineData("1.234e16", "1.23e16", "1.23e16")]
    [InlineData("9.9999e17", "1e18", "1e18")]
    public void The_display_text_rounds_and_carries(string value, string plain, string currency) =>
        Assert.Equal((plain, currency), (new BigNum(value).Show(false), new BigNum(value).Show(true)));

    /// <summary>
    /// Units begin with aa at 1e15 and move on one letter every three decades. 1e90 lies (90 - 15)
    /// / 3 = 25 steps further, hence az, and 1e93 carries to ba. Capitals follow the small letters,
    /// so Aa comes after zz.
    /// </summary>
    [Theory]
    [InlineData("9.99996e14", "1aa")]
    [InlineData("1.234e16", "12.3aa")]
    [InlineData("9.9999e17", "1ab")]
    [InlineData("1e90", "1az")]
    [InlineData("1e93", "1ba")]
    [InlineData("1e2040", "1zz")]
    [InlineData("1e2043", "1Aa")]
    [InlineData("1e4068", "1Zz")]
    [InlineData("1e4071", "1Zz")]
    [InlineData("1e4151", "100ZZ")]
    [InlineData("1e4152", "1aaa")]
    [InlineData("1e4155", "1aab")]
    [InlineData("1e4227", "1aba")]
    [InlineData("1e219117", "1ZZZ")]
    [InlineData("1e219120", "1aaaa")]
    public void Without_scientific_notation_units_are_letters(string value, string expected)
    {
        UserDao.ScientificNum = false;

        Assert.Equal(expected, new BigNum(value).Show(false));
    }

    [Fact]
    public void Letter_units_never_run_out()
    {
        UserDao.ScientificNum = false;

        // Raising the exponent by one percent each time reaches the end of int in about 1,900
        // rounds. The mantissa is 1, so only 1, 10 or 100 may stand before the letters.
        for (var exponent = 15.0; exponent < int.MaxValue; exponent *= 1.01)
        {
            Assert.Matches("^10{0,2}[a-zA-Z]{2,6}$", new BigNum(1, (int)exponent).Show(false));
        }
    }
}
