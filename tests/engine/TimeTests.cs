/*
 * Checks timers, scopes, routines, tweens and the clocks behind them. Most tests register jobs,
 * move the simulated device by Wait or Step and compare what ran. A step lasts 0.025 seconds, on
 * which the expected frame numbers rest. The last two tests involve real time, through the
 * machine's clock and a second thread.
 */
namespace Tavoro.Tests;

public class TimeTests : EngineTest
{
    [Fact]
    public void A_repeating_timer_does_not_drift_and_follows_its_own_clock()
    {
        var (game, real) = (0, 0);
        Timers.Every(Scope.Application, 0.1f, () => game++);
        // 0.11 is no multiple of the step. A timer that counted anew from the step it fired in
        // would need 0.125 each time and reach 88 instead of 100.
        Timers.Every(Scope.Application, 0.11f, () => real++, realTime: true);
        Device.Wait(11);
        Assert.Equal((110, 100), (game, real));

        Time.Speed = 0;
        Device.Wait(11);
        Assert.Equal((110, 200), (game, real));
    }

    [Fact]
    public void Ending_a_scope_cancels_only_its_own_jobs_and_those_of_inner_scopes()
    {
        var node = new Node("owner", Stage.Root);
        var fired = new List<string>();
        var scopes = new[] { ("battle", Scope.Battle), ("session", Scope.Session), ("app", Scope.Application), ("node", node.Scope) };
        foreach (var (name, scope) in scopes) Timers.After(scope, 1, () => fired.Add(name));

        // Ending the session takes the battle inside it along. Switching the node off ends its
        // jobs, and switching it on again does not bring them back. The battle scope accepts new
        // jobs afterwards.
        Scope.Session.End();
        node.Active = false;
        node.Active = true;
        Timers.After(Scope.Battle, 1, () => fired.Add("next battle"));
        Device.Wait(2);
        Assert.Equal(["app", "next battle"], fired);
    }

    [Fact]
    public void A_failing_callback_leaves_the_rest_of_the_step_alone()
    {
        var reached = 0;
        Stage.Post(() => throw new InvalidOperationException("posted"));
        // An interval of 0 fires in each step. This timer stands before the counting one, so its
        // exception would stop the count if it got through.
        Timers.Every(Scope.Application, 0, () => throw new InvalidOperationException("timer"));
        Routines.Start(Scope.Application, Fail());
        Timers.Every(Scope.Application, 0, () => reached++);
        Device.Step(3);

        Assert.Equal(3, reached);
        foreach (var culprit in new[] { "posted", "timer", "routine" }) Watch.ExpectDefect(culprit);

        static IEnumerator<Wait> Fail()
        {
            // The wait makes the routine fail inside a step and not already while it is started.
            yield return Wait.NextFrame;
            throw new InvalidOperationException("routine");
        }
    }

    [Fact]
    public void A_routine_waits_as_it_says()
    {
        var frames = new List<long>();
        var node = new Node("moved", Stage.Root);
        Routines.Start(node.Scope, Steps());
        Device.Wait(2);
        // The end of a frame still belongs to frame 1. Half a second is 20 steps, up to 21, and
        // the move of 0.225 seconds takes 9 more, up to 30.
        Assert.Equal([0, 1, 1, 21, 30], frames);
        Assert.Equal(new(100, 0), node.AnchoredPosition);

        IEnumerator<Wait> Steps()
        {
            frames.Add(Time.Frame);
            yield return Wait.NextFrame;
            frames.Add(Time.Frame);
            yield return Wait.EndOfFrame;
            frames.Add(Time.Frame);
            yield return Wait.Seconds(0.5f);
            frames.Add(Time.Frame);
            yield return Wait.For(node.MoveTo(new(100, 0), 0.225f));
            frames.Add(Time.Frame);
        }
    }

    [Fact]
    public void A_tween_to_and_fro_ends_where_it_began_and_reports_once()
    {
        var (node, reports) = (new Node("pulsing", Stage.Root), 0);
        // Four legs lead from 1 to 2 and back, twice. The report comes after the last leg, not
        // after each.
        node.ScaleTo(2, 0.25f).Delayed(0.5f).Looped(4, toAndFro: true).Then(() => reports++);
        Device.Wait(0.75);
        AssertNear(new(2), node.Scale);
        Device.Wait(3);
        Assert.Equal((Vector2.One, 1), (node.Scale, reports));
    }

    [Fact]
    public void After_a_stall_the_game_makes_up_a_little_and_the_real_clock_all()
    {
        // Two seconds would be 80 steps. Eight are made, which is 0.2 seconds of game time, while
        // the real clock takes the whole two.
        Assert.Equal(8, Stage.Advance(TimeSpan.FromSeconds(2)));
        Assert.Equal((0.2, 2), (Math.Round(Time.Now, 6), Time.Real));
    }

    [Fact]
    public void The_machines_clock_goes_on_while_it_sleeps()
    {
        var clock = new MachineClock();
        var start = clock.GetTimestamp();
        Thread.Sleep(20);
        Assert.InRange(clock.GetElapsedTime(start).TotalSeconds, 0.02, 10);

        // The system's own count does too. Where it is a container's, it is behind.
        var uptime = double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], System.Globalization.CultureInfo.InvariantCulture);
        // The uptime was read first, so a clock that counts the same time can't be behind it.
        Assert.InRange((double)clock.GetTimestamp() / clock.TimestampFrequency, uptime, double.MaxValue);
    }

    [Fact]
    public void The_simulated_clock_stands_while_an_answer_is_under_way()
    {
        var hold = Stage.Hold();
        // Stays at -1, outside the range below, if the answer never runs.
        long answeredIn = -1;
        new Thread(() =>
        {
            Thread.Sleep(30);
            // Posted before the hold is released, so that the answer is already waiting when the
            // clock may go on.
            Stage.Post(() => answeredIn = Time.Frame);
            hold.Dispose();
        }).Start();
        Device.Step(5);
        Assert.InRange(answeredIn, 0, 1);
    }
}
