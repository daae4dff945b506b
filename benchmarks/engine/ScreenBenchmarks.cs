/*
 * Compares what the engine spends on steps and on drawing with simple yardsticks, for two layouts
 * and for a home screen in battle. ForEachLayout runs a measurement once per layout, all in one
 * temporary profile. Both drawing benchmarks end in CompareDrawing, which checks the hand-written
 * loop against the renderer's picture before it times anything. Showing, stepping and building
 * lists all go through the static Stage.
 */
namespace Tavoro.Benchmarks;

using Tavoro.Desktop;
using Tavoro.Driver;

/// <summary>What the engine costs on the gallery, which has one of everything, and on the home screen.</summary>
static class ScreenBenchmarks
{
    static readonly string[] layouts = ["Home/HomeForm", "Common/Gallery"];

    [Benchmark]
    public static void Step() => ForEachLayout((layout, profile) =>
    {
        const int Steps = 40;
        using var device = new HeadlessDevice(profile);
        LayoutSamples.Show(layout, Stage.Root);
        var list = new DrawList();
        Measure.Compare($"{Steps} steps with their draw lists", Play, "ten million additions", Measure.Additions);

        void Play()
        {
            for (var i = 0; i < Steps; i++)
            {
                Stage.Step();
                list.Build(Stage.Root, 1);
            }
        }
    });

    [Benchmark]
    public static void Drawing() => ForEachLayout((layout, profile) =>
    {
        // The second size has four times the pixels of the first for the same layout, which shows
        // how much of the cost grows with the area.
        foreach (var size in (ReadOnlySpan<(int, int)>)[(540, 960), (1080, 1920)])
        {
            using var window = new WindowDevice(layout, profile, size);
            LayoutSamples.Show(layout, Stage.Root);
            while (Time.Frame < Time.StepsPerSecond) window.Frame();
            CompareDrawing(window);
        }
    });

    /// <summary>A moment of a late player's battle, with every skill at work.</summary>
    [Benchmark]
    public static void DrawingOfBusiestHome()
    {
        const int Taps = 40;
        var profile = Directory.CreateTempSubdirectory("tavoro-").FullName;
        // The game and its window get the same clock, so that they can't disagree about the time.
        var clock = new ScriptClock(PreparedSaves.NowOf(PreparedPlayer.Month));
        // The save must lie in the profile before the game opens it.
        PreparedSaves.Of(PreparedPlayer.Month)!.Install(profile, DesktopGame.ServerFolderOf(profile));
        // A block instead of using declarations: the window and then the game are disposed before
        // their folder is deleted below.
        using (var desktop = new DesktopGame(profile, options => options with { Clock = clock }))
        using (var window = DesktopGame.OpenWindow(profile, (540, 960)))
        {
            window.Clock = clock;
            var hands = new Hands(window) { Speed = Time.StepsPerSecond };
            var game = new ScriptedGame(desktop, hands);
            game.Start();
            game.LogIn();
            BusyHome.StartAllSkills(game);
            for (var i = 0; i < Taps; i++) hands.Tap(Tests.Battlefield.BareGround);
            Console.WriteLine($"  {BusyHome.Describe()}");
            CompareDrawing(window);
        }
        Directory.Delete(profile, recursive: true);
    }

    static void CompareDrawing(WindowDevice window)
    {
        // The renderer's picture is taken first, before the loop draws over the surface.
        var (list, picture) = (new DrawList(), window.Renderer.Capture());
        list.Build(Stage.Root, window.Surface.Letterbox.PixelsPerUnit);
        using var loop = new HandWrittenLoop(window, list);
        loop.Draw();
        // A ratio means something only if both sides do equal work, so every pixel value must
        // match. DrawPlainly is left out of this check, as it draws glyphs as blocks.
        if (!picture.SequenceEqual(window.Surface.ReadPixels())) throw new InvalidOperationException("The yardstick draws another picture");

        var what = $"{list.Vertices.Length / 4} quads in {list.Runs.Length} runs, {window.Surface.Letterbox.WindowHeight} pixels high";
        Measure.Compare(what, window.Renderer.Show, "a hand-written loop", Presented(loop.Draw));
        Measure.Compare(what, window.Renderer.Show, "plain boxes in a sprite batch", Presented(loop.DrawPlainly));
        // The shift divides by 1,048,576 and rounds down: 7,900,000 bytes print as 7 MB.
        Console.WriteLine($"  textures: {window.Renderer.Textures.Bytes >> 20} MB");

        // Adding delegates makes one that calls draw and then Present, so the yardstick's time
        // includes presenting.
        Action Presented(Action draw) => draw + window.Surface.Graphics.Present;
    }

    static void ForEachLayout(Action<string, string> measure)
    {
        var profile = Directory.CreateTempSubdirectory("tavoro-");
        foreach (var layout in layouts)
        {
            Console.WriteLine($" {layout}");
            measure(layout, profile.FullName);
        }
        // The layouts share the profile, so it goes only after the last; each measurement has
        // disposed its device or window by then.
        profile.Delete(recursive: true);
    }
}
