using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Tavoro.Engine;

/// <summary>Unpacks one page at a time on another thread, into a buffer that it keeps, and makes the texture of it.</summary>
sealed class PageReader
{
    byte[] pixels = [];

    /// <summary>The page in hand; null while it is free.</summary>
    public TexturePage? Page { get; private set; }

    /// <summary>Ends when the page can be taken.</summary>
    public Task Reading { get; private set; } = Task.CompletedTask;

    public void Begin(TexturePage page) => (Page, Reading) = (page, Task.Run(() => Read(page)));

    /// <summary>Uploads what was read and becomes free. A page that can't be read is reported, and shows in a glaring colour.</summary>
    public Texture2D Take(GraphicsDevice graphics)
    {
        var page = Page!;
        Page = null;
        if (Reading.Exception?.InnerException is { } fault)
        {
            Log.Missing("texture", page.File, $"the window ({fault.Message})");
            var placeholder = new Texture2D(graphics, 1, 1);
            placeholder.SetData([Color.Rgb(0xff00ff)]);
            return placeholder;
        }

        var texture = new Texture2D(graphics, page.Width, page.Height, page.Mipmapped, SurfaceFormat.Color);
        foreach (var (index, level) in LevelsOf(page).Index()) texture.SetData(index, null, pixels, level.Start, level.ByteCount);
        return texture;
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

    void Read(TexturePage page)
    {
        var levels = LevelsOf(page);
        if (pixels.Length < levels[^1].End) pixels = GC.AllocateUninitializedArray<byte>(levels[^1].End);
        page.Read(pixels);
        for (var i = 1; i < levels.Count; i++) Halve(levels[i - 1], levels[i]);
    }

    void Halve(Level from, Level to)
    {
        var source = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(from.Start, from.ByteCount));
        var target = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(to.Start, to.ByteCount));
        var (right, below) = (from.Width > 1 ? 1 : 0, from.Height > 1 ? from.Width : 0);
        for (var y = 0; y < to.Height; y++)
        {
            for (int x = 0, at = 2 * y * from.Width; x < to.Width; x++, at += 2)
                target[y * to.Width + x] = Mean(source[at], source[at + right], source[at + below], source[at + below + right]);
        }
    }

    readonly record struct Level(int Start, int Width, int Height)
    {
        public int ByteCount => 4 * Width * Height;
        public int End => Start + ByteCount;
    }
}
