namespace Tavoro.Hotfix;

/// <summary>
/// What the player does with a record, where that shows ahead of the server's answer. A copy of the record that comes between may not
/// know of it yet, and would undo it on the screen: the store puts such a copy off, and gets another behind the last answer.
/// </summary>
public sealed class UnansweredDeeds
{
    readonly Dictionary<int, HotfixNetData> waiting = [];
    readonly Action askAnew;
    bool hasPutOff;

    /// <param name="isDeed">Which requests change the record.</param>
    /// <param name="askAnew">Asks for the record.</param>
    public UnansweredDeeds(Func<HotfixNetData, bool> isDeed, Action askAnew)
    {
        this.askAnew = askAnew;
        HotfixCommandHandler.Instance.Added += request =>
        {
            if (isDeed(request)) waiting[request.Index] = request;
        };

        var events = new Subscriptions();
        events.On<ServerReply>(ServerReply.EventId, reply => Settle(reply.Index));

        // Only what is sent again will still be answered.
        events.On(LoginEventType.Reconnected, () =>
        {
            foreach (var lost in waiting.Values.Where(deed => !deed.AgainSend).ToList()) Settle(lost.Index);
        });
    }

    /// <inheritdoc cref="UnansweredDeeds(Func{HotfixNetData, bool}, Action)"/>
    public UnansweredDeeds(Action askAnew, params string[] commands) : this(request => commands.Contains(request.Command), askAnew) { }

    /// <summary>Whether a copy of the record that has just come is to be left aside.</summary>
    public bool PutOff() => hasPutOff = waiting.Count > 0;

    /// <summary>Forgets them all, as their session has ended.</summary>
    public void Clear()
    {
        waiting.Clear();
        hasPutOff = false;
    }

    void Settle(int request)
    {
        if (!waiting.Remove(request) || waiting.Count > 0 || !hasPutOff) return;

        hasPutOff = false;
        askAnew();
    }
}
