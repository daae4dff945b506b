/*
 * Hands each pointer callback of the control on to the matching event through Guard.Call, while
 * the listeners to the drag events also decide whether it claims drags at all.
 */
namespace Tavoro.Engine;

/// <summary>Reports the pointer on any node. Drags pass on to a scroll view above unless someone listens to them here.</summary>
public sealed class PointerArea : Control
{
    public event Action<PointerEvent>? Entered, Exited, Pressed, Released, Clicked, DragBegan, Dragged, DragEnded;

    protected internal override void OnPointerEnter(PointerEvent pointer) => Guard.Call(Entered, pointer);

    protected internal override void OnPointerExit(PointerEvent pointer) => Guard.Call(Exited, pointer);

    protected internal override void OnPointerDown(PointerEvent pointer) => Guard.Call(Pressed, pointer);

    protected internal override void OnPointerUp(PointerEvent pointer) => Guard.Call(Released, pointer);

    protected internal override void OnClick(PointerEvent pointer) => Guard.Call(Clicked, pointer);

    /// <summary>
    /// An event without listeners is null, so one listener to any of the three claims drags along
    /// both axes, and removing the last gives them up again.
    /// </summary>
    protected internal override bool WantsDrag(Axis axis) => (DragBegan ?? Dragged ?? DragEnded) != null;

    protected internal override void OnBeginDrag(PointerEvent pointer) => Guard.Call(DragBegan, pointer);

    protected internal override void OnDrag(PointerEvent pointer) => Guard.Call(Dragged, pointer);

    protected internal override void OnEndDrag(PointerEvent pointer) => Guard.Call(DragEnded, pointer);
}
