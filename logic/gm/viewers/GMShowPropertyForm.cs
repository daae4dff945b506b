/*
 * Shows the string passed on opening, such as the breakdown that GMPropertyForm builds.
 */
namespace Tavoro.Hotfix;

/// <summary>For developers: shows the text that it is given.</summary>
public sealed class GMShowPropertyForm(Node root) : UIBaseForm
{
    readonly Text mMsg = root.Find<Text>("ContentNode/Text");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without a string the label is emptied, so text from an earlier opening doesn't stay.
        mMsg.Value = Link.DataOf<string>(userData) ?? "";
    }
}
