namespace Tavoro.Hotfix;

/// <summary>A part beside the gem slots, with the sum of its gems' levels. A bare one is grey.</summary>
sealed class EquipGemPartItem(Node node) : ItemRender<EnumPart>(node)
{
    public override void Update()
    {
        Node.SetImage("Icon", Data.Info.Icon);
        Node.SetText("Name", Data.Info.Name);
        Node.SetText("Select/Name", Data.Info.Name);
        Node.SetText("Level", $"+{GemDao.Instance.GetGemLevelByPart(Data)}");
        Node.SetActive("Select", Data == GemDao.Instance.currPart);
        Node.Grey = EquipDao.Instance.GetEquipByPart(Data) is null;
    }
}
