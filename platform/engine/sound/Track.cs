namespace Tavoro.Engine;

/// <summary>A voice as the mixer plays it. The main thread only calls <see cref="Follow"/>; the rest belongs to the mixer's.</summary>
sealed class Track(Voice voice, Task<IRecording> opening) : IDisposable
{
    volatile float wantedGain;
    volatile bool isHeld, isStopped, isOver;
    float? gain;
    Vector2 before, after;

    // The place between the two frames, from 0 to 1.
    float between = 1;

    public bool IsOver => isOver;

    /// <summary>Takes over the state of its voice.</summary>
    public void Follow()
    {
        wantedGain = voice.Loudness * voice.Take.Gain;
        isHeld = Sound.Paused;
        isStopped = voice.WasStopped;
    }

    /// <summary>Adds its next frames to a block. A change of loudness, a stop too, is spread over it, or it would click.</summary>
    public void AddTo(Span<Vector2> block)
    {
        var (held, stopped) = (isHeld, isStopped);
        var target = held || stopped ? 0 : wantedGain;
        var from = gain ?? target;
        try
        {
            if (opening.IsCompleted && (from > 0 || !held)) Resample(opening.GetAwaiter().GetResult(), block, from, target);
        }
        catch (Exception fault)
        {
            Log.Missing("sound", voice.Take.File, $"the mixer ({fault.Message})");
            isOver = true;
        }
        if (stopped) isOver = true;
    }

    public void Dispose() => opening.ContinueWith(opened => opened.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);

    void Resample(IRecording recording, Span<Vector2> block, float fromGain, float toGain)
    {
        gain = toGain;
        var pace = voice.Pitch * recording.Rate / Mixer.Rate;
        for (var i = 0; i < block.Length; i++, between += pace)
        {
            for (; between >= 1; between--)
            {
                before = after;
                if (recording.TryRead(out after)) continue;
                isOver = true;
                return;
            }
            block[i] += Vector2.Lerp(before, after, between) * float.Lerp(fromGain, toGain, (float)i / block.Length);
        }
    }
}
