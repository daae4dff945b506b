namespace Tavoro.Engine;

/// <summary>
/// A component that the player works. Presses and clicks reach the controls of the topmost node that takes the pointer;
/// drags and the wheel rise from there to the first control that wants them.
/// </summary>
public abstract class Control : Component
{
    internal virtual bool CanHaveFocus => IsLive;

    protected override void OnAttach() => Node.TakesPointer = true;

    protected internal virtual void OnPointerEnter(PointerEvent pointer) { }

    protected internal virtual void OnPointerExit(PointerEvent pointer) { }

    protected internal virtual void OnPointerDown(PointerEvent pointer) { }

    /// <summary>The pointer went down on this node or on any below it.</summary>
    protected internal virtual void OnPointerDownWithin(PointerEvent pointer) { }

    /// <summary>The press is over: released anywhere, or taken away by a drag.</summary>
    protected internal virtual void OnPointerUp(PointerEvent pointer) { }

    /// <summary>Pressed and released on this node, without a drag between.</summary>
    protected internal virtual void OnClick(PointerEvent pointer) { }

    /// <summary>Whether it takes a drag that sets out along this axis.</summary>
    protected internal virtual bool WantsDrag(Axis axis) => false;

    protected internal virtual void OnBeginDrag(PointerEvent pointer) { }

    protected internal virtual void OnDrag(PointerEvent pointer) { }

    protected internal virtual void OnEndDrag(PointerEvent pointer) { }

    /// <summary>A drag, whoever had it, has ended over this node.</summary>
    protected internal virtual void OnDrop(PointerEvent pointer) { }

    /// <summary>Whether it takes the wheel, which turns along this axis.</summary>
    protected internal virtual bool WantsWheel(Axis axis) => false;

    protected internal virtual void OnWheel(float notches) { }

    protected internal virtual void OnFocusChanged(bool focused) { }

    /// <summary>A key or text, while it has the focus.</summary>
    protected internal virtual void OnKeyboard(InputEvent typed) { }

    internal void Tell<T>(T news, Action<Control, T> call)
    {
        try { call(this, news); }
        catch (Exception exception) { Log.Caught(exception, $"{GetType().Name} on {Where}"); }
    }
}
