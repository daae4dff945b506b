namespace Tavoro.Hotfix;

/// <summary>The milestones.</summary>
public sealed class MilepostDao : BaseDao<MilepostDao>
{
    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo data)
    {
    }
}
