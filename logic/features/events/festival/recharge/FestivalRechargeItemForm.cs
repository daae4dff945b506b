/*
 * Shows one of the two recharge ladders from FestivalRechargeDao, with mCurrId telling which.
 * Opening the page and the arrival of its ladder redraw everything through UpdateData, while the
 * answer to a claim refreshes only the list. When the count-down expires, the ladder is requested
 * again.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of a festival's recharge ladder.</summary>
[ActivityPage("Activity/Festival/Recharge/FestivalRechargeForm32", FestivalRechargeDao.Total)]
[ActivityPage("Activity/Festival/Recharge/FestivalRechargeForm33", FestivalRechargeDao.Daily)]
public sealed class FestivalRechargeItemForm : ActivityBase
{
    readonly FestivalHead head;
    readonly Countdown mTimer;
    readonly ItemList<RechargeItemInfo> mItemList;
    int mCurrId;

    public FestivalRechargeItemForm(Node node) : base(node)
    {
        head = new(node);
        // The callback reads mCurrId when it runs, not here, where no activity has been chosen
        // yet.
        mTimer = new(head.Timer, new(CountdownStyle.UnpaddedWords, Frame: FestivalHead.EndFrame)) { Expired = () => RequestData(mCurrId) };
        mItemList = new(node.Find("ContentNode/ContentNode/Scroll View"), row => new FestivalRechargeItem(row));
    }

    static FestivalRechargeDao Store => FestivalRechargeDao.Instance;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        mCurrId = Link.DataOf<int>(userData);
        // Needs mCurrId from the line above, since the heading, tiers and end time are all looked
        // up by it.
        UpdateData();
        if (mCurrId == FestivalRechargeDao.Total)
            GMNotification.Push(this, EventId_RedDot, PullRedDotData, (int)EnumSystemId.FestivalRechargeForm1);
    }

    public override void RequestData(int activityId) => Store.GetFestivalRechargeData(activityId);

    protected override void AddEvent()
    {
        Events.On<int>(EventId_FestivalRechargeData, OnOpenActivity);
        Events.On(EventId_FestivalRechargeGetAward, mItemList.Refresh);
    }

    void OnOpenActivity(int activityId)
    {
        // Both ladders announce themselves by the same event, so an answer for 33 must not redraw
        // a page that shows 32.
        if (activityId == mCurrId) UpdateData();
    }

    void UpdateData()
    {
        head.Show(mCurrId, mCurrId == FestivalRechargeDao.Daily ? "lianxu" : "leiji", Store.GetFestivalType(mCurrId));
        mItemList.Show(Store.TiersOf(mCurrId));
        mTimer.Until(Store.GetRechargeData(mCurrId)?.mFinishTime);
    }
}
