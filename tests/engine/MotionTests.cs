/*
 * Plays motions and effects and checks what they report and draw. Listen connects an animator's
 * events to the list heard, so a test can compare the whole sequence, including what must not be
 * in it.
 */
namespace Tavoro.Tests;

public class MotionTests : EngineTest
{
    readonly List<string> heard = [];

    [Theory]
    [InlineData("Figure/hero-sunscript")]
    [InlineData("Unit/wolf")]
    [InlineData("Icon/chest-1")]
    public void Any_art_reports_the_events_of_a_motion(string art)
    {
        // Both rounds raise the skill event, but start and completion are told once for the whole
        // play.
        Listen(Art.Instantiate(art, Stage.Root)).Play("skill_1", times: 2);
        for (var step = 0; step < 100; step++)
        {
            Device.Step();
            Assert.All(Draw().Vertices.ToArray(), vertex => Assert.True(float.IsFinite(vertex.Position.LengthSquared())));
        }
        Assert.Equal(["start skill_1", "skill", "skill", "complete skill_1"], heard);
    }

    [Fact]
    public void A_replaced_motion_says_no_more_and_a_missing_one_still_completes()
    {
        var animator = Listen(new Node("blank", Stage.Root));
        // Listen subscribed first, so "attack" is noted before this replaces the motion. The
        // replaced one must not report its completion any more, while the missing one reports its
        // own.
        animator.FrameEvent += _ => animator.Play("no-such-motion");
        animator.Play("attack_1");
        Device.Wait(2);
        Assert.Equal(["start attack_1", "attack", "start no-such-motion", "complete no-such-motion"], heard);
        Watch.ExpectDefect("no-such-motion");
    }

    [Fact]
    public void A_figure_breathes_with_its_feet_on_the_ground()
    {
        var figure = Box("hero", 0, 0, 400, 560).Add<Figure>();
        figure.Load("Figure/hero-sunscript");
        var head = figure.PointAt(new(0, 400));
        Device.Wait(0.8);
        Assert.NotEqual(head, figure.PointAt(new(0, 400)));
        // The point (0, 0) is the middle of the box's lower edge, here (200, 560) on the screen,
        // and must stay there while the head moves.
        AssertNear(new(200, 560), Canvas.ToScreen(figure.PointAt(Vector2.Zero)));
    }

    [Theory]
    [InlineData("Effect/hit")]
    [InlineData("Effect/fire-puff")]
    public void An_effect_runs_out_once_and_plays_again_when_switched_on(string name)
    {
        var effect = Art.Instantiate(name, Stage.Root).Find<Effect>("");
        effect.Finished += () => heard.Add("finished");
        Device.Wait(3);
        Assert.Single(heard);
        Assert.True(Draw().Vertices.IsEmpty);

        // Switching off and on with no step between is enough to start the effect anew.
        effect.Node.Active = false;
        effect.Node.Active = true;
        Device.Step(2);
        Assert.False(Draw().Vertices.IsEmpty);
    }

    /// <summary>
    /// Art may bring its own animator, while a blank node gets one here.
    /// </summary>
    Animator Listen(Node node)
    {
        var animator = node.GetOrAdd<Animator>();
        animator.Started += name => heard.Add($"start {name}");
        animator.FrameEvent += heard.Add;
        animator.Completed += name => heard.Add($"complete {name}");
        return animator;
    }
}
