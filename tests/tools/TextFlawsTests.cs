/*
 * Puts one label in a clipping box and compares what TextFlaws reports with the flaw expected, or
 * with nothing.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;

public class TextFlawsTests : EngineTest
{
    /// <summary>
    /// Five characters at 30 need 150 of 100 units and shrink to 20. Three at 30 are 90 wide, so a
    /// clip of 70 cuts 10 from each side.
    /// </summary>
    [Theory]
    [InlineData("一二三", 1, 200, null)]
    [InlineData("一二三", 0.5f, 200, "is small (15)")]
    [InlineData("一<size=20>二</size>", 1, 200, "is small (20)")]
    [InlineData("一二三四五", 1, 200, "is small (20)")]
    [InlineData("一二三四五六", 2, 400, "overflows (10 across, 0 down)")]
    [InlineData("一二三", 1, 70, "is cut (10 across, 0 down)")]
    public void A_text_is_judged_as_it_is_drawn(string value, float scale, float clipWidth, string? flaw)
    {
        var clip = Box("Clip", 100, 100, clipWidth, 200);
        clip.Clips = true;
        var label = new Node("Label", clip) { SizeDelta = new(100, 50), Scale = new(scale) };
        label.Add(new Text { Value = value, FontSize = 30, SmallestSize = 20 });

        Assert.Equal(flaw is null ? [] : [$"Label {flaw}: {value}"], TextFlaws.Below(clip));
    }
}
