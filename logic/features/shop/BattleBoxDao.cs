namespace Tavoro.Hotfix;

/// <summary>The boxes that bosses leave behind.</summary>
public sealed class BattleBoxDao : BaseDao<BattleBoxDao>
{
    /// <summary>The slots that hold a box; none are dropped yet.</summary>
    public int BoxNum() => 0;
}
