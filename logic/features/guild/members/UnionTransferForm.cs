/*
 * Hands the presidency to a chosen member in two steps. A confirmed choice is kept in CurRoleId
 * while the store is asked for a fresh record; when EventId_UnionData arrives, CheckData redraws
 * the list and hands over only if that member is still in it. With CurRoleId null, an update
 * merely redraws.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The president chooses a successor, and becomes a plain member.</summary>
public sealed class UnionTransferForm : UIBaseForm
{
    const float RefreshSeconds = 0.2f;

    readonly ItemList<int> members;

    /// <summary>The successor, while a fresh record is awaited to see whether it is still a member.</summary>
    long? CurRoleId;

    public UnionTransferForm(Node root) => members = new(root.Find("TaskList"), row => new UnionTranferItem(row, TranferPos));

    static UnionDao Store => UnionDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Drops a choice left from an earlier opening, which the next record would otherwise carry
        // out.
        CurRoleId = null;
        members.ShowFromTop(MemberRow.All);
        Events.On(EventId_UnionData, CheckData);
    }

    void TranferPos(long successor)
    {
        CurRoleId = successor;
        Store.UnionAllData();
    }

    void CheckData()
    {
        members.Show(MemberRow.All);
        if (CurRoleId is not { } successor) return;

        // Cleared before either outcome, so that a later record cannot hand over the same choice
        // again.
        CurRoleId = null;
        if (Store.MembersDataList.Any(member => member.mMemberId == successor)) HandOver(successor);
        else UiManager.Instance.ShowTips("该成员已退出公会");
    }

    void HandOver(long successor)
    {
        Store.ChangeMemberPos(successor, UnionPosition.President);
        Store.ChangeMemberPos(UserDao.Instance.UserData.mRoleId, UnionPosition.Member);
        // The timer belongs to the session and not to this form, which closes on the next line, so
        // the record is still requested 0.2 seconds later.
        Timers.After(Scope.Session, RefreshSeconds, Store.UnionAllData);
        CloseQuietly();
    }

    sealed class UnionTranferItem : MemberRow
    {
        public UnionTranferItem(Node node, Action<long> choose) : base(node) => node.OnClick("Bg/TranferBtn", () =>
        {
            // Copied before the question appears, since an update may give the row another member
            // while the player decides.
            var successor = Member.mMemberId;
            UiManager.Instance.ShowTipsForm(null, "确定转让公会？", () => choose(successor));
        });

        protected override void ShowPosition(UnionPosition position)
        {
            base.ShowPosition(position);
            Node.SetActive("Bg/TranferBtn", position != UnionPosition.President);
        }
    }
}
