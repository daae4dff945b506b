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
        if (ImageInfo.FromStream(new MemoryStream(file)) is not { Width: <= LargestSide, Height: <= LargestSide }) return null;

        try
        {
            var picture = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
            return new(name, new DecodedPage(name, picture), new(0, 0, picture.Width, picture.Height));
        }
        catch (InvalidOperationException)
        {
            return null;
        }
    }

    sealed class DecodedPage(string name, ImageResult picture) : TexturePage(name, picture.Width, picture.Height, mipmapped: false)
    {
        public override void Read(Span<byte> pixels)
        {
            picture.Data.CopyTo(pixels);
            for (var at = 0; at < ByteCount; at += 4)
            {
                foreach (ref var channel in pixels.Slice(at, 3)) channel = (byte)(channel * pixels[at + 3] / byte.MaxValue);
            }
        }
    }
}
