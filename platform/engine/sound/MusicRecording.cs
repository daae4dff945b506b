namespace Tavoro.Engine;

/// <summary>A stretch of a long recording, streamed. When it loops, its end fades into its beginning.</summary>
sealed class MusicRecording : IRecording
{
    const float CrossFadeSeconds = 2;

    readonly Func<IRecording> open;
    readonly long start, length, overlap;
    IRecording round;
    Task<IRecording>? nextRound;
    long position;

    /// <param name="open">Opens the whole recording anew; it is called on other threads.</param>
    public MusicRecording(Func<IRecording> open, float startSeconds, float endSeconds, bool loops)
    {
        this.open = open;
        round = open();
        (start, length) = ((long)(startSeconds * Rate), (long)((endSeconds - startSeconds) * Rate));
        SkipLeadIn(round);
        if (!loops) return;
        overlap = Math.Min((long)(CrossFadeSeconds * Rate), length / 2);
        PrepareNextRound();
    }

    public int Rate => round.Rate;

    public bool TryRead(out Vector2 frame)
    {
        frame = default;
        if (position == length && !TryBeginNextRound()) return false;
        round.TryRead(out frame);
        var faded = ++position - (length - overlap);
        if (faded <= 0) return true;

        // Sine and cosine keep the power of two unlike passages even.
        nextRound!.Result.TryRead(out var beginning);
        var (rising, falling) = MathF.SinCos(MathF.PI / 2 * faded / overlap);
        frame = frame * falling + beginning * rising;
        return true;
    }

    public void Dispose()
    {
        round.Dispose();
        nextRound?.ContinueWith(opened => opened.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    bool TryBeginNextRound()
    {
        if (nextRound is null) return false;
        round.Dispose();
        round = nextRound.Result;
        position = overlap;
        PrepareNextRound();
        return true;
    }

    /// <summary>Opening takes longer than the mixer can wait.</summary>
    void PrepareNextRound() => nextRound = Task.Run(() => SkipLeadIn(open()));

    IRecording SkipLeadIn(IRecording recording)
    {
        for (var i = 0; i < start; i++) recording.TryRead(out _);
        return recording;
    }
}
