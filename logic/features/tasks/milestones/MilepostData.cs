namespace Tavoro.Hotfix;

/// <summary>The chapters that a player has reached.</summary>
public sealed class MilepostData
{
    public List<MilepostItemData> mMilepostItemDataList = [];
    public int mCurrMilepostId;
}

/// <summary>One chapter.</summary>
public sealed class MilepostItemData
{
    /// <summary>Its number, from 1.</summary>
    public int mId;

    public string mName = "";
    public string mContent = "";

    /// <summary>The stage that the next chapter asks for; 0 where none follows.</summary>
    public int mLockLevel;

    public MilepostBoxData mMilepostBoxData = new();
    public List<ItemTaskEventInfo> mTaskList = [];
}

/// <summary>The box of a chapter, which opens when all its tasks are complete.</summary>
public sealed class MilepostBoxData : ClaimableData
{
    public string? mReward;
}

/// <summary>The answer to the claim of the milestone <see cref="mId"/>.</summary>
public sealed class GetMilepostTaskData
{
    public int mValue = NetValue.Refused;
    public int mId;
    public ItemTaskEventInfo? mTaskData;
}

/// <summary>The answer to the claim of the box <see cref="mId"/>.</summary>
public sealed class GetMilepostBoxData
{
    public int mValue = NetValue.Refused;
    public int mId;
    public MilepostBoxData? mBoxData;
}
