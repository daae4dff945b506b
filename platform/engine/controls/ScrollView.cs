namespace Tavoro.Engine;

/// <summary>What a scroll view does at the ends of its content.</summary>
public enum ScrollEnds { Elastic, Unrestricted }

/// <summary>
/// Moves the first child of its clipping child by drag and wheel. A drag across its way passes to a scroll view above; a strip that
/// has nothing to scroll leaves every tap beside its content to the row or card on which it lies.
/// </summary>
public sealed class ScrollView : Control, IPointerShape
{
    /// <summary>
    /// The share of its speed that a fling keeps from step to step, and the share of the way back that an overshoot makes.
    /// </summary>
    const float Glide = 0.945f, SpringBack = 0.3f;

    /// <summary>Canvas units a second below which a fling is over.</summary>
    const float RestingSpeed = 12;

    const float WheelUnits = 190, WheelFollow = 0.4f;

    /// <summary>How far beyond its end the content can be pulled at most.</summary>
    const float Slack = 260;

    // How far the layout set the content off its anchor; it comes to rest there.
    Vector2? inset;
    Vector2 velocity, pulled, reported, wheelLeft;
    bool dragging;

    /// <summary>Raised once a step with the <see cref="Offset"/>, whenever that has changed.</summary>
    public event Action<Vector2>? Scrolled;

    public bool Horizontal
    {
        get;
        set
        {
            if (field && !value) ReturnContent(Vector2.UnitX);
            field = value;
        }
    }

    public bool Vertical
    {
        get;
        set
        {
            if (field && !value) ReturnContent(Vector2.UnitY);
            field = value;
        }
    } = true;

    public ScrollEnds Ends { get; set; }

    /// <summary>The child that clips; where code has switched the clipping off, the one called "Viewport".</summary>
    public Node Viewport => field ??= Node.Children.FirstOrDefault(child => child.Clips)
        ?? Node.TryFind("Viewport")
        ?? throw new MissingNodeException(Node, "no viewport");

    public Node Content => field ??= Viewport.Children is [var first, ..] ? first : throw new MissingNodeException(Viewport, "no content");

    /// <summary>How far the view has moved into the content, right and down.</summary>
    public Vector2 Offset
    {
        get => -Content.BoxToParentBox(Viewport.Size).Translation;
        set => Content.AnchoredPosition += Node.Down(Offset - value);
    }

    /// <summary>The offset as a part of the whole way: 0 at the left or upper end, 1 at the other.</summary>
    public Vector2 Progress
    {
        get => Vector2.ConditionalSelect(Vector2.GreaterThan(Range.Size, Vector2.Zero), (Offset - Range.Min) / Range.Size, Vector2.Zero);
        set
        {
            SettleContent();
            JumpTo(Range.Min + value * Range.Size);
        }
    }

    /// <summary>The offsets at which the content may rest.</summary>
    public Rect Range
    {
        get
        {
            var beyond = Content.Size * Content.Scale - Viewport.Size;
            var first = Vector2.Min(beyond, Vector2.Zero) * AnchorShare - inset.GetValueOrDefault();
            var fits = Vector2.LessThanOrEqual(beyond, Vector2.Zero);
            return Rect.Between(first, Vector2.ConditionalSelect(fits, first, Vector2.Max(first, beyond)));
        }
    }

    Vector2 Ways => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    Vector2 AnchorShare => Node.Down((Content.AnchorMin + Content.AnchorMax) / 2 - Vector2.UnitY);

    /// <summary>Stops, and shows the content from this offset, as far as it reaches; NaN is the beginning.</summary>
    public void JumpTo(Vector2 offset)
    {
        StopMoving();
        SettleContent();
        Offset += (Limited(Vector2.ConditionalSelect(Vector2.IsNaN(offset), Range.Min, offset)) - Offset) * Ways;
    }

    bool IPointerShape.TakesPointerAt(Vector2 canvasPoint) => Vertical || (Horizontal && Range.Size.X > 0);

    public void StopMoving()
    {
        velocity = Vector2.Zero;
        wheelLeft = Vector2.Zero;
    }

    protected internal override void OnPointerDownWithin(PointerEvent pointer) => StopMoving();

    protected internal override bool WantsDrag(Axis axis) => Ways[(int)axis] > 0;

    protected internal override void OnBeginDrag(PointerEvent pointer)
    {
        StopMoving();
        dragging = true;
    }

    protected internal override void OnDrag(PointerEvent pointer)
    {
        var way = Node.Down(Viewport.ToLocal(pointer.Position - pointer.Delta) - Viewport.ToLocal(pointer.Position)) * Ways;
        pulled += way;

        // The further it is beyond an end, the harder it pulls; the way back is free.
        var over = Overshoot();
        var resisted = way * Vector2.Max(Vector2.Zero, Vector2.One - Vector2.Abs(over) / Slack) / 2;
        Offset += Vector2.ConditionalSelect(Vector2.GreaterThan(over * way, Vector2.Zero), resisted, way);
    }

    protected internal override void OnEndDrag(PointerEvent pointer) => dragging = false;

    protected internal override bool WantsWheel(Axis axis) => WantsDrag(axis) && Range.Size[(int)axis] > 0;

    protected internal override void OnWheel(float notches)
    {
        velocity = Vector2.Zero;
        var way = Vertical ? Vector2.UnitY : Vector2.UnitX;
        wheelLeft = (Vector2.Clamp(Offset + wheelLeft - way * notches * WheelUnits, Range.Min, Range.Max) - Offset) * way;
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        inset ??= -Offset - (Viewport.Size - Content.Size * Content.Scale) * AnchorShare;
    }

    protected override void OnDisable()
    {
        StopMoving();
        dragging = false;
    }

    protected override void Update()
    {
        if (dragging) velocity = Vector2.Lerp(velocity, pulled / Time.RealDelta, 0.6f);
        else Coast();
        pulled = Vector2.Zero;

        var offset = Offset;
        if (offset == reported) return;
        reported = offset;
        Guard.Call(Scrolled, offset);
    }

    protected override Component Copy() => new ScrollView { Horizontal = Horizontal, Vertical = Vertical, Ends = Ends, inset = inset };

    void Coast()
    {
        var wheel = wheelLeft.Length() < 1 ? wheelLeft : wheelLeft * WheelFollow;
        wheelLeft -= wheel;
        velocity = velocity.Length() < RestingSpeed ? Vector2.Zero : velocity * Glide;
        if (velocity != Vector2.Zero || wheel != Vector2.Zero) Offset += velocity * Time.RealDelta + wheel;

        SettleContent();
        var over = Overshoot();
        if (over == Vector2.Zero) return;
        velocity = Vector2.ConditionalSelect(Vector2.Equals(over, Vector2.Zero), velocity, velocity / 2);

        // Content that has shrunk may lie far out of view: it springs back from no further than it can be pulled.
        var left = over.Length() < 1 ? Vector2.Zero : Vector2.Clamp(over, new(-Slack), new(Slack)) * (1 - SpringBack);
        Offset -= over - left;
    }

    /// <summary>Content that can't be scrolled any more would stay where it was scrolled to.</summary>
    void ReturnContent(Vector2 way)
    {
        var isBeingBuilt = inset is null;
        if (isBeingBuilt) return;

        StopMoving();
        SettleContent();
        Offset += (Range.Min - Offset) * way;
    }

    /// <summary>Code may just have filled the content, whose size would be settled only at the end of the step.</summary>
    void SettleContent()
    {
        if (Content.LayoutIsStale) Content.LayoutNow();
    }

    Vector2 Limited(Vector2 offset) => Ends == ScrollEnds.Unrestricted ? offset : Vector2.Clamp(offset, Range.Min, Range.Max);

    Vector2 Overshoot() => (Offset - Limited(Offset)) * Ways;
}
