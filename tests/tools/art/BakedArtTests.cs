/*
 * Checks the built catalogue of sprites, films and sounds against the source tables that name
 * them. The table-driven tests take names from the rows that Rows reads, and look them up through
 * Sprites or SoundFiles, so they need both the source folder and finished resources. The other
 * tests pin single facts by example: which picture an alias shares, native sizes, the switch to
 * sharper pixels, film timing, and a lookup that allocates nothing.
 */
using Tavoro.Content;

namespace Tavoro.Tests;

/// <summary>The resources as the build left them, through the game's own catalogues.</summary>
public class BakedArtTests
{
    internal static string ArtFolder => Path.Combine(ResourceFiles.Root, "../../content/art");

    /// <summary>
    /// The first line is the header and is skipped unread. A blank line has no line[0] and would
    /// throw, so a table must not hold one.
    /// </summary>
    static IEnumerable<string[]> Rows(string table) =>
        File.ReadLines(Path.Combine(ArtFolder, $"{table}.tsv")).Skip(1).Where(line => line[0] != '#').Select(line => line.Split('\t'));

    /// <summary>
    /// One row may stand for several sprites: a row "x" of figures gives "Figure/x Head/x", which
    /// is split at the space into two names. No name may therefore contain a space.
    /// </summary>
    [Theory]
    [InlineData("pieces", "Piece/{0}")]
    [InlineData("icons", "Icon/{0}")]
    [InlineData("figures", "Figure/{0} Head/{0}")]
    [InlineData("places", "Place/{0}-back Place/{0}-front")]
    [InlineData("effects", "Effect/{0}")]
    [InlineData("units", "Unit/{0} Unit/{0}-foe")]
    public void Every_row_has_its_sprites(string table, string names) =>
        Assert.All(Rows(table).SelectMany(row => string.Format(names, row[0]).Split(' ')), name => Assert.NotNull(Sprites.Find(name)));

    [Fact]
    public void Every_alias_and_atlas_resolves() => Assert.All(Rows("aliases"), row =>
    {
        // A row of a single cell names an atlas. In other rows the wildcards need a value before
        // the lookup: {n} becomes 1 and {name} becomes "well", so a pattern with {name} must cover
        // a picture of that name.
        if (row.Length == 1) Assert.True(Sprites.HasAtlas(row[0]));
        else Assert.NotNull(Sprites.Find(row[0].Replace("{n}", "1").Replace("{name}", "well")));
    });

    /// <summary>
    /// Page and source rectangle are compared, not the sprites themselves, because an alias is a
    /// copy that carries its own name.
    /// </summary>
    [Theory]
    [InlineData("HomePedestal/platform2_4711", "Piece/plinth_green")]
    [InlineData("Activity_PushGiftBag/ribbon_red", "Piece/ribbon_red")]
    [InlineData("Activity/PushGift/TSHD_Item_2", "Icon/chest-5")]
    [InlineData("Common_Other/Totem_2", "Icon/emblem-05")]
    [InlineData("Map/ditu3", "Place/forest-watchtower-card")]
    public void A_pattern_leads_to_the_right_picture(string alias, string art) =>
        Assert.Equal((Sprites.Find(art)!.Page, Sprites.Find(art)!.Source), (Sprites.Find(alias)!.Page, Sprites.Find(alias)!.Source));

    /// <summary>
    /// Near misses give null, not an exception: "platform2_" lacks the number that "platform2_4711"
    /// has in the test above.
    /// </summary>
    [Theory]
    [InlineData("Map/ditu4711")]
    [InlineData("HomePedestal/platform2_")]
    [InlineData("HomePedestal/platform9_1")]
    [InlineData("")]
    public void A_name_that_fits_nothing_has_no_sprite(string name) => Assert.Null(Sprites.Find(name));

    [Theory]
    [InlineData("Icon/currency-gold", 96, 96)]
    [InlineData("HomePedestal/platform1_1", 192, 92)]
    [InlineData("HomeBgUp/home_bg3b", 1080, 1340)]
    [InlineData("HomePedestal/home_bg3a", 1080, 470)]
    public void Native_sizes_are_canvas_units(string name, float width, float height) =>
        Assert.Equal(new Vector2(width, height), Vector2.Round(Sprites.Find(name)!.Size));

    [Fact]
    public void Every_sprite_lies_on_a_page_that_is_there() => Assert.All(Sprites.Names.Select(name => Sprites.Find(name)!), sprite =>
    {
        var page = new Rect(0, 0, sprite.Page.Width, sprite.Page.Height);
        // With two opposite corners inside the page, the whole upright rectangle is inside.
        Assert.True(page.Contains(sprite.Source.Min) && page.Contains(sprite.Source.Max));
        Assert.True(File.Exists(ResourceFiles.PathOf(sprite.Page.File)));
    });

    [Theory]
    [InlineData("Icon/currency-gold")]
    [InlineData("Piece/cell_gold")]
    [InlineData("Piece/ribbon_red")]
    public void A_picture_keeps_its_shape_and_gains_pixels_only_where_a_window_enlarges_it(string name)
    {
        var sprite = Sprites.Find(name)!;
        // The same node of 400 by 200 units covers 100 by 50 pixels in the first list and 800 by
        // 400 in the second, where the sharper picture has to take over.
        var (small, large) = (Drawn(pixelsPerUnit: 0.25f), Drawn(pixelsPerUnit: 2));

        Assert.Equal(sprite.Page, small.Runs[0].Page);
        Assert.Equal(sprite.Sharper!.Page, large.Runs[0].Page);
        Assert.Equal(2 * sprite.Source.Size, sprite.Sharper.Source.Size);
        // The corners must agree although the pages differ, so the switch to the sharper picture
        // moves nothing in the layout.
        Assert.Equal(Corners(small), Corners(large));

        DrawList Drawn(float pixelsPerUnit)
        {
            var (list, node) = (new DrawList(), new Node { SizeDelta = new(400, 200) });
            node.Add(new Image { Sprite = sprite });
            list.Build(node, pixelsPerUnit);
            return list;
        }

        static Vector2[] Corners(DrawList list) => [.. list.Vertices.ToArray().Select(vertex => Vector2.Round(vertex.Position))];
    }

    [Fact]
    public void White_is_white_one_pixel_beyond_its_edge()
    {
        var white = Sprites.Find("Piece/white")!;
        var page = new Bitmap(white.Page.Width, white.Page.Height);
        white.Page.Read(page.Bytes);
        // Smooth sampling at the border blends in the neighbouring pixel, so the ring around the
        // picture has to be white as well.
        var area = white.Source.Grow(Vector2.One);
        // Each pixel is read as one uint, and uint.MaxValue means that all four of its bytes are
        // 255.
        for (var y = (int)area.Y; y < area.Max.Y; y++)
            Assert.False(page.Row(y).Slice((int)area.X, (int)area.Width).ContainsAnyExcept(uint.MaxValue));
    }

    [Fact]
    public void Films_keep_their_timing_and_their_aliases()
    {
        // The expected length is .49 seconds; the tolerance absorbs the rounding of float sums.
        Assert.Equal(7 * .07f, Sprites.FindFilm("effect_fruit_03")!.Duration, .001f);
        Assert.True(Sprites.FindFilm("Effect/star-burst")!.Additive);
        Assert.Equal([.05f, .15f], Sprites.FindFilm("Unit/fire-drake/hurt")!.Frames.Select(frame => frame.Seconds));
    }

    [Fact]
    public void Finding_a_sprite_allocates_nothing()
    {
        static bool Find() => Sprites.Find("Piece/well") != null && Sprites.Find("HomePedestal/platform1_12") != null;
        // A miss of the first name would skip the second lookup, so this proves that the measured
        // call does both.
        Assert.True(Find());
        Assert.Equal(0, Allocation.OnceWarm(() => Find()));
    }

    [Fact]
    public void Every_sound_has_its_file_and_a_group_all_its_takes()
    {
        // Indexing with [0] makes a sound without any take fail here, since an unknown name gives
        // an empty list.
        var takes = Rows("sounds").Concat(Rows("music")).Select(row => SoundFiles.Find(row[0])[0]);
        Assert.All(takes, take => Assert.True(File.Exists(ResourceFiles.PathOf(take.File))));
        // A name without its number stands for the numbered ones, in order: first the takes of 1,
        // then those of 2.
        Assert.Equal([.. SoundFiles.Find("blow-axe-1"), .. SoundFiles.Find("blow-axe-2")], SoundFiles.Find("blow-axe"));
        Assert.Equal(.716f, Assert.Single(SoundFiles.Find("title"), take => take.IsMusic).Gain, .001f);
        Assert.Empty(SoundFiles.Find("no-such-sound"));
    }
}
