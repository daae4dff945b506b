using System.Collections.Concurrent;

namespace Tavoro.Engine;

/// <summary>Turns the voices into one stream of stereo frames. It knows no sound card, and goes on when the main thread stalls.</summary>
sealed class Mixer : IDisposable
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 44100;

    /// <summary>Up to here the sum passes as it is; what is louder is bent softly towards 1.</summary>
    const float Knee = 0.8f;

    readonly Dictionary<string, Task<SoundClip>> clips = [];
    readonly List<Track> followed = [];
    readonly ConcurrentQueue<Track> arriving = new();
    readonly List<Track> playing = [];

    /// <summary>For the main thread: a voice has started. Its file is opened on another.</summary>
    public void Add(Voice voice)
    {
        var track = new Track(voice, Open(voice.Take, voice.Loops));
        track.Follow();
        followed.Add(track);
        arriving.Enqueue(track);
    }

    /// <summary>For the main thread, after its steps: passes on what has changed about the voices.</summary>
    public void Follow()
    {
        followed.RemoveAll(static track => track.IsOver);
        foreach (var track in followed) track.Follow();
    }

    /// <summary>For the sound card's thread: writes the next frames.</summary>
    public void Fill(Span<Vector2> block)
    {
        block.Clear();
        while (arriving.TryDequeue(out var track)) playing.Add(track);
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            playing[i].AddTo(block);
            if (!playing[i].IsOver) continue;
            playing[i].Dispose();
            playing.RemoveAt(i);
        }
        foreach (ref var frame in block) frame = new(Limit(frame.X), Limit(frame.Y));
    }

    /// <summary>Only once nothing calls <see cref="Fill"/> any more.</summary>
    public void Dispose()
    {
        foreach (var track in playing.Concat(arriving)) track.Dispose();
    }

    static float Limit(float sample)
    {
        var excess = MathF.Abs(sample) - Knee;
        return excess <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(excess / (1 - Knee)), sample);
    }

    static async Task<IRecording> Play(Task<SoundClip> clip, float start, bool loops) =>
        (await clip.ConfigureAwait(false)).Play(start, loops);

    Task<IRecording> Open(SoundTake take, bool loops)
    {
        var path = ResourceFiles.PathOf(take.File);
        if (take.IsMusic) return Task.Run<IRecording>(() => new MusicRecording(() => new OggRecording(path), take.Start, take.End, loops));
        if (!clips.TryGetValue(path, out var clip)) clips[path] = clip = Task.Run(() => SoundClip.Load(path));
        return Play(clip, take.Start, loops);
    }
}
