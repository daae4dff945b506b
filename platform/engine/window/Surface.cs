using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Tavoro.Engine;

/// <summary>The system's window and its graphics device. The graphics library only makes them; the loop and the events are ours.</summary>
sealed class Surface : IDisposable
{
    const int LeastWidth = 180, LeastHeight = 320, RoomForFrame = 80;

    readonly Game owner;

    /// <summary>Opens a window of a size, or as high as the display allows.</summary>
    public Surface(string title, (int Width, int Height)? size)
    {
        StartVideo();
        var (width, height) = size ?? FittingSize();
        owner = new Game();
        Graphics = CreateGraphics();
        owner.Window.Title = title;
        owner.Window.AllowUserResizing = true;
        owner.IsMouseVisible = true;
        Sdl.SetWindowMinimumSize(Handle, LeastWidth, LeastHeight);
        Sdl.SetWindowSize(Handle, width, height);
        Sdl.SetWindowPosition(Handle, Sdl.Centered, Sdl.Centered);
        Sdl.StopTextInput();
        Sdl.ShowWindow(Handle);
        FollowSize();

        // Until it has been presented once, the back buffer may keep the size that the window was born with.
        Graphics.Clear(Microsoft.Xna.Framework.Color.Black);
        Graphics.Present();
    }

    public GraphicsDevice Graphics { get; }
    public nint Handle => owner.Window.Handle;
    public Letterbox Letterbox { get; private set; }

    /// <summary>Takes over the size that the window has now.</summary>
    public void FollowSize()
    {
        Sdl.GetWindowSize(Handle, out var width, out var height);
        Letterbox = new(width, height);
        Graphics.PresentationParameters.BackBufferWidth = width;
        Graphics.PresentationParameters.BackBufferHeight = height;
    }

    /// <summary>What has been drawn and not yet presented: RGBA rows from the top.</summary>
    public byte[] ReadPixels()
    {
        var pixels = new byte[4 * Letterbox.WindowWidth * Letterbox.WindowHeight];
        Graphics.GetBackBufferData(pixels);
        return pixels;
    }

    public void Dispose()
    {
        // A read-back waits for all drawing. A software renderer that is ended while it still draws may wait for its threads for ever.
        ReadPixels();
        owner.Dispose();
    }

    static void StartVideo()
    {
        var hasDisplay = !OperatingSystem.IsLinux() || IsSet("DISPLAY") || IsSet("WAYLAND_DISPLAY");
        if (OperatingSystem.IsLinux() && !IsSet("WAYLAND_DISPLAY")) Sdl.SetHint("SDL_VIDEODRIVER", "x11");
        Sdl.SetHint("SDL_NO_SIGNAL_HANDLERS", "1");
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");
        Sdl.SetHint("SDL_VIDEO_ALLOW_SCREENSAVER", "1");

        // The library falls back to drivers that draw where nobody sees it.
        if (!hasDisplay || Sdl.Start(Sdl.Video) != 0 || Sdl.VideoDriver is "offscreen" or "dummy")
            throw new NoWindowException("No display can be reached: start the game from a desktop, or check DISPLAY.");

        static bool IsSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
    }

    static (int Width, int Height) FittingSize()
    {
        var room = Sdl.GetUsableBounds(0, out var display) == 0 ? display.Height - RoomForFrame : Canvas.Height / 2;
        var height = Math.Clamp(room, LeastHeight, Canvas.Height);
        return ((int)MathF.Round(height * Canvas.Width / Canvas.Height), (int)height);
    }

    GraphicsDevice CreateGraphics()
    {
        var manager = new GraphicsDeviceManager(owner)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
        };
        try { manager.ApplyChanges(); }
        catch (Exception fault) when (fault is NoSuitableGraphicsDeviceException or PlatformNotSupportedException)
        {
            throw new NoWindowException($"OpenGL can't be started; install the graphics driver ({Sdl.Error}).", fault);
        }
        return manager.GraphicsDevice;
    }
}
