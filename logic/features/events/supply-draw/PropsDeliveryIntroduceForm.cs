namespace Tavoro.Hotfix;

/// <summary>Tells how the supply draw works.</summary>
public sealed class PropsDeliveryIntroduceForm(Node root) : UIBaseForm
{
    const int HelpRow = 12;

    readonly Text text = root.Find<Text>("ContentNode/Scroll View/Viewport/Content/Text_Content");

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (HotfixGameEntry.DataTable.Find<GMHelpInfo>(HelpRow) is { } row) text.Value = row.Desc.Replace("\\n", "\n");
        else GMDebug.Log("HelpInfo表没有找到对应描述");
    }
}
