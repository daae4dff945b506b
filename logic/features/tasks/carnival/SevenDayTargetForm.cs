/*
 * Shows the carnival and passes the store's events on to the page of the chosen day. OnOpen asks
 * the server for everything but draws at once from what the store already holds, and
 * EventRefreshAllData draws again when the answer arrives. The chosen day lives in selectIndex,
 * which a tab click changes and a refresh keeps.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The carnival: the time that it has left, a tab for each day, and the page of the chosen one.</summary>
public sealed class SevenDayTargetForm(Node root) : UIBaseForm
{
    const int FirstDay = 1, DayCount = 7;

    readonly Nav mNav = new(root.Find("CommonBg/Bg/BottomNav")) { buttonCount = DayCount };
    readonly SevenDayItemForm mSevenDayItemForm = new(root.Find("MainBackground/Content/SevenDayContentForm"));

    /// <summary>
    /// At the end the form asks for everything again instead of closing itself. If the answer has
    /// no days or no boxes, the store fires ChangeSevenDayStatus with false, and that closes the
    /// form.
    /// </summary>
    readonly Countdown mHoldTime = new(root.Find<Text>("MainBackground/Title/TitleBg/Timer"), new(Ended: "更新数据中", Frame: "倒计时:{0}"))
    {
        Expired = () => Store.SevenDaySend(SevenDayTargetDao.AskForAll),
    };

    /// <summary>
    /// The number of the day, from 1, and not a position in the list. Day 3 has the tab SevenDay +
    /// 3, and OnClickNav subtracts SevenDay to get 3 back.
    /// </summary>
    int selectIndex;

    static SevenDayTargetDao Store => SevenDayTargetDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CloseBtn");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Store.SevenDaySend(SevenDayTargetDao.AskForAll);
        Events.On(EventId_SavenDayRefreshAllData, EventRefreshAllData);
        Events.On(EventId_SavenDayGetBoxReward, mSevenDayItemForm.RefreshBoxData);
        Events.On(EventId_SavenDayBuyGiftBag, mSevenDayItemForm.RefreshGiftBag);
        Events.On<int>(EventId_SevenDayRefreshData, mSevenDayItemForm.RefreshTaskData);
        Events.On(ActivityEventType.CloseSevenDayView, Close);
        Events.On<bool>(ActivityEventType.ChangeSevenDayStatus, runs =>
        {
            if (!runs) CloseQuietly();
        });

        // Must be set before the refresh, which picks both the tab and the page by it.
        selectIndex = FirstDay;
        EventRefreshAllData();
        mSevenDayItemForm.ScrollToTop();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        if (!isShutdown) RedDotDao.Instance.GetRedDotPointData();
        base.OnClose(isShutdown, userData);
    }

    // The tabs too: the days may have come only now, and one more opens at midnight.
    void EventRefreshAllData()
    {
        var days = Store.GetSevenDayTargetDatas();
        foreach (var day in days) SystemDao.Instance.SetLock(day.SystemId, !day.IsOpen);
        mNav.SetData(OnClickNav, days.Select(day => NavData.WithDot(day.SystemId)));
        mNav.UpdateToggle(EnumSystemId.SevenDay + selectIndex);
        // Without days there is no end time to count to, so the countdown gets null instead of the
        // 0 of the empty data.
        mHoldTime.Until(days is [] ? null : Store.SevenDayAllData.mEndTimestamp);
        mSevenDayItemForm.SetData(selectIndex);
    }

    void OnClickNav(EnumSystemId page)
    {
        var day = page - EnumSystemId.SevenDay;
        // A click on the current tab keeps the scroll position, and one on a locked day leaves the
        // choice as it was. The locks were set from the days in EventRefreshAllData.
        if (day == selectIndex || !SystemDao.Instance.SystemIsOpen(page)) return;

        selectIndex = day;
        mSevenDayItemForm.SetData(day);
        mSevenDayItemForm.ScrollToTop();
    }
}
