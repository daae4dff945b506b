using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Tavoro;

/// <summary>The wire form of a message: Base64 of one GZip member of its UTF-8 text. Safe on any thread.</summary>
static class MessageCodec
{
    /// <summary>The largest text accepted, in bytes: a few kilobytes from a peer could otherwise inflate to gigabytes.</summary>
    public const int MaxLength = 32 << 20;

    const int TrailerLength = 8;
    const int LengthFieldSize = 4;

    static readonly ZLibCompressionOptions Compression = new() { CompressionLevel = 6 };

    static ReadOnlySpan<byte> Header => [0x1F, 0x8B, 0x08, 0x00, 0x19, 0x86, 0x02, 0x20, 0x00, 0xFF];

    static ReadOnlySpan<byte> EmptyFinalBlock => [0x03, 0x00];

    public static string Encode(string text)
    {
        // The library writes no member at all for no input.
        if (text.Length == 0) return Convert.ToBase64String([.. Header, .. EmptyFinalBlock, .. new byte[TrailerLength]]);

        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, Compression, leaveOpen: true)) gzip.Write(Encoding.UTF8.GetBytes(text));

        // The library's header has the same ten bytes' layout, with its own time and system; no checksum covers it.
        var member = packed.GetBuffer().AsSpan(0, (int)packed.Length);
        Header.CopyTo(member);
        return Convert.ToBase64String(member);
    }

    public static string Decode(string message, int maxLength)
    {
        var member = Convert.FromBase64String(message);
        var length = DeclaredLength(member, maxLength);
        var buffer = ArrayPool<byte>.Shared.Rent(length + 1);
        try
        {
            // The library checks header and checksum, but takes a stream that ends early for a whole one.
            using var gzip = new GZipStream(new MemoryStream(member), CompressionMode.Decompress);
            var inflated = gzip.ReadAtLeast(buffer.AsSpan(0, length + 1), length + 1, throwOnEndOfStream: false);
            return inflated == length && (length > 0 || EndsLikeAnEmptyMember(member))
                ? Encoding.UTF8.GetString(buffer, 0, length)
                : throw new InvalidDataException("The message is cut off or its length is wrong");
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    static int DeclaredLength(ReadOnlySpan<byte> member, int maxLength)
    {
        if (member.Length < Header.Length + EmptyFinalBlock.Length + TrailerLength)
            throw new InvalidDataException("The message is too short for a GZip stream");

        var length = BinaryPrimitives.ReadUInt32LittleEndian(member[^LengthFieldSize..]);
        return length <= maxLength ? (int)length : throw new InvalidDataException("The message is cut off or too long");
    }

    static bool EndsLikeAnEmptyMember(ReadOnlySpan<byte> member) => !member[^TrailerLength..].ContainsAnyExcept((byte)0);
}
