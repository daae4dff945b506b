/*
 * Lists the tiers that EveryDayRechargeDao holds and counts down to the end of their period.
 * OnOpen asks the server and meanwhile draws what the dao already has; the answer raises
 * EventId_DayRechargeData, which runs UpdateData again. An expired countdown pulls too, so a new
 * period arrives by the same path.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The tiers of the daily recharge, and the time until they start anew.</summary>
public sealed class EveryDayRechargeForm(Node root) : UIBaseForm
{
    const int TiersInSight = 3;

    readonly ScrollView list = root.Find<ScrollView>("ContentNode/ContentNode/Scroll View");
    readonly Countdown countdown = new(root.Find<Text>("ContentNode/TitleNode/Text_Timer"), new(Frame: "刷新时间：{0}")) { Expired = Pull };
    readonly ItemGroup<ItemTaskEventInfo> tiers =
        new(root.Find("ContentNode/ContentNode/Scroll View/Viewport/Content/EveryDayRechargeItem"), row => new EveryDayRechargeItem(row));

    static EveryDayRechargeDao Offer => EveryDayRechargeDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Button_Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_DayRechargeData, UpdateData);
        Events.On(EventId_DayRechargeGoForm, () => UiManager.Instance.GoToMall(UIFormId.EveryDayRechagerForm));
        Pull();
        UpdateData();
    }

    static void Pull() => Offer.SendData(EveryDayRechargeDao.Pull);

    void UpdateData()
    {
        tiers.Show(Offer.Tiers);
        // Three tiers are in sight at once; the list scrolls from the fourth on.
        list.Vertical = tiers.Count > TiersInSight;
        // The time is null until the server has first answered.
        countdown.Until(Offer.EveryDayRechargeData?.mFinishTime);
    }
}
