namespace Tavoro.Hotfix;

/// <summary>
/// The base of every feature's form. A layout names its class, and a constructor that takes a <see cref="Engine.Node"/> gets the
/// layout's root. The object serves every opening, so what belongs to one is set up in <see cref="OnOpen"/>, after the base.
/// </summary>
public abstract class UIBaseForm : HotfixUGuiForm
{
    const string ReloginButton = "Relogin";

    /// <summary>Whoever has been kept in a form for so long may log in anew: the server lives, but can't answer.</summary>
    const float PatienceSeconds = 20;

    /// <summary>The buttons that leave the form though they are called neither Close nor Exit.</summary>
    readonly List<Button> exits = [];

    /// <summary>Lies over the form, with a ring, while the player is kept in it.</summary>
    Node? cover;

    /// <summary>The wait of <see cref="CloseBehind"/>.</summary>
    Job? leaving;

    /// <summary>The root of the form's layout.</summary>
    public Node Node => UIFormLogic.Node;

    /// <summary>The record of the present or the last opening.</summary>
    public UIForm UIForm => UIFormLogic.UIForm;

    public string UIFormAssetName => UIForm.UIFormAssetName;

    /// <summary>The form's sorting order; right from the first depth change after an opening.</summary>
    public int Depth => UIFormLogic.Depth;

    /// <summary>Whether the form takes the battle's place on the screen, as every game and fight does.</summary>
    public virtual bool TakesBattlePlace => UIForm.PauseCoveredUIForm;

    /// <summary>Whether a round or a fight is running in it, to which every tap belongs.</summary>
    public virtual bool IsRoundRunning => UIForm.PauseCoveredUIForm;

    /// <summary>How far up it covers the battle, as a panel of the home screen does; 0 for any other form.</summary>
    public virtual float PanelHeight => 0;

    /// <summary>Whether Escape ends here even if the form can't be left. Not so on the ground, or where every tap passes through.</summary>
    protected virtual bool IsWindow =>
        UIForm.UIGroup.Name != Constant.UIGroupName.Default
        && Node.SelfAndDescendants().Any(node => node is { TakesPointer: true, ActiveInTree: true });

    /// <summary>Subscriptions that end when the form closes.</summary>
    protected Subscriptions Events { get; } = new();

    /// <summary>For timers, routines and tweens that end when the form closes.</summary>
    protected Scope Scope => Node.Scope;

    /// <summary>
    /// How the form comes into sight; any but <see cref="FormEntrance.None"/> comes with the opening sound. A game or fight hides what it
    /// covers at once, so it must be there.
    /// </summary>
    protected virtual FormEntrance Entrance => IsPlayed ? FormEntrance.None : FormEntrance.Pop;

    /// <summary>One of the <see cref="TapGuard"/>s; none where the player fights or plays, and on panels beside which he does.</summary>
    protected virtual float TapsCountAfter =>
        IsPlayed || Entrance == FormEntrance.Rise ? TapGuard.None : UIForm.IsUnasked ? TapGuard.Unasked : TapGuard.Usual;

    /// <summary>Whether it closes behind another already. To close it once more would forget the way back to it.</summary>
    bool GivesWay => leaving is { IsRunning: true };

    /// <summary>Whether it is a game or a fight, or belongs to the battle on the ground: there no tap may be lost.</summary>
    bool IsPlayed => UIForm.PauseCoveredUIForm || UIForm.UIGroup.Name == Constant.UIGroupName.Default;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        AwaitedRows.WatchIn(Node);
    }

    public override void OnOpen(object? userData)
    {
        Node.SwallowTaps(TapsCountAfter);
        Node.HearsEveryTap = IsPlayed;
        UIFormLogic.PlayOpenAnimation(userData is Link { IsWayBack: true } ? FormEntrance.None : Entrance);
        if (Entrance != FormEntrance.None) SoundExtension.PlaySound(UiSound.Open);

        GuideHooks.Instance.ReportForm(UIFormAssetName);
        GMNotification.FireNow(this, UIEventArgs.Create(UIEventType.ShowFormSuccess, UIForm.SerialId));
        GMNotification.Fire(this, GuideEventArgs.Create(GuideEventType.GuideOpenForm));
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        Events.Clear();
        cover?.Active = false;
        GMNotification.Push(this, Constant.Notification.EventId_CloseForm, null, UIForm.SerialId);
        GMNotification.FireNow(this, UIEventArgs.Create(UIEventType.CloseFormSuccess, UIForm.SerialId));
    }

    // A fight and a guide are left in their own ways, and a running draw covers or hides its button.
    public override bool OnEscape()
    {
        if (GivesWay) return true;

        var exit = IsRoundRunning || GuideHooks.Instance.Guiding ? null : FindExit();
        exit?.Click();
        return exit != null || IsWindow;
    }

    /// <summary>Whether a button leaves its form, by its name. Others are named by <see cref="AddExit"/>.</summary>
    public static bool IsExit(Node button) => button.Name.Contains("Close") || button.Name.Contains("Exit");

    /// <summary>Closes the form as the player does: with its sound, and back to the form that it was reached from.</summary>
    public void Close()
    {
        if (!UIForm.IsOpen || GivesWay) return;
        var serialId = UIForm.SerialId;
        var back = UiManager.Instance.WalkBackFrom(serialId);
        SoundExtension.PlaySound(UiSound.Close);
        if (back is { } former) CloseBehind(former, inAnyCase: true);
        else UiManager.Instance.CloseFormBySerialId(serialId);
    }

    /// <summary>Closes the form as the player does, and always back to the same one, however it was reached.</summary>
    protected void ReturnTo(Link former)
    {
        UiManager.Instance.GoBack(former);
        SoundExtension.PlaySound(UiSound.Close);
        CloseBehind(former.uiFormId, inAnyCase: true);
    }

    /// <summary>
    /// Closes the form without a sound once another that takes its place has come into sight, lest what lies below flash up between.
    /// </summary>
    /// <param name="inAnyCase">Closes it even if the other can't be loaded, or is closed as it opens.</param>
    public void CloseBehind(UIFormId next, bool inAnyCase = false)
    {
        var hasOpened = UiManager.Instance.HasForm(next);
        if (IsOnTheWay()) leaving = StartRoutine(Await());
        else CloseQuietly();

        bool IsOnTheWay() => UiManager.Instance.IsLoading(next) || UiManager.Instance.GetForm(next) is { Node.Alpha: < 1 };

        // The other may be left before it is in sight, but one that can't be loaded takes no place.
        IEnumerator<Wait> Await()
        {
            while (IsOnTheWay())
            {
                Node.SwallowTaps(TapGuard.Usual);
                yield return Wait.NextFrame;
                hasOpened |= UiManager.Instance.HasForm(next);
            }
            if (hasOpened || inAnyCase) CloseQuietly();
        }
    }

    /// <summary>Keeps the form that <see cref="CloseBehind"/> has not closed yet, as it is wanted again.</summary>
    internal void StayOpen() => leaving?.Cancel();

    /// <summary>Runs a routine until it ends or the form closes.</summary>
    public Job StartRoutine(IEnumerator<Wait> steps) => Routines.Start(Scope, steps);

    /// <summary>
    /// Lets a node hear no tap until the finger has paused, for a form that has come between: whoever taps on means what lay there before.
    /// </summary>
    protected void AwaitPause(Node node)
    {
        StartRoutine(Await());

        IEnumerator<Wait> Await()
        {
            for (var hearsFrom = Time.Real + TapsCountAfter; Time.Real < hearsFrom;)
            {
                if (Input.Pressed) hearsFrom = Math.Max(hearsFrom, Time.Real + TapGuard.Usual);
                node.SwallowTaps((float)(hearsFrom - Time.Real));
                yield return Wait.NextFrame;
            }
        }
    }

    /// <summary>
    /// Keeps the player in the form until the server has answered a command that leads on from here, as into a fight: that is paid by
    /// then, and lost to whoever has left.
    /// </summary>
    protected void StayUntilAnswered(string command)
    {
        cover ??= PlaceCover();
        StartRoutine(Stay());
        AskingButtons.Instance.DropRing(command);

        IEnumerator<Wait> Stay()
        {
            var socket = SocketManager.Instance;
            for (var linkedSince = Time.Real; cover.Active = socket.Awaits(command);)
            {
                // Without a link, the reconnect form offers the same.
                if (!socket.IsOpen) linkedSince = Time.Real;
                cover.SetActive(ReloginButton, Time.Real - linkedSince >= PatienceSeconds);
                yield return Wait.NextFrame;
            }
        }
    }

    /// <summary>Closes the form without a sound, and leaves the way back as it is.</summary>
    protected void CloseQuietly() => UiManager.Instance.CloseFormBySerialId(UIForm.SerialId);

    /// <summary>Lets the button at a path close the form.</summary>
    protected void CloseOnClick(string path)
    {
        var button = Node.Find<Button>(path);
        button.Clicked += Close;
        exits.Add(button);
    }

    /// <summary>Lets Escape press a button that leaves the form.</summary>
    protected void AddExit(Button button) => exits.Add(button);

    /// <summary>The button that Escape presses: the topmost that leaves the form and can be tapped now.</summary>
    protected virtual Button? FindExit() => Node.GetAllInChildren<Button>().LastOrDefault(button =>
        (exits.Contains(button) || IsExit(button.Node))
        && button.IsLive && Input.PointOn(button.Node) != null);

    Node PlaceCover()
    {
        var placed = WaitingRing.PlaceOver(Node);
        placed.OnClick(ReloginButton, () => GMNotification.Fire(this, LoginEventArgs.Create(LoginEventType.ReLogin)));
        return placed;
    }
}
