namespace Tavoro.Hotfix;

/// <summary>A form with a tab and a page for each open activity of one entrance. It follows those that begin and end.</summary>
public abstract class ActivityHub : UIBaseForm
{
    readonly int entrance;
    readonly Nav mNav;
    List<ActivityInfo> tabs = [];

    protected ActivityHub(EnumHomeFormButton entrance, Node nav, Node pageParent)
    {
        this.entrance = (int)entrance;
        mNav = new(nav) { callBack = OnClickNav };
        Pages = new(pageParent);
    }

    protected ActivityPages Pages { get; }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<int>(ActivityEventType.RefreshActivityStatus, OnActivityEvent);
        RefreshActivityState(0);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds) => Pages.Update();

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        Pages.CloseAll();
    }

    /// <summary>Lists the tabs anew, and chooses that of an activity; the first one if it has none.</summary>
    protected void RefreshActivityState(int id)
    {
        if (ActivityDao.Instance.ActivityItemDataDict is null)
        {
            GMDebug.Log("没有数据");
            return;
        }

        var (systems, open) = (SystemDao.Instance, ActivityDao.Instance.ClickActivityEnter(entrance));
        foreach (var activity in open) systems.SetLock(activity.SystemId, false);

        tabs = [.. open.Where(tab => ActivityPages.Has(tab.Id) && systems.SystemIsShow(tab.SystemId)).DistinctBy(tab => tab.SystemId)];
        mNav.SetData(tabs.Select(tab => NavData.WithDot(tab.SystemId)));
        OnTabsListed(tabs.Count);

        var chosen = tabs.Find(tab => tab.Id == id) ?? tabs.Find(tab => systems.SystemIsOpen(tab.SystemId));
        if (chosen is null) Pages.CloseAll();
        else mNav.OnClick(chosen.SystemId);
    }

    /// <summary>Called with the number of tabs whenever they have been listed.</summary>
    protected virtual void OnTabsListed(int count) { }

    void OnClickNav(EnumSystemId page)
    {
        if (SystemDao.Instance.SystemIsOpen(page, showTips: true)) Pages.SelectActivity(tabs.First(tab => tab.SystemId == page).Id);
    }

    void OnActivityEvent(int id)
    {
        if (ActivityDao.Instance.GetAcitvityEnter(id) == entrance) RefreshActivityState(id == Pages.mCurrViewId ? 0 : Pages.mCurrViewId);
    }
}
