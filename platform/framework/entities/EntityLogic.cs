namespace Tavoro.Framework;

/// <summary>Show data that sorts entities of one asset into kinds: a hidden instance is reused only for its own kind.</summary>
public interface IEntityKind
{
    string Kind { get; }
}

/// <summary>A unit, drop or effect with an id, on its root node. Each call is guarded; an override calls the base first.</summary>
public abstract class EntityLogic : Component
{
    /// <summary>The id of the present or the last show.</summary>
    public int Id { get; internal set; }

    public string EntityAssetName { get; internal set; } = "";

    public EntityGroup EntityGroup { get; internal set; } = null!;

    /// <summary>True from its show until its hiding begins.</summary>
    public bool IsShown { get; internal set; }

    /// <summary>The entity that it is attached to, and with which it hides.</summary>
    public EntityLogic? ParentEntity { get; internal set; }

    internal List<EntityLogic> ChildEntities { get; } = [];

    /// <summary>Called once for each instance, before its first show. If it fails, the entity is not shown.</summary>
    protected internal virtual void OnInit(object? userData) { }

    protected internal virtual void OnShow(object? userData) => Node.Active = true;

    /// <summary>Switches the node off, which ends the timers, routines and tweens of its scope.</summary>
    protected internal virtual void OnHide(bool isShutdown, object? userData) => Node.Active = false;

    protected internal virtual void OnAttached(EntityLogic childEntity, Node parentNode, object? userData) { }

    protected internal virtual void OnDetached(EntityLogic childEntity, object? userData) { }

    protected internal virtual void OnAttachTo(EntityLogic parentEntity, Node parentNode, object? userData) { }

    protected internal virtual void OnDetachFrom(EntityLogic parentEntity, object? userData) { }

    protected internal virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) { }
}
