namespace Tavoro.Server;

/// <summary>What the server itself knows of a role; the rest is the state of features. Times are milliseconds since 1970.</summary>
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

    /// <summary>The last day on which it played.</summary>
    public DateOnly Day;
}
