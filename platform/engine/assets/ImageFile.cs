using System.Runtime.InteropServices;
using StbImageSharp;

namespace Tavoro.Engine;

/// <summary>Makes sprites of picture files that are not part of the content, such as those from the web.</summary>
public static class ImageFile
{
    const int LargestSide = 4096;

    static ReadOnlySpan<byte> PngSignature => [0x89, 0x50, 0x4E, 0x47];

    static ReadOnlySpan<byte> JpegSignature => [0xFF, 0xD8, 0xFF];

    /// <summary>The whole picture of a PNG or JPEG file; null for anything else, or for one too large for a texture.</summary>
    public static Sprite? Decode(string name, byte[] file)
    {
        if (!file.StartsWith(PngSignature) && !file.StartsWith(JpegSignature)) return null;
        if (ImageInfo.FromStream(new ClosedEnd(file)) is not { Width: <= LargestSide, Height: <= LargestSide }) return null;

        try
        {
            var picture = ImageResult.FromStream(new ClosedEnd(file), ColorComponents.RedGreenBlueAlpha);
            return new Picture(picture.Width, picture.Height, MemoryMarshal.Cast<byte, Color>(picture.Data).ToArray()).ToSprite(name);
        }
        catch (InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>The decoder sees a file's end only when it stands on it. In a broken file it would jump beyond, and read on for ever.</summary>
    sealed class ClosedEnd(byte[] file) : MemoryStream(file)
    {
        public override long Seek(long offset, SeekOrigin loc) => Position = Math.Min(base.Seek(offset, loc), Length);
    }
}
