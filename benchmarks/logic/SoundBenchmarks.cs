/*
 * Plays ten minutes of the game, mixes the sound as it goes and prints its loudness and how often
 * music broke off. The tap loop only moves the game on; Listen, a timer callback, mixes and
 * measures meanwhile, adding to locals that are printed at the end.
 */
namespace Tavoro.Benchmarks;

using Tavoro.Driver;
using Tavoro.Tests;

/// <summary>What the loudspeaker would get.</summary>
static class SoundBenchmarks
{
    /// <summary>Ten minutes from the login screen on, with all mercenaries and five taps a second, through the real mixer.</summary>
    [Benchmark]
    public static void TenMinutes()
    {
        const int Steps = 600 * Time.StepsPerSecond, StepsPerTap = 8;
        const float Knee = 0.8f, AudibleMusic = 0.05f;
        using var mixer = new Mixer();
        using var game = Game.Started(new() { Player = PreparedPlayer.Month });
        var block = new Vector2[Mixer.Rate / Time.StepsPerSecond];
        var (peak, energy, bent, cuts) = (0f, 0.0, 0L, 0);
        Dictionary<Voice, float> music = [];
        // Voices that began before the handler below was attached raise no event for it, so they
        // are added here.
        foreach (var voice in Sound.Voices) mixer.Add(voice);
        Sound.Started += mixer.Add;
        Timers.Every(Scope.Application, 0, Listen, realTime: true);

        game.Wait(2);
        game.LogIn();
        for (var step = 0; step < Steps; step += StepsPerTap)
        {
            game.Device.Tap(Battlefield.BareGround);
            // One step fewer, as the loop counts the tap itself as a step.
            game.Step(StepsPerTap - 1);
        }

        var frames = Time.Frame * block.Length;
        // The energy is a sum of squares, hence the factor 10: a constant level of 0.1 gives 0.01
        // and so -20 dB.
        Console.WriteLine($"  peak {peak:0.###}, mean level {10 * Math.Log10(energy / frames):0.#} dB, {bent} of {frames} frames limited");
        Console.WriteLine($"  {cuts} pieces of music cut off");

        void Listen()
        {
            mixer.Follow();
            mixer.Fill(block);
            foreach (var frame in block)
            {
                var level = Math.Max(Math.Abs(frame.X), Math.Abs(frame.Y));
                peak = Math.Max(peak, level);
                energy += level * level;
                if (level > Knee) bent++;
            }

            // Must precede the next line, which replaces the loudness noted last time. A piece
            // that stops at 0.3 counts as cut off, one faded to 0.03 doesn't.
            cuts += music.Count(piece => !piece.Key.IsPlaying && piece.Value > AudibleMusic);
            music = Sound.Voices.Where(voice => voice.Take.IsMusic).ToDictionary(voice => voice, voice => voice.Loudness);
        }
    }
}
