namespace Tavoro.Hotfix;

/// <summary>The four pages about the mercenaries: one of them in detail, the album of all, their arms and their relics.</summary>
public sealed class MercenaryEquipForm : ParentForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        SetForms(
            new MercenaryInfoForm(Node.Find("Main/Info")),
            new MercenaryEquipIllustratedChildForm(Node.Find("Main/Illustrated")),
            new MercenaryEquipEquipChildForm(Node.Find("Main/Equip")),
            new MercenaryEquipGodEquipChildForm(Node.Find("Main/GodEquip")));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (OpenFormBySystemId(Link.PageOf(userData, EnumSystemId.Unkown)) || ReopenForm()) return;

        OpenFormBySystemId(EnumSystemId.MercenaryInfo);
    }

    protected override void OnSetConfig()
    {
        HasCommonBg = true;
        NavType = EnumNavType.Bottom;
    }
}
