namespace Tavoro.Hotfix;

/// <summary>What the player has earned while away.</summary>
public sealed class OfflineDao : BaseDao<OfflineDao>
{
    /// <summary>Opens the earnings when their turn among the pop-ups has come, and says whether it did; none are counted yet.</summary>
    public bool ShowOfflineForm() => false;
}
