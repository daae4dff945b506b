namespace Tavoro.Hotfix;

/// <summary>The event bus of the game logic. Features use it through <see cref="GMNotification"/> and <see cref="Subscriptions"/>.</summary>
public sealed class EventManager() : EventPool<HotfixGameEventArgs>(EventPoolMode.AllowNoHandler | EventPoolMode.AllowMultiHandler);
