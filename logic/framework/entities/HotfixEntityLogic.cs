namespace Tavoro.Hotfix;

/// <summary>The behaviour of an entity. The host makes one for each entity object and keeps it through later shows.</summary>
public abstract class HotfixEntityLogic : IHotfixEntity
{
    /// <summary>The host's side of this entity, with its node and id; set by <see cref="OnInit"/>.</summary>
    public Tavoro.HotfixEntityLogic EntityLogic { get; private set; } = null!;

    /// <summary>Called once, with the data of the first show.</summary>
    public virtual void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData) => EntityLogic = entityLogic;

    /// <summary>Called at every show, with its <see cref="HotfixEntityData"/>; the entity is in place already.</summary>
    public virtual void OnShow(object? userData) { }

    public virtual void OnHide(bool isShutdown, object? userData) { }

    public virtual void OnAttached(EntityLogic childEntity, Node parentNode, object? userData) { }

    public virtual void OnDetached(EntityLogic childEntity, object? userData) { }

    public virtual void OnAttachTo(EntityLogic parentEntity, Node parentNode, object? userData) { }

    public virtual void OnDetachFrom(EntityLogic parentEntity, object? userData) { }

    public virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) { }
}
