namespace Tavoro.Engine;

/// <summary>How a button looks just now.</summary>
public enum ButtonState { Normal, Highlighted, Pressed, Disabled }

/// <summary>A control that is clicked. It gives under the finger; without an image it is an invisible tap area.</summary>
public class Button : Control
{
    const float PressedScale = 0.94f, SpringSeconds = 0.2f, HoverLight = 0.18f, DisabledAlpha = 0.6f;

    /// <summary>Rows, cards and whole screens are too large to shrink under a finger.</summary>
    const float LargestGivingSide = 560;

    bool hovered, pressed, isHeld;
    Job? spring, release;

    /// <summary>Its listeners are called in order, each guarded on its own.</summary>
    public event Action? Clicked;

    public event Action<ButtonState>? StateChanged;

    /// <summary>False: it still ends taps, but does nothing. With a <see cref="DisabledSprite"/> it also turns grey and pale.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsAttached) ShowState();
        }
    } = true;

    /// <summary>The sprite that <see cref="PressedSprite"/> was drawn for; once code shows another, that one stays when pressed.</summary>
    public Sprite? RestingSprite { get; set; }

    public Sprite? PressedSprite { get; set; }
    public Sprite? DisabledSprite { get; set; }
    public ButtonState State { get; private set; }

    /// <summary>Clicks as the player would.</summary>
    public virtual void Click()
    {
        if (Interactable) Guard.Call(Clicked);
    }

    /// <summary>Keeps it down for so many real seconds from now, whatever the finger does. It still hears clicks.</summary>
    public void StayDown(float seconds)
    {
        release?.Cancel();
        isHeld = seconds > 0;
        if (isHeld) release = Timers.After(Scope.Application, seconds, () => StayDown(0), realTime: true);
        if (IsAttached) ShowState();
    }

    protected internal override void OnPointerEnter(PointerEvent pointer) => Feel(hover: true, pressed);

    protected internal override void OnPointerExit(PointerEvent pointer) => Feel(hover: false, pressed);

    protected internal override void OnPointerDown(PointerEvent pointer) => Feel(hovered, press: true);

    protected internal override void OnPointerUp(PointerEvent pointer) => Feel(hovered, press: false);

    protected internal override void OnClick(PointerEvent pointer) => Click();

    protected override void OnAttach()
    {
        base.OnAttach();
        ShowState();
    }

    protected override void OnDisable() => Feel(hover: false, press: false);

    protected override Component Copy() => new Button
    {
        Interactable = Interactable,
        RestingSprite = RestingSprite,
        PressedSprite = PressedSprite,
        DisabledSprite = DisabledSprite,
    };

    void Feel(bool hover, bool press)
    {
        hovered = hover;
        pressed = press;
        ShowState();
    }

    void ShowState()
    {
        var before = State;
        State = isHeld ? ButtonState.Pressed
            : !Interactable ? ButtonState.Disabled
            : pressed ? ButtonState.Pressed
            : hovered ? ButtonState.Highlighted
            : ButtonState.Normal;
        if (State == before) return;

        if (Node.Get<Image>() is { } image) Dress(image);
        if (DisabledSprite != null && (State == ButtonState.Disabled || before == ButtonState.Disabled)) Fade();
        if (State == ButtonState.Pressed || before == ButtonState.Pressed) Give();
        Guard.Call(StateChanged, State);
    }

    // Grey alone would leave white letters as loud as ever.
    void Fade()
    {
        Node.Grey = !Interactable;
        Node.Alpha = Interactable ? 1 : DisabledAlpha;
    }

    void Dress(Image image)
    {
        image.Flash = State == ButtonState.Highlighted && IsSmall ? HoverLight : 0;
        image.Override = State switch
        {
            ButtonState.Disabled => DisabledSprite,
            ButtonState.Pressed when image.Sprite == RestingSprite => PressedSprite,
            _ => null,
        };
    }

    bool IsSmall => Math.Max(Node.Width, Node.Height) <= LargestGivingSide;

    void Give()
    {
        spring?.Cancel();
        Node.Swell = IsSmall && IsLive ? PressedScale : 1;
        if (State == ButtonState.Pressed || Node.Swell == 1) return;
        spring = Tween.Start(Node.Scope, SpringSeconds, t => Node.Swell = float.Lerp(PressedScale, 1, t)).Eased(Ease.OutBack).InRealTime();
    }
}
