namespace Tavoro.Hotfix;

/// <summary>A tab: named after its feature, locked or hidden until that opens, with a red dot if it is given one.</summary>
public sealed class NavItem : ItemRender<NavData>
{
    readonly Text txtName1, txtName2;
    readonly string plainName;
    readonly Node goSelect;
    readonly Node? goLock;
    RedDotUtil? rduBubble;

    public NavItem(Node node) : base(node)
    {
        (txtName1, txtName2) = (node.Find<Text>("Bg/Root/Name"), node.Find<Text>("Select/Root/Name"));
        (goSelect, goLock) = (node.Find("Select"), node.TryFind("Lock"));
        plainName = node.Name;
        SetSelect(false);
    }

    public void SetSelect(bool isSelected) => goSelect.Active = isSelected;

    /// <summary>Blanks the tab's name until it is drawn anew.</summary>
    public void HideButton() => txtName1.Value = txtName2.Value = "";

    public override void Update()
    {
        var info = Data.Info;
        txtName1.Value = txtName2.Value = info is null ? "" : TabNames.Instance.Of(info);

        // The tutorial finds this tab by name.
        Node.Name = info?.Name.Contains("成就") == true ? "NavItemAch" : plainName;

        if (Data.bubbleId > 0) (rduBubble ??= new(Node)).Init(Data.bubbleId, Data.bubbleOffset);
        else rduBubble?.Init(0);
        UpdateSystemOpen();
    }

    /// <summary>Shows the tab of an open feature, locks that of an announced one, and hides any other.</summary>
    public void UpdateSystemOpen()
    {
        Node.Active = SystemDao.Instance.SystemIsShow(Data.systemId);
        goLock?.Active = !SystemDao.Instance.SystemIsOpen(Data.systemId);
    }

    protected override void OnEnable() => rduBubble?.AddEvent();

    protected override void OnDisable() => rduBubble?.RemoveEvent();
}
