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
        File.SetLastWriteTimeUtc(file, old);

        build.Write("a/b.txt", "one"u8);
        Assert.Equal(old, File.GetLastWriteTimeUtc(file));

        build.Write("a/b.txt", "two"u8);
        Assert.Equal("two", File.ReadAllText(file));
    }
}
