namespace Tavoro.Hotfix;

/// <summary>The piece at one place of a set, locked until it is built. A tap shows it as the gear that it can become.</summary>
sealed class MuseumEquipItem(Node node, int index) : ItemRender<MuseumItemData>(node)
{
    public override void SetData(MuseumItemData data)
    {
        var isJustBuilt = Data?.mId == data.mId && !Data.IsBuilt(index) && data.IsBuilt(index);
        base.SetData(data);
        if (isJustBuilt) FxDao.Instance.PlayUpgrade(Node, data.Info.Quality);
    }

    public override void Update()
    {
        Node.SetQualityBorder("Bg", Data.Info.Quality);
        Node.SetImage("Icon", EquipDao.Instance.GetEquipInfo(Data.Info.GearIds[index])?.Icon ?? "");
        Node.SetActive("LockMask", !Data.IsBuilt(index));
    }

    protected override void OnClickButton()
    {
        var museum = MuseumDao.Instance;
        museum.ClickSetId = Data.mId;
        museum.ClickEquipId = index;
        museum.CurEquipId = $"{Data.mId}|{index}";
        var status = Data.Info.IsBuildable ? EnumEquipInfoButtonStatus.MuseumForge : EnumEquipInfoButtonStatus.None;
        UiManager.Instance.ShowForm(UIFormId.EquipInfoForm, new EquipInfoParam(museum.AsGear(Data.Info, index), status));
    }
}
