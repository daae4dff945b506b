namespace Tavoro;

/// <summary>Makes a text clickable. It holds one action, so a reused row never runs that of an earlier entry.</summary>
public sealed class BindChatPointClick : Control
{
    Action? m_Action;

    public void InitData(Action? action) => m_Action = action;

    protected override void OnClick(PointerEvent pointer) => m_Action?.Invoke();
}
