namespace Tavoro.Hotfix;

/// <summary>The light about the head of a mercenary that has reincarnated; each tier has its own.</summary>
sealed class TierAura(Node head)
{
    /// <summary>The rows of the effect table for the tiers from 1 on.</summary>
    static readonly int[] Effects = [8101, 8102, 8103];

    FxItem? effect;
    int shownTier;

    public void Show(int tier)
    {
        if (tier == shownTier) return;

        shownTier = tier;
        effect?.Unspawn();
        effect = tier >= 1 && tier <= Effects.Length ? FxDao.Instance.Play(head, Effects[tier - 1], order: 0, autoRecycle: false) : null;
    }
}
