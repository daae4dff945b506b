namespace Tavoro.Hotfix;

/// <summary>The welfare hall: a tab for each page that its store lists. A link may name the tab to begin with.</summary>
public sealed class WelfareForm(Node root) : UIBaseForm
{
    const int MostTabs = 6;

    readonly Nav mNav = new(root.Find("ContentNode/ButtonNode/BottomNav")) { buttonCount = MostTabs };
    readonly ActivityPages pages = new(root.Find("ContentNode/ContentNode"));
    List<WelfareNodeInfo> tabs = [];

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        mNav.callBack = OnClickNav;
        Node.Find<Button>("ContentNode/CloseBtn").Clicked += OnCloseForm;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(ActivityEventType.RefreshActivityStatus, OnActivityEvent);
        Events.On(Constant.Notification.EventId_WelfareRefreshAllData, EventRefreshAllData);
        ListTabs(chosen: tab => tab.SystemId == Link.PageOf(userData, EnumSystemId.Unkown));
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds) => pages.Update();

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        pages.CloseAll();
    }

    /// <summary>Shows the page of an activity, whether or not it has a tab.</summary>
    public void InitView(int id) => pages.SelectActivity(id);

    /// <summary>Lists the tabs anew, and clicks the chosen one; the first if there is no such.</summary>
    void ListTabs(Predicate<WelfareNodeInfo> chosen)
    {
        tabs = WelfareDao.Instance.GetWelfareNodeInfo();
        mNav.SetData(tabs.Select(tab => NavData.WithDot(tab.SystemId)));
        mNav.OnClick((tabs.Find(chosen) ?? tabs[0]).SystemId);
    }

    void OnClickNav(EnumSystemId page) => InitView(tabs.First(tab => tab.SystemId == page).Id);

    void EventRefreshAllData()
    {
        GMDebug.Log("刷新一次数据");
        pages.Reopen();
    }

    void OnActivityEvent(int id)
    {
        if (ActivityDao.Instance.GetAcitvityEnter(id) != (int)EnumHomeFormButton.WelfareButton) return;

        var isShown = id == pages.mCurrViewId;
        GMDebug.Log($"刷新福利大厅底部导航按钮：{id}");
        GMDebug.Log(isShown ? "当前页面，跳转到第一个页面" : "不是当前页面，直接关闭底部导航栏入口");
        ListTabs(chosen: tab => !isShown && tab.Id == pages.mCurrViewId);
    }

    void OnCloseForm()
    {
        Close();
        RedDotDao.Instance.GetRedDotPointData();
    }
}
