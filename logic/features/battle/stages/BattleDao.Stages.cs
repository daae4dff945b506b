using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// What follows from the player's walk through the levels: new enemies, saves and announcements.
public sealed partial class BattleDao
{
    const int LastGuidedLevel = 500;
    const float StageGuideDelaySeconds = 0.2f;

    /// <inheritdoc cref="StageWalk.MaxSmallStage"/>
    public int MaxSmallStage => run.Walk.MaxSmallStage;

    /// <inheritdoc cref="StageWalk.FailMode"/>
    public bool FailMode => run.Walk.FailMode;

    /// <inheritdoc cref="StageWalk.BossStage"/>
    public bool BossStage => run.Walk.BossStage;

    /// <summary>Whether the form of a lost boss has been offered; it clears this when it closes.</summary>
    public bool HadBattleFail { get => run.HadBattleFail; set => run.HadBattleFail = value; }

    int Level => run.Walk.Level;

    int SmallStage => run.Walk.SmallStage;

    /// <summary>Works out how many small stages this level has.</summary>
    public void CheckMaxSmallStage() => run.Walk.Measure();

    /// <summary>Moves on after a kill: to the next enemy, past the boss to the next level, or in fail mode round again.</summary>
    public void NextSmallStage()
    {
        if (!run.Walk.Step()) NextLevel();
        else if (SmallStage == MaxSmallStage) OfferStageGuide(atBoss: true);
    }

    /// <summary>Passes the level. A level never reached before is saved at once.</summary>
    public void NextLevel()
    {
        Track(StatisticsDungeonCompleted);
        var isRecord = run.Walk.Pass(1);
        if (isRecord) Push(EventId_BattleMaxLevelUpdate);

        EnterLevel(mustSave: isRecord);
        StageStart();
        OfferStageGuide(atBoss: false);
        AnnounceLevel();
    }

    /// <summary>Skips some levels, but none that the player has yet to reach.</summary>
    public void JumpLevel()
    {
        if (run.Walk.Jump(ParamDao.Instance.JumpLevel) is not (> 0 and var jump)) return;

        EnterLevel(mustSave: false);
        AnnounceLevel();
        Push(EventId_Home, HomeOverflowLevel, jump);
    }

    /// <summary>Moves on by the levels won while the player was away, but not past the record. The enemy on the field gives way.</summary>
    public void SkipLevels(int count)
    {
        if (run.Walk.Jump(count) is not (> 0 and var jump)) return;

        run.Reports.PassOver(jump);
        EnterLevel(mustSave: true);
        RefillEnemy();
        UpdateEnemyInfo();
        CreateEnemy();
        AnnounceFullHp();
        AnnounceLevel();
    }

    /// <inheritdoc cref="StageWalk.Halve"/>
    public void ReduceSmallStage() => run.Walk.Halve();

    /// <summary>Calls the boss.</summary>
    public void EntryBossStage()
    {
        run.Walk.Challenge();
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
        Track(StatisticsDungeonFail);
        run.Walk.Retreat();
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

    void EnterLevel(bool mustSave)
    {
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

    void Track(string outcome) => Push(EventId_StatisticsTrack, outcome, new Dictionary<string, object>
    {
        ["dungeon_id"] = Level,
        ["dungeon_name"] = $"普通关卡{Level}",
    });
}
