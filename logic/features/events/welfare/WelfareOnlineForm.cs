/*
 * Draws the gifts for time online and a count-down to the next one. Opening fills both; after that
 * the list is redrawn on the store's online event, while the count-down is polled through Update.
 */
namespace Tavoro.Hotfix;

/// <summary>The page of the gifts for today's time online.</summary>
[ActivityPage("Activity/Welfare/OnlineNode", WelfareNodeInfo.Online)]
public sealed class WelfareOnlineForm(Node node) : ActivityBase(node)
{
    readonly ItemList<WelfareOnlineItemData> WelfareOnlineItems = new(node.Find("Scroll View"), row => new WelfareOnlineItem(row));
    readonly Text timer = node.Find<Text>("TimerBg/Content");
    readonly Node timerPlate = node.Find("TimerBg/Plate");
    int? shownSeconds;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        RefreshUI();
        Update();
    }

    public override void Update()
    {
        var seconds = WelfareDao.Instance.NextRewardSecond;
        // The text is rebuilt only when the number changes. shownSeconds starts as null, so the
        // first pass on an open page draws even a 0.
        if (!isOpen || seconds == shownSeconds) return;

        shownSeconds = seconds;
        // At 0 or below, the line and its plate are both hidden.
        timer.Node.Active = timerPlate.Active = seconds > 0;
        timer.Value = $"下次奖励：{StringUtils.GetDayAndHourAndMinAndSec1(seconds)}";
    }

    protected override void Init() => Node.SetText("TimerBg/Title", WelfareNodeInfo.RulesOf(WelfareNodeInfo.Online));

    protected override void AddEvent() => Events.On(Constant.Notification.EventId_WelfareOnline, RefreshUI);

    void RefreshUI() => WelfareOnlineItems.Show(WelfareDao.Instance.WelfareData.mWelfareOnlineItemDatas);
}
