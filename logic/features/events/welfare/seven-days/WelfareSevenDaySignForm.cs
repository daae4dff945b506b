/*
 * Lists the seven days from the store's record and scrolls to one that can be claimed. Opening
 * asks for the data and draws what is already held; the two events redraw the list later.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page with a gift for each of a role's first seven days.</summary>
[ActivityPage("Activity/Welfare/SevenDaySignNode", WelfareNodeInfo.SevenDays)]
public sealed class WelfareSevenDaySignForm(Node node) : ActivityBase(node)
{
    readonly ItemList<WelfareSevenDaySignItemData> mList =
        new(node.Find("Scroll View"), row => new WelfareSevenDaySignItem(row, isMergeServer: false));

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        WelfareDao.Instance.PullSevenDayAllData();
        UpdateData();
        // The list must be filled before this, as the scroll looks for its day among the rows
        // shown.
        mList.ScrollTo(day => day.mIsReward == ClaimState.Claimable);
    }

    protected override void Init() => Node.SetText("TimerBg/Title", WelfareNodeInfo.RulesOf(WelfareNodeInfo.SevenDays));

    protected override void AddEvent()
    {
        Events.On(EventId_WelfareGetSevenDaySignIn, UpdateData);
        Events.On(EventId_WelfareRefreshSevenDaySignIn, UpdateData);
    }

    /// <summary>
    /// With no record yet the list is shown empty.
    /// </summary>
    void UpdateData() => mList.Show(WelfareDao.Instance.WelfareSevenDaySignData?.mWelfareSevenDaySignItemDataList ?? []);
}
