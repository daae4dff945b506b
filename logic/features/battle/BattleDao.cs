using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// The idle battle: where the player stands, the enemy in front of the hero, and what a hit does and a kill pays.
/// The client fights alone and reports its level; the scene and the home screen only show what is announced here.
/// </summary>
public sealed partial class BattleDao : BaseDao<BattleDao>, IBattleProgress
{
    /// <summary>The time that the other stores of a login get to hand in their power.</summary>
    const float StartDelaySeconds = 0.1f;

    const float TickSeconds = 1, SaveOfferSeconds = 10;

    /// <summary>The run that is fought; outside a session a blank one.</summary>
    BattleRun run;

    Rebirth relive;

    public BattleDao() => (run, relive) = (new(new(), DescribeLevel), new(Restart));

    /// <inheritdoc cref="Foreground.IsBattleInFront"/>
    public static bool isPlayBattleSound => Foreground.IsBattleInFront;

    /// <summary>The player's progress; a blank record outside a session.</summary>
    public BattleData mBattleData => run.Progress;

    int IBattleProgress.MapLevel => mBattleData.mMapLevel;

    int IBattleProgress.MaxMapLevel => mBattleData.mMaxMapLevel;

    public override void InitData()
    {
        BattleProgress.Instance.Source = this;
        On<HeroRec>(Command_SaveMapLevel, reply => run.Reports.Confirm(reply));
        On(Command_BattleKillEnemy, RecKillBoxEnemy);
        On(Command_BattleGetDorpReward, RecGetDorpReward);
        On<HeroRec>(Command_HeroSkillUpgrade, SkillUpgradeRec);
        On<HeroRec>(Command_HeroBuySSkill, BuySSkillRec);
        On<HeroUseSSkillRec>(Command_HeroUseSSkill, UseSSkillRec);
        OnError(Command_HeroUseSSkill, startingSSkills.Clear);
        On<HeroReliveRec>(Command_HeroRecovery, reply => relive.Begin(reply));
        OnError(Command_HeroRecovery, () => relive.CallOff());
        On<NetStringValue>(Command_PullFlyEvent, HeroFlyEventRec);
        HotfixCommandHandler.Instance.Asking += SaveUnsentLevel;
    }

    /// <summary>Starts the battle on the record of a login, or from a later level that this device has kept.</summary>
    public void InitData(BattleData battleData)
    {
        relive = new(Restart);
        TakeRecord(battleData);
        var restored = run.Reports.TakeUnsentLevel();
        StartFighting();
        if (restored) SaveLevel(must: true);
    }

    /// <summary>Announces the enemy, and a drop that waits, to a scene that has just been built.</summary>
    public void InitBattleData()
    {
        CalEnemyHp();
        Push(EventId_Home, UpdateBattle, DescribeEnemy());
        AnnounceDrop();
        relive.Fight();
    }

    public override void RstData()
    {
        relive = new(Restart);
        BeginRun(new());
        hasDrop = 0;
    }

    /// <summary>Drops what a relive would keep, on the way back to the login screen.</summary>
    public void LoginOut() => flyType = null;

    /// <summary>Whether a relive has been asked for, and the battle has yet to start anew.</summary>
    public bool reliving => !relive.IsFighting;

    /// <inheritdoc cref="Rebirth.RestartLevel"/>
    public int ReliveLevel => relive.RestartLevel;

    /// <summary>What a relive would bring now.</summary>
    public ReliveRules ReliveRules => new(mBattleData, ParamDao.Instance, BattleTotals.Fresh);

    /// <inheritdoc cref="Rebirth.Foresee"/>
    public HeroReliveData GetHeroReliveData() => relive.Foresee(ReliveRules);

    /// <summary>The gold that a relive from this level would begin with.</summary>
    public BigNum ReliveGod() => ReliveRules.Gold;

    /// <summary>The relic stones of a relive from this level, or of the shop's goods that are worth one.</summary>
    public BigNum HeroReliveStone(bool isShop) => ReliveRules.Stones(isShop);

    /// <summary>The same before the player's bonuses.</summary>
    public BigNum HeroBaseReliveStone(bool isShop) => ReliveRules.BaseStones(isShop);

    /// <inheritdoc cref="Rebirth.Ask"/>
    public void HeroRelive() => relive.Ask(run.Reports);

    /// <summary>Ends the animation of a relive: the maps are laid out for the new run.</summary>
    public void ReliveEnd()
    {
        relive.Fight();
        Level = ReliveLevel;
        MapDao.Instance.SetReliveLevel(ReliveLevel);
    }

    /// <summary>Reports the level to the server. Soon after another report it is only kept here, unless it must be sent.</summary>
    public void SaveLevel(bool must)
    {
        if (relive.IsFighting) run.Reports.Save(must);
    }

    /// <summary>Reports the level now if that has been put off. The server opens features and judges claims by it.</summary>
    public void SaveUnsentLevel()
    {
        if (run.Reports.IsBehind) SaveLevel(must: true);
    }

    UserSendData DescribeLevel()
    {
        var bossGold = CalEnemyGod(isBoss: true, ignoreBossProperty: false);
        return new()
        {
            mLevel = Level,
            mBossMoneyKey = bossGold.Key,
            mBossMoneyJingDu = bossGold.JingDu,
            mDps = HeroDps.SaveString(),
            mEquipNum = hasDrop,
        };
    }

    void Restart(BattleData battleData)
    {
        TakeRecord(battleData);
        StartFighting();
    }

    void TakeRecord(BattleData battleData)
    {
        BeginRun(battleData);
        HadBattleFail = false;
        ListenForPower();

        // A record's word that a skill is running counts for nothing.
        DropRunningSkills();
        CheckSkill();
        SkillItemDatas.ForEach(skill => SkillValue(skill.mID));
        InitSSkill();
    }

    void StartFighting()
    {
        TakePosition();
        AwaitNextCreature();
        Timers.After(run.Scope, StartDelaySeconds, DelayInit);
        Timers.Every(run.Scope, TickSeconds, FlyEvent);
        Timers.Every(run.Scope, SaveOfferSeconds, () => SaveLevel(must: false), onStep: _ => BattleUpdate());
    }

    void DelayInit()
    {
        TakePosition();
        CalHeroDps(HeroLevel, tryCal: false);
        CalEnci();
        CalHeroCrit();
        CalHeroCritDamage();
        CheckSSkill();
        Timers.Every(run.Scope, TickSeconds, SSkillTimeCount);
        relive.Fight();
    }

    /// <summary>Lays the level out for the power as it stands, with a fresh enemy. Play never starts at the boss.</summary>
    void TakePosition()
    {
        run.Totals.InitPropertyValue();
        run.Gold.Forget();
        CheckMaxSmallStage();
        SmallStage = Math.Clamp(SmallStage, 1, MaxSmallStage - 1);
        CalEnemyHp();
        RefillEnemy();
    }

    /// <summary>Ends the run with all that works for it, and leaves a new one that has yet to be started.</summary>
    void BeginRun(BattleData battleData)
    {
        run.Scope.End();
        Events.Clear();
        DropRunningSkills();
        DropRunningSSkills();
        run = new(battleData, DescribeLevel);
        mEnemyInfo = null;
        startingSSkills.Clear();
        ChangeEnemyTime.Open();
        EnemyHp = BattleEnemyHp = mDamage = BigNum.zero;
        CriticalTimeOut = 0;
        GameSpeed.Instance.Restore();
    }

    void Fire(BattleEventType type, object? userData = null) => GMNotification.Fire(this, BattleEventArgs.Create(type, userData));

    void Fire(HeroEventType type, object? userData = null) => GMNotification.Fire(this, HeroEventArgs.Create(type, userData));
}
