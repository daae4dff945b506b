using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's talks with friends, and how much of each is unread.</summary>
public sealed class PrivateChatDao : BaseDao<PrivateChatDao>
{
    readonly GMPrivateChatData mChatData = new();
    readonly UnansweredDeeds deeds = new(() => Instance.ReqChatInfo(), Command_PrivateChatSend, Command_PrivateChatHaveRead);

    static int KeptMessages => ParamDao.Instance.PrivateChatMsgCount;

    public override void InitData()
    {
        On<GMPrivateChatData>(Command_PrivateChatInfo, RecChatInfo);
        On<PrivateChatItemData>(Command_PrivateChatSend, RecMessage);

        // It was shown ahead of the answer.
        OnError(Command_PrivateChatSend, refusal =>
        {
            if (refusal.Request is PrivateChatItemData message) TakeBack(message);
        });
    }

    public override void RstData()
    {
        mChatData.mChatData.Clear();
        deeds.Clear();
    }

    /// <summary>Asks for all talks.</summary>
    public void ReqChatInfo() => Query(Command_PrivateChatInfo);

    /// <summary>Sends a friend a message, with blocked words masked, and shows it at once.</summary>
    public void ReqSendChat(long roleId, string content)
    {
        content = Font.Legible(content);
        if (roleId <= 0 || content == "") return;

        WordFilter.Instance.Filter(content, out var words);
        var messages = GetChat(roleId).mChatItemDatas;
        var own = new PrivateChatItemData
        {
            mId = messages.Select(message => message.mId).DefaultIfEmpty().Max() + 1,
            mRoleId = UserDao.Instance.UserData.mRoleId,
            mContent = words,
            mTimestamp = GMTimeUtils.CurrentTimeMillis(),
        };
        messages.Add(own);
        Send(Command_PrivateChatSend, new PrivateChatItemData { mRoleId = roleId, mContent = words });
        Push(EventId_PrivateChat, PrivateChatAdd, own);
    }

    /// <summary>Tells the server that a talk has been read.</summary>
    public void ReqChatHaveRead(long roleId)
    {
        if (roleId > 0) Send(Command_PrivateChatHaveRead, new NetLongValue(roleId));
    }

    /// <summary>The talk with a role; an empty one is begun where there is none.</summary>
    public PrivateChatData GetChat(long roleId)
    {
        if (mChatData.mChatData.Find(chat => chat.mRoleId == roleId) is { } known) return known;

        mChatData.mChatData.Add(new() { mRoleId = roleId });
        return mChatData.mChatData[^1];
    }

    /// <summary>How many messages of a role are unread.</summary>
    public int GetMsgCount(long roleId) => GetChat(roleId).mUnreadCount;

    /// <summary>Marks a talk as read.</summary>
    public void ClearMsgCount(long roleId)
    {
        if (GetMsgCount(roleId) < 1) return;

        GetChat(roleId).mUnreadCount = 0;
        ReqChatHaveRead(roleId);
        Push(EventId_Friend, FriendUpdateFriend);
    }

    void RecChatInfo(GMPrivateChatData talks)
    {
        if (deeds.PutOff()) return;

        // The talks that are not named have ended with their friendships.
        mChatData.mChatData = talks.mChatData;
        foreach (var talk in mChatData.mChatData)
            talk.mChatItemDatas = [.. talk.mChatItemDatas.OrderBy(message => message.mId).TakeLast(KeptMessages)];
        Push(EventId_PrivateChat, PrivateChatInfo);
    }

    void TakeBack(PrivateChatItemData refused)
    {
        var messages = GetChat(refused.mRoleId).mChatItemDatas;
        var own = messages.FindLast(each => each.mRoleId == UserDao.Instance.UserData.mRoleId && each.mContent == refused.mContent);
        if (own != null) messages.Remove(own);
        Push(EventId_PrivateChat, PrivateChatInfo);
        Push(EventId_PrivateChat, PrivateChatRefused, refused);

        // It may have been refused because the friendship has ended.
        ReqChatInfo();
    }

    void RecMessage(PrivateChatItemData message)
    {
        // The answer to the player's own message names no sender.
        if (message.mRoleId <= 0) return;

        var chat = GetChat(message.mRoleId);
        chat.mChatItemDatas.Add(message);
        if (chat.mChatItemDatas.Count > KeptMessages) chat.mChatItemDatas.RemoveAt(0);
        chat.mUnreadCount++;
        Push(EventId_PrivateChat, PrivateChatAdd, message);
    }
}
