namespace Tavoro.Hotfix;

/// <summary>The icon of an affix.</summary>
sealed class EquipSkillItem(Node node) : ItemRender<GMEquipData.EquipData.SkillData>(node)
{
    public override void Update() => Node.SetImage("Icon", Data.SkillInfo.Icon);
}
