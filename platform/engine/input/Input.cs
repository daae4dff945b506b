namespace Tavoro.Engine;

/// <summary>The one pointer and the keyboard. Devices push events; they reach the controls at the start of the next step.</summary>
public static class Input
{
    /// <summary>Outlasts the second click of a double click.</summary>
    public const float DoubleClickSeconds = 0.4f;

    static readonly Queue<InputEvent> events = [];
    static readonly List<Key> keysDown = [];
    static PointerRouter pointer = new();

    /// <summary>The pointer as a canvas point.</summary>
    public static Vector2 Position => pointer.Position;

    /// <summary>The pointer went down on the canvas in this step, whatever it hit.</summary>
    public static bool Pressed { get; private set; }

    /// <summary>What the pointer went down on last, whether or not it heard that.</summary>
    public static Node? LastPressed => pointer.LastPressed;

    /// <summary>The node whose click has led to what is done just now, but for what is done <see cref="ApartFromClick"/>.</summary>
    public static Node? Clicked => pointer.Clicked;

    /// <summary>The control that gets what is typed. One that is switched off or locked doesn't take it.</summary>
    public static Control? Focus
    {
        get;
        set
        {
            if (field == value || value is { CanHaveFocus: false }) return;
            var before = field;
            field = value;
            before?.Tell(false, static (control, focused) => control.OnFocusChanged(focused));

            // The control that lost it may have passed it on meanwhile.
            if (field == value) value?.Tell(true, static (control, focused) => control.OnFocusChanged(focused));
        }
    }

    /// <summary>The key went down in this step, and no focused control took it.</summary>
    public static bool WentDown(Key key) => keysDown.Contains(key);

    public static void Push(InputEvent happened) => events.Enqueue(happened);

    /// <summary>The node that a tap at a screen point would reach.</summary>
    public static Node? NodeAt(Vector2 screenPoint) => pointer.NodeAt(screenPoint);

    /// <summary>
    /// A screen point at which a tap reaches a node: its middle, or one near a corner, as a backdrop is covered in its middle and a row
    /// may be half scrolled away.
    /// </summary>
    public static Vector2? PointOn(Node node)
    {
        var box = node.ScreenRect.Intersect(Canvas.Screen);
        var owner = node;
        while (owner is { TakesPointer: false }) owner = owner.Parent;
        foreach (var part in (ReadOnlySpan<Vector2>)[new(0.5f, 0.5f), new(0.1f, 0.9f), new(0.9f, 0.9f), new(0.1f, 0.1f), new(0.9f, 0.1f)])
        {
            var point = box.Min + box.Size * part;
            if (NodeAt(point) is { } hit && (hit == owner || hit.IsWithin(node)) && node.ScreenRect.Contains(point)) return point;
        }
        return null;
    }

    /// <summary>Whether a tap at a screen point would be swallowed, because what lies there has only just appeared.</summary>
    public static bool SwallowsTapAt(Vector2 screenPoint) =>
        NodeAt(screenPoint) is { } node && !pointer.Hears(node, screenPoint, Time.Frame + 1);

    /// <summary>Does what a click has led to, but not asked for: a form that it has opened fetches its contents.</summary>
    public static void ApartFromClick(Action work) => AsClickOn(null, work);

    /// <summary>Does what a click on a node has led to only later, as after a question to the player.</summary>
    public static void AsClickOn(Node? node, Action work)
    {
        var clicked = pointer.Clicked;
        pointer.Clicked = node;
        try { work(); }
        finally { pointer.Clicked = clicked; }
    }

    internal static void Reset()
    {
        events.Clear();
        keysDown.Clear();
        pointer = new();
        Pressed = false;
        Focus = null;
    }

    internal static void Dispatch()
    {
        keysDown.Clear();
        Pressed = false;
        DropLostFocus();
        while (events.TryDequeue(out var happened)) Dispatch(happened);
        pointer.FollowHover();
        pointer.WatchRest();
    }

    static void DropLostFocus()
    {
        if (Focus is { CanHaveFocus: false }) Focus = null;
    }

    static void Dispatch(InputEvent happened)
    {
        DropLostFocus();
        switch (happened.Kind)
        {
            case InputKind.Move:
                pointer.Move(happened.Point);
                break;
            case InputKind.Down:
                Pressed |= Canvas.Screen.Contains(happened.Point);
                pointer.Down(happened.Point);
                break;
            case InputKind.Up:
                pointer.Up(happened.Point);
                break;
            case InputKind.Wheel:
                pointer.Wheel(happened.Notches);
                break;
            case var _ when Focus != null:
                Focus.Tell(happened, static (control, typed) => control.OnKeyboard(typed));
                break;
            case InputKind.Key:
                keysDown.Add(happened.Key);
                break;
        }
    }
}
