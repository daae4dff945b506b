namespace Tavoro.Hotfix;

/// <summary>How a guild is named wherever it is listed.</summary>
public class AllUnionBaseData
{
    public long mUnionId;
    public string mUnionName = "";

    /// <summary>A row of the table UnionTotemIconInfo; 0 is shown as the first.</summary>
    public int mTotem;
}

/// <summary>A guild in the list of those that can be joined.</summary>
public sealed class AllUnionData : AllUnionBaseData
{
    public int mUnionAltarLevel;
    public int mUnionManNum;

    /// <inheritdoc cref="UnionData.mStatus"/>
    public int mStatus;
}

/// <summary>A page of guilds, in the server's order.</summary>
public class UnionListData
{
    public List<AllUnionData> mAllUnionList = [];
}

/// <summary>A page as it travels.</summary>
public sealed class UnionListDataList : UnionListData
{
    public int mPage;
}

/// <summary>What the list does not tell of a guild.</summary>
public sealed record OtherUnionList(string? mUnionDeclaration, string? mPresidentName);
