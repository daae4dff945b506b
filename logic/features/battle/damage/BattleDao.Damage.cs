using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// What a hit does, up to the kill and beyond it.
public sealed partial class BattleDao
{
    const int CoinEntityId = 4001;

    /// <summary>
    /// Applies one hit, whoever dealt it. The enemy reacts five times a second at most, and dies only in a reaction:
    /// after a killing hit in between, it stands until the next one.
    /// </summary>
    public void AttackEnemy(BattleDamageData damageData)
    {
        if (!relive.IsFighting) return;

        run.Damage.Add(damageData.Damage);
        Hurt(damageData);
        var lives = run.Enemy.IsAlive;
        if (lives) Push(EventId_Home, UpdateHP, new EnemyHpData(BattleEnemyHp, HPRatio));
        if (!run.EnemyReaction.TryPass()) return;

        Push(EventId_Battle_ClickGod, ClickGod);
        GMNotification.Fire(this, EnemyEventArgs.Create(EnemyEventType.Unattack));
        if (!lives) KillEnemy();
    }

    /// <summary>Counts the enemy as a killed one of a type and moves on, without gold or goods: for the GM tools.</summary>
    public void SkipEnemy(EnemyType type)
    {
        if (type == EnemyType.BoxEnemy) PushTaskEvent(TaskEvent.BoxEnemiesOpened, 1);
        else GrantKillEffect(type);
        CountKill();
        NextSmallStage();
    }

    void CountKill()
    {
        if (!BossStage) AchievementDao.Instance.CachePushEvent(TaskEvent.EnemiesBeaten, new(1));
    }

    void Hurt(BattleDamageData damageData)
    {
        var (type, damage, _) = damageData;
        if (type is EnumAttackType.Click or EnumAttackType.AutoClick && !run.Enemy.IsAlive) return;

        UserDao.Instance.StatisticsProperty((int)type, damage);
        var surplus = run.Enemy.Take(damage);

        // Nothing is spent in fail mode, so the queue would grow for as long as that lasts.
        if (surplus > BigNum.zero && !FailMode) run.Overflow.Offer(type, surplus);
    }

    void KillEnemy()
    {
        var type = (EnemyType)CurrentEnemyInfo.EnemyType;
        CountKill();
        if (!FailMode) GrantKillEffect(type);
        DropKillGold(type);

        NextSmallStage();
        CalEnemyHp();
        RefillEnemy();
        UpdateEnemyInfo();
        CreateEnemy();
        AnnounceFullHp();
        if (BossStage) Fire(BattleEventType.StartBossStage);
    }

    void GrantKillEffect(EnemyType type)
    {
        switch (type)
        {
            case EnemyType.BoxEnemy:
                ReqKillBoxEnemy(type);
                break;
            case EnemyType.JumpFloorEnemy:
                JumpLevel();
                break;
            case EnemyType.ReduceEnemy:
                ReduceSmallStage();
                break;
            case EnemyType.MPEnemy:
                UserDao.Instance.AddMP(UserDao.Instance.MaxMP / 10);
                break;
        }
    }

    /// <summary>Leaves a coin on the field, or pays at once for a player who has switched coins off.</summary>
    void DropKillGold(EnemyType type)
    {
        const EnumMoneySource Source = EnumMoneySource.MonsterMoney;
        var amount = CalEnemyGod(BossStage, ignoreBossProperty: false);
        if (type == EnemyType.BoxEnemy) amount *= BattleTotals.Fresh(EnumPropertyType.BoxGoldAdd);

        if (SocialDao.Instance.GoldSwitchValue()) UserDao.Instance.AddDropMoney(amount, (int)UIFormId.HomeForm, Source);
        else GameEntry.Entity.ShowDropGold(ReferencePool.Acquire<DropGoldData>().Fill(CoinEntityId, amount, Level, Source));
    }

    void BattleUpdate()
    {
        if (FailMode) return;

        for (var due = run.Overflow.Due; due > 0; due--) CalOverflowDamage(run.Overflow.Take());
    }

    /// <summary>Moves the player on by a surplus. The enemy on the field stays, with the hit points that it has.</summary>
    void CalOverflowDamage(EnemyOverflowDamageData damageData)
    {
        if (damageData.LeapFrom(SmallStage, MaxSmallStage, run.Health.Here) is not { } leap) return;

        run.Walk.Leap(leap);
        if (leap.Levels < 1) return;

        EnterLevel(mustSave: false);
        Push(EventId_Home, HomeOverflowEnemy, leap.Enemies);
        AnnounceLevel();
    }
}
