using System.Diagnostics;

namespace Tavoro.Benchmarks;

using Tavoro.Desktop;
using Tavoro.Driver;

/// <summary>The real program in a process of its own, beside one that only shows an empty window.</summary>
static class StartBenchmarks
{
    const int Rounds = 5, Hours = 3;

    /// <summary>What the login itself waits, in milliseconds.</summary>
    const double LoginWaits = 2700;

    /// <summary>The driver answers it with one line, once every texture and glyph is on the screen.</summary>
    const string Mark = "memory\n", EmptyWindow = $"layout\n{Mark}";

    /// <summary>From the start of the process to the login screen (budget 2 s), and on to the battle (0.3 s beyond its waits).</summary>
    [Benchmark]
    public static void LoginAndHome()
    {
        // The second mark stands where the login screen, which has only just opened, begins to take taps.
        const string Script = $"speed 1\nuntil LoginForm\n{Mark}wait 0.4\n{Mark}tap BtnStart\nuntil HomeForm\n{Mark}";
        foreach (var who in (PreparedPlayer[])[PreparedPlayer.New, PreparedPlayer.Month])
        {
            var runs = Enumerable.Range(0, Rounds)
                .Select(_ => (Game: Play(Script, who).ToList(), Empty: Play(EmptyWindow).Single()))
                .ToList();
            var (login, empty) = (runs.Min(run => run.Game[0].Milliseconds), runs.Min(run => run.Empty.Milliseconds));
            var home = runs.Min(run => run.Game[2].Milliseconds - run.Game[1].Milliseconds);
            Console.WriteLine($"  {who}: login screen after {login:0} ms, {login / empty:0.##} x an empty window ({empty:0} ms)");
            Console.WriteLine($"  {who}: home screen {home:0} ms later, {home - LoginWaits:0} ms beyond the waits");
            Console.WriteLine($"  {who}: {runs[0].Game[2].Memory}");
        }
    }

    /// <summary>
    /// The working set (budget 400 MB) of a late player who begins each hour by opening every form, and then taps through a battle.
    /// A software renderer keeps its compiler and all textures in the process; the empty window shows the first of these.
    /// The highest figure tells of the haste: half an hour in ten seconds leaves garbage that play at its own pace never piles up.
    /// </summary>
    [Benchmark]
    public static void Memory()
    {
        const string HalfHour = $"speed 200\nrepeat 1675 tap 800 900; wait 1\nspeed 1\nwait 1\n{Mark}";
        string[] moments = ["every form opened", "30 minutes", "60 minutes"];
        Console.WriteLine($"  an empty window: {Play(EmptyWindow).Single().Memory}");

        var hours = string.Concat(Enumerable.Repeat($"tour\n{Mark}{HalfHour}{HalfHour}", Hours));
        foreach (var (index, mark) in Play($"player month\n{hours}", PreparedPlayer.Month).Index())
            Console.WriteLine($"  hour {index / moments.Length + 1}, {moments[index % moments.Length]}: {mark.Memory}");
    }

    /// <summary>Plays a script in a new profile. Its save is made here, so that the process holds only what a player's does.</summary>
    static IEnumerable<(double Milliseconds, string Memory)> Play(string script, PreparedPlayer who = PreparedPlayer.New)
    {
        var profile = Directory.CreateTempSubdirectory("tavoro-").FullName;
        PreparedSaves.Of(who)?.Install(profile, DesktopGame.ServerFolderOf(profile));

        var clock = Stopwatch.StartNew();
        using var driver = Drive(script, profile);
        while (driver.StandardOutput.ReadLine() is { } line) yield return (clock.Elapsed.TotalMilliseconds, line);
        driver.WaitForExit();
        Directory.Delete(profile, recursive: true);
        if (driver.ExitCode != 0) throw new InvalidOperationException($"The script has failed:\n{script}");
    }

    static Process Drive(string script, string profile)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Tavoro.Driver");
        var driver = Process.Start(new ProcessStartInfo(program, ["--profile", profile, "-"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { ["SDL_AUDIODRIVER"] = "dummy" },
        })!;
        driver.StandardInput.Write(script);
        driver.StandardInput.Close();
        return driver;
    }
}
