namespace Tavoro.Hotfix;

/// <summary>Where a mercenary stands on the way to its third reincarnation.</summary>
public enum EnumThreeStatus
{
    /// <summary>Its group may go, but the server has not started its wait.</summary>
    Unknown,

    /// <summary>The group before its own must go first.</summary>
    WaitLast,

    /// <summary>It collects aura.</summary>
    WaitTime,

    Ready,
    End,
}
