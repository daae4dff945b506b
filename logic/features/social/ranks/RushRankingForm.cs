/*
 * Keeps a tab for each open event and a single page that is reused for the chosen one. News from
 * RushRankingDao leads to ShowTabs, which rebuilds the tabs and selects one through OnClickNav,
 * and that fills the page. The choice survives these rebuilds in selectedId.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The ranking events that are open, one behind each tab. It closes when the server says that none is.</summary>
public sealed class RushRankingForm(Node node) : UIBaseForm
{
    const int NoEvent = -1;

    readonly Nav nav = new(node.Find("Bg/CommonBg/BottomNav"));
    readonly RushRankingContentItem page = new(node.Find("ContentNode/RushRankingContentItem"));
    int selectedId;

    static RushRankingDao Rush => RushRankingDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CloseBtn");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(EventId_RushRankingDataRec, id =>
        {
            GMDebug.Log($"刷新冲榜页面数据:{selectedId} {id}");
            ShowTabs();
        });
        Events.On(EventId_RushRankingDataAdd, ShowTabs);
        Events.On(EventId_RushRankingDataRemove, ShowTabs);
        Events.On<bool>(ActivityEventType.ChangeRushRankingStatus, isAnyOpen =>
        {
            if (!isAnyOpen) Close();
        });

        // Matches no event, so the first tab chosen counts as a change and pulls its standings.
        selectedId = NoEvent;
        // With nothing open, the answer to the pull either brings the tabs or closes the form
        // through the status event.
        if (Rush.ShowRankingForm()) ShowTabs();
        else Rush.PullRushRankingData(1);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        page.CloseForm();
    }

    // Between the end of one event and the news of the next, the former stays in sight.
    void ShowTabs()
    {
        if (Rush.GetAllRushRankingItemData() is not [var first, ..] open) return;

        open.ForEach(item => SystemDao.Instance.SetLock(item.SystemId, false));
        nav.SetData(OnClickNav, open.Select(item => new NavData(item.SystemId)));
        // The chosen event keeps its tab while it is open; otherwise the first open one takes
        // over.
        nav.OnClick((open.Find(item => item.mId == selectedId) ?? first).SystemId);
    }

    void OnClickNav(EnumSystemId tab)
    {
        if (Rush.GetAllRushRankingItemData().Find(item => item.SystemId == tab) is not { } chosen)
        {
            UiManager.Instance.ShowTips("功能尚未开启，敬请期待");
            return;
        }

        // The answer to the pull comes back here through ShowTabs. As selectedId is set by then,
        // that pass only redraws the page; pulling each time would start an endless round of
        // requests and answers.
        if (chosen.mId != selectedId)
        {
            page.CloseForm();
            Rush.PullRushRankingData(selectedId = chosen.mId);
        }

        page.OpenForm(chosen);
    }
}
