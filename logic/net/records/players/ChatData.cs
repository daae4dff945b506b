namespace Tavoro.Hotfix;

/// <summary>The channels of the chat. No line belongs to <see cref="All"/>, which is the view of all three.</summary>
public enum ChatType { System, World, Union, All }

/// <summary>Some lines of the chat, the newest last.</summary>
public sealed class ChatData
{
    public List<ChatItemData> mChatItemDatas = [];
}

/// <summary>One line of the chat.</summary>
public sealed class ChatItemData
{
    /// <summary>The most letters that a player may write at once, in any channel or to a friend.</summary>
    public const int MaxLength = 100;

    public string? mId;
    public long mSenderId;
    public int mSenderMedalId;

    /// <summary>A <see cref="ChatType"/>.</summary>
    public int mChatType;

    /// <summary>From the client the player's words; from the server the whole line, as rich text with links.</summary>
    public string mContent = "";

    public long mSendTime;

    /// <summary>The field boss of a call for help; else 0.</summary>
    public long mBossId;
}

/// <summary>A call for help against the sender's field boss.</summary>
/// <param name="mType">1, or 2 during the tutorial.</param>
public sealed record ChatSendData(long mRoleId, int mType);
