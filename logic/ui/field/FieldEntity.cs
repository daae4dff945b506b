namespace Tavoro.Hotfix;

/// <summary>An entity of the battle field. Its subscriptions end and its record returns to the pool when it hides.</summary>
public abstract class FieldEntity<TData> : HotfixEntityLogic where TData : HotfixEntityData
{
    /// <summary>The record of the present show; not to be read after it.</summary>
    public TData Data { get; private set; } = null!;

    public Node Node => EntityLogic.Node;

    /// <summary>Subscriptions that end with the present show.</summary>
    protected Subscriptions Events { get; } = new();

    public override void OnShow(object? userData) =>
        Data = userData as TData ?? throw new FrameworkException($"{GetType().Name} was shown without a {typeof(TData).Name}.");

    public override void OnHide(bool isShutdown, object? userData)
    {
        Events.Clear();
        if (Data != null) ReferencePool.Release(Data);
        Data = null!;
    }

    /// <summary>An attached entity sits on the very point that it hangs from.</summary>
    public override void OnAttachTo(EntityLogic parentEntity, Node parentNode, object? userData) => Node.LocalPosition = Vector2.Zero;

    public void HideEntity() => GameEntry.Entity.HideEntity(EntityLogic);

    /// <summary>Hangs the entity under a node of its owner. If that has gone while this one was loading, this one hides too.</summary>
    protected bool TryAttachTo(int ownerId, string path)
    {
        if (GameEntry.Entity.HasEntity(ownerId)) GameEntry.Entity.AttachEntity(EntityLogic.Id, ownerId, path);
        else HideEntity();
        return EntityLogic.IsShown;
    }
}
