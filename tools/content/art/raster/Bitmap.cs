/*
 * Keeps pixels in a plain array whose layout is the one that Format describes to Skia, and
 * exchanges them with Skia by copying.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tavoro.Content;

/// <summary>A finished picture: rows from the top, four bytes a pixel, RGBA with premultiplied colours.</summary>
sealed class Bitmap(int width, int height)
{
    public int Width => width;
    public int Height => height;
    public byte[] Bytes { get; } = new byte[width * height * 4];

    /// <summary>
    /// A view with one uint a pixel, not a copy: writing to it changes Bytes.
    /// </summary>
    public Span<uint> Row(int y) => MemoryMarshal.Cast<byte, uint>(Bytes.AsSpan(y * width * 4, width * 4));

    /// <summary>Draws on a clear ground.</summary>
    public static Bitmap Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(Format(width, height))
            ?? throw new InvalidDataException($"no picture can be {width} x {height}");
        draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        var bitmap = new Bitmap(width, height);
        // The peeked span is the surface's own memory, so it must be copied before the surface is
        // disposed.
        pixels.GetPixelSpan().CopyTo(bitmap.Bytes);
        return bitmap;
    }

    public SKImage ToImage() => SKImage.FromPixelCopy(Format(width, height), Bytes);

    static SKImageInfo Format(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
}
