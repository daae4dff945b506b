namespace Tavoro.Framework;

/// <summary>An event. It goes back to the reference pool after its delivery, so a handler must not keep it.</summary>
public abstract class BaseEventArgs : IReference
{
    /// <summary>The id under which handlers subscribe to this event.</summary>
    public abstract int Id { get; }

    public virtual void Clear() { }
}
