/*
 * Checks how text is measured, broken into lines, shrunk and coloured. Width tests compare the
 * PreferredWidth of a Label at size 10, where a Chinese character is 10 wide. The line test drives
 * a TextBlock directly, and the others put a Text in a Box and read the vertices that Draw
 * returns.
 */
namespace Tavoro.Tests;

public class TextTests : EngineTest
{
    /// <summary>
    /// In the first row 10 + 20 + 10 makes 40. A closing tag without an opening one and an absurd
    /// size change nothing, and of two lines the wider counts.
    /// </summary>
    [Theory]
    [InlineData("<Color=#FF0000>一<size=20>二</size></COLOR>三", 40)]
    [InlineData("<color=green><u><link=7>一</link></u></color></size>", 10)]
    [InlineData("<size=99999>一</size>", 10)]
    [InlineData("一二\r\n三", 20)]
    public void Tags_take_no_room(string value, float width) => Assert.Equal(width, Label(value).PreferredWidth);

    [Theory]
    [InlineData("<i>一</i>")]
    [InlineData("1<2>0")]
    [InlineData("<>")]
    public void What_is_no_tag_stays_text(string value) =>
        Assert.Equal(Label(value, rich: false).PreferredWidth, Label(value).PreferredWidth);

    [Fact]
    public void A_players_words_can_hold_no_tag() =>
        Assert.Equal(Label("<size=99>大", rich: false).PreferredWidth, Label(RichText.Escape("<size=99>大")).PreferredWidth);

    /// <summary>
    /// Four characters fit into 40. A comma may not begin a line and an opening bracket may not end
    /// one, so the break moves forward by a character. Numbers stay whole, and an empty line is
    /// kept.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六", "一二三四|五六")]
    [InlineData("一二三四，五", "一二三|四，五")]
    [InlineData("一二三（四）", "一二三|（四）")]
    [InlineData("一二三1234", "一二三|1234")]
    [InlineData("一\n\n二", "一||二")]
    public void Lines_break_where_a_reader_expects(string value, string lines)
    {
        var block = new TextBlock();
        block.Set(value, readsTags: true, FontWeight.Medium, 0);
        block.Break(10, 40);
        Assert.Equal(lines, string.Join('|', block.Lines.ToArray().Select(line => value[line.Start..line.End])));
    }

    [Fact]
    public void A_long_text_shrinks_into_its_box()
    {
        // Nine characters at 40 would need 360. To fit 200 they must shrink to about 22, still
        // above the smallest size.
        Box("name", 100, 100, 200, 60).Add(new Text { Value = "一个很长很长的名字", FontSize = 40, SmallestSize = 12 });
        var across = Draw().Vertices.ToArray().Select(vertex => vertex.Position.X).ToArray();
        Assert.InRange(across.Max() - across.Min(), 190, 204);
    }

    [Fact]
    public void The_last_of_many_lines_stays_in_its_box_too()
    {
        var letter = new Text { Value = new('信', 200), FontSize = 36, SmallestSize = 24, Wraps = true, Alignment = Alignment.TopLeft };
        Box("letter", 100, 100, 648, 530).Add(letter);
        // The box ends at 100 + 530 = 630. The lower bound fails if the text shrinks more than it
        // has to.
        Assert.InRange(Draw().Vertices.ToArray().Max(vertex => vertex.Position.Y), 600, 630);
    }

    /// <summary>
    /// The first three rows have white writing and lift colours up to a certain lightness. In the
    /// last the writing itself is dark, so the dark tag stays as it is.
    /// </summary>
    [Theory]
    [InlineData("#ffffff", "#000000", "#acacac")]
    [InlineData("#ffffff", "#00ff00", "#78ff78")]
    [InlineData("#ffffff", "#9df0a0", "#9df0a0")]
    [InlineData("#402010", "#484f5c", "#484f5c")]
    public void Only_light_writing_pales_the_dark_and_glaring_colours_of_its_tags(string own, string tag, string shown)
    {
        Box("name", 100, 100, 200, 60).Add(new Text { Value = $"<color={tag}>字</color>", FontSize = 40, Color = Color.Parse(own) });
        Assert.Equal(Color.Parse(shown), Draw().Vertices[0].Color);
    }

    [Fact]
    public void The_line_below_small_writing_is_a_whole_pixel_thick()
    {
        Box("link", 100, 100, 200, 60).Add(new Text { Value = "<u>一</u>", FontSize = 10 });
        // The line is drawn after the character, so its corners are the last four vertices.
        var line = Draw().Vertices[^4..].ToArray().Select(vertex => vertex.Position.Y).ToArray();
        Assert.Equal(1, line.Max() - line.Min(), 0.001);
    }

    static Text Label(string value, bool rich = true) => new Node().Add(new Text { Value = value, FontSize = 10, IsRich = rich });
}
