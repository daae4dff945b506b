/*
 * Reads the command line, then serves until SIGINT or SIGTERM arrives, unless a leading "publish"
 * hands the rest to PublishProgram. The exit code is 2 for arguments that Parse refuses, 1 for an
 * I/O or access failure and 0 after a requested stop.
 */
using System.Runtime.InteropServices;

namespace Tavoro.Server;

/// <summary>The server as a program of its own, for several players.</summary>
static class ServerProgram
{
    const string Usage = "usage: tools/serve --data DIR [--port N] [--gm LOGIN_ID]...";

    static int Main(string[] args)
    {
        if (args is ["publish", .. var rest]) return PublishProgram.Run(rest);
        if (Parse(args) is not { } options)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        Log.ConsoleLevel = LogLevel.Info;
        try
        {
            ServeUntilStopped(options);
            return 0;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(exception.Message);
            return 1;
        }
    }

    static ServerOptions? Parse(string[] args)
    {
        var options = new ServerOptions("");
        // A lone last word makes a chunk of one, which matches no pattern and refuses the whole
        // line, as does --port 70000, beyond ushort.
        foreach (var pair in args.Chunk(2))
        {
            options = pair switch
            {
                ["--data", var folder] => options with { DataFolder = folder },
                ["--port", var text] when ushort.TryParse(text, out var port) => options with { Port = port },
                ["--gm", var loginId] => options with { GmAccounts = options.GmAccounts.Append(loginId).ToHashSet() },
                _ => null,
            };
            if (options is null) return null;
        }
        return options.DataFolder == "" ? null : options;
    }

    static void ServeUntilStopped(ServerOptions options)
    {
        using var stopped = new ManualResetEventSlim();
        // Registered before the server starts, so a signal during startup is kept and ends the
        // wait at once. Disposal runs in reverse, so the handlers outlast the server's shutdown.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        using var server = GameServer.Start(options);
        Console.WriteLine($"Listening on {server.Address}");
        stopped.Wait();

        void Stop(PosixSignalContext signal)
        {
            // Holds off the default ending of the process, so that the wait can return and the
            // server is disposed.
            signal.Cancel = true;
            stopped.Set();
        }
    }
}
