namespace Tavoro.Hotfix;

/// <summary>The daily and weekly tasks; the server has none yet.</summary>
public sealed class ActiveTaskDao : BaseDao<ActiveTaskDao>
{
    /// <summary>Sends the request numbered <paramref name="x"/> about <paramref name="y"/>; 1 asks for a list of tasks.</summary>
    public void ActiveTaskSend(int x, int y, bool isAd)
    {
    }

    /// <summary>Takes the server's word on one task.</summary>
    public void RefreshEventData(ItemTaskEventInfo data, bool isAllData)
    {
    }
}
