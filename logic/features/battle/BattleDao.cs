using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// The idle battle: where the player stands, the enemy in front of the hero, and what a hit does and a kill pays.
/// The client fights alone and reports its level; the scene and the home screen only show what is announced.
/// </summary>
/// <remarks>The store hears the server and begins the runs. All else it hands on: each line names the part that answers.</remarks>
public sealed class BattleDao : BaseDao<BattleDao>, IBattleProgress
{
    /// <summary>What pays for the use of a super skill: one of its articles, or an advert.</summary>
    public const int UseOwned = 1, UseByAdvert = 2;

    /// <summary>The record that a player needs before anything flies.</summary>
    public const int FirstFlyingLevel = 21;

    /// <summary>The run that is fought; outside a session a blank one.</summary>
    BattleRun run;

    public BattleDao() => run = new(new(), new(Restart));

    /// <inheritdoc cref="Foreground.IsBattleInFront"/>
    public static bool isPlayBattleSound => Foreground.IsBattleInFront;

    /// <summary>The player's progress; a blank record outside a session.</summary>
    public BattleData mBattleData => run.Progress;

    int IBattleProgress.MapLevel => mBattleData.mMapLevel;

    int IBattleProgress.MaxMapLevel => mBattleData.mMaxMapLevel;

    static IReadOnlyList<GMBossForecastLayInfo> MapRanges => HotfixGameEntry.DataTable.All<GMBossForecastLayInfo>();

    public override void InitData()
    {
        BattleProgress.Instance.Source = this;
        On<HeroRec>(Command_SaveMapLevel, reply => run.Reports.Confirm(reply));
        On(Command_BattleKillEnemy, reply => run.Drops.TakeDraw(reply));
        On(Command_BattleGetDorpReward, () => run.Drops.TakeClaim());
        On<HeroRec>(Command_HeroSkillUpgrade, reply => run.Skills.TakeUpgrade(reply));
        On<HeroRec>(Command_HeroBuySSkill, reply => run.SSkills.TakePurchase(reply));
        On<HeroUseSSkillRec>(Command_HeroUseSSkill, reply => run.SSkills.TakeUse(reply));
        On<HeroReliveRec>(Command_HeroRecovery, reply => run.Rebirth.Begin(reply));
        OnError(Command_HeroRecovery, () => run.Rebirth.CallOff());
        On<NetStringValue>(Command_PullFlyEvent, FlyingCreatures.ShowOffer);
        HotfixCommandHandler.Instance.Asking += SaveUnsentLevel;
    }

    /// <summary>Starts the battle on the record of a login, or from a later level that this device has kept.</summary>
    public void InitData(BattleData battleData)
    {
        ReplaceRun(battleData, new(Restart));
        var isRestored = run.Reports.TakeUnsentLevel();
        run.Start();
        if (isRestored) SaveLevel(must: true);
    }

    /// <summary>Announces the enemy, and a drop that waits, to a scene that has just been built.</summary>
    public void InitBattleData()
    {
        run.Health.Refresh();
        run.Enemy.Announce(UpdateBattle);
        run.Drops.Announce();
    }

    public override void RstData() => ReplaceRun(new(), new(Restart));

    /// <summary>Leaves the battle, on the way back to the login screen.</summary>
    public void LoginOut() => RstData();

    /// <summary>Offers the form of a lost boss, unless it has been offered and not closed since. A running round is spared it.</summary>
    public void ToBattleFail()
    {
        if (HadBattleFail || Foreground.IsRoundRunning) return;

        HadBattleFail = true;
        ShowBattleFailForm();
    }

    /// <summary>Opens the form of a lost boss, unless the tutorial runs.</summary>
    public void ShowBattleFailForm()
    {
        if (!GuideDao.Instance.Guiding) UiManager.Instance.ShowForm(UIFormId.BattleFailForm);
    }

    // Hits and kills
    public void AttackEnemy(BattleDamageData damageData) => run.Combat.AttackEnemy(damageData);
    public void SkipEnemy(EnemyType type) => run.Combat.SkipEnemy(type);

    // The way through the levels
    public int MaxSmallStage => run.Walk.MaxSmallStage;
    public bool FailMode => run.Walk.FailMode;
    public bool BossStage => run.Walk.BossStage;
    public void CheckMaxSmallStage() => run.Walk.Measure();
    public void StageStart() => run.Combat.StageStart();
    public void NextSmallStage() => run.Combat.NextSmallStage();
    public void NextLevel() => run.Combat.NextLevel();
    public void JumpLevel() => run.Combat.JumpLevel();
    public void SkipLevels(int count) => run.Combat.SkipLevels(count);
    public void ReduceSmallStage() => run.Walk.Halve();
    public void EntryBossStage() => run.Combat.EntryBossStage();
    public void ExitBossStage() => run.Combat.ExitBossStage();
    public void FailStage() => run.Combat.FailStage();
    public bool HadBattleFail { get => run.HadBattleFail; set => run.HadBattleFail = value; }
    public void SaveLevel(bool must) => run.Reports.Save(must);
    public void SaveUnsentLevel() => run.Reports.SaveUnsent();
    public int BossforecastNum(int layNum) => MapRanges.TakeWhile(row => row.Min < layNum).LastOrDefault()?.Interval ?? 0;
    public string? BossforecastRewardId(int layNum) => MapRanges.FirstOrDefault(row => row.Min < layNum)?.Reward;

    // The enemy
    public GMEnemyInfo CurrentEnemyInfo => run.Enemy.Row;
    public string EnemyName => run.Enemy.Row.EnemyName;
    public BigNum BattleEnemyHp { get => run.Enemy.Hp; set => run.Enemy.Hp = value; }
    public BigNum MaxHP => run.Enemy.FullHp;
    public float HPRatio => run.Enemy.Ratio;
    public void UpdateEnemyInfo() => run.Enemy.Replace();
    public void CreateEnemy() => run.Combat.CreateEnemy();
    public IReadOnlyList<GMEnemyInfo> LevelEnemies => run.Roster.All;
    public int GmBossId { get => run.Roster.ForcedBossId; set => run.Roster.ForcedBossId = value; }
    public void RandomStageEnemy() => run.Roster.Draw();
    public GMEnemyInfo RandomEnemy(bool boss) => run.Roster.Pick(boss);
    public BigNum EnemyHp => run.Health.EnemyHp;
    public void CalEnemyHp() => run.Health.Refresh();
    public LevelHp ToCalEnemyHp(int level) => run.Health.Of(level);
    public LevelHp ToCalEnemyHpExternal(int level) => LevelHealth.Unweakened(level);

    // Relive
    public bool reliving => !run.Rebirth.IsFighting;
    public int ReliveLevel => run.Rebirth.RestartLevel;
    public ReliveRules ReliveRules => new(mBattleData, ParamDao.Instance, BattleTotals.Fresh);
    public HeroReliveData GetHeroReliveData() => run.Rebirth.Foresee(ReliveRules);
    public BigNum ReliveGod() => ReliveRules.Gold;
    public BigNum HeroReliveStone(bool isShop) => ReliveRules.Stones(isShop);
    public BigNum HeroBaseReliveStone(bool isShop) => ReliveRules.BaseStones(isShop);
    public void HeroRelive() => run.Rebirth.Ask(run.Reports);
    public void ReliveEnd() => run.Rebirth.End(run.Progress);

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
    public bool SkillUpgrade(int id, int addLevel) => run.Skills.Upgrade(id, addLevel);
    public void UpgradeLevelToServer(int id, int addLevel, BigNum cost) => run.Skills.Buy(id, addLevel, cost);
    public void CheckSkill() => run.Skills.CutLevels();
    public void SkillValue(int id) => run.Skills.RefreshValues(run.Skills.Find(id));
    public void GetUnlockSkill() => run.Skills.CountLearned();

    // Super skills
    public List<SSkillItemData> SSkillItemDatas => run.SSkills.All;
    public GMHeroSSkillInfo GetSSkillInfo(int id) => HeroSSkills.RowOf(id);
    public GMArticleInfo GetSSkillArticleInfo(int id) => HeroSSkills.ArticleOf(id);
    public bool CheckSSkillWork(int id) => run.SSkills.IsRunning(id);
    public bool IsSSkillStarting(int id) =>
        Unanswered<UserSendData>(Command_HeroUseSSkill).Any(use => use.mId == id && use.mType == UseOwned);
    public void BuySSkill(int id) => run.SSkills.Buy(id);
    public void UseSSKill(int id, int type) => run.SSkills.Use(id, type);
    public void AdRewardSSkill(int id) => run.SSkills.Use(id, UseByAdvert);
    public void RefreshSSkillProperty(int id) => run.SSkills.Empower(id);

    void Restart(BattleData battleData)
    {
        ReplaceRun(battleData, run.Rebirth, before: run);
        run.Start();
    }

    /// <summary>Ends the run with all that works for it, and leaves a new one that has yet to be started.</summary>
    void ReplaceRun(BattleData battleData, Rebirth rebirth, BattleRun? before = null)
    {
        run.End();
        run = new(battleData, rebirth, before);
    }
}
