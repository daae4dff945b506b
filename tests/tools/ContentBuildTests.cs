/*
 * Tests the content build in folders of its own, and the packaged result through a started game.
 * The first test writes one file three times, the second follows map names from the table to the
 * assets, and the last feeds broken levels to LevelBuild and reads the build's faults.
 */
using Tavoro.Content;

namespace Tavoro.Tests;

public class ContentBuildTests
{
    [Fact]
    public void An_unchanged_result_keeps_its_time()
    {
        using var folder = new TempFolder();
        using var build = new ContentBuild(folder.Path, folder.Path);
        var (file, old) = (folder["a/b.txt"], new DateTime(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        build.Write("a/b.txt", "one"u8);
        // The time is set far back, so that a needless second write would show however soon it
        // follows.
        File.SetLastWriteTimeUtc(file, old);

        build.Write("a/b.txt", "one"u8);
        Assert.Equal(old, File.GetLastWriteTimeUtc(file));

        build.Write("a/b.txt", "two"u8);
        Assert.Equal("two", File.ReadAllText(file));
    }

    [Fact]
    public void Each_level_of_the_pin_game_that_the_table_names_is_among_the_assets()
    {
        using var game = Game.Started();
        var maps = Hotfix.HotfixGameEntry.DataTable.GetDataTable<Hotfix.GMPullStickMapInfo>()!;

        Assert.NotEmpty(maps);
        // A missing asset fails here too, since null is not a byte array.
        Assert.All(maps, map => Assert.IsType<byte[]>(PackagedAssets.Open(Hotfix.HotfixAssetUtility.GetPullStickMapAsset(map.MapName))));
    }

    [Theory]
    [InlineData("{\n\"PathNode\":[,", "bad.json(2)")]
    [InlineData("""{"PathNode":[{}],"Objects":[]}""", "Objects needs an entry")]
    public void A_broken_level_fails_the_build(string level, string complaint)
    {
        using var folder = new TempFolder();
        using var build = new ContentBuild(folder.Path, folder.Path);
        build.Write("levels/bad.json", System.Text.Encoding.UTF8.GetBytes(level));

        LevelBuild.Run(build);

        Assert.Contains(complaint, Assert.Single(build.Faults));
    }
}
