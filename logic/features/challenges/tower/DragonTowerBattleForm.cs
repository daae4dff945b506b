/*
 * Connects the shared tap fight to the tower's data: landed taps are counted there, the report
 * sends that count with the time, and the verdict comes back as an event that shows the result.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The fight on the present floor of the tower.</summary>
public sealed class DragonTowerBattleForm(Node root) : TapFightForm(root)
{
    static DragonTowerDao Tower => DragonTowerDao.Instance;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(EventId_DragonTower, DragonTowerEnd, ShowResult);
        Tower.ClearClick();
        Begin(Tower.ModelId, Tower.Hp, Tower.GetConfig().SumTime, $"{Tower.CurrLevel}层");
    }

    protected override void CountTap() => Tower.Click();

    protected override void Report(float seconds) => Tower.ReqStop(seconds);

    protected override void OnLeft(bool hadResult)
    {
        // A defeat also counts as a result, so the request goes out after it too.
        if (hadResult) Tower.ReqGetReward();
        Close();
    }
}
