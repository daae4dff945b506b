/*
 * Lists the guild's members and, in a separate panel, the waiting applications, redrawing both
 * from UnionDao when its events report new data. The store's ChangePos flag is the appointing
 * mode: this form sets it, and the UnionManItem rows read it to choose between their expel and
 * appoint buttons, so while the form is open a change of it needs a RefreshMemberList. An
 * acceptance travels from a MemberItem through EventId_UnionAcceptMember to ApproveInUnion.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The members, with the applications and the appointments for those who have the right.</summary>
public sealed class UnionManForm(Node root) : UIBaseForm
{
    /// <summary>From this level on a guild gains no more room.</summary>
    const int LastMemberLevel = 10;

    readonly ItemList<int> members = new(root.Find("UnionManList"), row => new UnionManItem(row));
    readonly ItemList<RebackMemberData> applications = new(root.Find("AcceptBg/Scroll View"), row => new MemberItem(row));
    readonly Node panel = root.Find("AcceptBg");
    readonly ApplicationDot UnionMamRedDot = new(root.Find("BtnList/AcceptMan"), "UnionManForm1");

    static UnionDao Store => UnionDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        CloseOnClick("BackBtn");
        Node.OnClick("BtnList/AcceptMan", () => ShowAcceptMemberList(true));
        Node.OnClick("BtnList/PosBtn", () => ChangeAppoint(true));
        Node.OnClick("BtnList/AppointBtn", CertainAppoint);
        panel.OnClick("Bg/Close", () => ShowAcceptMemberList(false));
        panel.OnClick("AllClearBtn", AllClear);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Store.RebackAcceptList();
        // Hidden before the refreshes below, because RefreshAcceptList reads panel.Active and
        // would remove the red dot if the panel still counted as open.
        panel.Active = false;
        members.ShowFromTop([]);
        RefreshMemberList();
        RefreshAcceptList();
        Events.On(EventId_UnionData, RefreshMemberList);
        Events.On(EventId_UnionApplicationData, RefreshAcceptList);
        Events.On<RebackMemberData?>(EventId_UnionAcceptMember, RefreshAcceptMemberList);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        // The flag lives in the shared store and would outlast the form, so the next opening would
        // start in appointing mode.
        Store.ChangePos = false;
        UnionMamRedDot.Remove();
    }

    static void RefreshAcceptMemberList(RebackMemberData? accepted)
    {
        // Null names no applicant, as with the push from AllClear, and approves nobody.
        if (accepted != null) Store.ApproveInUnion(accepted.mMemberData.mRoleId);
    }

    // The player's own position may have changed with the record.
    void RefreshMemberList()
    {
        var (guild, isPresident) = (Store.mUnionData, Store.mUnionData.mUnionPos == UnionPosition.President);
        // The &= here and below can only switch off: a player who is no longer president loses the
        // appointing mode, but a president does not enter it by a refresh. Both the buttons and
        // the rows read the flag, so it is settled before they are drawn.
        Store.ChangePos &= isPresident;
        panel.Active &= guild.mUnionPos.IsOfficer;
        Node.SetActive("BtnList/AcceptMan", guild.mUnionPos.IsOfficer);
        Node.SetActive("BtnList/PosBtn", isPresident && !Store.ChangePos);
        Node.SetActive("BtnList/AppointBtn", Store.ChangePos);

        var president = Store.MembersDataList.FirstOrDefault(member => member.mMemberPos == UnionPosition.President);
        // Levels above 10 use row 10: level 12 gives Math.Min(12, 10) = 10. A missing row gives
        // null, which is shown as 0.
        var room = HotfixGameEntry.DataTable.Find<GMUnionBossActivityInfo>(Math.Min(Store.GetUnionLevel(), LastMemberLevel))?.UnionManNum;
        Node.SetText("PresidentInfo/Icon/Name", president?.mUnionMembersName ?? "");
        Node.SetText("PresidentInfo/Activity/Name", $"{guild.mActivity}");
        Node.SetText("PresidentInfo/Man/Name", $"{Store.MembersDataList.Count}/{room ?? 0}");
        members.Show(MemberRow.All);
    }

    void RefreshAcceptList()
    {
        var waiting = Store.UnionApplicationList;
        applications.Show(waiting.Select((applicant, index) => new RebackMemberData(applicant, index)));
        panel.SetActive("Tip", waiting.Count == 0);
        panel.SetActive("Scroll View/Title", waiting.Count > 0);
        panel.Find<Button>("AllClearBtn").SetDisable(waiting.Count == 0);
        // An open panel already shows the applications, so the dot goes; otherwise Refresh decides
        // by the number waiting.
        if (panel.Active) UnionMamRedDot.Remove();
        else UnionMamRedDot.Refresh();
    }

    void ShowAcceptMemberList(bool isShow)
    {
        panel.Active = isShow;
        // Runs after panel.Active is set, so that the refresh sees the open panel and drops the
        // dot.
        if (isShow) RefreshAcceptList();
    }

    void AllClear()
    {
        Store.ClearAppect();
        GMNotification.Push(this, EventId_UnionAcceptMember);
    }

    void ChangeAppoint(bool isAppointing)
    {
        Store.ChangePos = isAppointing;
        RefreshMemberList();
    }

    void CertainAppoint()
    {
        GMNotification.Push(this, EventId_ChangeManPos, "", 1);
        // The appointments were already handed to the store one by one by the rows; this only
        // leaves the mode and redraws.
        ChangeAppoint(false);
    }
}
