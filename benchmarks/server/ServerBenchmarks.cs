using Tavoro.Server;
using Tavoro.Tests;

namespace Tavoro.Benchmarks;

static class ServerBenchmarks
{
    const int Players = 200;

    /// <summary>A minute in which each player makes five moves a second. Any wrong answer ends it.</summary>
    [Benchmark]
    public static void Soak() => Play(moves: 300, pause: TimeSpan.FromMilliseconds(200));

    /// <summary>The same players without a pause; the clients share the machine.</summary>
    [Benchmark]
    public static void Throughput() => Play(moves: 200, pause: TimeSpan.Zero);

    static void Play(int moves, TimeSpan pause)
    {
        var data = Directory.CreateTempSubdirectory("tavoro-");
        try
        {
            using var server = GameServer.Start(new ServerOptions(data.FullName) { ExtraFeatures = [typeof(Purse)] });
            List<double> times = [];
            var seconds = Measure.Milliseconds(() => times = Crowd.Play(server, Players, moves, pause).GetAwaiter().GetResult()) / 1000;

            times.Sort();
            Console.WriteLine($"  {Players} players, {times.Count} moves in {seconds:0.#} s, {times.Count / seconds:0} a second");
            var (median, slow) = (times[times.Count / 2], times[times.Count * 99 / 100]);
            Console.WriteLine($"  a move: median {median:0.#} ms, 99 % {slow:0.#} ms, most {times[^1]:0} ms");
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }
}
