namespace Tavoro.Hotfix;

/// <summary>The layers of the games with physics. Walls lie on layer 0, which meets everything.</summary>
static class PhysicsLayers
{
    /// <summary>The dead, and what falls through the living: it meets neither of them, and no ray sees it.</summary>
    public const int Ghost = 2;

    /// <summary>Characters, fruits, and the areas that hurt.</summary>
    public const int Living = 8;

    public const int SeenByRays = PhysicsWorld.AllLayers & ~(1 << Ghost);

    /// <summary>Makes a node the world of a game.</summary>
    public static PhysicsWorld AddWorld(Node node)
    {
        var world = node.Add<PhysicsWorld>();
        world.SetColliding(Ghost, Ghost, false);
        world.SetColliding(Ghost, Living, false);
        return world;
    }
}
