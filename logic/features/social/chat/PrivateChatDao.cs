using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's talks with friends, and how much of each is unread.</summary>
public sealed class PrivateChatDao : BaseDao<PrivateChatDao>
{
    readonly GMPrivateChatData mChatData = new();

    /// <summary>The player's messages that the server has yet to answer.</summary>
    int unanswered;

    bool hasSkippedList;

    static int KeptMessages => ParamDao.Instance.PrivateChatMsgCount;

    public override void InitData()
    {
        On<GMPrivateChatData>(Command_PrivateChatInfo, RecChatInfo);
        On<PrivateChatItemData>(Command_PrivateChatSend, RecMessage);

        // The message was shown ahead of the answer: only what the server holds has been said.
        OnError(Command_PrivateChatSend, refusal =>
        {
            mChatData.mChatData.Clear();
            hasSkippedList = true;
            RecAnswer();
            if (refusal.Request is PrivateChatItemData message) Push(EventId_PrivateChat, PrivateChatRefused, message);
        });
    }

    public override void RstData()
    {
        mChatData.mChatData.Clear();
        unanswered = 0;
        hasSkippedList = false;
    }

    /// <summary>Asks for all talks.</summary>
    public void ReqChatInfo() => Send(Command_PrivateChatInfo);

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
        unanswered++;
        Send(Command_PrivateChatSend, new PrivateChatItemData { mRoleId = roleId, mContent = words }, againSend: true);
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
        // It may lack what is still on its way, as after a reconnect.
        hasSkippedList = unanswered > 0;
        if (hasSkippedList) return;

        foreach (var talk in talks.mChatData)
        {
            var chat = GetChat(talk.mRoleId);
            chat.mChatItemDatas = [.. talk.mChatItemDatas.OrderBy(message => message.mId).TakeLast(KeptMessages)];
            chat.mUnreadCount = talk.mUnreadCount;
        }

        Push(EventId_PrivateChat, PrivateChatInfo);
    }

    void RecAnswer()
    {
        unanswered = Math.Max(unanswered - 1, 0);
        if (unanswered == 0 && hasSkippedList) ReqChatInfo();
    }

    void RecMessage(PrivateChatItemData message)
    {
        // The answer to the player's own message names no sender.
        if (message.mRoleId <= 0)
        {
            RecAnswer();
            return;
        }

        var chat = GetChat(message.mRoleId);
        chat.mChatItemDatas.Add(message);
        if (chat.mChatItemDatas.Count > KeptMessages) chat.mChatItemDatas.RemoveAt(0);
        chat.mUnreadCount++;
        Push(EventId_PrivateChat, PrivateChatAdd, message);
    }
}
