namespace Tavoro.Hotfix;

/// <summary>The state of the idle battle.</summary>
public sealed class BattleDao : BaseDao<BattleDao>
{
    public BattleData mBattleData { get; private set; } = new();

    /// <summary>The clicks made in the critical mode.</summary>
    public int SumCriticalClickCount { get; set; }

    /// <summary>The hero's damage a click at a level, before any bonus.</summary>
    public BigNum CalHeroDps(int level, bool tryCal) => ParamDao.Instance.HeroBaseDps * level;

    /// <summary>The hero's chance of a critical hit.</summary>
    public BigNum HeroCrit(bool isCriticalTime) => TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.Crit);

    public override void RstData() => (mBattleData, SumCriticalClickCount) = (new(), 0);
}
