/*
 * Lists the friends in two modes, the plain one and the one for ticking friends to delete.
 * SetDeleting makes each switch: it sets the flag, empties the ticks kept in FriendDao and draws
 * the page. The rows are given this form, so they can reach IsDeleting. Friend events draw the
 * page again without changing the mode.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the friends; in its second mode they are ticked for deletion.</summary>
sealed class FriendChildForm : ChildForm
{
    readonly ItemList<FriendData> slFriend;

    public FriendChildForm(Node node) : base(node, EnumSystemId.FriendList, (int)EnumSystemId.FriendList) =>
        slFriend = new(node.Find("List"), row => new FriendItem(row, this));

    public bool IsDeleting { get; private set; }

    static FriendDao Friends => FriendDao.Instance;

    public override void OpenForm()
    {
        base.OpenForm();
        Friends.ReqFriendList();
        // Draws the known friends while the request is under way, and leaves a deletion mode from
        // an earlier visit.
        SetDeleting(false);
    }

    protected override void Init()
    {
        Node.OnClick("ButtonRoot/Del", OnClickDel);
        Node.OnClick("ButtonRoot/Cancel", () => SetDeleting(false));
        Node.OnClick("ButtonRoot/OneKeyGive", () =>
        {
            // ReqGivePowers clears mGivePower in the record without pushing an event, so the page
            // is drawn here.
            Friends.ReqGivePowers();
            Draw();
        });
        Node.OnClick("ButtonRoot/Enter", () =>
        {
            // The ids have to go out before SetDeleting empties the set; ReqDelFriend copies them
            // into a list of its own.
            Friends.ReqDelFriend(Friends.DelFriendRoleIds);
            SetDeleting(false);
        });
    }

    protected override void AddEvent()
    {
        Events.On(EventId_Friend, Draw);
        Events.On(EventId_PrivateChat, slFriend.Refresh);
    }

    void OnClickDel()
    {
        if (Friends.FriendCount > 0) SetDeleting(true);
        else UiManager.Instance.ShowTipsForm(null, "没有好友", isShowCancel: false);
    }

    void SetDeleting(bool isDeleting)
    {
        IsDeleting = isDeleting;
        // Cleared on entering the mode as well as on leaving it, so friends ticked earlier cannot
        // slip into a later deletion.
        Friends.DelFriendRoleIds.Clear();
        Draw();
    }

    void Draw()
    {
        slFriend.Show(Friends.Record.mFriendDatas);
        Node.SetActive("Null", Friends.FriendCount == 0);
        Node.SetActive("ButtonRoot", Friends.FriendCount > 0);
        Node.SetActive("ButtonRoot/Del", !IsDeleting);
        Node.SetActive("ButtonRoot/OneKeyGive", !IsDeleting);
        Node.SetActive("ButtonRoot/Cancel", IsDeleting);
        Node.SetActive("ButtonRoot/Enter", IsDeleting);
    }
}
