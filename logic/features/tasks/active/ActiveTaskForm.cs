/*
 * Hosts up to three pages behind tabs and keeps the title in step with the chosen one. A tab click
 * brings a system id, which OnClickNav turns into a view number; SelectBtn selects that page and
 * sets the title. Load builds a page from the same number, so Views must stay in the order of
 * ActiveTaskDao's Day, Week and Achievements.
 */
using static Tavoro.Hotfix.ActiveTaskDao;

namespace Tavoro.Hotfix;

/// <summary>The daily tasks, the weekly tasks and the achievements behind three tabs. A page is made when it is first chosen.</summary>
public sealed class ActiveTaskForm(Node root) : UIBaseForm
{
    /// <summary>By the view.</summary>
    static readonly (string Title, string Layout, string LoadLine)[] Views =
    [
        ("日常任务", "Day/DayNode", "，加载日常任务页面"),
        ("周常任务", "Week/WeekNode", "，加载周常任务页面"),
        ("成就", "Achieve/AchievementNode", "，加载成就页面"),
    ];

    readonly Nav mNav = new(root.Find("CommonBg/Bg/BottomNav"));
    readonly ActivityPages pages = new(view => Load(view, root.Find("ContentNode")));

    static ActiveTaskDao Store => ActiveTaskDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // BindPhone in ActiveTaskContent fires this event, so the form makes way for the view that
        // it opens.
        Events.On(ActivityEventType.OpenCorrespondingView, Close);

        var tabs = Store.GetActiveTaskAnNiuData().ConvertAll(tab => tab.SystemId);
        foreach (var tab in tabs) SystemDao.Instance.SetLock(tab, false);
        mNav.SetData(OnClickNav, tabs.Select(NavData.WithDot));
        // Goes through the same path as a tap. The fallback tabs[0] is the daily tab, or the
        // weekly one in the review area, where the daily tab is left out.
        mNav.OnClick(Link.PageOf(userData, tabs[0]));
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        pages.CloseAll();
        // The red dots are not asked for during a shutdown.
        if (!isShutdown) RedDotDao.Instance.GetRedDotPointData();
        base.OnClose(isShutdown, userData);
    }

    static ActivityBase Load(int view, Node parent)
    {
        GMDebug.Log($"活跃任务---当前页面信息：{view}{Views[view].LoadLine}");
        var node = Layouts.Instantiate($"Activity/ActiveTask/{Views[view].Layout}", parent);
        return view == Achievements ? new AchievementForm(node) : new ActiveTaskPage(node, view);
    }

    void OnClickNav(EnumSystemId page)
    {
        // A system id that has no tab at present is ignored.
        if (Store.GetActiveTaskAnNiuData().Find(tab => tab.SystemId == page) is { } tab) SelectBtn(tab.Id);
    }

    void SelectBtn(int x)
    {
        pages.SelectActivity(x);
        Node.SetText("CommonBg/Bg/Title/Text", Views[x].Title);
    }
}
