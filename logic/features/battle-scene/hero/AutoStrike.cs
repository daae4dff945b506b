namespace Tavoro.Hotfix;

/// <summary>One source of blows that need no tap.</summary>
sealed class AutoStrike
{
    const float UsualRate = 5;

    float perSecond = UsualRate;
    double lastStrike = double.NegativeInfinity;

    public bool IsOn { get; private set; }

    /// <summary>Switches it on or off. At a rate of 0 it is on, but never strikes.</summary>
    public void Set(bool isOn, float perSecond = UsualRate)
    {
        IsOn = isOn;
        this.perSecond = perSecond;
    }

    /// <summary>Whether a blow is due; if so, the wait for the next begins.</summary>
    public bool TryStrike()
    {
        if (!IsOn || perSecond <= 0 || Time.Now <= lastStrike + 1 / perSecond) return false;

        lastStrike = Time.Now;
        return true;
    }
}
