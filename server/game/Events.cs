namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Raised on the world when an account logs in: features complete the reply.</summary>
public sealed record AccountLoggingIn(Account Account, LoginData Reply, string SocketUrl, int CodeVersion);

/// <summary>Raised once for a new role, before anything else.</summary>
public sealed record RoleCreated;

/// <summary>Raised whenever a connection takes up a role, at a login and after a reconnect. A refusal turns it away.</summary>
public sealed record Admitting;

/// <summary>Raised before a role's first login or command of a day, except on the day of its creation.</summary>
public sealed record NewDay(DateOnly Previous);

/// <summary>Raised at a login, just before the snapshot is put together.</summary>
public sealed record LoggingIn;

/// <summary>
/// Raised when the client says that it holds the snapshot: after a login, and again after each reconnect, where it also follows every
/// answer that is repeated. The moment to push the present state; never one to grant anything.
/// </summary>
public sealed record Entered(bool AfterReconnect);
