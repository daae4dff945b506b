namespace Tavoro.Hotfix;

/// <summary>
/// What forms and pages have asked the server as they opened. It is kept until answered, over broken links too: without the answer
/// they would stay empty.
/// </summary>
public sealed class OpeningQuestions : Singleton<OpeningQuestions>
{
    /// <summary>The step in which each was asked, by the index of its request.</summary>
    readonly Dictionary<int, long> unanswered = [];

    long openedIn;

    public OpeningQuestions() =>
        new Subscriptions().On<ServerReply>(ServerReply.EventId, reply => unanswered.Remove(reply.Index));

    /// <summary>Says that a form or page opens in this step.</summary>
    public void NoteOpening() => openedIn = Time.Frame;

    /// <summary>Keeps a request if it is one of them.</summary>
    public void Keep(HotfixNetData request)
    {
        if (Time.Frame != openedIn) return;

        unanswered[request.Index] = Time.Frame;
        request.AgainSend = true;
    }

    /// <summary>Whether something is unanswered that was asked no later than right after a step.</summary>
    public bool AwaitsAnyOf(long step) => unanswered.Values.Any(askedIn => askedIn <= step + 1);

    /// <summary>Forgets them all, as their session has ended.</summary>
    public void Clear() => unanswered.Clear();
}
