namespace Tavoro.Hotfix;

/// <summary>Sums up the damage for the display on the home screen, which hears of it once a second.</summary>
sealed class DamageReports
{
    const float SendDpsTimeInterval = 1;

    readonly Throttle SendDpsTime = new(SendDpsTimeInterval);

    /// <summary>The damage dealt since the last report.</summary>
    BigNum mDamage;

    public void Add(BigNum damage)
    {
        mDamage += damage;
        if (!SendDpsTime.TryPass()) return;

        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.DamageEnemy, mDamage));
        mDamage = BigNum.zero;
    }
}
