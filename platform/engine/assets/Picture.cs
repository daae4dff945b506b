/*
 * Keeps a picture as one flat array, where pixel (x, y) lies at y * width + x. ToSprite wraps it
 * in a page that multiplies in the alpha only when its pixels are read, while ToPng writes the
 * straight values. Pixels is a live view of the array, so a change made before such a read or
 * export shows in the result.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>Pixels in memory, in rows from the top and with straight alpha.</summary>
public sealed class Picture(int width, int height, Color[] pixels)
{
    public Picture(int width, int height, Func<int, int, Color> paint)
        : this(width, height, [.. Enumerable.Range(0, width * height).Select(index => paint(index % width, index / width))])
    {
    }

    public int Width => width;
    public int Height => height;
    public Span<Color> Pixels => pixels;

    /// <summary>Beyond an edge, the pixel at that edge.</summary>
    public Color this[int x, int y] => pixels[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)];

    /// <summary>A copy of a part, in whole pixels and at least one.</summary>
    public Picture Cut(Rect part) =>
        new(Math.Max(1, (int)part.Width), Math.Max(1, (int)part.Height), (x, y) => this[(int)part.X + x, (int)part.Y + y]);

    public Sprite ToSprite(string name) => new(name, new Page(name, this), new(0, 0, width, height));

    public byte[] ToPng()
    {
        const byte BitsPerChannel = 8, WithAlpha = 6, Unfiltered = 0;

        using var rows = new MemoryStream();
        // The zip must be closed before the bytes are taken, since closing writes the end of its
        // data. That closes the memory stream too, but ToArray still works on it.
        using (var zip = new ZLibStream(rows, CompressionLevel.Fastest))
        {
            for (var y = 0; y < height; y++)
            {
                // PNG puts the number of a filter before each row.
                zip.WriteByte(Unfiltered);
                zip.Write(MemoryMarshal.AsBytes(Pixels.Slice(y * width, width)));
            }
        }

        byte[] head = [.. BigEndian((uint)width), .. BigEndian((uint)height), BitsPerChannel, WithAlpha, 0, 0, 0];
        return [0x89, .. "PNG\r\n\x1a\n"u8, .. Chunk("IHDR"u8, head), .. Chunk("IDAT"u8, rows.ToArray()), .. Chunk("IEND"u8, [])];
    }

    static byte[] Chunk(ReadOnlySpan<byte> kind, byte[] data)
    {
        byte[] body = [.. kind, .. data];
        // The length counts the data alone, but the checksum covers the kind too: the empty IEND
        // has length 0 and a checksum of its four letters.
        return [.. BigEndian((uint)data.Length), .. body, .. BigEndian(Crc32.Of(body))];
    }

    static byte[] BigEndian(uint number)
    {
        var bytes = new byte[sizeof(uint)];
        BinaryPrimitives.WriteUInt32BigEndian(bytes, number);
        return bytes;
    }

    sealed class Page(string name, Picture picture) : TexturePage(name, picture.Width, picture.Height, mipmapped: false)
    {
        public override void Read(Span<byte> pixels)
        {
            var premultiplied = MemoryMarshal.Cast<byte, Color>(pixels[..ByteCount]);
            // The work is done on a copy in the caller's buffer, so the picture keeps its straight
            // alpha and can be read again.
            picture.Pixels.CopyTo(premultiplied);
            foreach (ref var pixel in premultiplied) pixel *= new Color(pixel.A, pixel.A, pixel.A);
        }
    }
}
