/*
 * Draws into a real window and reads its pixels back, then tries input, texture eviction, sleep
 * and sound cards. One test opens the window and hands it from check to check. The order matters:
 * CheckCapture needs the size and the sheet that the second letterbox check leaves behind. Show
 * replaces the scene by a single sheet, PixelAt captures the window and picks one pixel, and Hands
 * resizes the window and passes frames.
 */
using Tavoro.Driver;

namespace Tavoro.Tests;

[Trait("kind", "slow")]
public sealed class WindowTests
{
    /// <summary>
    /// Plain as an effect leaves the picture as it is. The looks below change single channels of
    /// it.
    /// </summary>
    static readonly Color orange = new(200, 100, 50), plain = new(0, 0, 0, 0);
    static readonly Vector2 middle = Canvas.Screen.Center;

    // The graphics library binds itself to the first thread that uses it, so a process has one test with a window.
    [Fact]
    public void The_window_draws_every_look_in_any_shape_and_takes_input_where_it_draws()
    {
        using var log = new LogWatch();
        using var profile = new TempFolder();
        using var window = new WindowDevice("窗口", profile.Path, (540, 960));

        Show(new FlatPage(size: 4), Color.White, plain);
        Assert.Equal(orange, PixelAt(window, Vector2.Zero));

        CheckLooks(window);
        CheckClipAndLetterbox(window, 800, 480);
        CheckClipAndLetterbox(window, 270, 900);
        CheckCapture(profile);
        CheckInput(window);
        CheckEviction(window);
        CheckSleep(window);
        CheckSoundCards(window);

        // A page that can't be read is drawn in magenta, and the log names it.
        Show(new FlatPage(size: 4, broken: true), Color.White, plain);
        Assert.Equal(Color.Rgb(0xff00ff), PixelAt(window, middle));
        log.ExpectDefect("flat.page");
    }

    static void CheckLooks(WindowDevice window)
    {
        (Color Tint, Color Effect, Color Expected)[] looks =
        [
            (Color.White, plain, orange),
            (new(128, 128, 128, 128), plain, new(100, 50, 25)),
            // A lightness of 124, dimmed by 0.36 of its own share to 102, with the violet cast of 1, 0.96 and 1.2.
            (Color.White, plain with { R = 255 }, new(102, 98, 123)),
            (Color.White, plain with { G = 255 }, Color.White),
            (Color.White, plain with { B = 255 }, Color.Black),
            (Color.Rgb(0x00ff00), new(128, 10, 0), Color.Rgb(0x00ff00)),
            (Color.Rgb(0x00ff00), new(230, 10, 0), Color.Black),
        ];
        foreach (var (tint, effect, expected) in looks)
        {
            Show(new FlatPage(size: 4), tint, effect);
            Assert.Equal(expected, PixelAt(window, middle));
        }

        Show(new FlatPage(size: 4), Color.White, plain with { B = 128 });
        // At half strength some pixels turn black and others don't, so the share over the whole
        // picture is tested and not one pixel.
        Assert.InRange(window.Renderer.Capture().Chunk(4).Average(pixel => pixel[0] == 0 ? 1 : 0), 0.35, 0.55);
    }

    static void CheckClipAndLetterbox(WindowDevice window, int width, int height)
    {
        new Hands(window).Resize(width, height);
        var node = Show(new FlatPage(size: 2048), Color.White, plain);
        var picture = window.Renderer.Capture();
        // In both shapes the canvas gets 270 x 480 pixels, a quarter of its own units: once the
        // height limits it, once the width.
        Assert.Equal(270 * 480, picture.Chunk(4).Count(pixel => pixel[0] == orange.R));

        // Beside the canvas it goes on, but dim.
        Assert.All([0, picture.Length - 4], corner => Assert.InRange(picture[corner], 10, orange.R / 2));

        // A quarter of 400 x 80 is 100 x 20 pixels. The sheet draws far beyond its node, so
        // nothing but the clipping can bring the count down to that.
        node.PlaceInCorner(new(100, 200, 400, 80));
        node.Clips = true;
        var lit = window.Renderer.Capture().Chunk(4).Index().Where(pixel => pixel.Item[0] == orange.R).ToList();
        Assert.Equal(100 * 20, lit.Count);
        // Pixels come row by row, so the first lit one is the top left corner, and dividing its
        // index by the width gives row and column. At 800 x 480 that is 50 and 290, at 270 x 900
        // it is 260 and 25.
        Assert.Equal(((height - 480) / 2 + 50, (width - 270) / 2 + 25), Math.DivRem(lit[0].Index, width));
    }

    // The window is still 270 x 900, with the clipped sheet at (100, 200).
    static void CheckCapture(TempFolder profile)
    {
        GameEntryBase.GmConfig = GMConfigComponent.Load(profile.Path, "http://127.0.0.1:1/");

        // Asks for twice the width of the sheet. Of the 200 pixels, 0 to 99 are orange and 100 is
        // the first black one.
        var picture = UIUtils.CaptureScreenShot(new Rect(100, 200, 800, 80), "part")!;

        Assert.Equal((200, orange, Color.Black), (picture.Width, picture[99, 19], picture[100, 19]));
        Assert.True(File.Exists(profile["CacheImage/part.png"]));
        // A name that leads out of the image folder is refused.
        Assert.Throws<ArgumentException>(() => UIUtils.CaptureScreenShot(Canvas.Screen, "../part"));
    }

    static void CheckInput(WindowDevice window)
    {
        var hands = new Hands(window);
        hands.Resize(800, 480);
        // The canvas begins at (800 - 270) / 2 = 265. Pixel 25 within it has its middle at 25.5,
        // times 4 is 102, and 400.5 times 4 is 1602.
        Sdl.PushEvent(new() { Kind = SdlEventKind.Move, X = 265 + 25, Y = 400 });
        hands.Pass(1);
        Assert.Equal(new(102, 1602), Canvas.ToScreen(Input.Position));

        var heard = new List<InputEvent>();
        Input.Focus = Stage.Root.Add(new Ear(heard));
        // The second character takes two UTF-16 units and must still arrive as one event.
        hands.Type("曦𠮷");
        hands.Press(Key.Paste);
        Assert.Equal([InputEvent.Typed("曦"), InputEvent.Typed("𠮷"), InputEvent.KeyDown(Key.Paste)], heard);

        window.Clipboard = "逐曦";
        Assert.Equal("逐曦", window.Clipboard);
    }

    static void CheckEviction(WindowDevice window)
    {
        var missed = new FlatPage(size: 4);
        Stage.Device.Preload(missed);
        // Lets the request grow old before the next picture is drawn.
        Stage.Advance(TimeSpan.FromSeconds(10));

        var pages = Enumerable.Range(0, 8).Select(_ => new FlatPage(size: 2048)).ToList();
        // Each page has 2048 x 2048 pixels of four bytes, 16 MiB before its smaller levels. The
        // first page comes once more at the end and must be right whether it was kept or has to be
        // read again.
        foreach (var page in (FlatPage[])[.. pages, pages[0]])
        {
            Show(page, Color.White, plain);
            Assert.Equal(orange, PixelAt(window, middle));
            Stage.Advance(TimeSpan.FromSeconds(10));
            new Hands(window).Pass(2);
        }
        Assert.InRange(window.Renderer.Textures.Bytes, 1, TextureCache.Room);
        Assert.False(missed.WasRead, "What was asked for long before the next picture is not loaded.");
    }

    static void CheckSleep(WindowDevice window)
    {
        var clock = new SleepyClock();
        window.Clock = clock;
        window.Hurry(draws: false);
        // A frame with the new clock comes first, so that whatever the change of clocks adds is
        // already in the time noted below.
        window.Frame();
        var before = Time.Real;

        clock.Asleep = TimeSpan.FromHours(8);
        window.Frame();

        Assert.InRange(Time.Real - before, 8 * 3600, 8 * 3600 + 60);
    }

    // The game has begun without a card. One is plugged in, and pulled out while another is there.
    static void CheckSoundCards(WindowDevice window)
    {
        Sdl.SetHint(SoundCard.DriverHint, "none");
        Sound.Play("title", Sound.Group("Music"), new(Loop: true));
        Assert.Null(window.Speaker.Card);

        Sdl.SetHint(SoundCard.DriverHint, "dummy");
        var first = Follow(new() { Kind = SdlEventKind.SoundCardFound });
        Assert.Same(first, Follow(new() { Kind = SdlEventKind.SoundCardFound }));
        // The loss of some other card leaves the one in use alone. The loss of its own makes the
        // speaker let go of it.
        Assert.Same(first, Follow(new() { Kind = SdlEventKind.SoundCardLost, Card = first.Id + 1 }));
        Assert.NotSame(first, Follow(new() { Kind = SdlEventKind.SoundCardLost, Card = first.Id }));

        SoundCard Follow(SdlEvent happened)
        {
            Sdl.PushEvent(happened);
            new Hands(window).Pass(1);
            return window.Speaker.Card!;
        }
    }

    /// <summary>
    /// Clears the stage first, so that pixels of an earlier sheet can't pass for the new one. The
    /// node is returned for tests that move or clip it.
    /// </summary>
    static Node Show(TexturePage page, Color tint, Color effect)
    {
        Stage.Root.DestroyChildren();
        var node = new Node("Sheet", Stage.Root) { Size = Canvas.Size };
        node.Add(new Sheet(page, tint, effect));
        return node;
    }

    static Color PixelAt(WindowDevice window, Vector2 screenPoint)
    {
        var (pixels, box) = (window.Renderer.Capture(), window.Surface.Letterbox);
        var place = box.ToWindow(screenPoint);
        // Four bytes a pixel, row after row over the full window width, margins included.
        var at = 4 * ((int)place.Y * box.WindowWidth + (int)place.X);
        return new(pixels[at], pixels[at + 1], pixels[at + 2]);
    }

    sealed class FlatPage(int size, bool broken = false) : TexturePage("flat.page", size, size, mipmapped: true)
    {
        public bool WasRead { get; private set; }

        /// <summary>
        /// One colour throughout gives the same pixel wherever and at whatever scale the page is
        /// sampled. The flag is set before the failure, so a broken read counts as a read.
        /// </summary>
        public override void Read(Span<byte> pixels)
        {
            WasRead = true;
            if (broken) throw new IOException("cut short");
            System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color>(pixels[..ByteCount]).Fill(orange);
        }
    }

    sealed class SleepyClock : TimeProvider
    {
        public TimeSpan Asleep { get; set; }

        /// <summary>
        /// Adds the sleep in the clock's own ticks, as if the machine had slept between two
        /// readings.
        /// </summary>
        public override long GetTimestamp() => base.GetTimestamp() + (long)(Asleep.TotalSeconds * TimestampFrequency);
    }

    /// <summary>Reaches far beyond the canvas.</summary>
    sealed class Sheet(TexturePage page, Color tint, Color effect) : Graphic
    {
        /// <summary>
        /// Takes no account of where the node is placed, so moving the node shows only through its
        /// clipping.
        /// </summary>
        protected internal override void Draw(DrawList list, in Placed placed) =>
            list.Quad(page, Matrix3x2.Identity, Canvas.Screen.Grow(Canvas.Size), new(0, 0, page.Width, page.Height), tint, effect);
    }

    sealed class Ear(List<InputEvent> heard) : Control
    {
        protected internal override void OnKeyboard(InputEvent typed) => heard.Add(typed);
    }
}
