/*
 * Checks that HexToColor reads hex colours and gives white for text it cannot read.
 */
namespace Tavoro.Tests;

public sealed class ColorUtilsTests
{
    /// <summary>
    /// Short forms double each digit, so 1a08 is 11 aa 00 88. Without an alpha part it is ff, and
    /// at most one # may lead.
    /// </summary>
    [Theory]
    [InlineData("12aBf0", 0x12, 0xab, 0xf0, 0xff)]
    [InlineData("#12abf080", 0x12, 0xab, 0xf0, 0x80)]
    [InlineData("#1a0", 0x11, 0xaa, 0x00, 0xff)]
    [InlineData("1a08", 0x11, 0xaa, 0x00, 0x88)]
    [InlineData("##12abf0", 0xff, 0xff, 0xff, 0xff)]
    [InlineData("green", 0xff, 0xff, 0xff, 0xff)]
    [InlineData(null, 0xff, 0xff, 0xff, 0xff)]
    public void A_text_gives_its_colour_or_white(string? hex, byte r, byte g, byte b, byte a)
    {
        using var log = new LogWatch();
        Assert.Equal(new Color(r, g, b, a), ColorUtils.HexToColor(hex));
    }
}
