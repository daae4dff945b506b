namespace Tavoro.Hotfix;

// The one-key upgrade walks from the strongest mercenary down, and buys each all that the gold left pays for, one request at a time.
// It hires nobody new, and enters only tiers that were held before.
public sealed partial class MercenaryDao
{
    /// <summary>The mercenary whose answer the walk waits for; null while there is no walk.</summary>
    MercenaryItemData? upgrading;

    /// <summary>The walk has changed levels, on which skills depend; their properties follow once, at its end.</summary>
    bool needUpdatePro;

    /// <summary>Whether the one-key upgrade is running.</summary>
    public bool autoUpgrade => upgrading != null;

    /// <summary>Starts the one-key upgrade, unless it is running.</summary>
    public void ReqOneKeyUpgrade()
    {
        if (autoUpgrade) return;

        UpdateMoney();
        TryUpgrade(Mercenaries);
    }

    /// <summary>Ends the one-key upgrade; what it has asked for already still arrives.</summary>
    public void StopOneKeyUpgrade()
    {
        if (needUpdatePro) UpdatePro();
        upgrading = null;
        needUpdatePro = false;
    }

    // The same mercenary is tried again: at the top of a tier it may go on into the next.
    void ContinueOneKeyUpgrade(MercenaryItemData answered)
    {
        if (answered == upgrading) TryUpgrade(Mercenaries.Where(mercenary => mercenary.mConfigId <= answered.mConfigId));
    }

    void TryUpgrade(IEnumerable<MercenaryItemData> remaining)
    {
        upgrading = remaining.Reverse().FirstOrDefault(TryBuyAll);
        if (upgrading is null) StopOneKeyUpgrade();
    }

    bool TryBuyAll(MercenaryItemData mercenary)
    {
        if (!mercenary.mIsUnlock || mercenary.IsTimer()) return false;

        var climbsBack = mercenary.mLevel == MercenaryRules.TopLevel && mercenary.mReincarnation < mercenary.mMaxReincarnation;
        var levels = climbsBack ? 1 : GetUpgradeCount(mercenary.mConfigId);
        return levels > 0 && ReqUpgradeLevel(mercenary.mConfigId, levels, isShowTips: false);
    }
}
