namespace Tavoro.Hotfix;

/// <summary>Fixed words on what pets are.</summary>
public sealed class PetDetailForm : UIBaseForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }
}
