namespace Tavoro.Framework;

/// <summary>An event of the host's bus.</summary>
public abstract class GameEventArgs : BaseEventArgs;

/// <summary>The host's bus, which also carries the framework's own events.</summary>
public sealed class EventComponent() : EventPool<GameEventArgs>(EventPoolMode.AllowNoHandler | EventPoolMode.AllowMultiHandler);
