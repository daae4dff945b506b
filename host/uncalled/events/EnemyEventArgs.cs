namespace Tavoro;

/// <summary>The kinds of <see cref="EnemyEventArgs"/>; the game logic numbers its own differently.</summary>
public enum EnemyEventType
{
    Unattack = 1, UnattackUI = 10, DeadUI = 11,
}

/// <summary>The host's channel for enemies.</summary>
public sealed class EnemyEventArgs(EnemyEventType eventType, object? userData = null)
    : HostChannelEventArgs<EnemyEventType>(eventType, userData);
