using System.Buffers.Binary;
using System.Text;

namespace Tavoro.Framework;

/// <summary>Reads the binary form: 7-bit encoded integers, UTF-8 texts behind their length, little-endian floats.</summary>
sealed class BinaryRowReader(byte[] bytes, int start, int length) : RowReader
{
    const int LongestInt = 5;

    int position = start, end = start + length;

    public bool AtEnd => position >= end;

    /// <summary>Passes over a run of bytes that begins with its length, such as a record, and tells where it lies.</summary>
    public (int Start, int Length) NextRun()
    {
        var count = NextInt();
        Take(count);
        return (position - count, count);
    }

    /// <summary>Reads another run of the same bytes from now on, so that one reader serves all rows of a file.</summary>
    public BinaryRowReader Over((int Start, int Length) run)
    {
        position = run.Start;
        end = run.Start + run.Length;
        return this;
    }

    private protected override int NextInt() => position < end && bytes[position] < 0x80 ? bytes[position++] : NextLongInt();

    private protected override float NextFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    private protected override double NextDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(sizeof(double)));

    private protected override bool NextBool() => Take(1)[0] != 0;

    private protected override string NextText() => Encoding.UTF8.GetString(Take(NextInt()));

    private protected override Span<float> NextFloats(Span<float> components)
    {
        foreach (ref var component in components) component = NextFloat();
        return components;
    }

    private protected override ReadOnlySpan<byte> NextBytes(Span<byte> components) => Take(components.Length);

    private protected override DateTime NextDateTime() =>
        BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long))) is >= 0 and var ticks && ticks <= System.DateTime.MaxValue.Ticks
            ? new(ticks)
            : throw new FormatException("The ticks are no date.");

    int NextLongInt()
    {
        var value = 0;
        for (var group = 0; group < LongestInt; group++)
        {
            var next = Take(1)[0];
            value |= (next & 0x7F) << (7 * group);
            if (next < 0x80) return value;
        }
        throw new FormatException("7 bit encoded int is invalid.");
    }

    ReadOnlySpan<byte> Take(int count)
    {
        if ((uint)count > (uint)(end - position)) throw new FormatException("The data ends early.");
        position += count;
        return bytes.AsSpan(position - count, count);
    }
}
