namespace Tavoro.Hotfix;

/// <summary>Where a notice is shown: in the list, or as a marquee.</summary>
public enum EnumNoticeType { Unknown, Default, TV }

/// <summary>The game's announcements.</summary>
public sealed class GameNoticeData
{
    public List<GameNoticeItemData> mNoticeItemDatas = [];
}

/// <summary>One announcement.</summary>
public sealed class GameNoticeItemData
{
    public string mId = "";
    public EnumNoticeType mType;
    public string mTitle = "";
    public string mContent = "";
    public long mTimestamp;

    /// <summary>Whether the server has confirmed the read mark.</summary>
    public bool mIsRead;

    /// <summary>Whether its row is unfolded.</summary>
    public bool mIsShow;
}
