namespace Tavoro.Hotfix;

/// <summary>One of the four super skills: an article that, once used, works for hours.</summary>
public sealed class SSkillItemData
{
    /// <summary>The ids of those that do more than their rows say.</summary>
    public const int WarGod = (int)ArticleType.SkillGoods1, Meteors = (int)ArticleType.SkillGoods3, Spring = (int)ArticleType.SkillGoods4;

    /// <summary>The <see cref="mState"/> of one that is working.</summary>
    public const int Running = 1;

    /// <summary>The id of the skill and of its article.</summary>
    public int mID;

    /// <summary>How many the player owns.</summary>
    public int mNum;

    /// <summary>The seconds left.</summary>
    public float mDuration;

    public float mMaxDuration;
    public int mState;

    /// <summary>The server's time of the last use, in milliseconds since 1970.</summary>
    public long mStartTimeStamp;
}
