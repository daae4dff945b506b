using System.Diagnostics;
using Tavoro.Driver;

namespace Tavoro.Tests;

/// <summary>The real program in its real window, as a process of its own with a new profile.</summary>
static class DriverProcess
{
    /// <summary>Plays a script to its end, against the program's own server unless an address is given.</summary>
    public static async Task<(int ExitCode, string Errors)> Play(string script, string? server = null, string? updateKey = null)
    {
        using var folder = new TempFolder();
        File.WriteAllText(folder["script.txt"], script);
        var start = new ProcessStartInfo("dotnet", [typeof(ScriptRun).Assembly.Location, "script.txt"])
        {
            WorkingDirectory = folder.Path,
            RedirectStandardError = true,
            Environment = { ["SDL_AUDIODRIVER"] = "dummy", ["TAVORO_SERVER"] = server },
        };
        if (updateKey != null)
        {
            start.Environment["TAVORO_UPDATES"] = "1";
            start.Environment["TAVORO_MODULE_PUBLIC_KEY"] = updateKey;
        }

        using var driver = Process.Start(start)!;
        using var patience = new CancellationTokenSource(LimitOf(script));
        using var end = patience.Token.Register(driver.Kill);
        var errors = await driver.StandardError.ReadToEndAsync();
        await driver.WaitForExitAsync();
        return (driver.ExitCode, patience.IsCancellationRequested ? $"{errors}Killed after {LimitOf(script)}." : errors);
    }

    /// <summary>Only a hang takes this long: a minute to start and end, and twice the longest that the lines may play.</summary>
    static TimeSpan LimitOf(string script) => TimeSpan.FromSeconds(60 + 2 * ScriptLine.ReadAll(script).Sum(line => line.LongestSeconds));
}
