using System.IO.Compression;

namespace Tavoro.Engine;

/// <summary>One texture on disk: premultiplied RGBA rows from the top, as <see cref="PagePixels"/> and Brotli pack them. It is read when first drawn.</summary>
public class TexturePage(string file, int width, int height, bool mipmapped)
{
    readonly Vector2 texel = new(1f / width, 1f / height);

    // An update may bring other pixels under the same name, which the sprites of this page's index would cut wrongly.
    readonly ResourceSet source = ResourceFiles.Current;

    /// <summary>Path within the resources.</summary>
    public string File => file;

    public int Width => width;
    public int Height => height;

    /// <summary>Its sprites are often drawn at less than half their size.</summary>
    public bool Mipmapped => mipmapped;

    public int ByteCount => width * height * 4;

    /// <summary>A pixel position as fractions of the page.</summary>
    public Vector2 ToUv(Vector2 pixel) => pixel * texel;

    /// <summary>Unpacks the pixels into a buffer of at least <see cref="ByteCount"/> bytes. Safe on any thread.</summary>
    public virtual void Read(Span<byte> pixels)
    {
        using var stream = new BrotliStream(System.IO.File.OpenRead(source.PathOf(file)), CompressionMode.Decompress);
        PagePixels.Read(stream, pixels[..ByteCount], width);
    }
}
