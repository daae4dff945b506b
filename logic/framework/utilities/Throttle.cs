namespace Tavoro.Hotfix;

/// <summary>Lets something happen at most once in so many seconds of game time.</summary>
sealed class Throttle(double seconds)
{
    /// <summary>The clock is a sum of steps: without some slack, a wait of whole steps would now and then take one more.</summary>
    const double Slack = 1e-4;

    double opensAt;

    /// <summary>Whether the wait is over; if so, the next one begins.</summary>
    public bool TryPass()
    {
        if (Time.Now + Slack < opensAt) return false;

        Restart();
        return true;
    }

    /// <summary>Begins a whole wait now.</summary>
    public void Restart() => opensAt = Time.Now + seconds;

    /// <summary>Ends the wait.</summary>
    public void Open() => opensAt = 0;
}
