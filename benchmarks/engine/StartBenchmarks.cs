using System.Diagnostics;

namespace Tavoro.Benchmarks;

/// <summary>Times the real program from the start of its process to a whole picture, each time with a new profile.</summary>
static class StartBenchmarks
{
    const int Rounds = 5;

    [Benchmark]
    public static void Gallery() => Compare("layout Common/Gallery");

    [Benchmark]
    public static void HomeLayout() => Compare("layout Home/HomeForm");

    [Benchmark]
    public static void LoginScreen() => Compare("until LoginForm");

    /// <summary>Beyond the login screen's time, 2.7 s of this are the waits of the login itself.</summary>
    [Benchmark]
    public static void HomeScreen() => Compare("tap BtnStart\nuntil HomeForm");

    /// <summary>The working set of a late player who has opened every form, after each quarter of an hour in a busy battle.</summary>
    [Benchmark]
    public static void Memory()
    {
        const string Mark = "tree HomeForm/TopNode\nwait 1\n", Quarter = "speed 200\nrepeat 900 tap 800 900; wait 1\nspeed 1\n";
        var pictures = Directory.CreateTempSubdirectory("tavoro-");
        using var driver = Drive($"player month\nforms {pictures.FullName}\n{Mark}{string.Concat(Enumerable.Repeat(Quarter + Mark, 4))}");
        for (var minutes = 0; driver.StandardOutput.ReadLine() is { } line;)
        {
            if (!line.StartsWith("TopNode", StringComparison.Ordinal)) continue;

            driver.Refresh();
            Console.WriteLine($"  after every form and {minutes} minutes: {driver.WorkingSet64 >> 20} MB");
            minutes += 15;
        }
        driver.WaitForExit();
        pictures.Delete(recursive: true);
    }

    static void Compare(string command)
    {
        var runs = Enumerable.Range(0, Rounds).Select(_ => (Work: Start(command), Empty: Start("layout"))).ToList();
        var (best, bestEmpty) = (runs.Min(run => run.Work.Milliseconds), runs.Min(run => run.Empty.Milliseconds));
        var megabytes = runs.Max(run => run.Work.Bytes) >> 20;
        Console.WriteLine($"  {best:0} ms, {best / bestEmpty:0.##} x an empty window ({bestEmpty:0} ms), working set {megabytes} MB");
    }

    static (double Milliseconds, long Bytes) Start(string command)
    {
        var shot = Path.GetTempFileName();
        var clock = Stopwatch.StartNew();

        // The shot waits for every texture and glyph; the first line of the tree says that it is done.
        using var driver = Drive($"{command}\nshot {shot}\ntree\nwait 0.2");
        if (driver.StandardOutput.ReadLine() is null) throw new InvalidOperationException($"'{command}' failed");
        var measured = (clock.Elapsed.TotalMilliseconds, driver.WorkingSet64);
        driver.StandardOutput.ReadToEnd();
        driver.WaitForExit();
        File.Delete(shot);
        return measured;
    }

    static Process Drive(string script)
    {
        var driver = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Tavoro.Driver.dll"), "-"])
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
