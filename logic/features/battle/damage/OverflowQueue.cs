namespace Tavoro.Hotfix;

/// <summary>The surplus of killing hits, oldest first, waiting to be spent on the enemies that follow.</summary>
sealed class OverflowQueue(BattleTotals totals)
{
    /// <summary>Up to so many entries are spent one a step; more are spent all at once.</summary>
    const int LongestPacedQueue = 10;

    /// <summary>The attacks that overflow: the property of how many enemies they reach, and the statistic that counts those.</summary>
    static readonly Dictionary<EnumAttackType, (EnumPropertyType Reach, int Statistic)> Piercing = new()
    {
        [EnumAttackType.Pet] = (EnumPropertyType.PetMultiple, 14),
        [EnumAttackType.Altar] = (EnumPropertyType.AltarMultiple, 12),
        [EnumAttackType.Shadow] = (EnumPropertyType.ShadowMultiple, 16),
        [EnumAttackType.Skill1] = (EnumPropertyType.Skill1Multiple, 10),
        [EnumAttackType.Crit] = (EnumPropertyType.CirticalMultipleHurt, 8),
    };

    readonly Queue<EnemyOverflowDamageData> OverflowDamages = [];

    /// <summary>How many entries this step should spend.</summary>
    public int Due => OverflowDamages.Count > LongestPacedQueue ? OverflowDamages.Count : Math.Min(OverflowDamages.Count, 1);

    /// <summary>Queues a surplus if its kind of attack reaches further enemies.</summary>
    public void Offer(EnumAttackType type, BigNum surplus)
    {
        if (!Piercing.TryGetValue(type, out var piercing)) return;

        var reach = (int)totals[piercing.Reach];
        if (reach < 1) return;

        if (type == EnumAttackType.Altar) surplus *= totals[EnumPropertyType.AltarMultipleHurt];
        OverflowDamages.Enqueue(new(type, reach, surplus));
        UserDao.Instance.StatisticsProperty(piercing.Statistic, reach);
    }

    public EnemyOverflowDamageData Take() => OverflowDamages.Dequeue();
}
