using System.Collections.Concurrent;

namespace Tavoro.Engine;

/// <summary>Finished pixels of one glyph, one byte each, waiting for their place on the texture.</summary>
readonly record struct GlyphPatch(int X, int Y, int Width, int Height, byte[] Pixels);

/// <summary>A one-channel texture of distance fields. It starts clear and is filled glyph by glyph.</summary>
sealed class GlyphPage() : TexturePage("glyphs", Side, Side, mipmapped: false)
{
    public const int Side = 2048;

    static int unfinished;

    readonly ConcurrentQueue<GlyphPatch> patches = new();
    int shelfX, shelfY, shelfHeight;

    /// <summary>Glyphs on any page that are still being made; a screenshot waits for none to be left.</summary>
    public static int Unfinished => Volatile.Read(ref unfinished);

    /// <summary>No glyph will be drawn from it again. Until then its texture must stay, for its pixels exist nowhere else.</summary>
    public bool IsRetired { get; set; }

    /// <summary>For the device: the next glyph to upload.</summary>
    public bool TryTakePatch(out GlyphPatch patch) => patches.TryDequeue(out patch);

    /// <summary>Reserves room and has the pixels made on another thread. Null when the page is full.</summary>
    public Rect? TryAdd(int width, int height, Func<byte[]> makePixels)
    {
        if (shelfX + width > Side)
        {
            shelfX = 0;
            shelfY += shelfHeight;
            shelfHeight = 0;
        }

        if (shelfY + height > Side) return null;
        var (x, y) = (shelfX, shelfY);
        shelfX += width;
        shelfHeight = Math.Max(shelfHeight, height);

        Interlocked.Increment(ref unfinished);
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try { patches.Enqueue(new(x, y, width, height, makePixels())); }
            catch (Exception exception) { Log.Caught(exception, "making a glyph"); }
            finally { Interlocked.Decrement(ref unfinished); }
        });
        return new(x, y, width, height);
    }
}
