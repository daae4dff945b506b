namespace Tavoro.Server;

/// <summary>What the server itself knows of a role; the rest is the state of features. Times are milliseconds since 1970.</summary>
[Saved("role")]
public sealed class Role
{
    public long Id;
    public int AreaId;

    /// <summary>The key of the account that plays it; 0 for one of the server's own players.</summary>
    public long PlayerId;

    public long CreatedAt;

    /// <summary>When its client was last heard; 0 before the first login.</summary>
    public long LastSeen;

    /// <summary><see cref="LastSeen"/> as it stood when the current login began.</summary>
    public long LastOffline;

    /// <summary>The day to which its daily things belong.</summary>
    public DateOnly Day;

    /// <summary>The last day on which its client was heard.</summary>
    public DateOnly PlayedDay;

    /// <summary>Its place among the residents of its area, the strongest being 0; none for any other role.</summary>
    public int? ResidentIndex;
}
