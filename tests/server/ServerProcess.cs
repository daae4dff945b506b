/*
 * Runs the assembly that holds GameServer under dotnet and blocks until its first output line,
 * whose last word becomes Address, while error output is passed on in the background.
 */
using System.Diagnostics;

namespace Tavoro.Tests;

/// <summary>The server as a program of its own. Disposing kills it without warning.</summary>
sealed class ServerProcess : IDisposable
{
    readonly Process process;

    public ServerProcess(string dataFolder, int port = 0)
    {
        var program = typeof(Server.GameServer).Assembly.Location;
        var start = new ProcessStartInfo("dotnet", [program, "--data", dataFolder, "--port", $"{port}"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        process = Process.Start(start)!;

        // Who comes and goes is no news.
        process.ErrorDataReceived += (_, line) =>
        {
            if (line.Data?.Contains("Server: role") == false) Console.Error.WriteLine(line.Data);
        };
        // Starts before the wait for the greeting, because a full error pipe could stall the
        // server before it greets.
        process.BeginErrorReadLine();
        var greeting = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server has not started.");
        Address = greeting.Split(' ')[^1];
    }

    public string Address { get; }

    public void Dispose()
    {
        process.Kill();
        // Kill does not wait, and the data folder may be reopened right after.
        process.WaitForExit();
        process.Dispose();
    }
}
