namespace Tavoro.Hotfix;

/// <summary>Pages that lie ready in a layout, each behind a tab of one bar.</summary>
public sealed class TabbedPages
{
    readonly Nav nav;
    readonly (NavData Tab, ActivityBase Page)[] pages;

    /// <summary>Binds a tab bar, and gives it its tabs from left to right.</summary>
    public TabbedPages(Node bar, params (NavData Tab, ActivityBase Page)[] pages)
    {
        (nav, this.pages) = (new(bar), pages);
        nav.SetData(OnClickNav, pages.Select(each => each.Tab));
    }

    /// <summary>Does what a click on a tab does; for a feature without a tab, on the first.</summary>
    public void Choose(EnumSystemId feature = EnumSystemId.Unkown) =>
        nav.OnClick(pages.Any(each => each.Tab.systemId == feature) ? feature : pages[0].Tab.systemId);

    public void CloseAll() => OnClickNav(EnumSystemId.Unkown);

    void OnClickNav(EnumSystemId chosen)
    {
        foreach (var (tab, page) in pages) page.Show(tab.systemId == chosen, chosen);
    }
}
