namespace Tavoro.Hotfix;

/// <summary>Names those whose pictures, sounds and libraries the game uses, and their licences. The text is in the layout.</summary>
public sealed class CreditsForm : UIBaseForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }
}
