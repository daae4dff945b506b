namespace Tavoro.Hotfix;

/// <summary>The player's mercenaries.</summary>
public sealed class MercenaryDao : BaseDao<MercenaryDao>
{
    /// <summary>The damage a second of all who are hired; nobody can be hired yet.</summary>
    public BigNum SumDps => BigNum.zero;
}
