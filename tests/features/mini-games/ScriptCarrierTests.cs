/*
 * Checks how a BehaviourForHotfix creates, replaces and drops its scripted object, using a boulder
 * that falls onto a stone. Listeners on the old and the new sensor show which one receives the
 * contact.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class ScriptCarrierTests
{
    [Fact]
    public void A_carrier_makes_its_object_once_for_each_name_and_forwards_to_the_latest()
    {
        using var game = Game.Started();
        var world = new Node("World", Stage.Root).Add<PhysicsWorld>().Node;
        Layouts.Instantiate("Units/PullStick/PinStone", world).AnchoredPosition = new(0, -100);
        var ball = BehaviourForHotfix.AddToScripted(Layouts.Instantiate("Units/PullStick/PinBoulder", world));
        var carrier = ball.Find<BehaviourForHotfix>("");
        Assert.Null(carrier.HotfixInstance);

        // The carrier was still empty a line earlier, so asking for the sensor is what makes it;
        // the step below must not make a second.
        var (first, heard) = (HotfixPhysicSensor2DCustom.In(ball)!, new List<string>());
        first.OnContactEnter2DAction += _ => heard.Add("first");
        game.Step();
        Assert.Same(first, carrier.HotfixInstance);
        Assert.Same(ball, first.Node);

        carrier.SetHotfixScript(nameof(HotfixPhysicSensor2D));
        Assert.Null(HotfixPhysicSensor2DCustom.In(ball));
        // An unknown name throws and also leaves the carrier without an object.
        Assert.Throws<FrameworkException>(() => carrier.SetHotfixScript("Nobody"));
        Assert.Null(carrier.HotfixInstance);

        carrier.SetHotfixScript(nameof(HotfixPhysicSensor2DCustom));
        HotfixPhysicSensor2DCustom.In(ball)!.OnContactEnter2DAction += _ => heard.Add("latest");
        game.Wait(1);
        Assert.Equal(["latest"], heard);
    }
}
