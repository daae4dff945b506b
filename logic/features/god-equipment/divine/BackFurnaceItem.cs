namespace Tavoro.Hotfix;

/// <summary>A smashed piece in the furnace, with the powers that it will have again.</summary>
sealed class BackFurnaceItem : ItemRender<GodStatusList>
{
    readonly Button recast;

    public BackFurnaceItem(Node node) : base(node) => recast = node.OnClick("Node/Back", ShowBackItemTip);

    public override void Update()
    {
        Node.ShowDivine(Data, "IconBg", "IconBg/Icon", "Name", "Name/QualityImg");
        Node.SetText("Level", $"lv.{Data.CurLevel}");
        Node.SetText("Attributes1", $"+{Data.BaseAt(Data.CurLevel)}%的伤害");
        Node.SetText("Attributes2", Data.SpecialTips(Data.CurLevel));
        recast.ShowDigPrice("Num");
    }

    // The row may show another piece by the time that the player answers.
    void ShowBackItemTip()
    {
        var id = Data.Info.Id;
        if (GodEquipDao.Instance.GodEquipStoneNum() is { } cost && ArticleDao.Instance.GodEquipStoneIsEnough(cost))
            UiManager.Instance.ShowTipsForm("", "确定重铸神器？", () => GodEquipDao.Instance.GodBackFurnace(id));
    }
}
