namespace Tavoro;

/// <summary>A colour of a label that follows the state of the button or toggle which the label lies on.</summary>
public abstract class StateColors : Component
{
    readonly Color[] colors = [Color.White, Color.White, Color.White, Color.Rgb(0x808080)];
    Button? button;

    public Color NormalColor { get => this[ButtonState.Normal]; set => this[ButtonState.Normal] = value; }
    public Color HighlightedColor { get => this[ButtonState.Highlighted]; set => this[ButtonState.Highlighted] = value; }
    public Color PressedColor { get => this[ButtonState.Pressed]; set => this[ButtonState.Pressed] = value; }
    public Color DisabledColor { get => this[ButtonState.Disabled]; set => this[ButtonState.Disabled] = value; }

    public ButtonState CurrSelectState { get; private set; }

    Color this[ButtonState state]
    {
        get => colors[(int)state];
        set
        {
            colors[(int)state] = value;
            if (IsLive) SetStateTransition(CurrSelectState);
        }
    }

    public void SetStateTransition(ButtonState state)
    {
        CurrSelectState = state;
        Paint(Node.Find<Text>(""), this[state]);
    }

    protected abstract void Paint(Text label, Color color);

    protected override void OnEnable()
    {
        button = Node.GetInParents<Button>();
        button?.StateChanged += SetStateTransition;
        SetStateTransition(button?.State ?? CurrSelectState);
    }

    protected override void OnDisable() => button?.StateChanged -= SetStateTransition;

    protected override Component Copy()
    {
        var copy = (StateColors)base.Copy();
        colors.CopyTo(copy.colors, 0);
        return copy;
    }
}

/// <summary>Colours the letters of its node's label by the state of their button.</summary>
public sealed class TextExt : StateColors
{
    protected override void Paint(Text label, Color color) => label.Color = color;
}

/// <summary>Colours the outline of its node's label by the state of its button.</summary>
public sealed class OutlineExt : StateColors
{
    protected override void Paint(Text label, Color color) => label.OutlineColor = color;
}
