/*
 * Offers two ways on from a lost level: both close this form and call the open game, to rebuild
 * the level or to leave it.
 */
namespace Tavoro.Hotfix;

/// <summary>A level is lost: try again, or leave.</summary>
public sealed class MiniGameReviveForm : UIBaseForm
{
    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Content/Revive", Revive);
        Node.OnClick("Content/Exit", Exit);
    }

    void Revive()
    {
        GMDebug.Log("小游戏复活成功");
        MiniGameMainForm.MiniGameInstance?.Revive();
        CloseQuietly();
    }

    void Exit()
    {
        CloseQuietly();
        MiniGameMainForm.MiniGameInstance?.GiveUp();
    }
}
