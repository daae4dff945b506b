/*
 * Lists the applications in FriendDao's record and lets the player answer them all at once.
 * Opening draws what is known and then asks the server, whose reply pushes FriendUpdateApply and
 * so draws again.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the applications that the player has had.</summary>
sealed class FriendApplyChildForm(Node node) : ChildForm(node, EnumSystemId.FriendApply, (int)EnumSystemId.FriendApply)
{
    readonly ItemList<ApplyData> slFriend = new(node.Find("List"), row => new FriendApplyItem(row));

    static FriendDao Friends => FriendDao.Instance;

    public override void OpenForm()
    {
        base.OpenForm();
        Draw();
        Friends.ReqApplyList();
    }

    protected override void Init()
    {
        // The dao marks the applications without pushing an event, so the click itself has to draw
        // the page.
        Node.OnClick("ButtonRoot/OneKeyCancel", Friends.ReqRefuseFriends).Clicked += Draw;
        Node.OnClick("ButtonRoot/OneKeyEnter", Friends.ReqAgreeFriends).Clicked += Draw;
    }

    protected override void AddEvent() => Events.On(EventId_Friend, FriendUpdateApply, Draw);

    void Draw()
    {
        slFriend.Show(Friends.Record.mApplyDatas);
        // ApplyCount includes applications already answered, so the buttons stay while the list
        // has any entry.
        Node.SetActive("ButtonRoot", Friends.ApplyCount > 0);
        Node.SetActive("Null", Friends.ApplyCount == 0);
    }
}
