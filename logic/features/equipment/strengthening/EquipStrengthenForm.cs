namespace Tavoro.Hotfix;

/// <summary>The forge: one page strengthens a part, the other upgrades a piece.</summary>
public sealed class EquipStrengthenForm : ParentForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        SetForms(new ChildStrengthenForm(Node.Find("Strengthen")), new ChildEquipUpgradeForm(Node.Find("Upgrade")));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (!EquipDao.Instance.HasEquipOfPart())
        {
            UiManager.Instance.ShowTips(GearLook.NothingWorn);
            CloseQuietly();
            return;
        }

        // A go button names its page; and the page that the last player left open may be locked for this one.
        var page = Link.PageOf(userData, EnumSystemId.Unkown);
        var mayUpgrade = SystemDao.Instance.SystemIsOpen(EnumSystemId.EquipUpgrade);
        if (!mayUpgrade || !(OpenFormBySystemId(page) || ReopenForm())) OpenFormBySystemId(EnumSystemId.EquipStrengthen);
    }

    protected override void OnSetConfig()
    {
        HasCommonBg = true;
        NavType = EnumNavType.Top2;
    }
}
