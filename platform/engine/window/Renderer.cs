namespace Tavoro.Engine;

/// <summary>Shows the stage on a surface.</summary>
sealed class Renderer(Surface surface) : IDisposable
{
    /// <summary>While pages or glyphs are on their way the last picture stays for up to so many frames, so that nothing pops in.</summary>
    const int MostFramesHeld = 10;

    static readonly TimeSpan loadingPerFrame = TimeSpan.FromMilliseconds(15), loadingPerCapture = TimeSpan.FromMinutes(1);

    readonly DrawList list = new();
    readonly Batcher batcher = new(surface.Graphics);
    int framesIncomplete;

    public TextureCache Textures { get; } = new(surface.Graphics);

    /// <summary>Draws and presents the stage as it is now.</summary>
    public void Show()
    {
        framesIncomplete = Prepare(loadingPerFrame) ? 0 : framesIncomplete + 1;
        if (framesIncomplete is 0 or > MostFramesHeld) Present();
    }

    /// <summary>Draws and presents the stage once all its pages and glyphs are there.</summary>
    public void ShowWhole()
    {
        if (!Prepare(loadingPerCapture)) throw new TimeoutException("Textures or glyphs are still missing after a minute");
        Present();
    }

    /// <summary>Shows the whole stage, and reads the window's pixels: RGBA rows from the top.</summary>
    public byte[] Capture()
    {
        // Drawn twice: after a change of size, some drivers resize the back buffer only when it is presented.
        ShowWhole();
        batcher.Draw(list, Textures, surface.Letterbox);
        var pixels = surface.ReadPixels();
        surface.Graphics.Present();
        return pixels;
    }

    public void Dispose()
    {
        Textures.Dispose();
        batcher.Dispose();
    }

    void Present()
    {
        batcher.Draw(list, Textures, surface.Letterbox);
        surface.Graphics.Present();
        Textures.Trim();
    }

    bool Prepare(TimeSpan budget)
    {
        list.Build(Stage.Root, surface.Letterbox.PixelsPerUnit);
        return Textures.Prepare(list, budget);
    }
}
