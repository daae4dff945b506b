/*
 * Ties the tap fight of TapFightForm to the shared report: OnOpen empties Boss.BattleData,
 * CountTap and Report fill it, ReqEnd sends it, and the grade in the server's verdict goes to
 * ShowResult.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The descent: fifty taps against the clock.</summary>
public sealed class WorldBossSmallForm(Node root) : TapFightForm(root)
{
    static WorldBossDao Boss => WorldBossDao.Instance;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<GMWorldBossData.RecEndData>(EventId_WorldBoss, WorldBossEnd, verdict => ShowResult(verdict.mGrade));
        Boss.BattleData.Reset();
        // The second figure is fifty taps' worth of Attack: 20 a tap makes 1,000.
        Begin(Boss.ModelId[1], Attack * WorldBossRules.TapsToWin, ParamDao.Instance.WorldBossSmallChallengeTime);
    }

    protected override void CountTap() => Boss.BattleData.mClickCount++;

    protected override void Report(float seconds)
    {
        Boss.BattleData.mSeconds = seconds;
        Boss.ReqEnd();
    }

    protected override void OnLeft(bool hadResult)
    {
        // The reward is asked for on leaving, and only after a result.
        if (hadResult) Boss.ReqGetReward();
        ReturnTo(new(UIFormId.WorldBoss));
    }
}
