namespace Tavoro.Hotfix;

/// <summary>The player's guild.</summary>
public sealed class UnionDao : SectionDao<UnionDao, UnionData>
{
    public UnionData mUnionData => Record;

    public bool IsInUnion => mUnionData.mUnionId > 0;

    /// <summary>The guild's chat as it was last asked for, oldest first.</summary>
    public List<ChatItemData> ListChatContent { get; } = [];

    /// <summary>The damage a second of the guild's altar; none can be built yet.</summary>
    public BigNum GetAltarDps() => BigNum.zero;
}
