namespace Tavoro.Engine;

/// <summary>A button that stays on or off. Children with <see cref="ShownWhen"/> follow it.</summary>
public sealed class Toggle : Button
{
    bool isOn;

    /// <summary>Raised when the player or code changes it.</summary>
    public event Action<bool>? Changed;

    /// <summary>Of the toggles of one layout that share a group, one is on.</summary>
    public string? Group { get; set; }

    public bool IsOn { get => isOn; set => Set(value, notify: true); }

    /// <summary>Shows a state that came from elsewhere, without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(bool on) => Set(on, notify: false);

    public override void Click()
    {
        if (!Interactable) return;
        IsOn = Group != null || !IsOn;
        base.Click();
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        ShowChildren();
    }

    protected override Component Copy() => new Toggle { isOn = isOn, Group = Group, Interactable = Interactable };

    void Set(bool on, bool notify)
    {
        if (isOn == on) return;
        isOn = on;
        ShowChildren();
        if (on && Group != null)
        {
            var others = Node.LayoutRoot.GetAllInChildren<Toggle>().Where(toggle => toggle != this && toggle.Group == Group).ToList();
            others.ForEach(other => other.Set(false, notify));
        }
        if (notify) Guard.Call(Changed, on);
    }

    void ShowChildren()
    {
        foreach (var child in Node.Children)
        {
            if (child.Get<ShownWhen>() is { } shown) child.Active = shown.On == isOn;
        }
    }
}

/// <summary>Marks a toggle's child that shows in only one of its two states.</summary>
public sealed class ShownWhen(bool on) : Component
{
    public bool On => on;

    protected override Component Copy() => new ShownWhen(on);
}
