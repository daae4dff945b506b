namespace Tavoro.Hotfix;

/// <summary>Who has the screen, as the open forms tell it. Whatever sounds, shows or opens unasked asks here first.</summary>
public static class Foreground
{
    /// <summary>What the player must answer or has just been given; the tutorial would close it unseen.</summary>
    static readonly UIFormId[] NotToBeClosed =
        [UIFormId.ReconnectForm, UIFormId.TipsForm, UIFormId.MallArticleForm, UIFormId.GodEquipGetFrom];

    /// <summary>Whether the idle battle is in front, and may be heard and announce things: no game, fight or city has its place.</summary>
    public static bool IsBattleInFront => !UI.OpenForms.Any(form => form.TakesBattlePlace);

    /// <summary>Whether a round of a game or a fight is running, to which every tap belongs.</summary>
    public static bool IsRoundRunning => UI.OpenForms.Any(form => form.IsRoundRunning);

    /// <summary>Whether the tutorial may take the screen: the battle is in front, with no guide, pop-up or question over it.</summary>
    public static bool IsFree =>
        IsBattleInFront && !GuideHooks.Instance.Guiding && !UI.IsShowingAutoForm && UI.HasForm(UIFormId.HomeForm)
        && !NotToBeClosed.Any(UI.IsOpenOrLoading);

    /// <summary>How far up an open panel of the home screen covers the battle; 0 without one.</summary>
    public static float PanelHeight => UI.OpenForms.Select(form => form.PanelHeight).DefaultIfEmpty().Max();

    static UiManager UI => UiManager.Instance;

    /// <summary>Whether the player's last tap was a blow on the battlefield: he would tap away unseen what opens now.</summary>
    static bool IsFighting =>
        Input.LastPressed is { ActiveInTree: true, HearsEveryTap: true } place && place.Get<PointerArea>() != null;

    /// <summary>For what an answer brings: shows it now, as the player has asked for it, unless he fights on by then or is in a round.</summary>
    public static void ShowAnswer(Action show)
    {
        if (IsRoundRunning || IsFighting) AfterRound(show);
        else show();
    }

    /// <summary>For what opens unasked and takes taps: shows it now, or else when the running round is over.</summary>
    public static void AfterRound(Action show) => When(() => !IsRoundRunning, show);

    /// <summary>
    /// For a notice that nothing repeats. There is one such dialog, so it waits for the one that stands, and for the end of a relive too.
    /// </summary>
    public static void AfterDialog(Action show) =>
        When(() => !IsRoundRunning && UI.HasForm(UIFormId.HomeForm) && !UI.IsOpenOrLoading(UIFormId.TipsForm), show);

    static void When(Func<bool> isFree, Action show)
    {
        if (isFree()) UI.ShowUnasked(show);
        else Routines.Start(Scope.Session, Await());

        IEnumerator<Wait> Await()
        {
            while (!isFree()) yield return Wait.NextFrame;
            UI.ShowUnasked(show);
        }
    }
}
