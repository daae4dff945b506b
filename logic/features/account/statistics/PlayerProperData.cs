namespace Tavoro.Hotfix;

/// <summary>Life-time statistics of a player, as they travel in both directions.</summary>
public sealed class PlayerProperData
{
    public List<PlayerProperty> mValueList = [];
}

/// <summary>One statistic with its whole value.</summary>
public sealed class PlayerProperty
{
    /// <summary>A row of the table StatisticsPlayerPropertyInfo.</summary>
    public int mId;

    /// <summary>The save text of a big number.</summary>
    public string mValue = "";
}

/// <summary>The request for a player's statistics.</summary>
public sealed record RPPData(long mRoleId);
