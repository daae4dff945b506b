namespace Tavoro.Hotfix;

/// <summary>What a page and a forge need of either kind of mercenary equipment.</summary>
public interface IMercenaryGearDao
{
    /// <summary>The pieces in the order in which they are unlocked.</summary>
    IReadOnlyList<MercenaryGearData> Pieces { get; }

    /// <summary>Unlocks and forges.</summary>
    string Command { get; }

    /// <summary>The key under which <see cref="Constant.Notification.EventId_MercenaryEquip"/> tells of a piece's new level.</summary>
    string UpgradeKey { get; }

    /// <summary>The first piece that is locked; null when there is none.</summary>
    MercenaryGearData? NextToUnlock { get; }

    /// <summary>Asks for a piece's next level: the first costs diamonds, any other metal.</summary>
    void ReqUpgrade(int configId);
}
