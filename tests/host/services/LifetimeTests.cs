/*
 * Checks that a second component of a single-instance type loses its node while the first stays in
 * Runner.instance, and that a restart of the services makes room for a new one.
 */
namespace Tavoro.Tests;

public sealed class LifetimeTests
{
    [Fact]
    public void Of_two_single_components_the_first_stays_until_its_stage_ends()
    {
        using var host = new BareServices();
        var (first, second) = (Add(), Add());
        Assert.Equal((first, false, true), (Runner.instance, first.Node.IsDestroyed, second.Node.IsDestroyed));

        host.Restart();

        Assert.Same(Add(), Runner.instance);
    }

    static Runner Add() => new Node("Runner", Stage.Root).Add<Runner>();

    sealed class Runner : BehaviourInstance<Runner>;
}
