namespace Tavoro.Hotfix;

/// <summary>
/// How often the hero's hits are critical and what that multiplies them by, in ordinary and in critical time, which a round of quick
/// clicks earns.
/// </summary>
sealed class HeroCrits(BattleTotals totals)
{
    const float BaseFactor = 2;
    const int ZeroDamageErrorCode = 10100;

    BigNum mCacheCrit;
    BigNum mCacheCritical;
    BigNum mCacheCritDamage;
    BigNum mCacheCriticalDamage;

    /// <summary>The clicks that the player has made in this round.</summary>
    public int CriticalClickCount { get; set; }

    /// <summary>The clicks that were made for the player in this round.</summary>
    public int VIPCriticalClickCount { get; set; }

    /// <summary>The most clicks of this round that count.</summary>
    public int MaxCriticalClickCount { get; set; }

    /// <summary>The clicks of this round that count.</summary>
    public int SumCriticalClickCount => Math.Min(CriticalClickCount + VIPCriticalClickCount, MaxCriticalClickCount);

    /// <summary>Where the last weak point was tapped, in world units.</summary>
    public Vector2 HitPos { get; set; }

    /// <summary>The game time at which critical time ends.</summary>
    public double CriticalTimeOut { get; set; }

    /// <summary>Whether critical time is running.</summary>
    public bool IsCriticalTime => CriticalTimeOut > Time.Now;

    /// <summary>The chance of a critical hit, from 0 to 1.</summary>
    public BigNum Chance(bool isCriticalTime) => isCriticalTime ? mCacheCritical : mCacheCrit;

    /// <summary>What a critical hit multiplies the damage by.</summary>
    public BigNum Factor(bool isCriticalTime) => isCriticalTime ? mCacheCriticalDamage : mCacheCritDamage;

    public void RefreshChances()
    {
        mCacheCrit = totals[EnumPropertyType.Crit];
        mCacheCritical = mCacheCrit + ParamDao.Instance.CriticalAddProbability;
        if (mCacheCritical > ParamDao.Instance.MaxCriticalProbability) mCacheCritical = ParamDao.Instance.MaxCriticalProbability;
    }

    /// <summary>Works out the factors. One of zero can only come from broken data: it is reported, and used all the same.</summary>
    public void RefreshFactors()
    {
        var (bonus, multiple) = (totals[EnumPropertyType.CritDamage], BattleTotals.Fresh(EnumPropertyType.CirticalMultiple));
        if (bonus == BigNum.zero) Report($"m_CacheProperty8 is zero，m_CacheProperty8：{bonus}");
        if (multiple == BigNum.zero) Report($"multiple is zero，multiple：{multiple}");

        var (growth, steps) = (ParamDao.Instance.CriticalIndex1, ParamDao.Instance.CriticalIndex2);
        mCacheCritDamage = bonus * BaseFactor;
        mCacheCriticalDamage = BigNum.Pow(growth, steps) * mCacheCritDamage * multiple;
        if (mCacheCriticalDamage != BigNum.zero) return;

        Report($"hurt is zero，CriticalIndex1：{growth}，CriticalIndex2：{steps}，"
            + $"mCacheCritDamage：{mCacheCritDamage},CirticalMultiple:{multiple}");
    }

    static void Report(string message) => SelfStatistics.SendErrorToServer(ZeroDamageErrorCode, message);
}
