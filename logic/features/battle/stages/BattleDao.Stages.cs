using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// A level is a row of small stages with one enemy each, the last of them the boss.
public sealed partial class BattleDao
{
    const int FirstSmallStages = 6;
    const int LevelsPerExtraStage = 450;
    const int FewestSmallStages = 2;

    const int LastGuidedLevel = 500;
    const float StageGuideDelaySeconds = 0.2f;

    /// <summary>The small stages of this level, the boss's included.</summary>
    public int MaxSmallStage { get; private set; }

    /// <summary>Whether the boss was lost or left: the level's other enemies repeat until it is challenged again.</summary>
    public bool FailMode { get; set; }

    /// <summary>Whether the enemy on the field is the boss.</summary>
    public bool BossStage => SmallStage >= MaxSmallStage && !FailMode;

    /// <summary>Whether the form of a lost boss has been offered; it clears this when it closes.</summary>
    public bool HadBattleFail { get; set; }

    int Level { get => mBattleData.mMapLevel; set => mBattleData.mMapLevel = value; }

    int SmallStage { get => mBattleData.mSmallStage; set => mBattleData.mSmallStage = value; }

    /// <summary>Works out how many small stages this level has.</summary>
    public void CheckMaxSmallStage()
    {
        var spared = (int)BattleTotals.Fresh(EnumPropertyType.FewerSmallStages);
        MaxSmallStage = Math.Max(Level / LevelsPerExtraStage + FirstSmallStages - spared, FewestSmallStages);
    }

    /// <summary>Moves on after a kill: to the next enemy, past the boss to the next level, or in fail mode round again.</summary>
    public void NextSmallStage()
    {
        if (SmallStage < MaxSmallStage)
        {
            if (++SmallStage == MaxSmallStage) OfferStageGuide(atBoss: true);
            return;
        }

        if (FailMode) SmallStage = 1;
        else NextLevel();
    }

    /// <summary>Passes the level. A level never reached before is saved at once.</summary>
    public void NextLevel()
    {
        StageSuc();
        PassLevels(1);
        var isRecord = RaiseRecord();
        if (isRecord) Push(EventId_BattleMaxLevelUpdate);

        EnterLevel(mustSave: isRecord);
        StageStart();
        OfferStageGuide(atBoss: false);
        AnnounceLevel();
    }

    /// <summary>Skips some levels, but none that the player has yet to reach.</summary>
    public void JumpLevel()
    {
        var jump = Math.Min(ParamDao.Instance.JumpLevel, mBattleData.mMaxMapLevel - Level);
        if (jump <= 0) return;

        PassLevels(jump);
        EnterLevel(mustSave: false);
        AnnounceLevel();
        Push(EventId_Home, HomeOverflowLevel, jump);
    }

    /// <summary>Moves on by the levels won while the player was away, but not past the record. The enemy on the field gives way.</summary>
    public void SkipLevels(int count)
    {
        var level = Math.Min(Level + count, mBattleData.mMaxMapLevel);
        if (level <= Level) return;

        run.Reports.PassOver(level - Level);
        Level = level;
        SmallStage = 1;
        EnterLevel(mustSave: true);
        RefillEnemy();
        UpdateEnemyInfo();
        CreateEnemy();
        AnnounceFullHp();
        AnnounceLevel();
    }

    /// <summary>Halves this level. A player who is past the boss's new place is spared the boss.</summary>
    public void ReduceSmallStage() => MaxSmallStage = Math.Max(MaxSmallStage / 2, FewestSmallStages);

    /// <summary>Calls the boss; the caller has cleared <see cref="FailMode"/>.</summary>
    public void EntryBossStage()
    {
        SmallStage = MaxSmallStage;
        CalEnemyHp();
        RefillEnemy();
        UpdateEnemyInfo();
        AnnounceFullHp();
    }

    /// <summary>Leaves the boss for fail mode.</summary>
    public void ExitBossStage()
    {
        FailStage();
        UpdateEnemyInfo();
    }

    /// <summary>Reports the lost boss and goes back to the first small stage, whose enemy has its own hit points.</summary>
    public void FailStage()
    {
        StageFail();
        FailMode = true;
        SmallStage = 1;
        Send(Command_BattleFail, new UserSendData { mLevel = Level });
        CalEnemyHp();
        RefillEnemy();
        AnnounceFullHp();
    }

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

    /// <summary>Tells the analytics that the level begins.</summary>
    public void StageStart() => Track(StatisticsDungeonEnter);

    /// <summary>The levels of a map around <paramref name="layNum"/>; 0 below the first range.</summary>
    public int BossforecastNum(int layNum) => MapRanges.TakeWhile(row => row.Min < layNum).LastOrDefault()?.Interval ?? 0;

    /// <summary>The reward text of the first range that begins below <paramref name="layNum"/>, if any.</summary>
    public string? BossforecastRewardId(int layNum) => MapRanges.FirstOrDefault(row => row.Min < layNum)?.Reward;

    static IReadOnlyList<GMBossForecastLayInfo> MapRanges => HotfixGameEntry.DataTable.All<GMBossForecastLayInfo>();

    void PassLevels(int count)
    {
        Level += count;
        SmallStage = 1;
    }

    bool RaiseRecord()
    {
        if (Level <= mBattleData.mMaxMapLevel) return false;

        mBattleData.mMaxMapLevel = Level;
        return true;
    }

    void EnterLevel(bool mustSave)
    {
        FailMode = false;
        CheckMaxSmallStage();
        MapDao.Instance.RefreshMap(isInit: false);
        CalEnemyHp();
        RandomStageEnemy();
        SaveLevel(mustSave);
    }

    void AnnounceLevel() => Push(EventId_Home, Constant.Notification.NextLevel, Level);

    void OfferStageGuide(bool atBoss)
    {
        if (mBattleData.mMaxMapLevel > LastGuidedLevel) return;

        Timers.After(run.Scope, StageGuideDelaySeconds, () => GuideDao.Instance.CheckStageGuide($"{Level}_{(atBoss ? 1 : 0)}"));
    }

    void StageSuc() => Track(StatisticsDungeonCompleted);

    void StageFail() => Track(StatisticsDungeonFail);

    void Track(string outcome) => Push(EventId_StatisticsTrack, outcome, new Dictionary<string, object>
    {
        ["dungeon_id"] = Level,
        ["dungeon_name"] = $"普通关卡{Level}",
    });
}
