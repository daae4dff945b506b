namespace Tavoro.Server;

/// <summary>
/// Raised when what a client holds of the timed events may be out of date without its knowing: a day has begun while it plays,
/// or its link was dead. Each of them pushes its present state.
/// </summary>
sealed record EventsStale;
