/*
 * Shows the help as two pages under a bottom navigation. OnInit sets Nav and then hands over both
 * pages, each tied to its EnumSystemId. OnOpen tries ReopenForm first and falls back to the
 * WorldBossHelpBoss page.
 */
namespace Tavoro.Hotfix;

/// <summary>Two pages about the world boss: its rules, and how it is played.</summary>
public sealed class WorldBossHelpParentForm : ParentForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        Nav = new(Node.Find("CommonBg1/Bg/BottomNav"));
        SetForms(new WorldBossHelpModelChildForm(Node.Find("Main/Model")), new WorldBossHelpMethodChildForm(Node.Find("Main/Method")));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (!ReopenForm()) OpenFormBySystemId(EnumSystemId.WorldBossHelpBoss);
    }

    sealed class WorldBossHelpModelChildForm(Node node) : ChildForm(node, EnumSystemId.WorldBossHelpBoss)
    {
        const int HelpId = 9;
        const float ParagraphGap = 10;

        /// <summary>
        /// The text is not in the form: it is the Desc of row 9 in the help table.
        /// </summary>
        protected override void Init() =>
            HelpForm.Write(Node.Find<Text>("HelpBg/Help"), HotfixGameEntry.DataTable.Row<GMHelpInfo>(HelpId).Desc, ParagraphGap);
    }

    /// <summary>
    /// Needs no code, as it writes nothing into its node.
    /// </summary>
    sealed class WorldBossHelpMethodChildForm(Node node) : ChildForm(node, EnumSystemId.WorldBossHelpRules);
}
