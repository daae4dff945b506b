namespace Tavoro.Server;

/// <summary>Which login plays a role. Request indexes count within it, since each start of the client begins again at 1.</summary>
[Saved("seat")]
sealed record Seat(string TicketHash);
