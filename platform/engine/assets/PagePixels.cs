using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Tavoro.Engine;

/// <summary>
/// The pixels of a page as its file holds them, before compression: how each differs from what its neighbours foretell, row by row and
/// channel by channel. Paintings take little more than half the room so, and lose nothing.
/// </summary>
public static class PagePixels
{
    const int Channels = 4;

    public static void Write(Stream stream, ReadOnlySpan<byte> pixels, int width)
    {
        var differences = new byte[Channels * width];
        var above = new uint[width];
        for (var rest = MemoryMarshal.Cast<byte, uint>(pixels); rest.Length > 0; rest = rest[width..])
        {
            var (left, corner) = (Widen(above[0]), Widen(above[0]));
            for (var x = 0; x < width; x++)
            {
                var (up, pixel) = (Widen(above[x]), Widen(rest[x]));
                var difference = pixel - Foretell(left, up, corner);
                // Red and blue mostly stray with green.
                var green = difference[1];
                differences[x] = (byte)green;
                differences[width + x] = (byte)(difference[0] - green);
                differences[2 * width + x] = (byte)(difference[2] - green);
                differences[3 * width + x] = (byte)difference[3];
                left = pixel;
                corner = up;
            }
            stream.Write(differences);
            rest[..width].CopyTo(above);
        }
    }

    public static void Read(Stream stream, Span<byte> pixels, int width)
    {
        var differences = new byte[Channels * width];
        ReadOnlySpan<uint> above = new uint[width];
        for (var rest = MemoryMarshal.Cast<byte, uint>(pixels); rest.Length > 0; rest = rest[width..])
        {
            stream.ReadExactly(differences);
            Restore(rest[..width], above, differences);
            above = rest[..width];
        }
    }

    static void Restore(Span<uint> row, ReadOnlySpan<uint> above, ReadOnlySpan<byte> differences)
    {
        var (reds, blues, alphas) = (row.Length, 2 * row.Length, 3 * row.Length);
        var (left, corner) = (Widen(above[0]), Widen(above[0]));
        for (var x = 0; x < row.Length; x++)
        {
            var (up, green) = (Widen(above[x]), (uint)differences[x]);
            var others = (differences[reds + x] | (uint)differences[blues + x] << 16) + green * 0x00010001 & 0x00ff00ff;
            var difference = Widen(others | green << 8 | (uint)differences[alphas + x] << 24);
            left = (Foretell(left, up, corner) + difference) & Vector128.Create((short)byte.MaxValue);
            row[x] = Vector128.Narrow(left.AsUInt16(), left.AsUInt16()).AsUInt32()[0];
            corner = up;
        }
    }

    /// <summary>Where a slope goes on; at an edge, the side that the pixel is likely to lie on.</summary>
    static Vector128<short> Foretell(Vector128<short> left, Vector128<short> up, Vector128<short> corner) =>
        Vector128.Min(Vector128.Max(left, up), Vector128.Max(Vector128.Min(left, up), left + up - corner));

    static Vector128<short> Widen(uint pixel) => Vector128.WidenLower(Vector128.CreateScalar(pixel).AsByte()).AsInt16();
}
