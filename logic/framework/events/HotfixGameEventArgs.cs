namespace Tavoro.Hotfix;

/// <summary>An event of the game logic's bus. It goes back to its pool after delivery, so a handler must not keep it.</summary>
public abstract class HotfixGameEventArgs : BaseEventArgs
{
    /// <summary>What the event carries, if anything.</summary>
    public object? UserData { get; protected set; }
}
