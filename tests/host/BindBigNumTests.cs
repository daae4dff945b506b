/*
 * Checks BindBigNum, a number held as a float and a power of ten, so that (1.9, 1) is 19. The
 * tests cover how results are normalised, how plain values are rounded, how the display text picks
 * its unit, and how bad input is logged and gives zero.
 */
namespace Tavoro.Tests;

public class BindBigNumTests
{
    [Fact]
    public void The_normal_form_leaves_ten_and_fractions_alone()
    {
        Assert.Equal(new(1.9f, 1), (BindBigNum)9.5 * 2);
        // Exactly 10 is not turned into (1, 1), while 19 above does move up a power.
        Assert.Equal(new(10, 0), (BindBigNum)5 * 2);
        Assert.Equal(new(0.75f, 0), (BindBigNum)0.5 + 0.25);
        Assert.Equal(new(0.5f, -1), (BindBigNum)0.05);
        Assert.Equal(new(2.5f, 2), new BindBigNum(1, 3) - new BindBigNum(7.5f, 2));
        Assert.Equal(BindBigNum.zero, new BindBigNum(5, 300) - new BindBigNum(5, 300));
        Assert.Equal(new(float.PositiveInfinity, 0), new BindBigNum(float.MaxValue, 0) * 10);
    }

    [Fact]
    public void Plain_values_have_the_seven_digits_of_the_save_text()
    {
        // 1.2345674 is cut to seven digits, 1.234567, before it becomes a double.
        Assert.Equal(BindBigNum.ToDouble("1.234567E+-3"), BindBigNum.ToDouble(new BindBigNum(1.2345674f, -3)));
    }

    [Theory]
    [InlineData("9.9999e2", false, "999.99")]
    [InlineData("1.5e3", false, "1.5K")]
    [InlineData("9.99999e5", false, "1000K")]
    [InlineData("2.5e14", false, "250T")]
    [InlineData("1.2345e16", true, "1.23e16")]
    [InlineData("1.2345e16", false, "12.35aa")]
    [InlineData("1e18", false, "1ab")]
    [InlineData("1e93", false, "1ba")]
    [InlineData("1e2040", false, "1zz")]
    [InlineData("1e2043", false, "1Aa")]
    [InlineData("1e4071", false, "1ZA")]
    [InlineData("1e4146", false, "1ZZ")]
    [InlineData("1e4149", false, "1aaa")]
    [InlineData("1e413415", false, "1Zaa")]
    public void The_display_text_has_units_from_a_thousand_on_and_no_carry(string value, bool isScientific, string expected)
    {
        using var game = new StagedLogic();
        // Show takes the notation from this setting. Letter units start with aa at 1e15 and step
        // by 1e3, so 1e93 is number 26, ba. After zz comes Aa, and after ZZ comes aaa. 999.999K is
        // shown as 1000K and not as 1M.
        GameEntryBase.Setting.SetBool("ScientificNotation", isScientific);

        Assert.Equal(expected, new BindBigNum(value).Show());
    }

    [Fact]
    public void Its_failures_are_errors()
    {
        using var log = new LogWatch();

        Assert.Equal(BindBigNum.zero, BindBigNum.Parse(null));
        Assert.Equal(BindBigNum.zero, (BindBigNum)5 / 0);
        Assert.Equal(["[Tavoro] Num is null or empty", "[Tavoro] 5 / 0 分母为零"], log.Lines);
    }
}
