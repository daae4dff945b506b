namespace Tavoro.Driver;

/// <summary>The players that tests and scripts can start as. The value is the day of play that each has reached.</summary>
public enum PreparedPlayer
{
    /// <summary>Has never played: the first login makes the role.</summary>
    New = 0,

    Evening = 1,
    Week = 8,
    Month = 35,
}
