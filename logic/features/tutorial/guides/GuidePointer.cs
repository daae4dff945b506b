namespace Tavoro.Hotfix;

/// <summary>Spotlight and finger on one control, which is lifted out of the dark and alone takes taps.</summary>
/// <param name="pressed">Called after the control's own handlers.</param>
sealed class GuidePointer(Node root, Action pressed)
{
    /// <summary>Counted from the tutorial's form, so that a dialog which opens over it covers both.</summary>
    const int TargetOrder = 10, FingerOrder = 60;

    /// <summary>Nearer than this to the screen's right or lower edge, the hand comes from the other side.</summary>
    const float HandRoom = 190;

    /// <summary>A control this high for its width is a picture with its name at the foot, which a hand from below would hide.</summary>
    const float PictureShape = 0.7f;

    Node? target;
    int? formerOrder;
    long releasedInFrame = -1;

    CircleGuidance Spotlight => field ??= Layouts.Instantiate("Guide/RectGuidance_Panel", root).Add<CircleGuidance>();

    Node Finger => field ??= Tavoro.GuideFinger.Create(Tavoro.GuideFinger.Forced, root);

    /// <summary>The control that is pointed at.</summary>
    public Node? Target => target;

    /// <summary>Whether the game has taken away the control that is pointed at.</summary>
    public bool HasLostTarget => target is { ActiveInTree: false };

    /// <summary>Whether the finger asks for the press, and not only the light.</summary>
    public bool HasFinger { set => Finger.Active = value; }

    /// <summary>Whether a press on the control has ended in this step: one that closes its own form reports no click.</summary>
    public bool WasJustReleased => releasedInFrame == Time.Frame;

    public void PointAt(Node control)
    {
        target = control;
        formerOrder = control.SortingOrder;
        root.Active = true;
        ScrollIntoView(control);
        Spotlight.Init(control);
        Spotlight.ShowAnimation();
        Finger.OrderOffset = FingerOrder;
        Follow();

        var listener = EventTriggerListener.GetListener(control);
        listener.onClick += _ => pressed();
        listener.onUp += _ => releasedInFrame = Time.Frame;

        // A list that heard these would carry the control out of sight.
        listener.onDrag += _ => { };
        listener.onScroll += _ => { };
    }

    /// <summary>Keeps up with the control's place and with the order of the forms.</summary>
    public void Follow()
    {
        if (target is null) return;

        var box = target.ScreenRect;
        var room = Canvas.Size - box.Center;
        var (isFromLeft, isFromAbove) = (room.X < HandRoom, room.Y < HandRoom || box.Height > box.Width * PictureShape);
        target.SortingOrder = root.EffectiveOrder + TargetOrder;
        Finger.Position = Canvas.FromScreen(box.Center);
        Finger.Scale = new(isFromLeft ? -1 : 1, isFromAbove ? -1 : 1);
    }

    /// <summary>Leaves the control as it was found.</summary>
    public void Hide()
    {
        root.Active = false;
        if (target is null) return;

        EventTriggerListener.RemoveListener(target);
        target.SortingOrder = formerOrder;
        target = null;
    }

    static void ScrollIntoView(Node control)
    {
        if (control.GetInParents<ScrollView>() is not { } scroll) return;

        scroll.StopMoving();
        scroll.Node.LayoutNow();
        var (view, box) = (scroll.Viewport.ScreenRect, control.ScreenRect);
        if (!view.Contains(box.Min) || !view.Contains(box.Max)) scroll.JumpTo(scroll.Offset + box.Center - view.Center);
    }
}
