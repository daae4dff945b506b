namespace Tavoro.Hotfix;

/// <summary>The game logic's event bus, used through <see cref="GMNotification"/> and <see cref="Subscriptions"/>.</summary>
public sealed class EventManager() : EventPool<HotfixGameEventArgs>(EventPoolMode.AllowNoHandler | EventPoolMode.AllowMultiHandler);
