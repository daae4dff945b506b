using Tavoro.Content;

namespace Tavoro.Tests;

public class TableArtTests
{
    static readonly string[] Atlases = ["Icon", "Piece", "Head", "Figure", "Place", "Scene", "Effect", "Unit"];

    // The build checks names against the lists of the art; this checks atlas and name against what was really baked.
    [Fact]
    public void Every_picture_that_a_table_names_in_full_is_there()
    {
        using var resources = new TempFolder();
        using var build = new ContentBuild(Path.GetFullPath("../../content", ResourceFiles.Root), resources.Path);

        var pictures = new SourceTables(build).All
            .SelectMany(table => table.Rows)
            .SelectMany(row => row.Texts.Where(text => text.Contains('/')))
            .SelectMany(CellType.Pieces)
            .Where(name => Atlases.Contains(name.Split('/')[0]))
            .ToHashSet();

        Assert.NotEmpty(pictures);
        Assert.Equal("", string.Join(' ', pictures.Where(name => !Art.Exists(name) && Sprites.FindFilm(name) is null)));
    }
}
