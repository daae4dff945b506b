using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// The course of the battle, in the order in which it goes: a hit, the kill, its gold, the next small stage or level, the next enemy.
/// The scene and the home screen are told of each step.
/// </summary>
sealed class Combat(BattleRun run)
{
    const int LastGuidedLevel = 500;
    const float StageGuideDelaySeconds = 0.2f;

    /// <summary>The enemy reacts to hits five times a second at most.</summary>
    readonly Throttle reaction = new(0.2);

    StageWalk Walk => run.Walk;

    FieldEnemy Enemy => run.Enemy;

    /// <summary>
    /// Applies one hit, whoever dealt it. The enemy dies only in a reaction: after a killing hit in between, it stands until the next one.
    /// </summary>
    public void AttackEnemy(BattleDamageData damageData)
    {
        if (!run.Rebirth.IsFighting) return;

        run.Damage.Add(damageData.Damage);
        Hurt(damageData);
        var lives = Enemy.IsAlive;
        if (lives) Enemy.AnnounceHp();
        if (!reaction.TryPass()) return;

        GMNotification.Push(this, EventId_Battle_ClickGod, ClickGod);
        GMNotification.Fire(this, EnemyEventArgs.Create(EnemyEventType.Unattack));
        if (!lives) KillEnemy();
    }

    void Hurt(BattleDamageData damageData)
    {
        var (type, damage, _) = damageData;
        if (type is EnumAttackType.Click or EnumAttackType.AutoClick && !Enemy.IsAlive) return;

        UserDao.Instance.StatisticsProperty((int)type, damage);
        var surplus = Enemy.Take(damage);

        // Nothing is spent in fail mode, so the queue would grow for as long as that lasts.
        if (surplus > BigNum.zero && !Walk.FailMode) run.Overflow.Offer(type, surplus);
    }

    void KillEnemy()
    {
        var type = (EnemyType)Enemy.Row.EnemyType;
        CountKill();
        if (!Walk.FailMode) GrantKillEffect(type);
        DropGold(type);
        NextSmallStage();
        SendEnemy();
    }

    /// <summary>Counts an ordinary enemy for the tasks. A boss counts with its level, in <see cref="LevelReports"/>.</summary>
    void CountKill()
    {
        if (!Walk.BossStage) AchievementDao.Instance.CachePushEvent(TaskEvent.EnemiesBeaten, new(1));
    }

    void GrantKillEffect(EnemyType type)
    {
        switch (type)
        {
            case EnemyType.BoxEnemy:
                Drops.Draw(type);
                break;
            case EnemyType.JumpFloorEnemy:
                JumpLevel();
                break;
            case EnemyType.ReduceEnemy:
                Walk.Halve();
                break;
            case EnemyType.MPEnemy:
                UserDao.Instance.AddMP(UserDao.Instance.MaxMP / 10);
                break;
        }
    }

    /// <summary>Leaves a coin on the field, or pays at once for a player who has switched coins off.</summary>
    void DropGold(EnemyType type)
    {
        const EnumMoneySource Source = EnumMoneySource.MonsterMoney;
        var amount = run.Gold.Here(Walk.BossStage, ignoreBossProperty: false);
        if (type == EnemyType.BoxEnemy) amount *= BattleTotals.Fresh(EnumPropertyType.BoxGoldAdd);

        if (SocialDao.Instance.GoldSwitchValue()) UserDao.Instance.AddDropMoney(amount, (int)UIFormId.HomeForm, Source);
        else GameEntry.Entity.ShowDropGold(ReferencePool.Acquire<DropGoldData>().Fill(DropGoldData.CoinType, amount, Walk.Level, Source));
    }

    /// <summary>Moves on after a kill: to the next enemy, past the boss to the next level, or in fail mode round again.</summary>
    public void NextSmallStage()
    {
        if (!Walk.Step()) NextLevel();
        else if (Walk.SmallStage == Walk.MaxSmallStage) OfferStageGuide(atBoss: true);
    }

    /// <summary>Passes the level. A level never reached before is saved at once.</summary>
    public void NextLevel()
    {
        Track(StatisticsDungeonCompleted);
        var isRecord = Walk.Pass(1);
        if (isRecord) GMNotification.Push(this, EventId_BattleMaxLevelUpdate);

        EnterLevel(mustSave: isRecord);
        StageStart();
        OfferStageGuide(atBoss: false);
        AnnounceLevel();
    }

    void EnterLevel(bool mustSave)
    {
        MapDao.Instance.RefreshMap(isInit: false);
        run.Health.Refresh();
        run.Roster.Draw();
        run.Reports.Save(mustSave);
    }

    /// <summary>Lets the enemy of this small stage step up.</summary>
    void SendEnemy()
    {
        Enemy.Refill();
        Enemy.Replace();
        CreateEnemy();
        Enemy.AnnounceHp();
        if (Walk.BossStage) Fire(BattleEventType.StartBossStage);
    }

    /// <summary>Asks the scene for the unit of the current enemy.</summary>
    public void CreateEnemy() => Fire(BattleEventType.CreateEnemy);

    /// <summary>
    /// Treats the enemy as a killed one of a type, without gold or goods: for the GM tools. One that skips levels counts as no kill.
    /// </summary>
    public void SkipEnemy(EnemyType type)
    {
        if (type == EnemyType.BoxEnemy) TaskNotification.Push(this, TaskEvent.BoxEnemiesOpened, new(1));
        else GrantKillEffect(type);

        if (type != EnemyType.JumpFloorEnemy)
        {
            CountKill();
            NextSmallStage();
        }

        SendEnemy();
    }

    /// <summary>Skips some levels, but none that the player has yet to reach.</summary>
    public void JumpLevel()
    {
        if (Walk.Jump(ParamDao.Instance.JumpLevel) is not (> 0 and var jump)) return;

        EnterLevel(mustSave: false);
        AnnounceLevel();
        TellHome(HomeOverflowLevel, jump);
    }

    /// <summary>Moves on by the levels won while the player was away, but not past the record. The enemy on the field gives way.</summary>
    public void SkipLevels(int count)
    {
        if (Walk.Jump(count) is not (> 0 and var jump)) return;

        run.Reports.PassOver(jump);
        EnterLevel(mustSave: true);
        SendEnemy();
        AnnounceLevel();
    }

    /// <summary>Spends the surplus of earlier kills, at each step.</summary>
    public void BattleUpdate()
    {
        if (Walk.FailMode) return;

        for (var due = run.Overflow.Due; due > 0; due--) CalOverflowDamage(run.Overflow.Take());
    }

    /// <summary>Moves the player on by a surplus. The enemy on the field stays, with the hit points that it has.</summary>
    void CalOverflowDamage(EnemyOverflowDamageData damageData)
    {
        if (damageData.LeapFrom(Walk.SmallStage, Walk.MaxSmallStage, run.Health.Here) is not { } leap) return;

        Walk.Leap(leap);
        if (leap.Levels < 1) return;

        EnterLevel(mustSave: false);
        TellHome(HomeOverflowEnemy, leap.Enemies);
        AnnounceLevel();
    }

    /// <summary>Calls the boss.</summary>
    public void EntryBossStage()
    {
        Walk.Challenge();
        Enemy.Refill();
        Enemy.Replace();
        Enemy.AnnounceHp();
    }

    /// <summary>Leaves the boss for fail mode.</summary>
    public void ExitBossStage()
    {
        FailStage();
        Enemy.Replace();
    }

    /// <summary>Reports the lost boss and goes back to the first small stage, whose enemy has its own hit points.</summary>
    public void FailStage()
    {
        Track(StatisticsDungeonFail);
        Walk.Retreat();
        HotfixCommandHandler.Instance.AddCommand(Command_BattleFail, new UserSendData { mLevel = Walk.Level });
        Enemy.Refill();
        Enemy.AnnounceHp();
    }

    /// <summary>Tells the analytics that the level begins.</summary>
    public void StageStart() => Track(StatisticsDungeonEnter);

    void AnnounceLevel() => TellHome(Constant.Notification.NextLevel, Walk.Level);

    void OfferStageGuide(bool atBoss)
    {
        if (run.Progress.mMaxMapLevel > LastGuidedLevel) return;

        Timers.After(run.Scope, StageGuideDelaySeconds, () => GuideDao.Instance.CheckStageGuide($"{Walk.Level}_{(atBoss ? 1 : 0)}"));
    }

    void Track(string outcome) => GMNotification.Push(this, EventId_StatisticsTrack, outcome, new Dictionary<string, object>
    {
        ["dungeon_id"] = Walk.Level,
        ["dungeon_name"] = $"普通关卡{Walk.Level}",
    });

    void TellHome(string key, int number) => GMNotification.Push(this, EventId_Home, key, number);

    void Fire(BattleEventType type) => GMNotification.Fire(this, BattleEventArgs.Create(type));
}
