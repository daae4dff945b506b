/*
 * Checks the state machine and the procedures built on it by the order of their callbacks. The
 * states derive from Recorder, which writes enter, leave and destroy into the shared list, and
 * they act from OnUpdate, so it is FsmManager.Update that sets off a change of state or a
 * shutdown.
 */
namespace Tavoro.Tests;

public sealed class FsmTests
{
    readonly List<string> calls = [];
    readonly FsmManager machines = new();

    [Fact]
    public void A_change_happens_inside_the_update_and_shut_down_leaves_before_it_destroys()
    {
        var fsm = machines.CreateFsm(this, [new First(calls), new Second(calls)]);
        fsm.Start<First>();
        machines.Update(0.5f, 0.5f);
        // First changes to Second within this update, and the 0.5 seconds are not credited to the
        // new state. The next update passes 0.25 and 1, and the 0.25 shows that state time follows
        // elapsed, not real, seconds.
        Assert.Equal(0, fsm.CurrentStateTime);
        machines.Update(0.25f, 1);
        Assert.Equal(0.25f, fsm.CurrentStateTime);
        machines.Shutdown();

        Assert.Equal(["First enter", "First leave False", "Second enter", "Second leave True", "First destroy", "Second destroy"], calls);
        Assert.True(fsm.IsDestroyed);
    }

    [Fact]
    public void A_change_to_a_state_that_is_not_held_fails_without_leaving()
    {
        var fsm = machines.CreateFsm("road", this, [new First(calls)]);
        fsm.Start<First>();

        var error = Assert.Throws<FrameworkException>(() => machines.Update(1, 1));

        Assert.Equal($"FSM 'road' can not change state to '{typeof(Second).FullName}' which is not exist.", error.Message);
        Assert.Equal(["First enter"], calls);
        // The failed change left First running, so the machine counts as started and a second
        // Start is refused.
        Assert.Throws<FrameworkException>(fsm.Start<First>);
    }

    [Fact]
    public void A_procedure_may_end_its_own_machine()
    {
        var procedures = new ProcedureManager();
        procedures.Initialize(machines, new Last(calls, procedures));
        procedures.StartProcedure<Last>();

        machines.Update(1, 1);
        // The first update shuts the machine down from within its own state. The second one shows
        // that the manager no longer calls it, as no further line is recorded.
        machines.Update(1, 1);

        Assert.Equal(["Last enter", "Last leave True", "Last destroy"], calls);
        Assert.Equal("You must initialize procedure first.", Assert.Throws<FrameworkException>(() => procedures.CurrentProcedure).Message);
    }

    abstract class Recorder(List<string> calls) : Procedure
    {
        /// <summary>
        /// GetType gives the derived state's name, so one override serves First, Second and Last.
        /// </summary>
        protected override void OnEnter(IFsm fsm) => calls.Add($"{GetType().Name} enter");

        protected override void OnLeave(IFsm fsm, bool isShutdown) => calls.Add($"{GetType().Name} leave {isShutdown}");

        protected override void OnDestroy(IFsm fsm) => calls.Add($"{GetType().Name} destroy");
    }

    sealed class First(List<string> calls) : Recorder(calls)
    {
        protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds) => ChangeState<Second>(fsm);
    }

    sealed class Second(List<string> calls) : Recorder(calls);

    sealed class Last(List<string> calls, ProcedureManager procedures) : Recorder(calls)
    {
        protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds) => procedures.Shutdown();
    }
}
