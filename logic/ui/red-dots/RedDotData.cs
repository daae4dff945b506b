namespace Tavoro.Hotfix;

/// <summary>Red dots that the server counts: in the login snapshot, on request, and when they change.</summary>
public sealed class RedDotData
{
    public List<RedDotItemData> mRedDotItemDatas = [];
}

/// <summary>The count of one red dot.</summary>
public sealed class RedDotItemData
{
    public int mId;
    public int mCount;
}

/// <summary>The request to lower a red dot of the server.</summary>
public sealed class RedData
{
    public int mId;

    /// <summary>How many things have been seen; 0 means all.</summary>
    public int mValue;
}
