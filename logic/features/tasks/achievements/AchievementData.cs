namespace Tavoro.Hotfix;

/// <summary>The section of the login snapshot that <see cref="AchievementDao"/> keeps.</summary>
public sealed class AchievementData
{
    public int mStarNum;

    /// <summary>The present star of each achievement.</summary>
    public List<ItemTaskEventInfo> mAchItemDatas = [];

    /// <summary>The boxes on the bar, from left to right.</summary>
    public List<AchStarRewardData> mAchStarRewardDatas = [];
}

/// <summary>A box that stars open.</summary>
public sealed class AchStarRewardData : ClaimableData
{
    public int mTargetStar;
}

/// <summary>The answer to the claim of the achievement <see cref="mId"/>.</summary>
public sealed class AchTaskData : NetValue
{
    /// <summary><see cref="AchievementDao.Granted"/>, or a refusal.</summary>
    public int mValue;

    public int mId;
    public int mStarNum;

    /// <summary>The task that takes its place.</summary>
    public ItemTaskEventInfo? mTaskEventData;
}

/// <summary>The answer to the claim of the box <see cref="mId"/>.</summary>
public sealed class AchBoxData : NetValue
{
    /// <inheritdoc cref="AchTaskData.mValue"/>
    public int mValue;

    public int mId;
    public int mStarNum;

    /// <summary>The first entry is the box as it stands now.</summary>
    public List<AchStarRewardData>? mBoxData;
}
