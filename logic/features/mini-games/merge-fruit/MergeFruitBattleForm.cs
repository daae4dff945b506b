/*
 * Runs one merge game as a cycle of states. SpawnNextFruit sets Appearing, Update passes to Aiming
 * once the new fruit is held, a drag makes it Dragging, and Drop sets Dropped and starts
 * DelaySpawn, which leads back to SpawnNextFruit. A fruit overdue above the dead line starts
 * GameOver, and only OpenForm leads out of Over. Pointer events steer the held fruit through
 * targetDropPos; once the game is over, presses go to the result panel.
 */
namespace Tavoro.Hotfix;

/// <summary>The phases of a merge game.</summary>
public enum MergeFruitState { Appearing, Aiming, Dragging, Dropped, Over }

/// <summary>The play page of the merge game: aim a fruit, drop it, wait for the next, until the box overflows.</summary>
public sealed class MergeFruitBattleForm : ActivityBase
{
    /// <summary>A new fruit hangs so far above the dead line, and goes to the pointer at so many canvas units a second.</summary>
    const float HangingHeight = 120, AimSpeed = 2000;

    /// <summary>The next fruit comes when the last has landed, but between these seconds after its drop.</summary>
    const float SoonestSpawn = 1, LatestSpawn = 5;

    const float BlinkingSeconds = 1, SecondsPerBurst = 0.08f, SecondsUntilResult = 1;
    const int GameOverSound = 14206;

    readonly GameResultPanel result;
    readonly RollingScore score;
    readonly Node aimLine;
    FruitDealer dealer = new();
    bool draging;

    /// <summary>Where the held fruit is to go; null while the player has not said.</summary>
    float? targetDropPos;

    public MergeFruitBattleForm(Node node, MergeFruitForm mainForm) : base(node)
    {
        (Box, result, aimLine) = (new(node), new(node.Find("ResultNode"), mainForm), node.Find("AimLine"));
        score = new(node.Find<Text>("ScoreContent/Score"));
        Box.Scored += score.Add;
        // Takes the first fruit to appear after SpawnNextFruit has emptied the property; one
        // already there is kept.
        Box.Appeared += fruit => ControlFruit ??= fruit;

        var pointer = node.Add<PointerArea>();
        pointer.Pressed += OnPointerDown;
        pointer.Dragged += OnDrag;
        pointer.Released += _ => OnPointerUp();
    }

    public FruitBox Box { get; }

    public MergeFruitState State { get; private set; }

    /// <summary>The newest fruit; null while it is on its way.</summary>
    public MergeFruitEntity? ControlFruit { get; private set; }

    public int Score => score.Value;

    bool IsHolding => State is MergeFruitState.Aiming or MergeFruitState.Dragging;

    /// <summary>
    /// Needs a ControlFruit, so it may be used only while IsHolding is true.
    /// </summary>
    float HeldX
    {
        get => ControlFruit!.Node.AnchoredPosition.X;
        set => ControlFruit!.Node.AnchoredPosition = ControlFruit.Node.AnchoredPosition with { X = value };
    }

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        Box.Clear();
        score.Reset();
        dealer = new();
        draging = false;
        targetDropPos = null;
        SpawnNextFruit();
    }

    public override void CloseForm()
    {
        base.CloseForm();
        Box.Clear();
        result.Hide();
    }

    public override void Update()
    {
        if (State == MergeFruitState.Appearing && ControlFruit is { State: FruitState.Held }) CanMove();
        if (State == MergeFruitState.Aiming && targetDropPos is { } target) MoveTowards(target);
        if (State != MergeFruitState.Over && Box.WatchDeadLine(Time.Delta)) Routines.Start(Scope, GameOver());
        aimLine.Active = IsHolding;
        if (IsHolding) aimLine.Position = aimLine.Position with { X = ControlFruit!.Node.Position.X };
    }

    protected override void AddEvent() => result.Listen(Events);

    void SpawnNextFruit()
    {
        ControlFruit = null;
        State = MergeFruitState.Appearing;
        Box.Spawn(dealer.Next(), new(0, Box.DeadLinePos + HangingHeight));
    }

    void CanMove()
    {
        State = MergeFruitState.Aiming;
        // A press made while the fruit was still appearing set no target; if the pointer is still
        // down, it is taken up here, from where it is now.
        if (draging) AimAt(Input.Position);
    }

    void AimAt(Vector2 canvasPoint)
    {
        // Keeps the whole fruit between the walls: in a box 800 wide, a radius of 50 leaves -350
        // to 350.
        var reach = Box.Node.Width / 2 - ControlFruit!.Radius;
        targetDropPos = Math.Clamp(Box.Node.ToLocal(canvasPoint).X, -reach, reach);
    }

    void MoveTowards(float target)
    {
        var step = AimSpeed * Time.Delta;
        // With a frame of 0.02 seconds the step is 40, so a fruit at 0 with its target at 100 goes
        // to 40, 80 and 100. The clamp ends on the target itself, which lets the exact comparison
        // below succeed.
        HeldX = Math.Clamp(target, HeldX - step, HeldX + step);
        // Serves a tap whose pointer was released before the fruit arrived: the drop waits until
        // it is there.
        if (!draging && HeldX == target) Drop();
    }

    void OnPointerDown(PointerEvent pointer)
    {
        draging = State != MergeFruitState.Over;
        if (IsHolding) AimAt(pointer.Position);
        else if (State == MergeFruitState.Over) result.Tap();
    }

    void OnDrag(PointerEvent pointer)
    {
        if (!draging || !IsHolding) return;
        AimAt(pointer.Position);
        // Leaving Aiming stops the gliding in Update; from here the fruit sits right under the
        // pointer.
        State = MergeFruitState.Dragging;
        HeldX = targetDropPos!.Value;
    }

    void OnPointerUp()
    {
        // False while there is no target, or while the fruit is still gliding to it; MoveTowards
        // then drops it on arrival.
        if (draging && IsHolding && HeldX == targetDropPos) Drop();
        draging = false;
    }

    void Drop()
    {
        // Cleared so that the next fruit does not set off for the old place by itself.
        targetDropPos = null;
        State = MergeFruitState.Dropped;
        ControlFruit!.Drop();
        Routines.Start(Scope, DelaySpawn(ControlFruit));
    }

    IEnumerator<Wait> DelaySpawn(MergeFruitEntity dropped)
    {
        // Used as a clock, and started before the first wait so that it counts from the drop. A
        // fruit that lands after 0.4 seconds is followed at 1, one that lands after 2.3 soon after
        // that, and one still falling at about 5.
        var patience = Timers.After(Scope, LatestSpawn, null);
        yield return Wait.Seconds(SoonestSpawn);
        while (dropped.State == FruitState.Falling && patience.IsRunning) yield return Wait.NextFrame;
        // The game may have ended during the wait, and then no fruit may follow.
        if (State == MergeFruitState.Dropped) SpawnNextFruit();
    }

    IEnumerator<Wait> GameOver()
    {
        // Comes before the first wait, because Update would start this routine again for as long
        // as the state is not Over.
        State = MergeFruitState.Over;
        Box.IsClosed = true;
        foreach (var fruit in Box.Fruits.AttachEntity.Where(fruit => fruit.IsOverdue)) fruit.Blink();
        SoundExtension.PlaySound(GameOverSound);
        yield return Wait.Seconds(BlinkingSeconds);

        // Goes from the top down over a copy, since Burst takes fruits out of the list that is
        // being read.
        foreach (var fruit in Box.Fruits.AttachEntity.OrderByDescending(fruit => fruit.Node.AnchoredPosition.Y).ToArray())
        {
            // Relies on the order of FruitState: Landed, Merging and Absorbing score, while a
            // fruit still held or falling bursts without points.
            if (fruit.State >= FruitState.Landed) score.Add(fruit.Info.Score);
            Box.Burst(fruit);
            yield return Wait.Seconds(SecondsPerBurst);
        }
        // Sent only after the last burst, as bursts still add points, but before the pause, which
        // gives the answer time to arrive.
        result.Report(Score);
        yield return Wait.Seconds(SecondsUntilResult);
        result.Show();
    }
}
