namespace Tavoro.Hotfix;

/// <summary>What <see cref="TipsForm"/> is to ask. An empty title or caption means the usual one.</summary>
/// <param name="customBtns">Buttons in place of the two usual ones.</param>
/// <param name="delay">The seconds before the confirming button works.</param>
public sealed record TipsParam(
    string? title,
    string content,
    Action? enter = null,
    string? enterStr = null,
    bool isShowCancel = false,
    Action? cancel = null,
    string? cancelStr = null,
    CustomBtnData[]? customBtns = null,
    float delay = 0)
{
    /// <summary>The button whose click asks.</summary>
    public Node? Asker { get; } = Input.Clicked;
}

/// <summary>A button of the caller's own in a <see cref="TipsForm"/>.</summary>
public sealed record CustomBtnData(string name, Action? action = null);
