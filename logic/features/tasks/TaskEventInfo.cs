namespace Tavoro.Hotfix;

/// <summary>What has come together of one task event since the client's last report.</summary>
public sealed class TaskEventInfo
{
    public int mEventId;

    /// <summary>Which of the two amounts is meant, as in <see cref="EventPushData.DataType"/>.</summary>
    public int mNumType;

    public long mNum;
    public string mNumBigNum = "0";
}

/// <summary>The server's word on one task of the list <paramref name="mSystemId"/>.</summary>
public sealed record RefreshTaskEventData(int mSystemId, ItemTaskEventInfo mInfo);
