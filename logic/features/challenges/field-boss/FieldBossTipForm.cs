namespace Tavoro.Hotfix;

/// <summary>A fixed hint about the field boss.</summary>
public sealed class FieldBossTipForm : UIBaseForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }
}
