namespace Tavoro.Hotfix;

/// <summary>A reel of the slot machine: a strip of six symbols that rolls downwards behind its window.</summary>
sealed class SlotsItem(Node strip)
{
    public const int Symbols = 6;

    const float Pitch = 240, Lap = Symbols * Pitch;

    /// <summary>The strip never stands higher than this; one lap lower it looks the same.</summary>
    const float Top = 660;

    const float BeatSeconds = 0.2f, RunUpSeconds = 0.3f, RunOutSeconds = 0.9f;
    const int BeatsPerLap = 2;
    const int RollSound = 10034, RestSound = 10035;
    const float Jolt = 26, JoltSeconds = 0.35f;

    /// <summary>The height of the strip at which each symbol is in the window, from symbol 1 on.</summary>
    static readonly float[] Stops = [0, -Pitch, Pitch, -2 * Pitch, 2 * Pitch, -3 * Pitch];

    /// <summary>Rolls for so many beats, and comes to rest on a symbol.</summary>
    public Tween Start(Scope scope, int symbol, int beats)
    {
        var from = strip.LocalPosition.Y;
        var way = beats / BeatsPerLap * Lap + from - Stops[symbol - 1];
        var heard = 0;
        return Spin.Start(scope, beats * BeatSeconds, RunUpSeconds, RunOutSeconds, Roll).Then(() =>
        {
            Show(symbol);
            strip.Punch(new(0, -Jolt), JoltSeconds);
            SoundExtension.PlayUISound(RestSound);
        });

        void Roll(float part)
        {
            Place(from - part * way);
            var passed = (int)(part * way / Lap * BeatsPerLap);
            if (passed == heard) return;

            heard = passed;
            SoundExtension.PlayUISound(RollSound);
        }
    }

    /// <summary>Stands on a symbol.</summary>
    public void Show(int symbol)
    {
        strip.Nudge = Vector2.Zero;
        Place(Stops[symbol - 1]);
    }

    void Place(float y) => strip.LocalPosition = strip.LocalPosition with { Y = Top - (Top - y) % Lap };
}
