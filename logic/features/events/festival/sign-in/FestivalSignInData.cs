namespace Tavoro.Hotfix;

/// <summary>The sign-in of a festival; between festivals it has no days.</summary>
public sealed class FestivalSignInData
{
    /// <summary>The id of the activity.</summary>
    public int mId;

    public int mFestivalType;

    /// <summary>In milliseconds since 1970.</summary>
    public long mFinishTime;

    public List<FestivalSignInItemData> mFestivalSignInItemDataList = [];
}

/// <summary>One day of a festival's sign-in.</summary>
public sealed class FestivalSignInItemData
{
    /// <summary>The values of <see cref="mState"/>.</summary>
    public const int Ahead = 1, Due = 2, Missed = 3, Claimed = 4;

    public int mId;
    public string mContent = "";
    public string mReward = "";

    /// <summary>The place of the advert that makes up for the day.</summary>
    public int mAdId;

    public int mState;

    /// <summary>What making up for it costs without an advert.</summary>
    public int mDiamonds;
}

/// <summary>The answer to the claim of a day, or to making up for one.</summary>
public sealed class FestivalSignInGetData
{
    /// <summary>The <see cref="mValue"/> of a success.</summary>
    public const int Done = 1;

    public int mValue;
    public int mId;

    /// <summary>The day as it stands now; a refusal may come without it.</summary>
    public FestivalSignInItemData? mTaskData;
}
