namespace Tavoro.Hotfix;

/// <summary>The answer to the request for the player's badges and frames.</summary>
public sealed class AvatarData
{
    public AllAvatar AllAvatarData = new();
}

/// <summary>The badges and the head frames that a player owns.</summary>
public sealed class AllAvatar
{
    public List<AllBadgeData> mBadgeList = [];
    public List<AllFrameData> mFrameList = [];
}

/// <summary>A badge that the player owns.</summary>
public sealed class AllBadgeData
{
    public int mBadgeId;

    /// <summary>1 while it is worn.</summary>
    public int mBadgeStatus;

    /// <summary>When it was granted, in milliseconds since 1970.</summary>
    public long mBadgeTime;

    /// <summary>1 while it is locked.</summary>
    public int mBadgeLock;

    public int mBadgeLevel;
}

/// <summary>A head frame that the player owns; its fields mean the same as those of <see cref="AllBadgeData"/>.</summary>
public sealed class AllFrameData
{
    public int mFrameId;
    public int mFrameStatus;
    public long mFrameTime;
    public int mFrameLock;
    public int mFrameLevel;
}

/// <summary>Names the badge or the frame to put on, take off, lock or unlock.</summary>
public sealed record mListAllId(int mBadgeId = 0, int mFrameId = 0);
