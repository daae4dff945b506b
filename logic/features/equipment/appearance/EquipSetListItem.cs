namespace Tavoro.Hotfix;

/// <summary>A set of five appearances, with the button that puts on all of them that are collected.</summary>
sealed class EquipSetListItem : ItemRender<GMEquipSetInfo>
{
    readonly ItemList<(int configId, int aniPartId)> cells;

    public EquipSetListItem(Node node) : base(node)
    {
        cells = new(node.Find("EquipRoot"), cell => new EquipSetListShowItem(cell));
        node.OnClick("OneKeyEquip", WearAll);
    }

    List<int>? Collected => EquipSetDao.Instance.GetSetDatas(Data.Id);

    public override void Update()
    {
        cells.Show(Data.AniPartIds.Select(look => (Data.Id, look)));
        Node.Find("OneKeyEquip").Grey = Collected is not [_, ..];
    }

    void WearAll()
    {
        if (Collected is [_, ..]) EquipSetDao.Instance.ReqEquipSetEquip(Collected);
        else UiManager.Instance.ShowTips("未收集该套装装备");
    }
}
