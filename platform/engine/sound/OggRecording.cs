/*
 * Decodes through NVorbis a buffer at a time and hands the samples out as stereo frames.
 */
using NVorbis;

namespace Tavoro.Engine;

/// <summary>An Ogg Vorbis file, decoded as it is read.</summary>
sealed class OggRecording(string path) : IRecording
{
    readonly VorbisReader reader = new(path);
    readonly float[] samples = new float[2048];
    int next, count;

    public int Rate => reader.SampleRate;

    public bool TryRead(out Vector2 frame)
    {
        if (next == count)
        {
            count = reader.ReadSamples(samples, 0, samples.Length);
            next = 0;
        }

        frame = default;
        if (count == 0) return false;
        // Mono puts its one sample on both sides; of more than two channels, only the first two
        // are heard.
        frame = new(samples[next], samples[reader.Channels > 1 ? next + 1 : next]);
        next += reader.Channels;
        return true;
    }

    public void Dispose() => reader.Dispose();
}
