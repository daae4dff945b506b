namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Raised on the world when an account logs in: features complete the reply.</summary>
public sealed record AccountLoggingIn(Account Account, LoginData Reply, string SocketUrl, int CodeVersion);

/// <summary>Raised on the world when a damaged save has been replaced by its copy: all that was done since then is lost.</summary>
[Saved("save-restored")]
public sealed record SaveRestored(DateTimeOffset CopyTime);

/// <summary>Raised once for a new role, before anything else; not for a resident. Older roles never hear it again.</summary>
public sealed record RoleCreated;

/// <summary>Raised whenever a connection takes up a role, at a login and after a reconnect. A refusal turns it away.</summary>
public sealed record Admitting;

/// <summary>Raised on the world once for each area and date on which it is played, before any of its roles hears of that day.</summary>
/// <param name="Previous">The date on which it was last played; none on its first day.</param>
public sealed record AreaNewDay(int AreaId, DateOnly? Previous);

/// <summary>
/// Raised before a role's first login or command of a day, or when another reaches it first, except on the day of its creation.
/// The moment to reset what is daily; what counts days of play hears <see cref="DayPlayed"/>.
/// </summary>
public sealed record NewDay(DateOnly Previous);

/// <summary>Raised once for each day on which a role's own client is heard, the first one too, after <see cref="NewDay"/>.</summary>
public sealed record DayPlayed;

/// <summary>
/// Raised when a tester has the day's counts renewed, after a <see cref="NewDay"/> whose previous day is today.
/// It is for the attempts that are refilled on <see cref="DayPlayed"/> or kept with their date.
/// </summary>
public sealed record CountsRenewed;

/// <summary>Raised at each heartbeat of a role: every 15 s from the game, at any pace from other clients.</summary>
public sealed record Pulse;

/// <summary>
/// Raised when a client says something after an outage or after half a minute of silence within one login, as after its machine's sleep.
/// </summary>
/// <param name="Silence">The milliseconds since it was heard before.</param>
public sealed record HeardAgain(long Silence);

/// <summary>Raised when an order for real money has been paid and delivered.</summary>
public sealed record Paid(int GoodsId, int Yuan);

/// <summary>Raised when a role has earned what an advert at this place pays.</summary>
/// <param name="Data">What the client sent along, such as the slot of a box.</param>
public sealed record AdvertWatched(int Place, int Data);

/// <summary>Raised at a login, just before the snapshot is put together.</summary>
public sealed record LoggingIn;

/// <summary>Raised when the client says that it holds the snapshot: after a login, and ahead of each <see cref="Reconnected"/>.</summary>
public sealed record Entered(bool AfterReconnect);

/// <summary>
/// Raised when a dead link has been mended, and once more behind all answers that were repeated: pushes may have been lost or overtaken.
/// The moment to push the present state; never one to grant anything.
/// </summary>
public sealed record Reconnected;
