namespace Tavoro.Hotfix;

/// <summary>Where a round of the critical mode stands.</summary>
public enum EnumBattleCriticalStatus
{
    Unknown,

    /// <summary>Weak points are to be tapped.</summary>
    ClickTime,

    ClickSuccessAnimation,
    ClickFailureAnimation,

    /// <summary>The hero's critical hits are many and strong.</summary>
    CriticalTime,

    /// <summary>Critical time is over, and its bar leaves.</summary>
    CriticalAnimation,
}
