namespace Tavoro.Server;

/// <summary>Which login plays a role. Request indexes count within it, since each start of the client begins again at 1.</summary>
sealed class Seat
{
    public string TicketHash = "";

    /// <summary>No request above this one has an answer, which spares nearly all of them the look-up.</summary>
    public int HighestIndex = int.MinValue;
}
