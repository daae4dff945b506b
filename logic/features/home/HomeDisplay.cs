namespace Tavoro.Hotfix;

/// <summary>One piece of the home screen. It is bound to the layout once and follows every opening of the form.</summary>
abstract class HomeDisplay
{
    /// <summary>Shows the present state and listens for changes; the subscriptions end when the form closes.</summary>
    public abstract void OnOpen(Subscriptions events);

    /// <summary>Called every step while the form is open, with the game time that has passed.</summary>
    public virtual void OnUpdate(float elapseSeconds) { }

    public virtual void OnClose() { }
}
