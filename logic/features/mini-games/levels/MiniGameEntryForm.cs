/*
 * Shows a level's title and, on a click, opens the present game's form with that level, provided
 * that the program version allows it and the level has a row.
 */
namespace Tavoro.Hotfix;

/// <summary>The way into the next level of the level game, or into the level that it is told.</summary>
public sealed class MiniGameEntryForm : UIBaseForm
{
    int levelId;

    static MiniGameDao Dao => MiniGameDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("EnterButton", Enter);
        CloseOnClick("ExitButton");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Read as a nullable int, so that level 0 can be asked for by name and only missing data
        // falls back to the next level.
        levelId = Link.DataOf<int?>(userData) ?? Dao.Level;
        Node.SetText("Level", PullStickForm.TitleOf(levelId));
        GMDebug.Log($"小游戏入口:{Dao.GameId}_{levelId}");
    }

    void Enter()
    {
        if (ProgramVersion.Allows(Constant.CodeVersion.MiniGame))
        {
            // Dao.Level rises with each paid claim, so after the last level it names a row that
            // does not exist.
            if (Dao.GetInfo(Dao.GameId, levelId) != null) UiManager.Instance.ShowForm((UIFormId)Dao.GameId, levelId);
            else UiManager.Instance.ShowTipsForm(null, "关卡尚未开放,敬请期待", isShowCancel: false);
        }
        CloseBehind((UIFormId)Dao.GameId);
    }
}
