namespace Tavoro.Hotfix;

/// <summary>Says why the chosen area is closed. Its data is the notice.</summary>
public sealed class UpdateForm(Node node) : UIBaseForm
{
    readonly Text notice = node.Find<Text>("Content/Main/Content/Scroll View/Viewport/Content/Content");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Content/CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        notice.Value = StringUtils.SpecialCharacters(Link.DataOf<string>(userData) ?? "");
    }
}
