namespace Tavoro.Hotfix;

/// <summary>A note over the board whose button leaves both, back to the climb.</summary>
public class RankToStrongerForm : UIBaseForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        CloseOnClick("Main/BtnGo");
        Node.Find<Button>("Main/BtnGo").Clicked += () => UiManager.Instance.CloseFormIfOpen(UIFormId.RankForm);
    }
}
