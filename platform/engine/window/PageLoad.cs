using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Tavoro.Engine;

/// <summary>A page on its way to the graphics card. It is unpacked on another thread, outside the heap, where nothing lingers.</summary>
sealed unsafe class PageLoad : IDisposable
{
    /// <summary>The graphics library takes only arrays, so pixels pass through this one, some rows at a time.</summary>
    static readonly byte[] strip = new byte[1 << 18];

    readonly List<Level> levels;
    readonly void* memory;
    readonly Task reading;

    public PageLoad(TexturePage page)
    {
        (Page, levels) = (page, LevelsOf(page));
        memory = NativeMemory.Alloc((nuint)levels[^1].End);
        reading = Task.Run(Read);
    }

    public TexturePage Page { get; }
    public bool IsRead => reading.IsCompleted;

    Span<byte> Pixels => new(memory, levels[^1].End);

    /// <summary>Makes the texture of what was read. A page that can't be read is reported, and shows in a glaring colour.</summary>
    public Texture2D Upload(GraphicsDevice graphics)
    {
        if (reading.Exception?.InnerException is { } fault)
        {
            Log.Missing("texture", Page.File, $"the window ({fault.Message})");
            var placeholder = new Texture2D(graphics, 1, 1);
            placeholder.SetData([Color.Rgb(0xff00ff)]);
            return placeholder;
        }

        var texture = new Texture2D(graphics, Page.Width, Page.Height, Page.Mipmapped, SurfaceFormat.Color);
        for (var i = 0; i < levels.Count; i++) UploadLevel(texture, i);
        return texture;
    }

    public void Dispose()
    {
        Task.WaitAny(reading);
        NativeMemory.Free(memory);
    }

    /// <summary>The page itself and, if it has them, its mip levels, one behind the other in the buffer.</summary>
    static List<Level> LevelsOf(TexturePage page)
    {
        List<Level> levels = [new(0, page.Width, page.Height)];
        while (page.Mipmapped && levels[^1] is var last && last.Width * last.Height > 1)
            levels.Add(new(last.End, Math.Max(1, last.Width / 2), Math.Max(1, last.Height / 2)));
        return levels;
    }

    /// <summary>The mean of four pixels, two channels at a time.</summary>
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint Even = 0x00ff00ff, Half = 0x00020002;
        var low = (a & Even) + (b & Even) + (c & Even) + (d & Even) + Half;
        var high = (a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + Half;
        return (low >> 2 & Even) | (high >> 2 & Even) << 8;
    }

    void UploadLevel(Texture2D texture, int index)
    {
        var level = levels[index];
        for (int top = 0, rows; top < level.Height; top += rows)
        {
            rows = Math.Min(strip.Length / level.RowBytes, level.Height - top);
            Pixels.Slice(level.Start + top * level.RowBytes, rows * level.RowBytes).CopyTo(strip);
            texture.SetData(index, new(0, top, level.Width, rows), strip, 0, rows * level.RowBytes);
        }
    }

    void Read()
    {
        Page.Read(Pixels);
        for (var i = 1; i < levels.Count; i++) Halve(levels[i - 1], levels[i]);
    }

    void Halve(Level from, Level to)
    {
        var source = MemoryMarshal.Cast<byte, uint>(Pixels[from.Start..from.End]);
        var target = MemoryMarshal.Cast<byte, uint>(Pixels[to.Start..to.End]);
        var (right, below) = (from.Width > 1 ? 1 : 0, from.Height > 1 ? from.Width : 0);
        for (var y = 0; y < to.Height; y++)
        {
            for (int x = 0, at = 2 * y * from.Width; x < to.Width; x++, at += 2)
                target[y * to.Width + x] = Mean(source[at], source[at + right], source[at + below], source[at + below + right]);
        }
    }

    readonly record struct Level(int Start, int Width, int Height)
    {
        public int RowBytes => 4 * Width;
        public int End => Start + RowBytes * Height;
    }
}
