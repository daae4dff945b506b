namespace Tavoro.Hotfix;

/// <summary>Holds a request back while the one before it is unanswered. An answer may be lost, so it also opens by itself.</summary>
/// <param name="isKept">Whether the request will be answered however long that takes, so that the time doesn't count.</param>
public sealed class RequestGate(float seconds, Func<bool>? isKept = null)
{
    double opensAt;

    public bool IsOpen => opensAt == 0 || (Time.Real >= opensAt && isKept?.Invoke() != true);

    /// <summary>The real seconds until it opens by itself.</summary>
    public float SecondsLeft => (float)Math.Max(0, opensAt - Time.Real);

    /// <summary>Whether a request may go out now; if so, the gate closes behind it.</summary>
    public bool TryPass()
    {
        if (!IsOpen) return false;

        opensAt = Time.Real + seconds;
        return true;
    }

    /// <summary>The answer has come.</summary>
    public void Open() => opensAt = 0;
}
