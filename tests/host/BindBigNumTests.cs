namespace Tavoro.Tests;

public class BindBigNumTests
{
    [Fact]
    public void The_normal_form_leaves_ten_and_fractions_alone()
    {
        Assert.Equal(new(1.9f, 1), (BindBigNum)9.5 * 2);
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
        Assert.Equal(BindBigNum.ToDouble("1.234568E+-3"), BindBigNum.ToDouble(new BindBigNum(1.2345679f, -3)));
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
