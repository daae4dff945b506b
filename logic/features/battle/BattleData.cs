namespace Tavoro.Hotfix;

/// <summary>How far the player has come.</summary>
public sealed class BattleData
{
    /// <summary>The level being fought.</summary>
    public int mMapLevel;

    /// <summary>The highest level ever reached.</summary>
    public int mMaxMapLevel;
}
