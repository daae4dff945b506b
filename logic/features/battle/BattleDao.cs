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

    /// <inheritdoc cref="BattleTotals.ActiveSkillNum"/>
    public int ActiveSkillNum { get => run.Totals.ActiveSkillNum; set => run.Totals.ActiveSkillNum = value; }

    public List<SkillItemData> SkillItemDatas => run.Skills.All;

    public GMHeroSkillInfo GetSkillInfoByID(int id) => HeroSkills.RowOf(id);

    /// <inheritdoc cref="HeroSkills.Find"/>
    public SkillItemData? GetHeroSkillData(int id) => run.Skills.Find(id);

    /// <summary>Whether an active skill is running.</summary>
    public bool GetHeroSkillState(int id) => run.Skills.Find(id) is { mIsStart: true };

    /// <summary>Whether a skill has been learned.</summary>
    public bool IsSkillUnlock(HeroSkillType id) => run.Skills.Find((int)id) is { mUnlock: true };

    /// <inheritdoc cref="HeroSkills.CanLearn"/>
    public bool CanLearnSkill => run.Skills.CanLearn;

    /// <summary>The hero level from which a skill can be learned.</summary>
    public int SkillUnlockByID(int id) => HeroSkills.RowOf(id).UnlockLevel;

    /// <inheritdoc cref="SkillLevels.Price"/>
    public BigNum SkillUpgradeCost(int id, int currentLevel, int addLevel) => HeroSkills.RowOf(id).Price(currentLevel, addLevel);

    /// <inheritdoc cref="HeroSkills.Affordable"/>
    public UpgradHeroLevelData SkillCanUpgrade(int id, bool isAll) => run.Skills.Affordable(id, isAll);

    /// <inheritdoc cref="HeroSkills.Upgrade"/>
    public void SkillUpgrade(int id, int addLevel) => run.Skills.Upgrade(id, addLevel);

    /// <inheritdoc cref="HeroSkills.Buy"/>
    public void UpgradeLevelToServer(int id, int addLevel, BigNum cost) => run.Skills.Buy(id, addLevel, cost);

    /// <inheritdoc cref="HeroSkills.CutLevels"/>
    public void CheckSkill() => run.Skills.CutLevels();

    /// <inheritdoc cref="HeroSkills.RefreshValues"/>
    public void SkillValue(int id) => run.Skills.RefreshValues(run.Skills.Find(id));

    /// <inheritdoc cref="HeroSkills.CountLearned"/>
    public void GetUnlockSkill() => run.Skills.CountLearned();

    /// <inheritdoc cref="HeroSkills.Describe"/>
    public string GetSkillDesc(int level, int id, bool isBtn) => HeroSkills.Describe(id, level, isBtn);

    /// <inheritdoc cref="HeroSkills.LaunchOf"/>
    public HeroSkillLaunchData GetSkillLaunchData(int id) => run.Skills.LaunchOf(id);

    /// <inheritdoc cref="HeroSkills.Start"/>
    public void FireHeroSkill(int id) => run.Skills.Start(id);

    /// <inheritdoc cref="HeroSkills.Empower"/>
    public void UpdateHeroSkill(int id) => run.Skills.Empower(id);

    /// <inheritdoc cref="HeroSkills.Stop"/>
    public void StopHeroSkill(int id) => run.Skills.Stop(id);

    public void PushSkillStatusToServer(int id, bool status) => run.Skills.TellServer(id, status);

    /// <summary>Whether a skill starts by itself: the player has the right to that, and has switched it on.</summary>
    public bool IsAutoUseSkill(int id) => SkillAutoUse.IsOn(id);

    /// <summary>Switches the automatic use of a skill on or off, for a player who has the right to it.</summary>
    public void SetAutoUseSkill(int id, bool isAuto) => SkillAutoUse.Switch(id, isAuto);

    public List<SSkillItemData> SSkillItemDatas => run.SSkills.All;

    public GMHeroSSkillInfo GetSSkillInfo(int id) => HeroSSkills.RowOf(id);

    public GMArticleInfo GetSSkillArticleInfo(int id) => HeroSSkills.ArticleOf(id);

    /// <summary>Whether a super skill is running.</summary>
    public bool CheckSSkillWork(int id) => run.SSkills.IsRunning(id);

    /// <inheritdoc cref="HeroSSkills.IsStarting"/>
    public bool IsSSkillStarting(int id) => run.SSkills.IsStarting(id);

    /// <summary>Asks for one more of a super skill, if the diamonds reach.</summary>
    public void BuySSkill(int id) => run.SSkills.Buy(id);

    /// <summary>Asks to start a super skill, paid as <see cref="UseOwned"/> or <see cref="UseByAdvert"/> says.</summary>
    public void UseSSKill(int id, int type) => run.SSkills.Use(id, type);

    /// <summary>Asks for the use that a watched advert has earned.</summary>
    public void AdRewardSSkill(int id) => run.SSkills.Use(id, UseByAdvert);

    /// <summary>Hands the property of a super skill, if it has one, to the power totals.</summary>
    public void RefreshSSkillProperty(int id) => run.SSkills.Empower(id);

    /// <inheritdoc cref="FlyingCreatures.IsPigAttacking"/>
    public bool IsPigAttacking => run.Creatures.IsPigAttacking;

    /// <inheritdoc cref="FlyingCreatures.Claim"/>
    public void FlyEvent(int type) => FlyingCreatures.Claim(type);

    /// <inheritdoc cref="FlyingCreatures.ClaimOffer"/>
    public void FlyEventReward() => FlyingCreatures.ClaimOffer();

    /// <inheritdoc cref="FlyingCreatures.StrikeAsPig"/>
    public void PigFireFastAutoAttack() => run.Creatures.StrikeAsPig();

    /// <summary>What one of the pig's gold is worth at this level.</summary>
    public BigNum CalFlyPigGod() => CalEnemyGod(isBoss: true, ignoreBossProperty: true)
        * BattleTotals.Fresh(EnumPropertyType.FlyPigGold) * run.Totals[EnumPropertyType.BattleGold];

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
        CalHeroDps(HeroLevel, tryCal: false);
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
