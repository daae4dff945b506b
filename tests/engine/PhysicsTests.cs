/*
 * Runs bodies in a PhysicsWorld and compares falls, contacts, triggers and rays with values worked
 * out by hand. Places and sizes are in canvas units with Y upwards, while speeds and ray distances
 * are in world units of 100 canvas units. Floor, Ball and Add create the bodies, and Add connects
 * their events to the list heard, where tests check who was told what and in which order.
 */
namespace Tavoro.Tests;

public sealed class PhysicsTests : EngineTest
{
    readonly PhysicsWorld world = new Node("World", Stage.Root).Add<PhysicsWorld>();
    readonly List<string> heard = [];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_body_falls_by_its_gravity_whatever_happens_to_its_world(float gravityScale)
    {
        var ball = Ball("Ball", 0, 0);
        ball.GravityScale = gravityScale;
        // The world is scaled, turned and moved during the fall, but the ball's speed and its
        // place within the world must not notice.
        world.Node.Scale = new(2);
        world.Node.Rotation = 30;
        world.Node.MoveTo(new(300, 100), 1);
        Device.Wait(1);
        Assert.Equal(-9.81 * gravityScale, ball.Velocity.Y, 0.01);
        // Half of 9.81 after one second is 4.905 units, or 490.5 on the canvas. The tolerance
        // allows for motion reckoned in steps.
        Assert.Equal(-490.5 * gravityScale, ball.Node.AnchoredPosition.Y, 5 * gravityScale);
        Assert.Equal(0, ball.Node.AnchoredPosition.X, 0.01);
    }

    [Fact]
    public void A_landing_is_told_once_to_both_with_the_speed_of_the_fall_and_ends_with_the_floor()
    {
        // The floor's top is at 0 and the walker's lower end at 265 - 65 = 200, so it falls two
        // units and lands at about 6.26 a second.
        var (floor, walker) = (Floor(), Add("Walker", BodyKind.Dynamic, new(0, 265), new(90, 130), ColliderShape.Capsule));
        walker.StaysUpright = true;
        ContactPoint own = default, floors = default;
        walker.ContactBegan += collision => own = collision.Points.First();
        floor.ContactBegan += collision => floors = collision.Points.First();
        Device.Wait(3);
        Assert.Equal(["Floor meets Walker", "Walker meets Floor"], heard);
        AssertNear(Vector2.UnitY, own.Normal);
        Assert.Equal(Math.Sqrt(2 * 9.81 * 2), own.RelativeVelocity.Y, 0.15);
        // Both sides see the same contact, with normal and velocity reversed.
        Assert.Equal((-own.Normal, -own.RelativeVelocity), (floors.Normal, floors.RelativeVelocity));

        floor.Node.Active = false;
        Device.Wait(0.5);
        // The floor is inactive by then and isn't told, so just the walker reports the parting.
        Assert.Equal("Walker leaves Floor", Assert.Single(heard[2..]));
        Assert.True(walker.Velocity.Y < -4);
    }

    [Fact]
    public void A_ball_that_grows_from_nothing_stays_in_one_contact_and_pushes_its_neighbour_without_throwing_it()
    {
        Floor();
        var (ball, neighbour) = (Ball("Ball", 0, 4), Ball("Neighbour", 105, 50));
        // With no size at all the ball must still come to rest and grow without losing the floor,
        // as a lost contact would be reported as a second meeting.
        ball.Node.Scale = Vector2.Zero;
        Device.Wait(1);
        ball.Node.ScaleTo(1, 0.3f);
        Device.Wait(1);
        Assert.Single(heard, "Ball meets Floor");

        ball.Node.ScaleTo(3, 0.3f);
        for (var step = 0; step < 80; step++)
        {
            Device.Step();
            Assert.True(neighbour.Velocity.Length() < 1.5f);
        }
        Assert.Equal(150, ball.Node.AnchoredPosition.Y, 3f);
        // At three times its size the ball has a radius of 150, its neighbour 50. Their centres
        // must be 200 apart, less a little overlap.
        Assert.True(Vector2.Distance(ball.Node.AnchoredPosition, neighbour.Node.AnchoredPosition) > 197);
    }

    [Fact]
    public void A_listener_may_remove_bodies_and_change_layers()
    {
        var (floor, first, second) = (Floor(), Ball("First", -100, 60), Ball("Second", 100, 60));
        world.SetColliding(0, 2, false);
        floor.ContactBegan += collision =>
        {
            // Both balls land together. The floor is told first and removes First before its own
            // report is due, while Second changes to a layer that doesn't collide with the floor
            // and falls through.
            first.Node.Destroy();
            Collider.SetLayer(second.Node, 2);
        };
        Device.Wait(1);
        Assert.DoesNotContain("First meets Floor", heard);
        Assert.True(second.Node.AnchoredPosition.Y < -200);
    }

    [Fact]
    public void A_trigger_lets_a_body_through_and_reports_its_stay()
    {
        // The gate reaches from -100 down to -300. The ball has a radius of 50, so it overlaps
        // while its centre is between -50 and -350.
        var gate = Add("Gate", BodyKind.Static, new(0, -200), new(200), ColliderShape.Box, isTrigger: true);
        var stays = 0;
        gate.OverlapStayed += _ => stays++;
        Ball("Ball", 0, 0);
        Device.Wait(2);
        Assert.Equal(["Gate enters Ball", "Ball enters Gate", "Gate exits Ball", "Ball exits Gate"], heard);

        // From a fall of half a unit to one of three and a half.
        Assert.Equal((Math.Sqrt(7 / 9.81) - Math.Sqrt(1 / 9.81)) * Time.StepsPerSecond, stays, 2.0);
    }

    [Fact]
    public void A_ray_finds_the_nearest_that_it_may_see_as_things_stand_now()
    {
        PhysicsBody At(string name, float x, bool isTrigger = false) =>
            Add(name, BodyKind.Static, new(x, 0), new(100), ColliderShape.Box, isTrigger);
        // The ray starts inside "Around", which must not count as a hit. "Near" is a trigger and
        // does count, with its face at 300 - 50 = 250, or 2.5 units.
        var (far, near, _) = (At("Far", 600), At("Near", 300, isTrigger: true), At("Around", 0));
        RayHit? Cast(float distance = float.PositiveInfinity, int layers = PhysicsWorld.AllLayers, Predicate<Collider>? passes = null) =>
            world.Raycast(Vector2.Zero, Vector2.UnitX, distance, layers, passes);

        Assert.Equal(2.5f, Cast()!.Value.Distance, 0.01f);
        Assert.Null(Cast(distance: 2));
        // The predicate names what the ray passes through, not what it may hit: the trigger is
        // skipped and "Far" is found.
        Assert.Same(far, Cast(passes: collider => collider.IsTrigger)?.Body);
        Collider.SetLayer(near.Node, 2);
        Assert.Same(far, Cast(layers: ~(1 << 2))?.Body);
        near.Colliders[0].Enabled = false;
        // No step follows, so the ray has to see the disabled collider and the new place at once.
        // The face is now at 800 - 50 = 750.
        far.Node.AnchoredPosition = new(800, 0);
        AssertNear(new(7.5f, 0), Cast()!.Value.Point);
    }

    PhysicsBody Floor() => Add("Floor", BodyKind.Static, new(0, -50), new(2000, 100), ColliderShape.Box);

    /// <summary>
    /// A capsule as wide as it is high is a circle, here with a radius of 50.
    /// </summary>
    PhysicsBody Ball(string name, float x, float y) => Add(name, BodyKind.Dynamic, new(x, y), new(100), ColliderShape.Capsule);

    /// <summary>
    /// The listeners are connected before a test can add its own, so a meeting is noted before a
    /// test's listener destroys anything.
    /// </summary>
    PhysicsBody Add(string name, BodyKind kind, Vector2 place, Vector2 size, ColliderShape shape, bool isTrigger = false)
    {
        var node = new Node(name, world.Node) { AnchoredPosition = place, SizeDelta = size };
        var body = node.Add(new PhysicsBody { Kind = kind });
        node.Add(new Collider { Shape = shape, IsTrigger = isTrigger });
        body.ContactBegan += collision => heard.Add($"{name} meets {collision.Body.Node.Name}");
        body.ContactEnded += collision => heard.Add($"{name} leaves {collision.Body.Node.Name}");
        body.OverlapBegan += other => heard.Add($"{name} enters {other.Node.Name}");
        body.OverlapEnded += other => heard.Add($"{name} exits {other.Node.Name}");
        return body;
    }
}
