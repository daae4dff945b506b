using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The tab bar. A few tabs share the row, more scroll; while it is in sight it follows the features that open.</summary>
public sealed class Nav : ItemRender
{
    const float GlideSeconds = 0.15f;

    readonly ScrollView srRoot;
    readonly LineGroup hlgContent;
    readonly ContentFit csfContent;
    readonly ItemGroup<NavData> items;
    readonly Vector2 restingSize, restingPosition;
    Job? glide;

    public Nav(Node node) : base(node)
    {
        srRoot = node.Find<ScrollView>("Root");
        hlgContent = node.Find<LineGroup>("Root/Viewport/Content");
        (restingSize, restingPosition) = (Content.SizeDelta, Content.AnchoredPosition);
        srRoot.Horizontal = false;
        csfContent = Content.Add(new ContentFit { FitsWidth = true, KeepsCorner = true, Enabled = false });
        items = new(Content.Find("NavItem"), tab => new NavItem(tab)) { callback = tab => OnClick(tab.systemId) };
    }

    /// <summary>The width of each tab while the row scrolls.</summary>
    public int width { get; set; } = 260;

    /// <summary>The most tabs that share the row without scrolling.</summary>
    public int buttonCount { get; set; } = 5;

    /// <summary>Told of every click, also on a locked tab: what that does is the owner's business.</summary>
    public Action<EnumSystemId>? callBack { get; set; }

    Node Content => hlgContent.Node;

    IEnumerable<NavItem> Tabs => items.Items.Cast<NavItem>();

    /// <summary>Replaces the tabs. The mark stays where it is until the next <see cref="UpdateToggle"/>.</summary>
    public void SetData(params IEnumerable<NavData> data)
    {
        items.Show(data);
        UpdateButtonWidth();
    }

    /// <inheritdoc cref="SetData(IEnumerable{NavData})"/>
    public void SetData(Action<EnumSystemId> callback, params IEnumerable<NavData> data)
    {
        callBack = callback;
        SetData(data);
    }

    /// <summary>Moves the mark to a tab, unless that is locked, a plain button, or not on the bar.</summary>
    public void UpdateToggle(EnumSystemId systemId)
    {
        if (!Tabs.Any(tab => tab.Data.systemId == systemId && !tab.Data.isButton) || !SystemDao.Instance.SystemIsOpen(systemId)) return;
        foreach (var tab in Tabs) tab.SetSelect(tab.Data.systemId == systemId);
        if (srRoot.Horizontal) GlideTo(Tabs.First(tab => tab.Data.systemId == systemId).Node);
    }

    /// <summary>Does what a click on a tab does.</summary>
    public void OnClick(EnumSystemId systemId)
    {
        UpdateToggle(systemId);
        Input.ApartFromClick(() => callBack?.Invoke(systemId));
    }

    /// <summary>Brings the locks and the widths of the tabs up to date.</summary>
    public void UpdateButton()
    {
        foreach (var tab in Tabs) tab.UpdateSystemOpen();
        UpdateButtonWidth();
    }

    protected override void OnEnable()
    {
        Events.On(EventId_System, SystemOpen, UpdateButton);
        UpdateButton();
    }

    // With the chosen tab in the middle, the player sees those that lie beyond it.
    void GlideTo(Node tab)
    {
        Content.LayoutNow();
        var (from, way) = (srRoot.Offset, new Vector2(tab.Position.X - srRoot.Viewport.Position.X, 0));
        glide?.Cancel();
        glide = Tween.Start(Scope, GlideSeconds, part => srRoot.JumpTo(from + way * part));
    }

    void UpdateButtonWidth()
    {
        if (items.Count == 0) return;
        var scrolls = Tabs.Count(tab => tab.Node.Active) > buttonCount;
        if (scrolls != csfContent.Enabled) SetScrolling(scrolls);
        if (!scrolls) return;
        foreach (var tab in Tabs) tab.Node.Width = width;
    }

    // A row that scrolls reaches to the viewport's edges, so the margins that it has at rest become its padding.
    void SetScrolling(bool scrolls)
    {
        srRoot.Horizontal = scrolls;
        csfContent.Enabled = scrolls;
        hlgContent.StretchesWidth = !scrolls;
        var margins = new Vector2(scrolls ? -restingSize.X : 0, 0);
        Content.SizeDelta = restingSize + margins;
        Content.AnchoredPosition = restingPosition;
        hlgContent.Padding = new(margins.X / 2, 0, margins.X / 2, 0);
    }
}
