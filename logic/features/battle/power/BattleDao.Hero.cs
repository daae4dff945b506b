namespace Tavoro.Hotfix;

// The strength of the hero's hits, critical ones included.
public sealed partial class BattleDao
{
    /// <summary>The damage of one click, before the bonus against a kind of enemy.</summary>
    public BigNum HeroDps => run.Hero.Dps;

    /// <summary>The damage of one hit of the hero's shadow.</summary>
    public BigNum ShadowDps => run.Hero.ShadowDps;

    /// <summary>The clicks that the player has made in this round of the critical mode.</summary>
    public int CriticalClickCount { get; set; }

    /// <summary>The clicks that were made for the player in that round.</summary>
    public int VIPCriticalClickCount { get; set; }

    public int MaxCriticalClickCount { get; set; }

    /// <summary>The clicks of that round that count.</summary>
    public int SumCriticalClickCount => Math.Min(CriticalClickCount + VIPCriticalClickCount, MaxCriticalClickCount);

    /// <summary>Where the last weak point was tapped, in world units.</summary>
    public Vector2 HitPos { get; set; }

    /// <inheritdoc cref="HeroCrits.TimeOut"/>
    public double CriticalTimeOut { get => run.Crits.TimeOut; set => run.Crits.TimeOut = value; }

    static int HeroLevel => UserDao.Instance.UserData.mRoleLevel;

    /// <summary>The damage of a hero level before any bonus; a level other than the last one asked for is announced.</summary>
    public BigNum GetHeroDps(int level) => run.Hero.BaseDps(level);

    /// <summary>Where any base damage has grown to at a level.</summary>
    public BigNum GetDps(BigNum basicDps, int level) => HeroPower.Grow(basicDps, level);

    /// <summary>The damage of a click at a hero level. Unless it is only a trial, it becomes <see cref="HeroDps"/>.</summary>
    public BigNum CalHeroDps(int level, bool tryCal) => tryCal ? run.Hero.DpsAt(level) : run.Hero.Take(level);

    /// <summary>The damage of one hit on a boss or on an ordinary enemy.</summary>
    public BigNum HeroHurt(bool isBoss) => run.Hero.Hurt(isBoss);

    /// <summary>The damage of one hit on the enemy on the field.</summary>
    public BigNum HeroNowHurt() => HeroHurt(BossStage);

    /// <summary>Works out <see cref="ShadowDps"/> and announces it.</summary>
    public void CalHeroShadowHurt() => run.Hero.RefreshShadow();

    /// <summary>Tells the hero's units whether they click by themselves.</summary>
    public void CalHeroAutoAttack()
    {
        var isOn = BattleTotals.Fresh(EnumPropertyType.AutoClick) > BigNum.zero;
        Fire(HeroEventType.FireAutoAttack, isOn);
    }

    /// <summary>Whether critical time is running.</summary>
    public bool CheckCrit() => CriticalTimeOut > Time.Now;

    /// <summary>The chance of a critical hit, from 0 to 1.</summary>
    public BigNum HeroCrit(bool isCriticalTime) => run.Crits.Chance(isCriticalTime);

    /// <summary>What a critical hit multiplies the damage by.</summary>
    public BigNum GetHeroCirtDamage(bool isCriticalTime) => run.Crits.Factor(isCriticalTime);

    /// <summary>Works out both chances of a critical hit.</summary>
    public void CalHeroCrit() => run.Crits.RefreshChances();

    /// <summary>Works out both factors of a critical hit.</summary>
    public void CalHeroCritDamage() => run.Crits.RefreshFactors();
}
