namespace Tavoro.Driver;

using Tavoro.Hotfix;

/// <summary>A player who does what the tutorial shows and nothing else: taps where the finger points, or to read on.</summary>
/// <param name="tap">Taps a screen point.</param>
sealed class Pupil(IPlayedGame game, Action<Vector2> tap)
{
    /// <summary>More taps than any guide takes.</summary>
    const int MostTaps = 20;

    /// <summary>Called before each tap.</summary>
    public Action<GMGuideInfo>? Looks { get; init; }

    static GuideDao Guides => GuideDao.Instance;

    /// <summary>Follows the showcase or guide that is running to its end.</summary>
    public void Follow()
    {
        for (var taps = 0; TakeStep(); taps++)
        {
            if (taps == MostTaps) throw new ScriptException($"step {Guides.CurrentStep?.Id} of the tutorial doesn't go on");
        }
    }

    /// <summary>Makes the next tap that the tutorial asks for; false when it has ended instead.</summary>
    public bool TakeStep()
    {
        if (!AwaitStep()) return false;

        Looks?.Invoke(Guides.CurrentStep!);
        if (Invitation() is { } point) tap(point);
        return true;
    }

    /// <summary>Waits until the tutorial asks for a tap; false when it has ended instead.</summary>
    public bool AwaitStep()
    {
        game.Until(() => !Guides.Guiding || Invitation() != null, what: "the tutorial to ask for a tap");
        return Guides.Guiding;
    }

    static Vector2? Invitation()
    {
        if (UiManager.Instance.GetForm(UIFormId.GuideForm)?.Node is not { } form || form.Find("FingerMask").Active) return null;

        var sign = form.SelfAndDescendants().FirstOrDefault(node => node is { ActiveInTree: true, Name: "Finger" or "Next" });
        return sign?.ScreenRect.Center;
    }
}
