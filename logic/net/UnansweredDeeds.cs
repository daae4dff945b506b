namespace Tavoro.Hotfix;

/// <summary>
/// What the player does with a record, where that shows ahead of the server's answer. A copy of the record that comes between may not
/// know of it yet, and would undo it on the screen: the store puts such a copy off, and gets another behind the last answer.
/// </summary>
public sealed class UnansweredDeeds
{
    readonly Func<HotfixNetData, bool> isDeed;
    bool hasPutOff;

    /// <param name="isDeed">Which requests change the record.</param>
    /// <param name="askAnew">Asks for the record.</param>
    public UnansweredDeeds(Func<HotfixNetData, bool> isDeed, Action askAnew)
    {
        this.isDeed = isDeed;
        new Subscriptions().On(ServerReply.EventId, () =>
        {
            if (hasPutOff && !PutOff()) askAnew();
        });
    }

    /// <inheritdoc cref="UnansweredDeeds(Func{HotfixNetData, bool}, Action)"/>
    public UnansweredDeeds(Action askAnew, params string[] commands) : this(request => commands.Contains(request.Command), askAnew) { }

    /// <summary>Whether a copy of the record that has just come is to be left aside.</summary>
    public bool PutOff() => hasPutOff = SocketManager.Instance.Unanswered.Any(isDeed);

    /// <summary>Forgets that a copy was put off, as its session has ended.</summary>
    public void Clear() => hasPutOff = false;
}
