namespace Tavoro.Engine;

/// <summary>Turns the pointer's moves into hovers, presses, clicks and drags of controls.</summary>
sealed class PointerRouter
{
    /// <summary>Canvas units that a held pointer may wander before it drags, and a resting one between two presses.</summary>
    const float DragThreshold = 18;

    const int DoubleClickSteps = (int)(Input.DoubleClickSeconds * Time.StepsPerSecond);

    /// <summary>
    /// So long after a press the pointer counts as resting there, unless it moves away. A slow answer may be what uncovers something.
    /// </summary>
    const int RestingSteps = 5 * Time.StepsPerSecond;

    readonly PaintOrder order = new();
    Node? hovered, pressed;
    Control? dragged;
    Vector2 pressedAt;
    long pressedIn, restsUntil;
    bool moved, isHeard;

    /// <summary>What lies where the last press was, and the step in which it came under the resting pointer.</summary>
    (Node? Node, long Since) beneath;

    public Vector2 Position { get; private set; }

    public Node? LastPressed { get; private set; }

    public Node? Clicked { get; set; }

    PointerEvent Here => new(Position, Vector2.Zero, pressedAt);

    public Node? NodeAt(Vector2 screenPoint)
    {
        LayoutPass.Run(Stage.Root);
        order.Collect(Stage.Root, forPointer: true);
        for (var i = order.Count - 1; i >= 0; i--)
        {
            if (order[i].Contains(screenPoint)) return order[i].Node;
        }
        return null;
    }

    public void Down(Vector2 screenPoint)
    {
        // A release that never came, as when the window lost the pointer, must not leave a control held.
        Release();
        pressed = LastPressed = NodeAt(screenPoint);
        pressedIn = Time.Frame;
        isHeard = Hears(pressed, screenPoint, pressedIn);
        beneath = LookBeneath(pressed, screenPoint, pressedIn);
        Position = pressedAt = Canvas.FromScreen(screenPoint);
        restsUntil = pressedIn + RestingSteps;
        if (Input.Focus is { } focus && focus.Node != pressed) Input.Focus = null;
        if (!isHeard) return;

        for (var node = pressed; node != null; node = node.Parent)
            Tell(node, static (control, pointer) => control.OnPointerDownWithin(pointer));
        Tell(pressed, static (control, pointer) => control.OnPointerDown(pointer));
    }

    public void Move(Vector2 screenPoint)
    {
        var before = Position;
        Position = Canvas.FromScreen(screenPoint);
        if (Position == before) return;
        moved = true;
        if (Vector2.Distance(Position, pressedAt) >= DragThreshold) restsUntil = 0;
        if (dragged is null && pressed != null && Vector2.Distance(Position, pressedAt) >= DragThreshold) BeginDrag();
        if (dragged is { IsLive: true })
            dragged.Tell(Here with { Delta = Position - before }, static (control, pointer) => control.OnDrag(pointer));
    }

    public void Up(Vector2 screenPoint)
    {
        Move(screenPoint);

        // Asked anew: a form that has closed and opened meanwhile must not take the press for its own.
        var isClick = isHeard && dragged is null && pressed?.HearsTapOf(pressedIn) == true && NodeAt(screenPoint) == pressed;
        var clicked = isClick ? pressed : null;
        if (dragged != null) Tell(NodeAt(screenPoint), static (control, pointer) => control.OnDrop(pointer));
        Release();
        Clicked = clicked;
        Tell(clicked, static (control, pointer) => control.OnClick(pointer));
        Clicked = null;
    }

    public void Wheel(float notches)
    {
        restsUntil = 0;
        var under = NodeAt(Canvas.ToScreen(Position));
        var taker = Nearest(under, Axis.Down, static (control, axis) => control.WantsWheel(axis));
        taker?.Tell(notches, static (control, turn) => control.OnWheel(turn));
    }

    /// <summary>Whether a node at a screen point hears a press in a step. What has only just come under a resting pointer doesn't.</summary>
    public bool Hears(Node? node, Vector2 screenPoint, long step) => node?.HearsTapOf(step) == true
        && (node != beneath.Node || node.HearsRepeatOf(step))
        && (node.HearsEveryTap || step - LookBeneath(node, screenPoint, step).Since >= DoubleClickSteps);

    /// <summary>Once a step: notes what a closed form, a turned page or a moved row has brought under the resting pointer.</summary>
    public void WatchRest()
    {
        var point = Canvas.ToScreen(pressedAt);
        if (Time.Frame < restsUntil) beneath = LookBeneath(NodeAt(point), point, Time.Frame);
    }

    /// <summary>Once a step, however many moves it had.</summary>
    public void FollowHover()
    {
        if (!moved) return;
        moved = false;
        var under = NodeAt(Canvas.ToScreen(Position));
        if (under == hovered) return;
        Tell(hovered, static (control, pointer) => control.OnPointerExit(pointer));
        hovered = under;
        Tell(hovered, static (control, pointer) => control.OnPointerEnter(pointer));
    }

    (Node? Node, long Since) LookBeneath(Node? node, Vector2 screenPoint, long step)
    {
        var rests = step < restsUntil && Vector2.Distance(Canvas.FromScreen(screenPoint), pressedAt) < DragThreshold;
        return !rests ? (node, step - DoubleClickSteps) : node == beneath.Node ? beneath : (node, step);
    }

    void BeginDrag()
    {
        var way = Vector2.Abs(Position - pressedAt);
        dragged = Nearest(pressed, way.X > way.Y ? Axis.Across : Axis.Down, static (control, axis) => control.WantsDrag(axis));
        if (dragged is null) return;
        if (dragged.Node != pressed) EndPress();
        dragged.Tell(Here, static (control, pointer) => control.OnBeginDrag(pointer));
    }

    void Release()
    {
        EndPress();
        if (dragged is { IsLive: true }) dragged.Tell(Here, static (control, pointer) => control.OnEndDrag(pointer));
        dragged = null;
    }

    void EndPress()
    {
        if (isHeard) Tell(pressed, static (control, pointer) => control.OnPointerUp(pointer));
        pressed = null;
    }

    /// <summary>The first control upwards that wants this axis; failing that, the first that wants the other.</summary>
    static Control? Nearest(Node? from, Axis axis, Func<Control, Axis, bool> wants)
    {
        foreach (var tried in (ReadOnlySpan<Axis>)[axis, 1 - axis])
        {
            for (var node = from; node != null; node = node.Parent)
            {
                foreach (var component in node.ComponentList)
                {
                    if (component is Control { IsLive: true } control && wants(control, tried)) return control;
                }
            }
        }
        return null;
    }

    void Tell(Node? node, Action<Control, PointerEvent> call)
    {
        for (var i = 0; i < node?.ComponentList.Count; i++)
        {
            if (node.ComponentList[i] is Control { IsLive: true } control) control.Tell(Here, call);
        }
    }
}
