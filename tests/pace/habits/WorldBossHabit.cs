namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>
/// Spends the day's free challenges on the world boss; at the sealing, lands half of the strikes in the outer ring and half inside.
/// </summary>
sealed class WorldBossHabit() : Habit(EnumSystemId.WorldBossSmall, Daily)
{
    static WorldBossDao Store => WorldBossDao.Instance;

    protected override void Act() => DoWhile(() => Held(ArticleType.WorldBossPower) > 0, () =>
    {
        Store.ReqStart();
        Store.BattleData.Reset();
        if (WorldBossDao.Phase == WorldBossDao.Sealing) Seal(Store.BattleData);
        else Repel(Store.BattleData);
        Do(Store.ReqEnd);
        Store.ReqGetReward();
    }, most: 5);

    void Repel(GMWorldBossData.ReqEndData report)
    {
        Game.Wait((double)WorldBossRules.TapsToWin / TowerHabit.FightTapsPerSecond);
        report.mClickCount = WorldBossRules.TapsToWin;
    }

    void Seal(GMWorldBossData.ReqEndData report)
    {
        var (rules, seconds) = (new SealingRules(ParamDao.Instance, Store.Powers), ParamDao.Instance.WorldBossBigChallengeTime);
        var half = (int)(seconds / rules.AttackInterval / 2);
        Game.Wait(seconds);
        report.mPerfectAttack = half;
        report.mComboAttack = half;
        report.mDamage = half * (rules.Hit(StrikeGrade.Inner, 0, hasBonus: false) + rules.Hit(StrikeGrade.Outer, 0, hasBonus: false));
    }
}
