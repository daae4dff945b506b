using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.EnumPropertyType;

namespace Tavoro.Hotfix;

/// <summary>The damage of the hero and of the hero's shadow. Every change is announced.</summary>
sealed class HeroPower(BattleTotals totals)
{
    int CacheCalHeroDpsLevel;
    BigNum CacheHeroDps = BigNum.one;

    /// <summary>The hit on an ordinary enemy that was last announced.</summary>
    BigNum oldHurt;

    /// <summary>The skills that were running when the damage was last worked out.</summary>
    int countedSkills;

    /// <summary>Whether skills have started or stopped since.</summary>
    public bool IsStale => totals.ActiveSkillNum != countedSkills;

    /// <summary>The damage of one click, before the bonus against a kind of enemy.</summary>
    public BigNum Dps { get; private set; }

    /// <summary>The damage of one hit of the hero's shadow.</summary>
    public BigNum ShadowDps { get; private set; }

    /// <summary>Where a base value has grown to at a level.</summary>
    public static BigNum Grow(BigNum basicDps, int level) => new(BindBattleDao.GetHeroDps(basicDps.SaveString(), level));

    /// <summary>The damage of a hero level before any bonus; a level other than the last one asked for is announced.</summary>
    public BigNum BaseDps(int level)
    {
        if (level == CacheCalHeroDpsLevel) return CacheHeroDps;

        CacheCalHeroDpsLevel = level;
        CacheHeroDps = Grow(ParamDao.Instance.HeroBaseDps, level);
        Announce(RefreshBaseHeroAtk, CacheHeroDps);
        return CacheHeroDps;
    }

    /// <summary>The damage that a click would do at a hero level.</summary>
    public BigNum DpsAt(int level)
    {
        var dps = BaseDps(level) * totals[AllAttack] * (BigNum.one + totals[GodEquipAttack]);
        if (CrossServerLeagueDao.Instance.Status == EnumCrossServerLeagueStatus.Join) dps *= BattleTotals.Fresh(CrossServerLeagueAllAttack);

        dps += MercenaryDao.Instance.SumDps * totals[MercenaryToClick];
        dps *= totals.PerActiveSkill(ActiveSkillAddRoi);
        dps *= BigNum.Pow(totals[GodEquipNumAdd], GodEquipDao.Instance.mOwnNum);
        return dps * totals[ClickAttack];
    }

    /// <summary>Makes a hero level the one that fights; shadow and pet follow.</summary>
    public BigNum Take(int level)
    {
        Dps = DpsAt(level);
        countedSkills = totals.ActiveSkillNum;
        RefreshShadow();
        PetDao.Instance.UpdatePetDps();
        TaskNotification.Push(this, TaskEvent.HeroDps, new(Dps));
        Announce(RefreshHeroAtk, Dps);
        return Dps;
    }

    /// <summary>Works out the damage anew for the hero's present level.</summary>
    public void Refresh() => Take(UserDao.Instance.UserData.mRoleLevel);

    /// <summary>Works out <see cref="ShadowDps"/> and announces it.</summary>
    public void RefreshShadow()
    {
        ShadowDps = Dps * totals[ShadowDamage] * totals[FirstShadowHurt];
        if (!UserDao.Instance.IsNumABTest()) ShadowDps *= totals[AllAttack];
        GMNotification.Push(this, EventId_Home, UpdateShadowDps);
    }

    /// <summary>The damage of one hit on a boss or on an ordinary enemy.</summary>
    public BigNum Hurt(bool isBoss)
    {
        if (isBoss) return Dps * totals[BossHurtAddRoi];

        var hurt = Dps * totals[EnenmyHurtAddRoi];
        if (hurt != oldHurt) Announce(RefreshFinalHeroAtk, oldHurt = hurt);
        return hurt;
    }

    /// <summary>Tells the hero's units whether they click by themselves.</summary>
    public void AnnounceAutoAttack()
    {
        var isOn = BattleTotals.Fresh(AutoClick) > BigNum.zero;
        GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.FireAutoAttack, isOn));
    }

    void Announce(string key, BigNum value) => GMNotification.Push(this, EventId_User, key, value);
}
