namespace Tavoro.Hotfix;

/// <summary>How the tree works.</summary>
public sealed class SkyTreeIntroduceForm : UIBaseForm
{
    const int HelpId = 12;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var words = HotfixGameEntry.DataTable.Row<GMHelpInfo>(HelpId).Desc;
        Node.SetText("ContentNode/Scroll View/Viewport/Content/Text_Content", words.Replace("\\n", "\n"));
    }
}
