using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tavoro.Engine;

/// <summary>The engine in a resizable window, on the real clock. It belongs to the thread that opens it.</summary>
public sealed class WindowDevice : IDevice, IDisposable
{
    const long GrowthWorthAPause = 16 << 20;

    readonly PosixSignalRegistration[] signals;
    long? lastFrame;
    long tidyHeapBytes;
    volatile bool hasQuit;

    /// <summary>Opens the window, at a size or as high as the display allows, and starts the stage.</summary>
    /// <exception cref="NoWindowException">There is no display or no OpenGL.</exception>
    public WindowDevice(string title, string profileFolder, (int Width, int Height)? size = null)
    {
        ProfileFolder = profileFolder;
        NativeMemoryHints.ReturnLargeBlocks();
        Task.Run(() => Guard.Call(ReadCatalogues));
        Surface = new(title, size);
        Renderer = new(Surface);
        signals = [QuitOn(PosixSignal.SIGTERM), QuitOn(PosixSignal.SIGINT), QuitOn(PosixSignal.SIGHUP)];
        Stage.Start(this);
        Sound.Started += Speaker.Play;
    }

    public string ProfileFolder { get; }
    public DateTime UtcNow => Clock.GetUtcNow().UtcDateTime;
    public string Clipboard { get => Sdl.Clipboard; set => Sdl.Clipboard = value; }

    /// <summary>The player, the game or the system has asked for the end.</summary>
    public bool HasQuit => hasQuit;

    /// <summary>The clock behind all of the game's; a script sets one whose dates follow its steps.</summary>
    internal TimeProvider Clock { get; set; } = new MachineClock();

    internal Surface Surface { get; }
    internal Renderer Renderer { get; }
    internal Speaker Speaker { get; } = new();

    /// <summary>What the managed heap held of the system's memory at the latest collection.</summary>
    internal static long HeapBytes => GC.GetGCMemoryInfo().TotalCommittedBytes;

    /// <summary>Gives the window a sprite as its icon, as soon as another thread has read it.</summary>
    public void SetIcon(string spriteName)
    {
        var window = Surface.Handle;
        Task.Run(() => Guard.Call(() => WindowIcon.Load(window, spriteName)));
    }

    /// <summary>Plays until somebody asks for the end.</summary>
    public void Run()
    {
        while (!hasQuit) Frame();
    }

    /// <summary>Sleeps until a step is due, takes the system's events, makes the steps and draws. Nothing moves between steps.</summary>
    public void Frame()
    {
        var before = lastFrame ?? Clock.GetTimestamp();
        var early = Stage.UntilNextStep - Clock.GetElapsedTime(before);
        if (early > TimeSpan.Zero) Thread.Sleep((int)Math.Ceiling(early.TotalMilliseconds));

        TakeEvents();
        lastFrame = Clock.GetTimestamp();
        var steps = Stage.Advance(Clock.GetElapsedTime(before, lastFrame.Value));
        Speaker.Follow();
        if (steps > 0 && !Stage.IsPaused) Renderer.Show();
    }

    public void Quit() => hasQuit = true;

    public void Dispose()
    {
        Stage.Stop();
        Speaker.Dispose();
        Renderer.Dispose();
        Surface.Dispose();
        foreach (var signal in signals) signal.Dispose();
    }

    /// <summary>Makes one step without waiting for its time, once the answers that are under way have come.</summary>
    internal void Hurry(bool draws)
    {
        TakeEvents();
        Stage.WaitWhileHeld();
        Stage.Step();
        Speaker.Follow();
        if (draws) Renderer.Show();
        lastFrame = null;
    }

    bool IDevice.Browse(Uri page)
    {
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception fault)
        {
            Log.Warning($"No browser can be started: {fault.Message}");
            return false;
        }
    }

    void IDevice.BeginTextInput(Rect caret)
    {
        Sdl.SetTextInputRect(Surface.Letterbox.ToWindow(caret));
        Sdl.StartTextInput();
    }

    void IDevice.EndTextInput() => Sdl.StopTextInput();

    void IDevice.Preload(TexturePage page) => Renderer.Textures.Want(page);

    // The collector looks at the old heap only when that grows, and a running battle adds nothing to it.
    void IDevice.ReturnUnusedMemory()
    {
        if (HeapBytes > tidyHeapBytes + GrowthWorthAPause)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            tidyHeapBytes = HeapBytes;
        }
        NativeMemoryHints.ReturnHoles();
    }

    Picture IDevice.Capture()
    {
        var (pixels, box) = (Renderer.Capture(), Surface.Letterbox);
        var window = new Picture(box.WindowWidth, box.WindowHeight, MemoryMarshal.Cast<byte, Color>(pixels).ToArray());
        foreach (ref var pixel in window.Pixels) pixel = pixel with { A = byte.MaxValue };
        return window.Cut(new(box.Area.X, box.Area.Y, box.Area.Width, box.Area.Height));
    }

    /// <summary>The first look-up reads each, and the other cores are idle while the window opens.</summary>
    static void ReadCatalogues()
    {
        EffectRecipe.Find("");
        Motion.Find("");
        SoundFiles.Find("");
    }

    static void Follow(SdlWindowChange change)
    {
        if (change == SdlWindowChange.Minimized) Stage.SetPaused(true);
        else if (change is SdlWindowChange.Restored or SdlWindowChange.Maximized) Stage.SetPaused(false);
    }

    void TakeEvents()
    {
        while (Sdl.PollEvent(out var happened) != 0) Take(happened);
        Surface.FollowSize();
    }

    void Take(in SdlEvent happened)
    {
        if (happened.Kind == SdlEventKind.Quit) Quit();
        if (happened.Kind == SdlEventKind.Window) Follow(happened.Change);
        if (happened is { Kind: SdlEventKind.SoundCardFound, Records: 0 }) Speaker.Find();
        if (happened is { Kind: SdlEventKind.SoundCardLost, Records: 0 }) Speaker.Lose(happened.Card);
        if (ToInput(happened) is { } input) Input.Push(input);
    }

    InputEvent? ToInput(in SdlEvent happened) => happened switch
    {
        { Kind: SdlEventKind.Move } => InputEvent.Move(PointOf(happened)),
        { Kind: SdlEventKind.ButtonDown, Button: SdlEvent.LeftButton } => InputEvent.Down(PointOf(happened)),
        { Kind: SdlEventKind.ButtonUp, Button: SdlEvent.LeftButton } => InputEvent.Up(PointOf(happened)),
        { Kind: SdlEventKind.Wheel } => InputEvent.Wheel(happened.Notches),
        { Kind: SdlEventKind.Text } => InputEvent.Typed(happened.Text),
        { Kind: SdlEventKind.Composing } => InputEvent.Composing(happened.Text),
        { Kind: SdlEventKind.KeyDown } when SdlKeys.KeyOf(happened) is var key and not Key.None => InputEvent.KeyDown(key),
        _ => null,
    };

    Vector2 PointOf(in SdlEvent happened) => Surface.Letterbox.ToScreen(happened.X, happened.Y);

    /// <summary>The first signal asks for an orderly end; a second one is left to kill a program that hangs.</summary>
    PosixSignalRegistration QuitOn(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = !hasQuit;
        Quit();
    });
}
