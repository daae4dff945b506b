using static Tavoro.Hotfix.EnumPropertyType;

namespace Tavoro.Hotfix;

/// <summary>What the gold of a kill depends on, beside the player's power.</summary>
/// <param name="IsBoss">Whether the enemy is a boss.</param>
/// <param name="Level">Its map level.</param>
/// <param name="EnemyHp">The hit points of an ordinary enemy of that level.</param>
/// <param name="IgnoreBossProperty">Whether the player's bonuses on boss gold are left out.</param>
readonly record struct Kill(bool IsBoss, int Level, BigNum EnemyHp, bool IgnoreBossProperty);

/// <summary>The gold that enemies pay, and what is reckoned by it.</summary>
sealed class KillGold(BattleTotals totals, StageWalk walk, LevelHealth health)
{
    const float GoldPerHp = 0.03f;
    const double GoldPerLevel = 0.002;
    const int LastPaidLevel = 150;
    const float JackpotFactor = 10;

    (Kill Kill, BigNum Gold)? last;

    /// <summary>The gold of one click on the click-for-gold unit.</summary>
    public BigNum Enci { get; private set; }

    /// <summary>What one of the flying pig's gold is worth at this level.</summary>
    public BigNum OfFlyPig => Here(isBoss: true, ignoreBossProperty: true) * BattleTotals.Fresh(FlyPigGold) * totals[BattleGold];

    /// <summary>The gold of the gold super skill at this level.</summary>
    public BigNum OfSSkill => new BigNum(BindBattleDao.CalSSkillGod(walk.Level)) * totals[AllGoldAdd];

    /// <summary>Works out <see cref="Enci"/> for this level.</summary>
    public void RefreshEnci() => Enci = Here(isBoss: false, ignoreBossProperty: false) * BattleTotals.Fresh(EnumPropertyType.Enci);

    /// <summary>The gold of an enemy of this level.</summary>
    public BigNum Here(bool isBoss, bool ignoreBossProperty) => Recall(new(isBoss, walk.Level, health.Here.Normal, ignoreBossProperty));

    /// <summary>The gold of any kill; with <paramref name="useTemp"/>, asking twice in a row gives the same.</summary>
    public BigNum Of(Kill kill, bool useTemp) => useTemp ? Recall(kill) : Draw(kill);

    /// <summary>Drops the last result, which a change of power makes stale.</summary>
    public void Forget() => last = null;

    static BigNum BaseGold(Kill kill)
    {
        var gold = kill.EnemyHp * GoldPerHp + Math.Min(kill.Level, LastPaidLevel) * GoldPerLevel;
        if (UserDao.Instance.IsNumABTest()) gold = CutForTestGroup(gold, kill.Level);
        if (kill.IsBoss) gold *= BossFactor(kill.Level);
        return BigNum.Max(gold, BigNum.one);
    }

    /// <summary>1 below level 55, 2 below level 80, then 3.</summary>
    static float BossFactor(int level) => Math.Clamp((level - 5) / 25, 1, 3);

    static BigNum CutForTestGroup(BigNum gold, int level) =>
        gold / BigNum.Pow(1.2, Math.Max((level - 1000) / 15, 1)) / BigNum.Pow(1000, level / 1500);

    BigNum Recall(Kill kill)
    {
        if (last?.Kill != kill) last = (kill, Draw(kill));
        return last.Value.Gold;
    }

    BigNum Draw(Kill kill)
    {
        var gold = BaseGold(kill) * totals[AllGoldAdd];
        gold *= totals.PerActiveSkill(SkillGold);
        gold *= BigNum.Pow(totals[PetGold], PetDao.Instance.UnlockPetNum());
        if (!kill.IsBoss || kill.IgnoreBossProperty) return gold;

        gold *= totals[BossGoldAdd] * totals[BattleGold];
        return Stage.Dice.NextDouble() < (double)totals[BossGoldx10] ? gold * JackpotFactor : gold;
    }
}
