namespace Tavoro.Hotfix;

/// <summary>The section of the login snapshot that lists the activities.</summary>
public sealed class ActivityData
{
    public List<ActivityItemData> mActivityItemDataList = [];
}

/// <summary>Whether and when one activity runs.</summary>
public sealed record ActivityItemData
{
    /// <summary>The values of <see cref="mStatus"/> that the client knows; any other means "not open".</summary>
    public const int Open = 2, Closed = 4, OpenToBuyers = 6;

    /// <summary>A row of the table ActivityDataInfo.</summary>
    public int mId;

    /// <summary>In seconds since 1970, unlike most other times.</summary>
    public long mStartTime;

    /// <inheritdoc cref="mStartTime"/>
    public long mFinishTime;

    /// <summary>The entrance that it is shown under: a row of the table ActivityEnterInfo, or 0.</summary>
    public int mEnter;

    public int mStatus;
}
