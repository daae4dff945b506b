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

    /// <summary>What pays for the use of a super skill: one of its articles, or an advert.</summary>
    public const int UseOwned = 1, UseByAdvert = 2;

    /// <summary>The record that a player needs before anything flies.</summary>
    public const int FirstFlyingLevel = 21;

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
        On(Command_BattleKillEnemy, reply => run.Drops.TakeDraw(reply));
        On(Command_BattleGetDorpReward, () => run.Drops.TakeClaim());
        On<HeroRec>(Command_HeroSkillUpgrade, reply => run.Skills.TakeUpgrade(reply));
        On<HeroRec>(Command_HeroBuySSkill, reply => run.SSkills.TakePurchase(reply));
        On<HeroUseSSkillRec>(Command_HeroUseSSkill, reply => run.SSkills.TakeUse(reply));
        OnError(Command_HeroUseSSkill, () => run.SSkills.ForgetUses());
        On<HeroReliveRec>(Command_HeroRecovery, reply => relive.Begin(reply));
        OnError(Command_HeroRecovery, () => relive.CallOff());
        On<NetStringValue>(Command_PullFlyEvent, FlyingCreatures.ShowOffer);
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
        run.Drops.Announce();
        relive.Fight();
    }

    public override void RstData()
    {
        relive = new(Restart);
        BeginRun(new());
    }

    /// <summary>Leaves the battle, on the way back to the login screen.</summary>
    public void LoginOut() => RstData();

    /// <summary>Ends the animation of a relive: the maps are laid out for the new run.</summary>
    public void ReliveEnd()
    {
        relive.Fight();
        mBattleData.mMapLevel = ReliveLevel;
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

    // Relive
    public bool reliving => !relive.IsFighting;
    public int ReliveLevel => relive.RestartLevel;
    public ReliveRules ReliveRules => new(mBattleData, ParamDao.Instance, BattleTotals.Fresh);
    public HeroReliveData GetHeroReliveData() => relive.Foresee(ReliveRules);
    public BigNum ReliveGod() => ReliveRules.Gold;
    public BigNum HeroReliveStone(bool isShop) => ReliveRules.Stones(isShop);
    public BigNum HeroBaseReliveStone(bool isShop) => ReliveRules.BaseStones(isShop);
    public void HeroRelive() => relive.Ask(run.Reports);

    // The hero's power
    public BigNum HeroDps => run.Hero.Dps;
    public BigNum ShadowDps => run.Hero.ShadowDps;
    public BigNum GetHeroDps(int level) => run.Hero.BaseDps(level);
    public BigNum GetDps(BigNum basicDps, int level) => HeroPower.Grow(basicDps, level);
    public BigNum CalHeroDps(int level, bool tryCal) => tryCal ? run.Hero.DpsAt(level) : run.Hero.Take(level);
    public BigNum HeroHurt(bool isBoss) => run.Hero.Hurt(isBoss);
    public BigNum HeroNowHurt() => run.Hero.Hurt(BossStage);
    public void CalHeroShadowHurt() => run.Hero.RefreshShadow();
    public void CalHeroAutoAttack() => run.Hero.AnnounceAutoAttack();
    public int GetLevelMax(int level) => DamageMilestones.After(level);
    public int GetLevelMin(int level) => DamageMilestones.Reached(level);
    public float GetRangeMultiple(int level1, int level2) => DamageMilestones.Factor(level1, level2);
    public float GetNextMultiple(int level) => DamageMilestones.NextFactor(level);

    // Critical hits
    public int CriticalClickCount { get => run.Crits.CriticalClickCount; set => run.Crits.CriticalClickCount = value; }
    public int VIPCriticalClickCount { get => run.Crits.VIPCriticalClickCount; set => run.Crits.VIPCriticalClickCount = value; }
    public int MaxCriticalClickCount { get => run.Crits.MaxCriticalClickCount; set => run.Crits.MaxCriticalClickCount = value; }
    public int SumCriticalClickCount => run.Crits.SumCriticalClickCount;
    public Vector2 HitPos { get => run.Crits.HitPos; set => run.Crits.HitPos = value; }
    public double CriticalTimeOut { get => run.Crits.CriticalTimeOut; set => run.Crits.CriticalTimeOut = value; }
    public bool CheckCrit() => run.Crits.IsCriticalTime;
    public BigNum HeroCrit(bool isCriticalTime) => run.Crits.Chance(isCriticalTime);
    public BigNum GetHeroCirtDamage(bool isCriticalTime) => run.Crits.Factor(isCriticalTime);
    public void CalHeroCrit() => run.Crits.RefreshChances();
    public void CalHeroCritDamage() => run.Crits.RefreshFactors();

    // Gold and goods
    public BigNum Enci => run.Gold.Enci;
    public BigNum CalEnemyGod(bool isBoss, bool ignoreBossProperty) => run.Gold.Here(isBoss, ignoreBossProperty);
    public BigNum CalEnemyGod(bool isBoss, int mapLevel, BigNum enemyHp, bool ignoreBossProperty, bool useTemp) =>
        run.Gold.Of(new(isBoss, mapLevel, enemyHp, ignoreBossProperty), useTemp);
    public BigNum CalSSkillGod() => run.Gold.OfSSkill;
    public BigNum CalFlyPigGod() => run.Gold.OfFlyPig;
    public void CalEnci() => run.Gold.RefreshEnci();
    public int hasDrop => run.Drops.Count;
    public void ReqKillBoxEnemy(EnemyType enemyType) => Drops.Draw(enemyType);
    public void ReqGetDropReward() => run.Drops.Claim();

    // Flying creatures
    public bool IsPigAttacking => run.Creatures.IsPigAttacking;
    public void PigFireFastAutoAttack() => run.Creatures.StrikeAsPig();
    public void FlyEvent(int type) => FlyingCreatures.Claim(type);
    public void FlyEventReward() => FlyingCreatures.ClaimOffer();

    // Active skills
    public int ActiveSkillNum { get => run.Totals.ActiveSkillNum; set => run.Totals.ActiveSkillNum = value; }
    public List<SkillItemData> SkillItemDatas => run.Skills.All;
    public GMHeroSkillInfo GetSkillInfoByID(int id) => HeroSkills.RowOf(id);
    public SkillItemData? GetHeroSkillData(int id) => run.Skills.Find(id);
    public bool GetHeroSkillState(int id) => run.Skills.Find(id) is { mIsStart: true };
    public string GetSkillDesc(int level, int id, bool isBtn) => HeroSkills.Describe(id, level, isBtn);
    public HeroSkillLaunchData GetSkillLaunchData(int id) => run.Skills.LaunchOf(id);
    public void FireHeroSkill(int id) => run.Skills.Start(id);
    public void UpdateHeroSkill(int id) => run.Skills.Empower(id);
    public void StopHeroSkill(int id) => run.Skills.Stop(id);
    public void PushSkillStatusToServer(int id, bool status) => run.Skills.TellServer(id, status);
    public bool IsAutoUseSkill(int id) => SkillAutoUse.IsOn(id);
    public void SetAutoUseSkill(int id, bool isAuto) => SkillAutoUse.Switch(id, isAuto);

    // Their levels
    public int SkillUnlockByID(int id) => HeroSkills.RowOf(id).UnlockLevel;
    public bool IsSkillUnlock(HeroSkillType id) => run.Skills.Find((int)id) is { mUnlock: true };
    public bool CanLearnSkill => run.Skills.CanLearn;
    public BigNum SkillUpgradeCost(int id, int currentLevel, int addLevel) => HeroSkills.RowOf(id).Price(currentLevel, addLevel);
    public UpgradHeroLevelData SkillCanUpgrade(int id, bool isAll) => run.Skills.Affordable(id, isAll);
    public void SkillUpgrade(int id, int addLevel) => run.Skills.Upgrade(id, addLevel);
    public void UpgradeLevelToServer(int id, int addLevel, BigNum cost) => run.Skills.Buy(id, addLevel, cost);
    public void CheckSkill() => run.Skills.CutLevels();
    public void SkillValue(int id) => run.Skills.RefreshValues(run.Skills.Find(id));
    public void GetUnlockSkill() => run.Skills.CountLearned();

    // Super skills
    public List<SSkillItemData> SSkillItemDatas => run.SSkills.All;
    public GMHeroSSkillInfo GetSSkillInfo(int id) => HeroSSkills.RowOf(id);
    public GMArticleInfo GetSSkillArticleInfo(int id) => HeroSSkills.ArticleOf(id);
    public bool CheckSSkillWork(int id) => run.SSkills.IsRunning(id);
    public bool IsSSkillStarting(int id) => run.SSkills.IsStarting(id);
    public void BuySSkill(int id) => run.SSkills.Buy(id);
    public void UseSSKill(int id, int type) => run.SSkills.Use(id, type);
    public void AdRewardSSkill(int id) => run.SSkills.Use(id, UseByAdvert);
    public void RefreshSSkillProperty(int id) => run.SSkills.Empower(id);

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
        TakeRecord(battleData, before: run);
        StartFighting();
    }

    void TakeRecord(BattleData battleData, BattleRun? before = null)
    {
        BeginRun(battleData, before);
        new PowerWatch(run).Listen(Events);
        run.SSkills.AddLacking();
    }

    void StartFighting()
    {
        TakePosition();
        run.Creatures.Await();
        Timers.After(run.Scope, StartDelaySeconds, DelayInit);
        Timers.Every(run.Scope, TickSeconds, SendCreature);
        Timers.Every(run.Scope, SaveOfferSeconds, () => SaveLevel(must: false), onStep: _ => BattleUpdate());
    }

    void DelayInit()
    {
        TakePosition();
        run.Hero.Refresh();
        CalEnci();
        CalHeroCrit();
        CalHeroCritDamage();
        run.SSkills.Resume();
        Timers.Every(run.Scope, TickSeconds, run.SSkills.CountDown);
        relive.Fight();
    }

    /// <summary>Lays the level out for the power as it stands, with a fresh enemy. Play never starts at the boss.</summary>
    void TakePosition()
    {
        run.Totals.InitPropertyValue();
        run.Gold.Forget();
        run.Walk.Begin();
        CalEnemyHp();
        RefillEnemy();
    }

    void SendCreature()
    {
        if (relive.IsFighting) run.Creatures.SendDue();
    }

    /// <summary>Ends the run with all that works for it, and leaves a new one that has yet to be started.</summary>
    void BeginRun(BattleData battleData, BattleRun? before = null)
    {
        run.Scope.End();
        Events.Clear();
        run.Skills.End();
        run.SSkills.End();
        run = new(battleData, DescribeLevel, before);
        GameSpeed.Instance.Restore();
    }

    void Fire(BattleEventType type, object? userData = null) => GMNotification.Fire(this, BattleEventArgs.Create(type, userData));

    void Fire(HeroEventType type, object? userData = null) => GMNotification.Fire(this, HeroEventArgs.Create(type, userData));
}
