/*
 * Shows one of the two task lists, chosen by view, straight from ActiveTaskDao. Opening draws what
 * is already stored and then asks the server; the answer comes back as EventId_RefreshActiveData,
 * which leads to Draw. Single tasks and boxes have their own events, so that the whole page need
 * not be redrawn.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the daily or of the weekly list: the time until it is renewed, its boxes and its tasks.</summary>
sealed class ActiveTaskPage(Node node, int view) : ActivityBase(node)
{
    /// <summary>In place of a view: both lists have changed.</summary>
    const int AnyView = -1;

    readonly TaskRows rows = new(node.Find("ContentNode/Scroll View"), "ActiveTaskContent", row => new ActiveTaskContent(row));

    /// <summary>
    /// When the time runs out the list is requested again, and the answer starts the countdown anew
    /// through Draw.
    /// </summary>
    readonly Countdown mTime = new(node.Find<Text>("TitleNode/Time"), new(Frame: "刷新时间：{0}"))
    {
        Expired = () => Store.ActiveTaskSend(ActiveTaskDao.AskForList, view),
    };

    readonly ChestBar bar = new(
        node.Find<Slider>("TitleNode/Award/TitleBg/Slider"), node.Find<Text>("TitleNode/Points/Text"),
        node.Find("TitleNode/Award/Temple/AchieveStarGiftItemForm"), box => Store.ActiveTaskSend(ActiveTaskDao.ClaimBox, box));

    static ActiveTaskDao Store => ActiveTaskDao.Instance;

    /// <summary>
    /// Before the server has answered, this is a new empty list on each read, so nothing written to
    /// it would last.
    /// </summary>
    ActiveTaskData List => Store.ListOf(view) ?? new();

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        if (Store.ListOf(view) is null) GMDebug.Log(view == ActiveTaskDao.Day ? "活跃任务---当前日常任务数据为空" : "活跃任务---当前周常任务数据为空");
        Draw(view);
        rows.ScrollToTop();
        Store.ActiveTaskSend(ActiveTaskDao.AskForList, view);
    }

    protected override void AddEvent()
    {
        Events.On<int>(EventId_RefreshActiveData, Draw);
        Events.On<int>(EventId_OneActiveTaskData, id => rows.Refresh(List.mTaskList, id));
        // One of these events carries a box id and the other a view, so neither is read; the bar
        // is simply redrawn from this page's own list.
        Events.On(EventId_GetActiveTaskBox, UpdataBoxData);
        Events.On(EventId_OneActiveBoxData, UpdataBoxData);
    }

    void Draw(int changedView)
    {
        // Both pages hear the same event: the weekly page, view 1, skips a 0 but draws on 1 or -1.
        if (changedView != view && changedView != AnyView) return;

        UpdataBoxData();
        rows.Show(List.mTaskList);
        mTime.Until(Store.ListOf(view)?.mFinishTime);
    }

    /// <summary>
    /// The last box's points set the length of the bar, or 0 when there are no boxes.
    /// </summary>
    void UpdataBoxData() => bar.Show(
        List.mCurrActive, List.mBoxList.LastOrDefault()?.mActive ?? 0,
        List.mBoxList.ConvertAll(box => new Chest(box.mId, box.mActive, box.State, box.mReward)));
}
