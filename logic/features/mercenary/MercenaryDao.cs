namespace Tavoro.Hotfix;

/// <summary>The player's mercenaries.</summary>
public sealed class MercenaryDao : SectionDao<MercenaryDao, MercenaryData>
{
    /// <summary>The damage a second of all who are hired; nobody can be hired yet.</summary>
    public BigNum SumDps => BigNum.zero;
}

/// <summary>The section of the login snapshot that <see cref="MercenaryDao"/> keeps.</summary>
public sealed class MercenaryData;
