namespace Tavoro.Hotfix;

/// <summary>What one part wears in the wardrobe: the gear that lends the appearance, or the bare part.</summary>
sealed class EquipSetShowItem : ItemRender<GMEquipInfo?>
{
    public EquipSetShowItem(Node node, int part) : base(node) => node.SetImage("Part", $"Common_Icon/common_icon_set{part}");

    public override void Update()
    {
        Node.Find("Bg").Active = Node.Find("Part").Active = Data is null;
        Node.Find("Border").Active = Node.Find("Icon").Active = Data != null;
        Node.SetText("Name", Data?.Name ?? "");
        if (Data is null) return;

        Node.SetQualityBorder("Border", Data.Quality);
        Node.SetImage("Icon", Data.Icon);
    }

    // Dropped gear has no row among the goods, so the dialog is told what to show.
    protected override void OnClickButton()
    {
        if (Data is not { } gear) return;

        var goods = new UIGoodsData(gear.Id, gear.Id, "") { Name = gear.Name, Icon = gear.Icon, Quality = gear.Quality };
        if (goods.Desc.Length == 0) goods.Desc = $"{((EnumPart)gear.Part).Info.Name}的幻化外观。只改变英雄的样子，不改变属性。";
        UiManager.Instance.ShowGoodsInfoForm(gear.Id, goods);
    }
}
