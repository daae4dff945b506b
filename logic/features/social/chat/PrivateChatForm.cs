/*
 * Shows one talk and sends lines into it. The form keeps only the friend's role id; the messages
 * stay in PrivateChatDao, and its events make the form draw them again from there. A sent line
 * takes the same way: ReqSendChat stores it and pushes PrivateChatAdd, which ends in AddMsg.
 * OnOpen sets roleId before it subscribes and draws, because the handlers depend on it.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The talk with one friend, whose role id is its user data.</summary>
public sealed class PrivateChatForm(Node node) : UIBaseForm
{
    const float ScrollSeconds = 0.3f;

    readonly InputField ifContent = node.Find<InputField>("Main/Friend/InputField");
    readonly ScrollView srItem = node.Find<ScrollView>("Main/Friend/Chat");
    readonly ItemGroup<PrivateChatItemData> items =
        new(node.Find("Main/Friend/Chat/Viewport/Content/PrivateChatItem"), bubble => new PrivateChatItem(bubble));

    long roleId;

    static PrivateChatDao Talks => PrivateChatDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        Node.OnClick("Main/Friend/InputField/Enter", OnClickEnter);
        ifContent.OnLine(OnClickEnter);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        roleId = Link.DataOf<long>(userData);
        ifContent.Value = "";
        // Leaving before UpdateInfo matters, as GetChat would begin an empty talk for an id that
        // names nobody.
        if (roleId <= 0)
        {
            CloseQuietly();
            return;
        }

        ifContent.Hint = $"写一句给{FriendDao.Instance.GetFriendByRoleId(roleId)?.mName ?? "他"}";
        Events.On(EventId_PrivateChat, PrivateChatInfo, UpdateInfo);
        Events.On<PrivateChatItemData>(EventId_PrivateChat, PrivateChatAdd, AddMsg);
        Events.On<PrivateChatItemData>(EventId_PrivateChat, PrivateChatRefused, message =>
        {
            // The refused message is the request itself, so its mRoleId is the receiver and can be
            // compared with the friend's id.
            if (message.mRoleId == roleId) ifContent.TakeBack(message.mContent);
        });
        UpdateInfo();
    }

    void UpdateInfo()
    {
        ShowTalk();
        srItem.Progress = Vector2.One;
    }

    void AddMsg(PrivateChatItemData message)
    {
        // The player's own messages carry the player's id, not the friend's, so both ids must
        // pass.
        if (message.mRoleId != roleId && message.mRoleId != UserDao.Instance.UserData.mRoleId) return;

        ShowTalk();
        // The new bubble changes the height of the content, so it is laid out before the starting
        // position of the scroll is read.
        srItem.Content.LayoutNow();
        var from = srItem.Progress;
        Tween.Start(Scope, ScrollSeconds, part => srItem.Progress = Vector2.Lerp(from, Vector2.One, part)).Eased(Ease.OutCubic);
    }

    void ShowTalk()
    {
        // Drawing a talk counts as reading it: an unread count above zero is cleared and the
        // server is told.
        Talks.ClearMsgCount(roleId);
        items.Show(Talks.GetChat(roleId).mChatItemDatas.TakeLast(ParamDao.Instance.PrivateChatMsgCount));
    }

    void OnClickEnter()
    {
        Talks.ReqSendChat(roleId, ifContent.Value.Trim());
        ifContent.Value = "";
    }
}
