/*
 * Converts a WAV file by walking its chunks: ToPlain16Bit finds format and data through Chunk,
 * brings the samples to 16 bits and has Write put a new header before them. Channels and rate
 * carry over, while other chunks are dropped.
 */
using System.Buffers.Binary;

namespace Tavoro.Content;

/// <summary>Rewrites WAV files in the one form that the game plays: 16-bit PCM behind a header of 44 bytes.</summary>
static class Wave
{
    const short Pcm = 1;
    const int RiffHead = 12, ChunkHead = 8, FormatLength = 16, PlainHead = 44;

    public static byte[] ToPlain16Bit(ReadOnlySpan<byte> file)
    {
        var format = Chunk(file, "fmt "u8);
        var bits = BinaryPrimitives.ReadInt16LittleEndian(format[14..]);
        if (BinaryPrimitives.ReadInt16LittleEndian(format) != Pcm || bits is not (8 or 16 or 24 or 32))
            throw new InvalidDataException("the sound is not plain PCM");

        var data = Chunk(file, "data"u8);
        // The division drops an incomplete sample at the end.
        var samples = new short[data.Length / (bits / 8)];
        // Samples of 8 bits are unsigned; of wider ones the upper two bytes are kept.
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = data.Slice(i * (bits / 8), bits / 8);
            // For 8 bits, 128 is silence and becomes 0, while 0 becomes -32768 and 255 becomes
            // 32512.
            samples[i] = bits == 8 ? (short)((sample[0] - 128) << 8) : BinaryPrimitives.ReadInt16LittleEndian(sample[^2..]);
        }
        return Write(samples, BinaryPrimitives.ReadInt16LittleEndian(format[2..]), BinaryPrimitives.ReadInt32LittleEndian(format[4..]));
    }

    static ReadOnlySpan<byte> Chunk(ReadOnlySpan<byte> file, ReadOnlySpan<byte> id)
    {
        for (var at = RiffHead; at + ChunkHead <= file.Length;)
        {
            // A stated length beyond the end of the file is cut to what is there, which also keeps
            // the cast to int in range.
            var length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(file[(at + 4)..]), file.Length - at - ChunkHead);
            if (file[at..].StartsWith(id)) return file.Slice(at + ChunkHead, length);
            // Chunks are padded to an even length: one of 5 bytes moves on by 8 + 5 + 1 = 14.
            at += ChunkHead + length + length % 2;
        }
        throw new InvalidDataException("the sound is no WAV file");
    }

    static byte[] Write(short[] samples, short channels, int rate)
    {
        var file = new byte[PlainHead + 2 * samples.Length];
        // The stream cannot grow past the array, so the header fields must take exactly PlainHead
        // bytes.
        using var writer = new BinaryWriter(new MemoryStream(file));
        writer.Write("RIFF"u8);
        writer.Write(file.Length - ChunkHead);
        writer.Write("WAVEfmt "u8);
        writer.Write(FormatLength);
        writer.Write(Pcm);
        writer.Write(channels);
        writer.Write(rate);
        // Bytes per second, then bytes per frame: 44100 Hz in stereo gives 176400 and 4.
        writer.Write(rate * channels * 2);
        writer.Write((short)(channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(2 * samples.Length);
        foreach (var sample in samples) writer.Write(sample);
        return file;
    }
}
