namespace Tavoro.Hotfix;

/// <summary>The player's talks with friends.</summary>
public sealed class GMPrivateChatData
{
    public List<PrivateChatData> mChatData = [];
}

/// <summary>The talk with one friend.</summary>
public sealed class PrivateChatData : NetValue
{
    /// <summary>The friend.</summary>
    public long mRoleId;

    public List<PrivateChatItemData> mChatItemDatas = [];
    public int mUnreadCount;
}

/// <summary>One private message; its text is plain.</summary>
public sealed class PrivateChatItemData : NetValue
{
    /// <summary>Rises within its talk.</summary>
    public int mId;

    /// <summary>The sender; in the request that sends it, the receiver.</summary>
    public long mRoleId;

    public string mContent = "";
    public long mTimestamp;
}
