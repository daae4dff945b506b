using static Tavoro.Hotfix.ActiveTaskDao;

namespace Tavoro.Hotfix;

/// <summary>The daily tasks, the weekly tasks and the achievements behind three tabs. A page is made when it is first chosen.</summary>
public sealed class ActiveTaskForm(Node root) : UIBaseForm
{
    const int NoView = -1;

    /// <summary>By the view.</summary>
    static readonly (string Title, string Layout, string LoadLine)[] Views =
    [
        ("日常任务", "Day/DayNode", "，加载日常任务页面"),
        ("周常任务", "Week/WeekNode", "，加载周常任务页面"),
        ("成就", "Achieve/AchievementNode", "，加载成就页面"),
    ];

    readonly Nav mNav = new(root.Find("CommonBg/Bg/BottomNav"));
    readonly Node mParent = root.Find("ContentNode");
    readonly Dictionary<int, ActivityBase> mDict = [];
    int mCurViewId = NoView;

    /// <summary>The achievements are asked for once in an opening; a list each time that it is chosen.</summary>
    bool mGetAchData;

    static ActiveTaskDao Store => ActiveTaskDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        (mGetAchData, mCurViewId) = (false, NoView);
        Events.On(ActivityEventType.OpenCorrespondingView, Close);

        var tabs = Store.GetActiveTaskAnNiuData().ConvertAll(tab => tab.SystemId);
        foreach (var tab in tabs) SystemDao.Instance.SetLock(tab, false);
        mNav.SetData(OnClickNav, tabs.Select(tab => new NavData(tab, bubbleId: (int)tab)));
        mNav.OnClick(Link.PageOf(userData, tabs[0]));
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        mDict.GetValueOrDefault(mCurViewId)?.CloseForm();
        if (!isShutdown) RedDotDao.Instance.GetRedDotPointData();
        base.OnClose(isShutdown, userData);
    }

    void OnClickNav(EnumSystemId page)
    {
        if (Store.GetActiveTaskAnNiuData().Find(tab => tab.SystemId == page) is { } tab) SelectBtn(tab.Id);
    }

    void SelectBtn(int x)
    {
        if (x == mCurViewId) return;

        mDict.GetValueOrDefault(mCurViewId)?.CloseForm();
        if (!mDict.TryGetValue(x, out var page)) mDict[x] = page = Load(x);
        mCurViewId = x;
        page.OpenForm(x);
        Node.SetText("CommonBg/Bg/Title/Text", Views[x].Title);

        if (x != Achievements) Store.ActiveTaskSend(AskForList, x);
        else if (!mGetAchData) AchievementDao.Instance.GetAllData();
        mGetAchData |= x == Achievements;
    }

    ActivityBase Load(int view)
    {
        GMDebug.Log($"活跃任务---当前页面信息：{view}{Views[view].LoadLine}");
        var node = Layouts.Instantiate($"Activity/ActiveTask/{Views[view].Layout}", mParent);
        return view == Achievements ? new AchievementForm(node) : new ActiveTaskPage(node, view);
    }
}
