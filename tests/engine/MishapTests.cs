/*
 * Puts failing or disruptive game code into the places where the engine calls out, such as tweens,
 * timers, posted actions, log listeners and OnDestroy, and checks that the step goes on in good
 * order. Other tests feed it extreme values, copy altered nodes, or rasterise glyphs in parallel.
 * Expected defects are claimed from Watch, since an unclaimed one fails the test.
 */
namespace Tavoro.Tests;

/// <summary>The engine under game code that fails, or pulls the ground away inside a callback.</summary>
public class MishapTests : EngineTest
{
    [Fact]
    public void A_defect_that_comes_every_step_is_printed_once()
    {
        var (console, printed) = (Console.Error, new StringWriter());
        Console.SetError(printed);
        Log.ConsoleLevel = LogLevel.Error;
        // The frame number makes the message differ in each step, so repeats can't be recognised
        // by comparing whole texts. The two timers below fail in the same way for different
        // sprites, and each must still be printed once.
        Tween.Start(Scope.Application, 1, _ => throw new InvalidOperationException($"tween in step {Time.Frame}")).Looped();
        Timers.Every(Scope.Application, 0, () => new Node($"row {Time.Frame}").Add<Image>().Load("Head/unknown"));
        Timers.Every(Scope.Application, 0, () => new Node().Add<Image>().Load("Head/no-one"));
        Device.Wait(1);
        // The console is put back before the assertions, so that a failing one doesn't leave it
        // redirected.
        Console.SetError(console);

        foreach (var culprit in new[] { "tween in step", "Head/unknown", "Head/no-one" })
        {
            Assert.Equal(1, printed.ToString().AsSpan().Count(culprit));
            Watch.ExpectDefect(culprit);
        }
    }

    [Fact]
    public void A_failing_listener_of_the_log_stops_neither_the_step_nor_the_next_listener()
    {
        Log.Written += FullDisk;
        // Watch was there before FullDisk and this one comes after it, so the failing listener
        // stands between two that must both hear of the defect.
        using var later = new LogWatch();
        Stage.Post(() => throw new InvalidOperationException("posted"));
        var escaped = Record.Exception(() => Device.Step());
        // The event is static and would carry the failing listener into other tests.
        Log.Written -= FullDisk;

        Watch.ExpectDefect("posted");
        later.ExpectDefect("posted");
        Assert.Null(escaped);

        static void FullDisk(LogEntry entry) => throw new IOException("no space left");
    }

    [Fact]
    public void Nothing_starts_on_a_destroyed_node()
    {
        var (node, calls) = (Box("gone", 0, 0, 10, 10), 0);
        node.Destroy();
        // Each way to start a job is tried on a scope that has already ended. Count raises the
        // number before its first yield, so even a routine that is merely begun would be noticed.
        Job[] jobs = [node.RotateTo(360, 1).Looped(), Timers.Every(node.Scope, 0, () => calls++), Routines.Start(node.Scope, Count())];
        Device.Wait(1);
        Assert.Equal(0, calls);
        Assert.DoesNotContain(jobs, job => job.IsRunning);

        IEnumerator<Wait> Count()
        {
            calls++;
            yield break;
        }
    }

    [Fact]
    public void A_child_that_its_sibling_rescues_is_not_destroyed_with_the_rest()
    {
        var parent = new Node("parent", Stage.Root);
        var (first, pooled) = (new Node("first", parent), new Node("pooled", parent));
        // Runs while the parent is being destroyed and moves the second child out. The parent must
        // therefore go by the children it still has, not by a list taken beforehand.
        first.Add(new Farewell(() => pooled.SetParent(Stage.Root)));
        parent.Destroy();
        Assert.Equal([pooled], Stage.Root.Children);
    }

    [Fact]
    public void A_stop_inside_a_step_is_its_end()
    {
        var (calls, field) = (new List<string>(), Layouts.Instantiate("Common/Gallery", Stage.Root).Find<InputField>("Settings/Name"));
        Device.Tap(field.Node);
        Stage.Stopping += () => calls.Add("stopping");
        // Stops again from inside the stop. The first listener must still be called just once.
        Stage.Stopping += Stage.Stop;
        // Posted ahead of the other action, so the stop comes first and neither that action nor
        // the timer may run in the same step.
        Stage.Post(Stage.Stop);
        Stage.Post(() => calls.Add("posted"));
        Timers.Every(new(), 0, () => calls.Add("timer"));
        Device.Step();
        Assert.Equal(["stopping"], calls);
        Assert.False(Device.TakesText);
    }

    [Fact]
    public void A_node_that_was_sent_nowhere_can_be_put_back()
    {
        var node = Box("coin", 0, 0, 10, 10, Box("field", 100, 100, 500, 500));
        // Normalising a zero vector divides by zero and gives NaN. The next position must be set
        // without reckoning from the old one, or the NaN would stay.
        node.Position = Vector2.Normalize(Vector2.Zero);
        node.Position = new(30, 40);
        AssertNear(new(30, 40), node.Position);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-50)]
    public void Every_control_and_picture_bears_having_no_room(float side)
    {
        var gallery = Layouts.Instantiate("Common/Gallery", Stage.Root);
        Draw();
        foreach (var node in gallery.SelfAndDescendants())
        {
            node.Size = new(side);
            // An empty clip would keep vertices out of the draw list, and the check at the end
            // would miss them.
            node.Clips = false;
        }

        foreach (var text in gallery.GetAllInChildren<Text>()) text.FontSize = 0;
        Draw();
        foreach (var text in gallery.GetAllInChildren<Text>()) text.Value = "短";
        Device.Drag(Canvas.Screen.Center, new(600, 800));
        // A NaN or an infinity in X or Y carries over to the squared length, so one number tests
        // both.
        Assert.All(Draw().Vertices.ToArray(), vertex => Assert.True(float.IsFinite(vertex.Position.LengthSquared())));
    }

    [Fact]
    public void A_clone_is_drawn_like_its_original()
    {
        var original = Layouts.Instantiate("Common/Gallery", Stage.Root);
        foreach (var graphic in original.GetAllInChildren<Graphic>())
        {
            // The look is changed after loading, so a clone made afresh from the layout would
            // fail.
            graphic.Grey = true;
            graphic.Color = Color.Rgb(0x123456);
        }

        var looks = original.Clone(Stage.Root).GetAllInChildren<Graphic>().Where(graphic => graphic.Node.Get<InputField>() is null);
        Assert.All(looks, graphic => Assert.Equal((true, Color.Rgb(0x123456)), (graphic.Grey, graphic.Color)));
    }

    [Fact]
    public void Glyphs_made_on_many_threads_at_once_are_the_same()
    {
        var font = Font.Of(FontWeight.Bold);
        var glyphs = Enumerable.Range('一', 300).Select(code => font.GlyphOf(new(code))).ToArray();
        string Make(Glyph glyph) => Convert.ToHexString(font.Rasterise(glyph, Glyph.Em, Glyph.Spread));
        // The glyphs are looked up beforehand on one thread; just the rasterising runs in
        // parallel. AsOrdered keeps the results in line with the sequential ones.
        Assert.Equal(glyphs.Select(Make), glyphs.AsParallel().AsOrdered().Select(Make));
    }

    /// <summary>
    /// Lets a test run an action in the middle of a node's destruction.
    /// </summary>
    sealed class Farewell(Action action) : Component
    {
        protected override void OnDestroy() => action();
    }
}
