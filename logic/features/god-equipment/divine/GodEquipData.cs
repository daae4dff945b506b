namespace Tavoro.Hotfix;

/// <summary>A player's divine pieces.</summary>
public sealed class GodEquipData
{
    /// <summary>The smashes so far; each makes the next dearer.</summary>
    public int mSmashNum;

    /// <summary>The same for digs.</summary>
    public int mDigNum;

    public List<GodEquipItemData> mGodEquipItemDataList = [];
}

/// <summary>Where a divine piece stands.</summary>
public enum GodEquipState { Undiscovered, Owned, Smashed }

/// <summary>One divine piece.</summary>
public sealed class GodEquipItemData
{
    /// <summary>The row of the table GodEquipInfo.</summary>
    public int mID;

    /// <summary>The level, plain or with an exponent.</summary>
    public string? mLevelString;

    public GodEquipState mCurType;

    /// <summary>The row's type of price.</summary>
    public int mMathType;

    // Not by way of a big number, whose single precision would make a whole level a broken one.
    public double Level
    {
        get => double.TryParse(mLevelString, out var level) ? level : 0;
        set => mLevelString = $"{value}";
    }
}
