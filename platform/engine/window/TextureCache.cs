using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Tavoro.Engine;

/// <summary>The pages on the graphics card. They come when they are wanted, and the longest unused go when room is short.</summary>
sealed class TextureCache(GraphicsDevice graphics) : IDisposable
{
    /// <summary>The bytes of pixels that are kept.</summary>
    public const long Room = 48 << 20;

    /// <summary>Seconds for which a page stays after its last use even when room is short, so that a busy screen doesn't thrash.</summary>
    const double Grace = 1;

    const int MostLoadsAtOnce = 16;

    /// <summary>A glyph page is cleared by so many rows at a time: an array for all of it would stay in the heap for long.</summary>
    const int ClearedRows = 32;

    /// <summary>How long a frame goes on uploading pages that it doesn't need itself.</summary>
    static readonly TimeSpan loadingAhead = TimeSpan.FromMilliseconds(3);

    readonly Dictionary<TexturePage, Entry> entries = [];
    readonly Queue<TexturePage> unread = [];
    readonly List<PageLoad> loads = [];

    /// <summary>The pixels held now, without those of glyphs, which exist nowhere else and can't make room.</summary>
    public long Bytes { get; private set; }

    public Texture2D? Find(TexturePage page) => entries.GetValueOrDefault(page)?.Texture;

    /// <summary>Marks a page as in use, and has it loaded if it isn't.</summary>
    public void Want(TexturePage page)
    {
        if (!entries.TryGetValue(page, out var entry))
        {
            entries[page] = entry = new();
            if (page is GlyphPage) entry.Texture = CreateClear(page);
            else unread.Enqueue(page);
        }
        entry.LastUsed = Time.Real;
    }

    /// <summary>Loads for a list, for about so long at most, and says whether all its pages and glyphs are there.</summary>
    public bool Prepare(DrawList list, TimeSpan budget)
    {
        var start = Stopwatch.GetTimestamp();
        foreach (var run in list.Runs) Want(run.Page);
        while (true)
        {
            // Asked before the upload: a glyph that is finished in between must count as missing.
            var hasGlyphs = GlyphPage.Unfinished == 0;
            UploadGlyphs();
            var uploaded = UploadOnePage();
            var (isWhole, spent) = (hasGlyphs && HasPagesOf(list), Stopwatch.GetElapsedTime(start));
            if (isWhole ? !uploaded || spent >= loadingAhead : spent >= budget) return isWhole;
            if (!uploaded) Thread.Sleep(1);
        }
    }

    /// <summary>Gives up the longest unused pages while room is short, and glyph pages that are retired.</summary>
    public void Trim()
    {
        foreach (var (page, entry) in entries)
        {
            if (page is GlyphPage { IsRetired: true } && entries.Remove(page)) entry.Texture!.Dispose();
        }

        var held = Bytes;
        while (Bytes > Room && LongestUnused() is { } page && entries.Remove(page, out var entry))
        {
            entry.Texture!.Dispose();
            Bytes -= BytesOf(page);
        }
        if (Bytes < held) NativeMemoryHints.ReturnHoles();
    }

    public void Dispose()
    {
        loads.ForEach(load => load.Dispose());
        foreach (var entry in entries.Values) entry.Texture?.Dispose();
    }

    static long BytesOf(TexturePage page) => page.Mipmapped ? page.ByteCount * 4L / 3 : page.ByteCount;

    TexturePage? LongestUnused()
    {
        var (oldest, usedAt) = (default(TexturePage), Time.Real - Grace);
        foreach (var (page, entry) in entries)
        {
            if (page is not GlyphPage && entry.Texture != null && entry.LastUsed < usedAt)
            {
                oldest = page;
                usedAt = entry.LastUsed;
            }
        }
        return oldest;
    }

    bool HasPagesOf(DrawList list)
    {
        foreach (var run in list.Runs)
        {
            if (Find(run.Page) is null) return false;
        }
        return true;
    }

    void BeginLoads()
    {
        while (loads.Count < MostLoadsAtOnce && unread.TryDequeue(out var page))
        {
            // A minimised game asks for the page of every enemy that comes, and draws none.
            if (entries[page].LastUsed < Time.Real - Grace) entries.Remove(page);
            else loads.Add(new(page));
        }
    }

    bool UploadOnePage()
    {
        BeginLoads();
        using var read = loads.Find(static load => load.IsRead);
        if (read is null) return false;
        loads.Remove(read);
        entries[read.Page].Texture = read.Upload(graphics);
        Bytes += BytesOf(read.Page);
        return true;
    }

    void UploadGlyphs()
    {
        foreach (var (page, entry) in entries)
        {
            while (page is GlyphPage glyphs && glyphs.TryTakePatch(out var patch))
                entry.Texture!.SetData(0, new(patch.X, patch.Y, patch.Width, patch.Height), patch.Pixels, 0, patch.Width * patch.Height);
        }
    }

    Texture2D CreateClear(TexturePage page)
    {
        var texture = new Texture2D(graphics, page.Width, page.Height, mipmap: false, SurfaceFormat.Alpha8);
        var clear = new byte[page.Width * ClearedRows];
        for (var top = 0; top < page.Height; top += ClearedRows)
            texture.SetData(0, new(0, top, page.Width, ClearedRows), clear, 0, clear.Length);
        return texture;
    }

    sealed class Entry
    {
        public Texture2D? Texture { get; set; }
        public double LastUsed { get; set; }
    }
}
