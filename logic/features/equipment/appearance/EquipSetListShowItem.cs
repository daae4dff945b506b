namespace Tavoro.Hotfix;

/// <summary>One appearance of a set: grey until it is collected, and then a tap puts it on.</summary>
sealed class EquipSetListShowItem(Node node) : ItemRender<(int configId, int aniPartId)>(node)
{
    static EquipSetDao Wardrobe => EquipSetDao.Instance;

    bool isGray => !Wardrobe.SetIsActive(Data.configId, Data.aniPartId);

    public override void Update()
    {
        var info = Wardrobe.GetEquipInfo(Data.aniPartId);
        Node.Active = info != null;
        if (info is null) return;

        Node.SetQualityBorder("Border", info.Quality);
        Node.SetImage("Icon", info.Icon);
        Node.SetText("Name", info.Name);
        Node.SetActive("Select", Wardrobe.sets.Contains(Data.aniPartId));
        Node.Grey = isGray;
    }

    protected override void OnClickButton()
    {
        if (!isGray) Wardrobe.ReqEquipSetEquip([Data.aniPartId]);
    }
}
