/*
 * Stands between the framework's entity calls and one module object, which OnInit makes from the
 * class name in the data of the first show. Each show then brings its own data, held from OnShow
 * until OnHide gives it back to the reference pool.
 */
namespace Tavoro;

/// <summary>The one host entity behind all entities of the game logic: it hands every call on to an object of the module.</summary>
public sealed class HotfixEntityLogic : EntityLogic
{
    HotfixEntityData? data;

    /// <summary>The game-logic object, which lives as long as this instance and keeps its fields between shows.</summary>
    public IHotfixEntity HotfixEntity { get; private set; } = null!;

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        var first = userData as HotfixEntityData ?? throw new FrameworkException("Entity data is invalid.");
        // The class name is read only here. Later shows of this instance take over position,
        // rotation and user data, so their data must name the same class; HotfixEntityData puts
        // the name into its Kind for that.
        HotfixEntity = GameEntry.ScriptHost.Module.Create<IHotfixEntity>(first.HotfixEntityName);
        HotfixEntity.OnInit(this, first.UserData);
    }

    protected override void OnShow(object? userData)
    {
        base.OnShow(userData);
        data = userData as HotfixEntityData ?? throw new FrameworkException("Entity data is invalid.");
        Node.Name = $"[Entity {Id}]";
        // The node is placed before the module hears of the show, so its OnShow finds the entity
        // in position and may still move it.
        Node.LocalPosition = data.Position * Canvas.WorldUnit;
        Node.Rotation = data.Rotation;
        HotfixEntity.OnShow(data.UserData);
    }

    protected override void OnHide(bool isShutdown, object? userData)
    {
        base.OnHide(isShutdown, userData);
        HotfixEntity.OnHide(isShutdown, userData);
        // Released only after the module's OnHide, because a pooled object can be emptied and
        // filled for another show. The field is null if OnShow threw before keeping its data, and
        // setting it to null keeps a second hide from releasing the same object twice.
        if (data != null) ReferencePool.Release(data);
        data = null;
    }

    protected override void OnAttached(EntityLogic childEntity, Node parentNode, object? userData) =>
        HotfixEntity.OnAttached(childEntity, parentNode, userData);

    protected override void OnDetached(EntityLogic childEntity, object? userData) => HotfixEntity.OnDetached(childEntity, userData);

    protected override void OnAttachTo(EntityLogic parentEntity, Node parentNode, object? userData) =>
        HotfixEntity.OnAttachTo(parentEntity, parentNode, userData);

    protected override void OnDetachFrom(EntityLogic parentEntity, object? userData) => HotfixEntity.OnDetachFrom(parentEntity, userData);

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) =>
        HotfixEntity.OnUpdate(elapseSeconds, realElapseSeconds);
}
