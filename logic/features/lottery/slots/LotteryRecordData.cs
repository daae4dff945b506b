namespace Tavoro.Hotfix;

/// <summary>The latest draws at the slot machine, of all players.</summary>
public sealed class LotteryRecordData
{
    public List<RecordData> mLotteryRecordDataList = [];
}

/// <summary>One draw at the slot machine.</summary>
public sealed class RecordData
{
    /// <summary>Milliseconds since 1970.</summary>
    public long mTimer;

    public string mName = "";
    public int mGrade;

    /// <summary>The prize as a text of rewards.</summary>
    public string? mReward;

    /// <summary>The prize where there is no such text.</summary>
    public int mDamionds;
}
