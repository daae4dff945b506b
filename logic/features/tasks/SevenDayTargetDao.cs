namespace Tavoro.Hotfix;

/// <summary>The targets of a player's first seven days.</summary>
public sealed class SevenDayTargetDao : BaseDao<SevenDayTargetDao>
{
    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshTaskData(ItemTaskEventInfo data)
    {
    }
}
