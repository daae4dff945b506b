/*
 * Brings about one obstacle after another and checks the words that StartObstacle.Meet returns for
 * it: they must name the fault and the path of the save. Null means that the start succeeded. The
 * long test works on one profile throughout, so each step builds on the state left by the one
 * before.
 */
namespace Tavoro.Tests;

using Tavoro.Desktop;
using Tavoro.Server;

/// <summary>What the player is told when the program cannot start.</summary>
public sealed class StartObstacleTests : IDisposable
{
    readonly LogWatch log = new();
    readonly TempFolder profile = new();

    string Save => Path.Combine(DesktopGame.ServerFolderOf(profile.Path), "game.db");

    public void Dispose()
    {
        // The using closes the log after the profile, even if removing the folder throws.
        using (log) profile.Dispose();
    }

    [Fact]
    public void A_running_game_is_found_before_its_save_is_opened()
    {
        using var running = new DesktopGame(profile.Path);

        AssertTold("已经打开", Save, StartObstacle.Meet(() => new DesktopGame(profile.Path).Dispose()));
    }

    [Fact]
    public void Each_fault_of_the_save_is_told_in_words_of_its_own()
    {
        // The first start creates the save that the following steps spoil.
        Assert.Null(Start(profile.Path));

        using (var file = SaveFile.Open(Save))
        {
            // The strange version is written while the file is still held open, so the first
            // complaint is about the other program, and the version shows once the file is closed.
            foreach (var sql in SaveFile.VersionSql(9999)) file.Run(sql);
            AssertTold("另一个程序", Save, Start(profile.Path));
        }
        AssertTold("另一个版本", Save, Start(profile.Path));

        File.WriteAllText(Save, "This is no save at all.");
        AssertTold("已经损坏", Save, Start(profile.Path));

        // A new game begins only where neither is left.
        var copy = SafeFile.Beside(Save, "copy");
        File.Move(Save, copy);
        // With the save gone but its copy left, the start refuses and names the copy instead of
        // beginning a new game.
        AssertTold(Path.GetFileName(copy), Save, Start(profile.Path));
        File.Delete(copy);
        Assert.Null(Start(profile.Path));

        // No folder can be made below a file.
        AssertTold("无法读写", Save, Start(Save));
    }

    static string? Start(string folder) => StartObstacle.Meet(() =>
    {
        using var game = new DesktopGame(folder);
        Assert.NotNull(game.LocalServer);
    });

    static void AssertTold(string fault, string file, string? words)
    {
        Assert.Contains(fault, words);
        Assert.Contains(file, words);
    }
}
