namespace Tavoro;

/// <summary>Reports what the pointer does on a node that someone else owns, beside the node's own controls.</summary>
public sealed class EventTriggerListener : Control
{
    bool tookPointerBefore;

    /// <summary>Each is raised with the listener's node.</summary>
    public event Action<Node>? onEnter, onExit, onDown, onUp, onClick, onBeginDrag, onDrag, onEndDrag, onDrop, onScroll;

    /// <summary>Raised at a press on the node or below it, which may become a drag.</summary>
    public event Action<Node>? onInitializePotentialDrag;

    /// <summary>With one of these a press selects the node: it has the arrow keys, Enter and Escape until a press elsewhere.</summary>
    public event Action<Node>? onSelect, onUpdateSelected, onDeselect, onMove, onSubmit, onCancel;

    /// <summary>The node's listener, added if it has none.</summary>
    public static EventTriggerListener GetListener(Node go) => go.GetOrAdd<EventTriggerListener>();

    /// <summary>Takes the node's listener off; a node that let the pointer through before does so again.</summary>
    public static void RemoveListener(Node go)
    {
        if (go.Get<EventTriggerListener>() is not { } listener) return;
        go.Remove(listener);
        go.TakesPointer = listener.tookPointerBefore;
    }

    protected override void OnAttach()
    {
        tookPointerBefore = Node.TakesPointer;
        base.OnAttach();
    }

    protected override void OnPointerEnter(PointerEvent pointer) => Guard.Call(onEnter, Node);

    protected override void OnPointerExit(PointerEvent pointer) => Guard.Call(onExit, Node);

    protected override void OnPointerDown(PointerEvent pointer)
    {
        if ((onSelect ?? onUpdateSelected ?? onDeselect ?? onMove ?? onSubmit ?? onCancel) != null) Input.Focus = this;
        Guard.Call(onDown, Node);
    }

    protected override void OnPointerDownWithin(PointerEvent pointer) => Guard.Call(onInitializePotentialDrag, Node);

    protected override void OnPointerUp(PointerEvent pointer) => Guard.Call(onUp, Node);

    protected override void OnClick(PointerEvent pointer) => Guard.Call(onClick, Node);

    protected override bool WantsDrag(Axis axis) => (onBeginDrag ?? onDrag ?? onEndDrag) != null;

    protected override void OnBeginDrag(PointerEvent pointer) => Guard.Call(onBeginDrag, Node);

    protected override void OnDrag(PointerEvent pointer) => Guard.Call(onDrag, Node);

    protected override void OnEndDrag(PointerEvent pointer) => Guard.Call(onEndDrag, Node);

    protected override bool WantsWheel(Axis axis) => onScroll != null;

    protected override void OnWheel(float notches) => Guard.Call(onScroll, Node);

    protected override void OnDrop(PointerEvent pointer) => Guard.Call(onDrop, Node);

    protected override void OnFocusChanged(bool focused) => Guard.Call(focused ? onSelect : onDeselect, Node);

    protected override void OnKeyboard(InputEvent typed) => Guard.Call(
        typed.Key switch { Key.Left or Key.Right => onMove, Key.Enter => onSubmit, Key.Escape => onCancel, _ => null }, Node);

    protected override void Update()
    {
        if (Input.Focus == this) Guard.Call(onUpdateSelected, Node);
    }
}
