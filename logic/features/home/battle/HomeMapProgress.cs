/*
 * Listens to the battle's notifications and passes them on to the map strip, to the two labels
 * that count skipped enemies and levels, and to the forecast form. Opening subscribes before it
 * opens the strip, and closing closes the strip. A new level redraws and animates the strip in any
 * case, while the forecast has to pass several conditions first.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The way from level to level: the map strip, what a leap has skipped, and the forecast of the next map.</summary>
sealed class HomeMapProgress(Node home) : HomeDisplay
{
    readonly BattleMap battleMap = new(home.Find("TopNode/TopBattleNode/BattleMap"));
    readonly Node overflowEnemy = home.Find("ContentNode/OverflowEnemyNode");
    readonly Node overflowLevel = home.Find("TopNode/TopBattleNode/OverflowLevelNode");

    /// <summary>How many levels before its end a map announces the next.</summary>
    readonly int NoticeBossNum = ParamDao.Instance.NoticeBossNum;

    public override void OnOpen(Subscriptions events)
    {
        events.On(EventId_Home, NextLevel, OnNextLevel);
        events.On<int>(EventId_Home, HomeOverflowEnemy, count => ShowLeap(overflowEnemy, count, "UI_OverflowLevel"));
        events.On<int>(EventId_Home, HomeOverflowLevel, count => ShowLeap(overflowLevel, count, "OverflowLevel"));
        events.On(EventId_Home, UpdateBattle, battleMap.UpdateLevel);
        events.On(EventId_Home, ChangeBgImage, battleMap.UpdateLevel);
        battleMap.OnOpen();
    }

    public override void OnClose() => battleMap.OnClose();

    void OnNextLevel()
    {
        battleMap.UpdateLevel();
        battleMap.PlayAnim();

        var progress = BattleDao.Instance.mBattleData;
        var mayAnnounce = Foreground.IsBattleInFront && !SocialDao.Instance.SwitchValue(Constant.Setting.SwitchAnimation);
        // Only the furthest level reached announces the next map, so playing earlier levels again
        // stays quiet.
        if (mayAnnounce && progress.mMapLevel == progress.mMaxMapLevel && IsForecastLevel(progress.mMapLevel))
            UiManager.Instance.ShowForm(UIFormId.BossForecastForm, MapDao.Instance.CheckNextNewMap(progress.mMaxMapLevel));
    }

    /// <summary>
    /// With an interval of 10 and a notice of 3, levels 7, 17 and 27 pass, as their remainder is 7.
    /// An interval of zero or less ends the test before the modulo could divide by zero.
    /// </summary>
    bool IsForecastLevel(int level) =>
        BattleDao.Instance.BossforecastNum(level) is > 0 and var interval && level % interval == interval - NoticeBossNum;

    static void ShowLeap(Node label, int count, string motion)
    {
        label.SetText("Text", $"+{count}");
        label.GetOrAdd<Animator>().Play(motion, fadeInSeconds: 0);
    }
}
