using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>A short sound, decoded whole into 16-bit samples.</summary>
sealed class SoundClip(short[] samples, int channels, int rate)
{
    const int WaveHeader = 44, WaveChannelsAt = 22, WaveRateAt = 24;

    /// <summary>Decodes an Ogg file, or a WAV file as the content build writes it.</summary>
    public static SoundClip Load(string path) => Path.GetExtension(path) == ".ogg" ? FromOgg(path) : FromWave(File.ReadAllBytes(path));

    /// <summary>A reading of its own, from a second on.</summary>
    public IRecording Play(float start, bool loops) =>
        new Reading(samples, channels, rate, Math.Min((int)(start * rate) * channels, samples.Length), loops);

    static SoundClip FromWave(ReadOnlySpan<byte> file) => new(
        [.. MemoryMarshal.Cast<byte, short>(file[WaveHeader..])],
        file[WaveChannelsAt],
        BinaryPrimitives.ReadInt32LittleEndian(file[WaveRateAt..]));

    static SoundClip FromOgg(string path)
    {
        using var ogg = new OggRecording(path);
        var mono = new List<short>();

        // Effects have no place in the room, and half the memory is worth more than their width.
        while (ogg.TryRead(out var frame)) mono.Add((short)((frame.X + frame.Y) / 2 * short.MaxValue));
        return new([.. mono], 1, ogg.Rate);
    }

    sealed class Reading(short[] samples, int channels, int rate, int first, bool loops) : IRecording
    {
        int read;

        public int Rate => rate;

        public bool TryRead(out Vector2 frame)
        {
            if (loops && first + read + channels > samples.Length) read = 0;
            var at = first + read;
            frame = default;
            if (at + channels > samples.Length) return false;
            frame = new Vector2(samples[at], samples[at + channels - 1]) / short.MaxValue;
            read += channels;
            return true;
        }

        public void Dispose() { }
    }
}
