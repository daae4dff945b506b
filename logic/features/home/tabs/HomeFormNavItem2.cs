namespace Tavoro.Hotfix;

/// <summary>A tab's place in the lower layer of the bar: it takes taps and keeps the tab's width, and shows nothing.</summary>
class HomeFormNavItem2(Node node) : ItemRender<UIFormId>(node)
{
    const float Width1 = 196.3f, Width2 = 294;

    /// <summary>The selected tab is the wide one.</summary>
    public virtual void UpdateSelect(bool set) => Node.Width = set ? Width2 : Width1;
}
