using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

// What a hit does, up to the kill and beyond it.
public sealed partial class BattleDao
{
    const float SendDpsTimeInterval = 1;
    const float ChangeEnemyInterval = 0.2f;

    /// <summary>Damage with a higher exponent has no fraction to cut.</summary>
    const int HighestFlooredExponent = 6;

    /// <summary>A mantissa may fall just short of a whole damage such as 105, which must not lose a point to that.</summary>
    const double RoundingSlack = 1.000001;

    readonly Throttle SendDpsTime = new(SendDpsTimeInterval);
    readonly Throttle ChangeEnemyTime = new(ChangeEnemyInterval);

    /// <summary>The damage dealt since the last report.</summary>
    BigNum mDamage;

    /// <summary>
    /// Applies one hit, whoever dealt it. The enemy reacts five times a second at most, and dies only in a reaction:
    /// after a killing hit in between, it stands until the next one.
    /// </summary>
    public void AttackEnemy(BattleDamageData damageData)
    {
        if (!relive.IsFighting) return;

        ReportDamage(damageData.Damage);
        BattleEnemyHp = CalDamageEnemy(damageData, BattleEnemyHp);
        var lives = BattleEnemyHp > BigNum.zero;
        if (lives) Push(EventId_Home, UpdateHP, new EnemyHpData(BattleEnemyHp, HPRatio));
        if (!ChangeEnemyTime.TryPass()) return;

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

    void ReportDamage(BigNum damage)
    {
        mDamage += damage;
        if (!SendDpsTime.TryPass()) return;

        Fire(BattleEventType.DamageEnemy, mDamage);
        mDamage = BigNum.zero;
    }

    /// <summary>The hit points left after a hit.</summary>
    BigNum CalDamageEnemy(BattleDamageData damageData, BigNum hp)
    {
        var (type, damage, _) = damageData;
        if (type is EnumAttackType.Click or EnumAttackType.AutoClick && hp == BigNum.zero) return BigNum.zero;

        UserDao.Instance.StatisticsProperty((int)type, damage);
        if (damage.JingDu <= HighestFlooredExponent) damage = Math.Floor((double)damage * RoundingSlack);
        if (damage <= hp) return hp - damage;

        // Nothing is spent in fail mode, so the queue would grow for as long as that lasts.
        if (!FailMode) run.Overflow.Offer(type, damage - hp);
        return BigNum.zero;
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

    void BattleUpdate()
    {
        if (FailMode) return;

        for (var due = run.Overflow.Due; due > 0; due--) CalOverflowDamage(run.Overflow.Take());
    }

    /// <summary>Moves the player on by a surplus. The enemy on the field stays, with the hit points that it has.</summary>
    void CalOverflowDamage(EnemyOverflowDamageData damageData)
    {
        if (damageData.LeapFrom(SmallStage, MaxSmallStage, levelHp) is not { } leap) return;

        run.Walk.Leap(leap);
        if (leap.Levels < 1) return;

        EnterLevel(mustSave: false);
        Push(EventId_Home, HomeOverflowEnemy, leap.Enemies);
        AnnounceLevel();
    }
}
