/*
 * Lists the road's milestones from AlluviumDao and sends the player on to a quest. Opening
 * subscribes to the road's events and starts a repeating stage check, and both lead to Refresh,
 * which shows the rows anew. A row's go button arrives here as an event too, and GoToQuest answers
 * it.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The milestones from the first to the last. With the user data true it stays scrolled as it was.</summary>
public sealed class AlluviumGuideForm(Node root) : UIBaseForm
{
    const float LayerCheckSeconds = 2;

    readonly ScrollView scroll = root.Find<ScrollView>("ContentNode/Scroll View");

    readonly ItemGroup<AlluviumGuideInfo> rows =
        new(root.Find("ContentNode/Scroll View/Viewport/Content/AlluviumGuideItem"), row => new AlluviumGuideItem(row));

    /// <summary>
    /// The stage at which Refresh is next due. With milestones at 10 and 20 and the player at 12 it
    /// is 20; at 20, with none ahead, it becomes 120.
    /// </summary>
    int mCurrLockLayer;

    static AlluviumDao Store => AlluviumDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.Find<Button>("ContentNode/Title/Close").Clicked += () =>
        {
            Close();
            Store.CheckStatus();
        };
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_GuideAlluvium, Refresh);
        Events.On<int>(EventId_GuideAlluvium, EventId_GuideAlluviumGoForm, GoToQuest);
        Timers.Every(Scope, LayerCheckSeconds, CheckLayer);

        Refresh();
        if (!Link.DataOf<bool>(userData)) scroll.JumpTo(scroll.GetPosition(Store.GetCurrPos()));
    }

    static void GoToQuest(int id)
    {
        // The true comes back as user data, so OnOpen skips the jump to the current milestone.
        var back = new Link(UIFormId.AlluviumGuideForm, data: true);
        if (Store.GetInfo(id) is { } row) UiManager.Instance.OnGotoForm((UIFormId)row.Jump, (EnumSystemId)row.Page, backLink: back);
    }

    void CheckLayer()
    {
        if (BattleDao.Instance.mBattleData.mMaxMapLevel >= mCurrLockLayer) Refresh();
    }

    void Refresh()
    {
        mCurrLockLayer = Store.GetCurrLockLayer();
        rows.Show(Store.Milestones);
    }
}
