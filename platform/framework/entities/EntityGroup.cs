namespace Tavoro.Framework;

/// <summary>The shown entities of one sort, such as the enemies, and the hidden instances that wait for reuse.</summary>
public sealed class EntityGroup
{
    internal EntityGroup(string name, Node parent, ObjectPoolComponent pools) =>
        (Name, Node, Instances) = (name, new Node(name, parent), new(pools, $"Entity Instance Pool ({name})"));

    public string Name { get; }

    /// <summary>The middle of the canvas; its entities hang here unless they are put elsewhere.</summary>
    public Node Node { get; }

    public int EntityCount => Entities.Count;

    internal List<EntityLogic> Entities { get; } = [];

    internal InstancePool<EntityLogic> Instances { get; }

    /// <summary>A copy of the shown entities, oldest first.</summary>
    public EntityLogic[] GetAllEntities() => [.. Entities];
}
