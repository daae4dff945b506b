using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The enemy on the field: who it is, and how much it can take. The home screen hears of each new one.</summary>
sealed class FieldEnemy(StageWalk walk, LevelHealth health, EnemyRoster roster)
{
    /// <summary>So few hit points show as an empty bar.</summary>
    static readonly BigNum LeastShownHp = 0.1;

    /// <summary>Damage with a higher exponent has no fraction to cut.</summary>
    const int HighestFlooredExponent = 6;

    /// <summary>A mantissa may fall just short of a whole damage such as 105, which must not lose a point to that.</summary>
    const double RoundingSlack = 1.000001;

    /// <summary>Its row, drawn now if none has stepped up yet.</summary>
    public GMEnemyInfo Row { get => field ??= roster.Pick(walk.BossStage); private set; }

    /// <summary>The hit points that it has left.</summary>
    public BigNum Hp { get; set; }

    /// <summary>The hit points that it came with.</summary>
    public BigNum FullHp { get; private set; }

    public bool IsAlive => Hp > BigNum.zero;

    /// <summary>The share of its hit points that it has left.</summary>
    public float Ratio => Hp > LeastShownHp ? (float)(Hp / FullHp) : 0;

    /// <summary>Gives it all the hit points that the enemy of this small stage has.</summary>
    public void Refill()
    {
        health.Refresh();
        Hp = FullHp = health.EnemyHp;
    }

    /// <summary>Lets the enemy of this small stage take its place, with the hit points that are there.</summary>
    public void Replace()
    {
        Row = roster.Pick(walk.BossStage);
        Announce(UpdateEnemy);
    }

    /// <summary>Takes a hit.</summary>
    /// <returns>What the hit had to spare.</returns>
    public BigNum Take(BigNum damage)
    {
        if (damage.JingDu <= HighestFlooredExponent) damage = Math.Floor((double)damage * RoundingSlack);

        var surplus = BigNum.Max(damage - Hp, BigNum.zero);
        Hp = damage <= Hp ? Hp - damage : BigNum.zero;
        return surplus;
    }

    /// <summary>Tells the home screen who it is.</summary>
    public void Announce(string key) =>
        GMNotification.Push(this, EventId_Home, key, new HomeBattleData(Row.EnemyName, health.EnemyHp, walk.SmallStage, walk.BossStage));

    /// <summary>Tells the home screen how many hit points it has left.</summary>
    public void AnnounceHp() => GMNotification.Push(this, EventId_Home, UpdateHP, new EnemyHpData(Hp, Ratio));
}
