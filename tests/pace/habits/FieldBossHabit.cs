/*
 * Refreshes the boss record, calls a boss if none stands, and fights when the fight is free or its
 * cost can be spared. Stands reads the record anew at each use, so it reflects the call and every
 * hit.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Calls a field boss while there are scrolls, and fights it; asks the world for help with what is left of it.</summary>
sealed class FieldBossHabit() : Habit(EnumSystemId.FieldBoss, seconds: 600)
{
    static FieldBossDao Store => FieldBossDao.Instance;

    static bool Stands => Store.Record is { mStatus: FieldBossData.Standing, mHp: > 0 };

    protected override int[] Deeds => [TaskEvent.FieldBossesBeaten];

    protected override void Act()
    {
        Do(Store.PullBossData);
        if (!Stands && Held(ArticleType.FieldBossCallNum) > 0) Do(() => Store.CallBoss(HurtBoss.Normal));
        if (!Stands || (Store.FightCost > 0 && !CanSpare(Store.FightCost))) return;

        Fight(Store.Record.mBossId);
        if (Stands) Do(() => ChatDao.Instance.AssistFieldBoss(HurtBoss.Normal));
    }

    void Fight(long boss)
    {
        Do(() => Store.StartFight(boss, HurtBoss.Normal));
        // Each turn waits one tap's length, so a fight lasts about FieldBossFightSeconds, or less
        // if the boss falls first. The leave request below follows in both cases.
        for (var tap = 0; Stands && tap < ParamDao.Instance.FieldBossFightSeconds * TowerHabit.FightTapsPerSecond; tap++)
        {
            Store.HurtBoss(boss, HighestStage, HurtBoss.Normal);
            Store.MainHurt = HighestStage;
            Game.Wait(1.0 / TowerHabit.FightTapsPerSecond);
        }

        Do(() => Store.KillBoss(HurtBoss.Leaving));
    }
}
