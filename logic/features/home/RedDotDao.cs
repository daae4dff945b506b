namespace Tavoro.Hotfix;

/// <summary>The red dots that point to something worth a tap.</summary>
public sealed class RedDotDao : BaseDao<RedDotDao>
{
    /// <summary>The count on a red dot; nothing sets one yet.</summary>
    public int GetRedPointData(int id) => 0;
}
