/*
 * Fills its scroll text from the help row whose id the subclass passes to the constructor, looking
 * the row up again at each opening.
 */
namespace Tavoro.Hotfix;

/// <summary>A feature's own dialog for one row of the help table.</summary>
public abstract class IntroduceForm(Node root, int helpRow) : UIBaseForm
{
    readonly Text text = root.Find<Text>("ContentNode/Scroll View/Viewport/Content/Text_Content");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without a row the form stays open and its text is left as it was.
        if (HotfixGameEntry.DataTable.Find<GMHelpInfo>(helpRow) is { } row) text.Value = row.Desc;
        else GMDebug.Log("HelpInfo表没有找到对应描述");
    }
}
