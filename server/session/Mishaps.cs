using System.Collections.Concurrent;

namespace Tavoro.Server;

/// <summary>The trouble that testers have ordered for themselves. It is not saved: a refusal would take back its being used up.</summary>
sealed class Mishaps(TimeProvider clock)
{
    // Sockets ask outside the realm's gate.
    readonly ConcurrentDictionary<string, DateTimeOffset> outages = [];
    readonly Dictionary<(long RoleId, string Command), int> refusals = [];

    /// <summary>Gives a login no new socket for a while.</summary>
    public void ShutOut(string ticketHash, TimeSpan time) => outages[ticketHash] = clock.GetUtcNow() + time;

    public bool IsShutOut(string ticketHash) => outages.TryGetValue(ticketHash, out var end) && clock.GetUtcNow() < end;

    /// <summary>Has a role's next command of one kind refused with a code.</summary>
    public void FailNext(long roleId, string command, int code) => refusals[(roleId, command)] = code;

    /// <summary>Refuses a command if that was ordered, and forgets the order.</summary>
    public void Strike(long roleId, string command)
    {
        if (refusals.Remove((roleId, command), out var code)) throw new Refusal(code);
    }
}
