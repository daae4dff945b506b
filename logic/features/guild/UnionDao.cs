namespace Tavoro.Hotfix;

/// <summary>The player's guild.</summary>
public sealed class UnionDao : SectionDao<UnionDao, UnionData>
{
    public UnionData mUnionData { get; private set; } = new();

    public override void RstData() => mUnionData = new();
}

/// <summary>A guild.</summary>
public sealed class UnionData
{
    /// <summary>Below 1 while the player is in no guild.</summary>
    public long mUnionId;
}
