namespace Tavoro.Engine;

/// <summary>A value shown by the filled image below it. With a child "Handle" the player can set it; without one it is a bar.</summary>
public sealed class Slider : Control
{
    float value;

    /// <summary>Raised when the player or code changes the value.</summary>
    public event Action<float>? Changed;

    public Axis Axis { get; set; }
    public bool Interactable { get; set; } = true;

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            var before = this.value;
            SetQuietly(value);
            if (this.value != before) Guard.Call(Changed, this.value);
        }
    }

    Image? Bar => field ??= Node.GetAllInChildren<Image>().FirstOrDefault(image => image.FillWay != FillWay.None);

    Node? Handle => Node.TryFind("Handle");

    Node Track => Bar?.Node ?? Node;

    /// <summary>Shows a value that came from elsewhere, without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(float part)
    {
        value = float.IsNaN(part) ? 0 : Math.Clamp(part, 0, 1);
        Bar?.Fill = value;
        Handle?.AnchoredPosition = (value - 0.5f) * (Axis == Axis.Across ? new Vector2(Track.Width, 0) : new Vector2(0, -Track.Height));
    }

    protected internal override void OnPointerDown(PointerEvent pointer) => Follow(pointer);

    protected internal override bool WantsDrag(Axis axis) => Interactable && Handle != null;

    protected internal override void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected override void OnAttach() => Node.TakesPointer = Handle != null;

    protected override void OnEnable() => SetQuietly(value);

    protected override Component Copy() => new Slider { value = value, Axis = Axis, Interactable = Interactable };

    void Follow(PointerEvent pointer)
    {
        if (!WantsDrag(Axis)) return;
        var part = (Track.ToLocal(pointer.Position) - Track.LocalRect.Min) / Track.Size;
        Value = Axis == Axis.Across ? part.X : 1 - part.Y;
    }
}
