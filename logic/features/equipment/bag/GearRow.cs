using Piece = Tavoro.Hotfix.GMEquipData.EquipData;

namespace Tavoro.Hotfix;

/// <summary>A piece in a list, with its base property and the icons of its affixes. A tap on its frame shows the details.</summary>
abstract class GearRow : ItemRender<Piece>
{
    readonly ItemList<Piece.SkillData> skills;

    protected GearRow(Node node, EnumEquipInfoButtonStatus status) : base(node)
    {
        skills = new(node.Find("Skill"), cell => new EquipSkillItem(cell));
        node.OnClick("Gear", () => UiManager.Instance.ShowForm(UIFormId.EquipInfoForm, new EquipInfoParam(Data, status)));
    }

    protected virtual string ProTips => Data.BasicsProTips(isNext: false);

    public override void Update()
    {
        Node.ShowGear(Data, "Gear/Border", "Gear/Icon");
        Node.SetText("Pro", ProTips);
        Node.SetActive("Skill", Data.mSkills.Length > 0);
        skills.Show(Data.mSkills);
    }
}
