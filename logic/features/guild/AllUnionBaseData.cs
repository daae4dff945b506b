namespace Tavoro.Hotfix;

/// <summary>What every list shows of a guild.</summary>
public class AllUnionBaseData
{
    public long mUnionId;
    public string mUnionName = "";

    /// <summary>A row of the table UnionTotemIconInfo; 0 is shown as the first.</summary>
    public int mTotem;
}
