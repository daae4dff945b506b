namespace Tavoro.Engine;

/// <summary>The standard 32-bit check sum, as in PNG and GZip files.</summary>
public static class Crc32
{
    const uint Polynomial = 0xEDB88320;

    static readonly uint[] table = [.. Enumerable.Range(0, 256).Select(index => Remainder((uint)index))];

    public static uint Of(ReadOnlySpan<byte> bytes)
    {
        var sum = uint.MaxValue;
        foreach (var next in bytes) sum = table[(byte)(sum ^ next)] ^ (sum >> 8);
        return ~sum;
    }

    static uint Remainder(uint value)
    {
        for (var bit = 0; bit < 8; bit++) value = (value >> 1) ^ (value % 2 * Polynomial);
        return value;
    }
}
