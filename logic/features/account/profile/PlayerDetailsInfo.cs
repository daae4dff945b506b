namespace Tavoro.Hotfix;

/// <summary>The statistics of a role, as a client uploads them and as the server hands them out.</summary>
public sealed class PlayerDetailsInfo : NetValue
{
    /// <summary>The groups of the table PlayerStatisticsInfo.</summary>
    public const int WholeNumbers = 1, BigNumbers = 2, Factors = 4;

    /// <summary>The ids below this are those of properties.</summary>
    public const int FirstComputed = 1000;

    /// <summary>Rows of the table PlayerStatisticsInfo.</summary>
    public const int HighestStage = 1001, PetLevels = 1003, GodEquipCount = 1004, GemWorth = 1006, StrengthenLevels = 1007,
        Contest = 1009, GemLevels = 1010;

    public long mRoleId;

    /// <summary>By the id of the row: a decimal integer, or the save text of a big number.</summary>
    public List<NetKeyValue<int, string>> mInfos = [];
}

/// <summary>Names the role whose profile is asked for; 0 is the player's own.</summary>
public sealed record SocialRoleData(long mRoleId);
