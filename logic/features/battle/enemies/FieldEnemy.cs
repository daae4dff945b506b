namespace Tavoro.Hotfix;

/// <summary>The enemy on the field: who it is, and how much it can take.</summary>
sealed class FieldEnemy
{
    /// <summary>So few hit points show as an empty bar.</summary>
    static readonly BigNum LeastShownHp = 0.1;

    /// <summary>Damage with a higher exponent has no fraction to cut.</summary>
    const int HighestFlooredExponent = 6;

    /// <summary>A mantissa may fall just short of a whole damage such as 105, which must not lose a point to that.</summary>
    const double RoundingSlack = 1.000001;

    /// <summary>Its row; null until one has stepped up.</summary>
    public GMEnemyInfo? Row { get; set; }

    /// <summary>The hit points that it has left.</summary>
    public BigNum Hp { get; set; }

    /// <summary>The hit points that it came with.</summary>
    public BigNum FullHp { get; private set; }

    public bool IsAlive => Hp > BigNum.zero;

    /// <summary>The share of its hit points that it has left.</summary>
    public float Ratio => Hp > LeastShownHp ? (float)(Hp / FullHp) : 0;

    public void Fill(BigNum hp) => Hp = FullHp = hp;

    /// <summary>Takes a hit.</summary>
    /// <returns>What the hit had to spare.</returns>
    public BigNum Take(BigNum damage)
    {
        if (damage.JingDu <= HighestFlooredExponent) damage = Math.Floor((double)damage * RoundingSlack);

        var surplus = BigNum.Max(damage - Hp, BigNum.zero);
        Hp = damage <= Hp ? Hp - damage : BigNum.zero;
        return surplus;
    }
}
