/*
 * Holds the digging, pillage and assist pages as child forms, built in OnInit over their own
 * nodes, and opens the one that the caller's link names.
 */
namespace Tavoro.Hotfix;

/// <summary>The mines: digging, pillage and assists, each on a page.</summary>
public sealed class MiningForm : ParentForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        SetForms(
            new MiningMineChildForm(Node.Find("Main/Mining")),
            new MiningPillageChildForm(Node.Find("Main/Pillage")),
            new MiningBattleChildForm(Node.Find("Main/Battle")));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // If the call for the requested page returns false, the mine page is opened instead, so
        // the form always asks for some page.
        if (!OpenFormBySystemId(Link.PageOf(userData, EnumSystemId.MercenaryMiningMine)))
            OpenFormBySystemId(EnumSystemId.MercenaryMiningMine);
    }

    protected override void OnSetConfig()
    {
        HasCommonBg = true;
        Frame = "Mining/MiningBg";
        NavType = EnumNavType.Bottom;
    }
}
