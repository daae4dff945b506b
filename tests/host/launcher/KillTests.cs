/*
 * Kills the real program while it stores its settings and checks that the file is then wholly old
 * or wholly new. Each round saves a known state, starts the program as a process of its own, and
 * kills it some milliseconds after the settings files first change. The growing delays spread the
 * hits over the whole save.
 */
using System.Diagnostics;
using Tavoro.Desktop;

namespace Tavoro.Tests;

public sealed class KillTests
{
    /// <summary>So much is stored that a save lasts long enough to be hit.</summary>
    static readonly string Ballast = new('x', 16 << 20);

    /// <summary>Milliseconds from the first trace of a save on the disk to the kill.</summary>
    static readonly int[] Delays = [0, 1, 3, 10, 30, 100];

    [Fact]
    [Trait("kind", "slow")]
    public void Killed_in_the_middle_of_a_save_the_program_finds_its_settings_whole()
    {
        using var profile = new TempFolder();
        using var log = new LogWatch();
        foreach (var delay in Delays)
        {
            // Each start stores its code version, so it has something to save.
            var before = new Preferences(profile["preferences.json"]) { ["Ballast"] = Ballast, ["CodeVersion"] = "old", ["Last"] = "kept" };
            Assert.True(before.Save());

            KillWhileSaving(profile.Path, delay);

            var after = new Preferences(profile["preferences.json"]);
            Assert.Equal((Ballast.Length, "kept"), (after["Ballast"]?.Length, after["Last"]));
            // Any volume may stand beside the old code version, but the new version must come with
            // the new volume. 21 without 0.7 would be a mixture.
            Assert.True((after["CodeVersion"], after["Setting.MusicVolume"]) is ("old", _) or ("21", "0.7"), "Half of a save is there.");
        }
    }

    static void KillWhileSaving(string profile, int delay)
    {
        var untouched = Traces(profile);
        var start = new ProcessStartInfo("dotnet", [typeof(DesktopGame).Assembly.Location, "--profile", profile])
        {
            Environment = { ["SDL_AUDIODRIVER"] = "dummy" },
        };
        using var program = Process.Start(start)!;
        try
        {
            // Watching HasExited as well ends the wait at once if the program dies early.
            Assert.True(SpinWait.SpinUntil(() => program.HasExited || Traces(profile) != untouched, TimeSpan.FromMinutes(5)));
            Thread.Sleep(delay);
            Assert.False(program.HasExited, "The program did not start on what the last kill had left.");
        }
        finally
        {
            program.Kill();
            // Kill returns before the process is gone; without the wait it could still hold the
            // files that are read next.
            program.WaitForExit();
        }
    }

    /// <summary>
    /// Names and write times together change both when a file appears beside the settings and when
    /// the settings themselves are replaced.
    /// </summary>
    static string Traces(string profile) =>
        string.Join(' ', Directory.GetFiles(profile, "preferences*").Select(file => $"{file} {File.GetLastWriteTimeUtc(file).Ticks}"));
}
