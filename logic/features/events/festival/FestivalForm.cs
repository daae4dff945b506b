/*
 * Adds the festival window's layout and its events to ActivityHub. OnTabsListed fits the
 * background and the page area to the number of tabs, and CloseWithLastActivity shuts the window
 * once its entrance has no activity left. The wheel's status event alone turns mTopNode on, for as
 * long as it spins.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The hub of a festival: recharges, exchange, wheel and sign-in. It closes when the last of them ends.</summary>
public sealed class FestivalForm(Node root)
    : ActivityHub(EnumHomeFormButton.FestivalButton, root.Find("Contain/ButtonNode/BottomNav"), root.Find("Contain/ActivityRoot"))
{
    const int OwnEntrance = (int)EnumHomeFormButton.FestivalButton;

    /// <summary>By so much the background reaches under the tab bar.</summary>
    const float Overlap = 8;

    readonly Node mBg_Rect = root.Find("Contain/Bg"), tabBar = root.Find("Contain/ButtonNode"), mTopNode = root.Find("TopNode");
    readonly Node mParent = root.Find("Contain/ActivityRoot");
    /// <summary>
    /// Taken before OnTabsListed changes the background. Both heights are worked out from this
    /// value, so repeated calls do not add up.
    /// </summary>
    readonly float mStartHeight = root.Find("Contain/Bg").Height;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Contain/Close");
    }

    public override void OnOpen(object? userData)
    {
        // Reset on opening, since a node left on from an earlier spin would otherwise stay until
        // the next status event.
        mTopNode.Active = false;
        base.OnOpen(userData);
        Events.On<int>(ActivityEventType.RefreshActivityStatus, CloseWithLastActivity);
        Events.On(ActivityEventArgs.EventId, () => RedDotDao.Instance.RefreshGuideRedData(RedDotDao.FestivalCompanion, 0));
        Events.On<bool>(EventId_FestivaTurntableStatus, isSpinning => mTopNode.Active = isSpinning);
        Events.On(EventId_FestivaToMall, () => UiManager.Instance.GoToMall(UIFormId.FestivalForm));
    }

    protected override void OnTabsListed(int count)
    {
        tabBar.Active = count > 1;
        // With a single tab the bar is hidden. For a start height of 1000 and a bar of 100, the
        // background shrinks to 908, and the page area grows to 1100.
        mBg_Rect.Height = tabBar.Active ? mStartHeight : mStartHeight - (tabBar.Height - Overlap);
        mParent.Height = tabBar.Active ? mStartHeight : mStartHeight + tabBar.Height;
    }

    void CloseWithLastActivity(int changedId)
    {
        var activities = ActivityDao.Instance;
        // Changes at other entrances are ignored, and one ended activity is not enough while
        // another keeps this entrance open.
        if (activities.GetAcitvityEnter(changedId) == OwnEntrance && !activities.GetActivityEnterState(OwnEntrance)) Close();
    }
}
