/*
 * Schedules the whole story when it opens: each picture gets its fades and its drift with a delay,
 * and one timer covers the full length. The timer and the skip button both end in OnSkip, which
 * only asks for the home screen. The form itself closes when InitGameEnd is announced.
 */
namespace Tavoro.Hotfix;

/// <summary>The story that a new player sees before the home screen: three drifting pictures, each with its line.</summary>
public sealed class XsdhForm(Node root) : UIBaseForm
{
    const int Music = 6;
    const float Seconds = 9, FadeSeconds = 0.7f, LineDelay = 0.35f;

    /// <summary>How much a picture grows while it is seen, and how far it drifts aside and down.</summary>
    const float Growth = 0.05f, Drift = 60;

    readonly Node[] shots = [root.Find("Content/Shot1"), root.Find("Content/Shot2"), root.Find("Content/Shot3")];
    Job? timer;

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Content/SkipButton", OnSkip);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(LoginEventType.InitGameEnd, CloseQuietly);
        SoundExtension.PlaySound(Music);
        timer = Timers.After(Scope, Seconds, OnSkip);
        foreach (var (index, shot) in shots.Index()) Play(shot, index);
    }

    void Play(Node shot, int index)
    {
        // Each picture has 9 / 3 = 3 seconds, so they start at 0, 3 and 6.
        var (picture, line, length) = (shot.Find("Move"), shot.Find("Text"), Seconds / shots.Length);
        var (start, drift) = (index * length, new Vector2(index % 2 == 0 ? -Drift : Drift, -Drift));
        shot.Active = true;
        shot.Alpha = 0;
        line.Alpha = 0;
        shot.FadeTo(1, FadeSeconds).Delayed(start);
        line.FadeTo(1, FadeSeconds).Delayed(start + LineDelay);
        // For the first picture this fade runs from 2.825 to 3.175 seconds, and the next line
        // begins at 3.35, so two lines never overlap. The last line stays.
        if (shot != shots[^1]) line.FadeTo(0, LineDelay).Delayed(start + length - LineDelay / 2);
        // Moves on for the length of a fade, so that the picture doesn't freeze while the next one
        // appears over it.
        Tween.Start(Scope, length + FadeSeconds, part =>
        {
            picture.Swell = 1 + Growth * part;
            picture.Nudge = drift * part;
        }).Eased(Ease.Linear).Delayed(start);
    }

    void OnSkip()
    {
        // Otherwise the timer would ask for the home screen a second time after a tap.
        timer?.Cancel();
        GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ShowHome));
    }
}
