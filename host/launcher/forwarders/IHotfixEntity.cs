namespace Tavoro;

/// <summary>An entity of the game logic, as the host drives it. The host's own step comes before each of these calls.</summary>
public interface IHotfixEntity
{
    /// <summary>Called once, with the host entity that stands for this object and the game logic's data of the first show.</summary>
    void OnInit(HotfixEntityLogic entityLogic, object? userData);

    void OnShow(object? userData);

    void OnHide(bool isShutdown, object? userData);

    void OnAttached(EntityLogic childEntity, Node parentNode, object? userData);

    void OnDetached(EntityLogic childEntity, object? userData);

    void OnAttachTo(EntityLogic parentEntity, Node parentNode, object? userData);

    void OnDetachFrom(EntityLogic parentEntity, object? userData);

    void OnUpdate(float elapseSeconds, float realElapseSeconds);
}
