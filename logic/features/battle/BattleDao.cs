namespace Tavoro.Hotfix;

/// <summary>The state of the idle battle.</summary>
public sealed class BattleDao : BaseDao<BattleDao>
{
    public BattleData mBattleData { get; private set; } = new();

    /// <summary>The clicks made in the critical mode.</summary>
    public int SumCriticalClickCount { get; set; }

    public override void RstData() => (mBattleData, SumCriticalClickCount) = (new(), 0);
}
