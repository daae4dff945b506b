namespace Tavoro.Hotfix;

/// <summary>A reel of the slot machine: a strip of six symbols that rolls downwards behind its window.</summary>
sealed class SlotsItem
{
    public const int Symbols = 6;

    const float Pitch = 240, Lap = Symbols * Pitch;

    /// <summary>The strip never stands higher than this; one lap lower it looks the same.</summary>
    const float Top = 660;

    const float BeatSeconds = 0.2f, RunUpSeconds = 0.3f, RunOutSeconds = 0.9f;
    const int BeatsPerLap = 2;
    const int RollSound = 10034, RestSound = 10035;
    const float Jolt = 26, JoltSeconds = 0.35f;

    /// <summary>Copies of the strip that trail behind it, so that a fast reel is seen as a blur.</summary>
    const int Traces = 9;

    /// <summary>Up to so many units in a step the symbols can be told apart.</summary>
    const float SharpWay = 16;

    /// <summary>How strong the strip and each trace are in a blur.</summary>
    const float Haze = 0.25f;

    /// <summary>The height of the strip at which each symbol is in the window, from symbol 1 on.</summary>
    static readonly float[] Stops = [0, -Pitch, Pitch, -2 * Pitch, 2 * Pitch, -3 * Pitch];

    readonly Node strip;
    readonly Node[] traces;

    public SlotsItem(Node strip)
    {
        this.strip = strip;
        traces = [.. Enumerable.Range(1, Traces).Select(Trace)];
    }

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
        Blur(0);
    }

    void Place(float y)
    {
        var former = strip.LocalPosition.Y;
        strip.LocalPosition = strip.LocalPosition with { Y = Top - (Top - y) % Lap };
        Blur((former - strip.LocalPosition.Y + Lap) % Lap);
    }

    /// <summary>Spreads the traces over the way that the strip has come in this step.</summary>
    void Blur(float way)
    {
        for (var i = 0; i < Traces; i++)
        {
            traces[i].Active = way > SharpWay;
            traces[i].LocalPosition = strip.LocalPosition + new Vector2(0, way * (i + 1) / (Traces + 1));
        }
        strip.Alpha = way > SharpWay ? Haze : 1;
    }

    Node Trace(int number)
    {
        var trace = strip.Clone(strip.Parent);
        trace.SiblingIndex = strip.SiblingIndex + number;
        trace.Alpha = Haze;
        trace.Active = false;
        return trace;
    }
}
