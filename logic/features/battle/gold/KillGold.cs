using static Tavoro.Hotfix.EnumPropertyType;

namespace Tavoro.Hotfix;

/// <summary>What the gold of a kill depends on, beside the player's power.</summary>
/// <param name="IsBoss">Whether the enemy is a boss.</param>
/// <param name="Level">Its map level.</param>
/// <param name="EnemyHp">The hit points of an ordinary enemy of that level.</param>
/// <param name="IgnoreBossProperty">Whether the player's bonuses on boss gold are left out.</param>
readonly record struct Kill(bool IsBoss, int Level, BigNum EnemyHp, bool IgnoreBossProperty);

/// <summary>The gold that enemies pay.</summary>
sealed class KillGold(BattleTotals totals)
{
    const float GoldPerHp = 0.03f;
    const double GoldPerLevel = 0.002;
    const int LastPaidLevel = 150;
    const float JackpotFactor = 10;

    (Kill Kill, BigNum Gold)? last;

    /// <summary>The gold of a kill, with a draw of its own for a boss's jackpot.</summary>
    public BigNum Draw(Kill kill)
    {
        var gold = BaseGold(kill) * totals[AllGoldAdd];
        gold *= totals.PerActiveSkill(SkillGold);
        gold *= BigNum.Pow(totals[PetGold], PetDao.Instance.UnlockPetNum());
        if (!kill.IsBoss || kill.IgnoreBossProperty) return gold;

        gold *= totals[BossGoldAdd] * totals[BattleGold];
        return Stage.Dice.NextDouble() < (double)totals[BossGoldx10] ? gold * JackpotFactor : gold;
    }

    /// <summary>The same gold as last time if the kill is the same, else a new draw.</summary>
    public BigNum Recall(Kill kill)
    {
        if (last?.Kill != kill) last = (kill, Draw(kill));
        return last.Value.Gold;
    }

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
}
