namespace Tavoro.Hotfix;

/// <summary>Plays the picture of a draw, one at a time, and sees to it that each one ends and lifts its mask.</summary>
/// <param name="showMask">Tells the hub to take no taps, or to take them again.</param>
sealed class DrawShow(Action<bool> showMask)
{
    Action<bool>? finish;

    /// <summary>For the tweens of the picture: they stop with it.</summary>
    public Scope Scope { get; } = new(Scope.Session);

    public bool IsRunning => finish != null;

    /// <summary>The show of a page of the activity hub.</summary>
    public static DrawShow InActivityHub(object page) =>
        new(isShown => GMNotification.Fire(page, ActivityEventArgs.Create(ActivityEventType.ShowMask, isShown)));

    /// <summary>Runs some steps, after cutting short any that are running.</summary>
    /// <param name="ended">Called once whatever happens; with true if the steps have run to their end.</param>
    public void Play(IEnumerable<Wait> steps, Action<bool> ended)
    {
        CutShort();
        finish = ended;
        showMask(true);
        Routines.Start(Scope, Run(steps));
    }

    /// <summary>Ends a running show at once.</summary>
    public void CutShort() => End(isWhole: false);

    IEnumerator<Wait> Run(IEnumerable<Wait> steps)
    {
        foreach (var wait in steps) yield return wait;
        End(isWhole: true);
    }

    void End(bool isWhole)
    {
        if (finish is not { } ended) return;

        finish = null;
        Scope.End();
        showMask(false);
        ended(isWhole);
    }
}
