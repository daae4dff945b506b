namespace Tavoro.Hotfix;

/// <summary>Where the player stands with the league's season.</summary>
public enum EnumCrossServerLeagueStatus { Unknown, NoStart, NoJoin, Join }

/// <summary>The league between servers.</summary>
public sealed class CrossServerLeagueDao : BaseDao<CrossServerLeagueDao>
{
    /// <summary>Unknown, as the server is not asked yet.</summary>
    public EnumCrossServerLeagueStatus Status => EnumCrossServerLeagueStatus.Unknown;
}
