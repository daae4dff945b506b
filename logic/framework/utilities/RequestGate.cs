namespace Tavoro.Hotfix;

/// <summary>Holds back what follows too soon, in real time.</summary>
public sealed class RequestGate(float seconds)
{
    double opensAt;

    public bool IsOpen => Time.Real >= opensAt;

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
