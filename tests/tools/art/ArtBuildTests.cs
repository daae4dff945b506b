/*
 * Tests the baking of art, from recipe to page, on a copy that each test may damage. WriteScene
 * replaces a small scene, and Bake runs one sheet through the cache and returns the build, whose
 * faults or pages the tests then read. The cache and the pages lie in the same temporary folder as
 * the recipes, so several bakes within a test build on each other.
 */
using Tavoro.Content;

namespace Tavoro.Tests;

/// <summary>Bakes single sheets from a changed copy of the recipes, into a cache of their own.</summary>
public sealed class ArtBuildTests : IDisposable
{
    readonly TempFolder folder = new();

    public ArtBuildTests()
    {
        foreach (var file in Directory.GetFiles(BakedArtTests.ArtFolder, "*", SearchOption.AllDirectories))
        {
            var copy = new FileInfo(folder[$"art/{Path.GetRelativePath(BakedArtTests.ArtFolder, file)}"]);
            copy.Directory!.Create();
            File.Copy(file, copy.FullName);
        }
    }

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("""<fill colour="#12345"/>""", "#12345")]
    [InlineData("""<fill color="#123456"/>""", "color")]
    [InlineData("""<fill clip="gate"/>""", "gate")]
    [InlineData("""<fill ramp="noon"/>""", "noon")]
    [InlineData("""<light size="4"/>""", "at is missing")]
    [InlineData("""<image from="story/nowhere.jpg"/>""", "nowhere.jpg")]
    [InlineData("""<image from="=trial"/>""", "contains itself")]
    [InlineData("""<cloud/>""", "cloud")]
    [InlineData("""<fill colour=red/>""", "red")]
    public void A_bad_layer_is_named_with_its_file_and_line(string layer, string offender)
    {
        WriteScene(layer);
        var fault = Assert.Single(Bake("scene-trial").Faults);
        // WriteScene puts the layers on the second line, below the opening tag.
        Assert.Contains("art/scenes/trial.xml(2)", fault);
        Assert.Contains(offender, fault);
    }

    [Theory]
    [InlineData("figures.tsv", "konrad-elvish.png", "nobody.png", "figure-hero-fern")]
    [InlineData("figures.tsv", "8,30,242,370", "8,30,242", "figure-hero-fern")]
    [InlineData("icons.tsv", "gladius", "no-glyph", "icons-sword-01")]
    [InlineData("icons.tsv", "gladius", "=no-icon", "icons-sword-01")]
    public void A_bad_row_is_named_with_its_file_and_line(string table, string right, string wrong, string sheet)
    {
        var lines = File.ReadAllLines(folder[$"art/{table}"]);
        // The text to replace must stand on the table's second line; if it has moved, nothing
        // changes, no fault arises and the test fails.
        lines[1] = lines[1].Replace(right, wrong);
        File.WriteAllLines(folder[$"art/{table}"], lines);
        var fault = Assert.Single(Bake(sheet).Faults);
        Assert.Contains($"art/{table}(2)", fault);
        Assert.Contains(wrong, fault);
    }

    [Fact]
    public void A_sheet_is_baked_again_only_when_something_in_it_changed()
    {
        // The trial scene only draws the inner one, so the later change reaches it through a
        // reference while its own file stays as it is.
        WriteScene("""<image from="=inner"/>""");
        WriteScene("""<fill colour="#ff0000"/>""", "inner");
        var red = BakedPage();
        BakedPage();
        // Two bakes of the same recipe have left a single entry in the cache.
        Assert.Single(Directory.GetDirectories(folder["cache"]));

        WriteScene("""<fill colour="#0000ff"/>""", "inner");
        Assert.NotEqual(red, BakedPage());

        // No sheet has this name, so the run gets an empty list and must clear away the page of
        // the sheet before.
        Bake("no-sheet");
        Assert.Empty(Directory.GetFiles(folder["resources/pages"]));

        byte[] BakedPage()
        {
            Assert.Empty(Bake("scene-trial").Faults);
            // Assert.Single also shows that a new page takes the place of the old one.
            return File.ReadAllBytes(Assert.Single(Directory.GetFiles(folder["resources/pages"])));
        }
    }

    [Fact]
    public void Grading_one_use_of_a_picture_leaves_the_next_alone()
    {
        // Two uses of one white picture lie side by side, and only the left is tinted half way to
        // black. The pixel at x 4 becomes .5 and the one at x 12 must stay 1; a tint applied to
        // the shared picture would darken both.
        WriteScene("""<image from="=inner" tint="#000000 .5"/><image from="=inner" place="8 0"/>""", size: "16 8");
        WriteScene("""<fill colour="#ffffff"/>""", "inner");
        using var build = new ContentBuild(folder.Path, folder["resources"]);
        var sources = SourcePackages.OfUser();
        var library = new SceneLibrary(build, sources, new(build), new(build, sources));

        var picture = new ScenePainter(library).Paint(library.Pictures["trial"], zoom: 1);

        Assert.Equal((.5f, 1f), (picture[4, 4].X, picture[12, 4].X));
    }

    void WriteScene(string layers, string name = "trial", string size = "8 8") =>
        File.WriteAllLines(folder[$"art/scenes/{name}.xml"], [$"""<picture size="{size}">""", layers, "</picture>"]);

    /// <summary>
    /// The build is disposed on return, so callers read only its faults.
    /// </summary>
    ContentBuild Bake(string sheet)
    {
        using var build = new ContentBuild(folder.Path, folder["resources"]);
        var sheets = ArtBuild.Sheets(build, SourcePackages.OfUser()).Where(candidate => candidate.Name == sheet);
        new SpriteBuild(build, new(folder["cache"]), TextWriter.Null).Run(sheets);
        return build;
    }
}
