namespace Tavoro.Hotfix;

/// <summary>
/// What forms and pages have asked the server as they opened. It is kept until answered, over broken links too: without the answer
/// they would stay empty.
/// </summary>
public sealed class OpeningQuestions : Singleton<OpeningQuestions>
{
    long openedIn;

    /// <summary>Says that a form or page opens in this step.</summary>
    public void NoteOpening() => openedIn = Time.Frame;

    /// <summary>Keeps a request if it is one of them.</summary>
    public void Keep(HotfixNetData request)
    {
        if (Time.Frame != openedIn) return;

        request.OpeningStep = openedIn;
        request.AgainSend = true;
    }

    /// <summary>Whether something is unanswered that was asked no later than right after a step.</summary>
    public bool AwaitsAnyOf(long step) => SocketManager.Instance.Unanswered.Any(request => request.OpeningStep <= step + 1);
}
