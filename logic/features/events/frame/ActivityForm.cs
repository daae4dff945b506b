/*
 * Adds to the tabs and pages of ActivityHub a mask against taps, a hint for an empty tab list, and
 * a reaction to the purchase of the pass. The base class lists the tabs while opening and reports
 * their number through OnTabsListed, which decides on the hint.
 */
namespace Tavoro.Hotfix;

/// <summary>The hub of the standing activities: the pass, the recharge ladders and the lucky draws.</summary>
public sealed class ActivityForm(Node root)
    : ActivityHub(EnumHomeFormButton.ActivityButton, root.Find("CommonBg/Bg/BottomNav"), root.Find("ContentNode"))
{
    readonly Node mMask = root.Find("TopNode/Mask");
    readonly Node emptyHint = root.Find("Empty");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CloseBtn");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // A mask left on at the last closing would otherwise still block the hub.
        mMask.Active = false;
        Events.On<bool>(ActivityEventType.ShowMask, ShowMask);
        Events.On(Constant.Notification.EventId_RewardUnLock, EventRewardUnLock);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (isShutdown) return;

        RedDotDao.Instance.GetRedDotPointData();
        UiManager.Instance.ShowAuto();
    }

    protected override void OnTabsListed(int count) => emptyHint.Active = count == 0;

    void ShowMask(bool isShown)
    {
        GMDebug.Log($"调整遮罩层级:{isShown}");
        mMask.Active = isShown;
    }

    void EventRewardUnLock()
    {
        GMDebug.Log("ActivityForm清楚请求数据记录");
        // The page in view is not asked at once, because SelectActivity returns early for it; it
        // asks when chosen again after another tab.
        Pages.ForgetRequests();
    }
}
