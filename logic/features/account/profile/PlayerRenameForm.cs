/*
 * Checks a new name, sends it through UserDao and waits for the rename event to close.
 * User.mFreeRename decides between the free and the paid button; both lead to OnRename. The field
 * asked remembers the name last requested, so that FollowName can tell its answer from others; a
 * refused name raises no event, and the form stays open.
 */
namespace Tavoro.Hotfix;

/// <summary>Changes the player's name: once for nothing, then for diamonds. It closes when the server has taken the name.</summary>
public sealed class PlayerRenameForm : UIBaseForm
{
    const float LockSeconds = 1;

    readonly InputField mInputName;
    readonly Button mBtnRename, mBtnFreeRename;
    string? asked;

    public PlayerRenameForm(Node node)
    {
        mInputName = node.Find<InputField>("InputName");
        (mBtnRename, mBtnFreeRename) = (node.Find<Button>("BtnRename"), node.Find<Button>("BtnYellow1"));
    }

    static GMUserData User => UserDao.Instance.UserData;

    static int Price => ParamDao.Instance.RenameCost;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("BtnRename", OnRename);
        Node.OnClick("BtnYellow1", OnRename);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        asked = null;
        Events.On(Constant.Notification.EventId_HeroRename, FollowName);
        mInputName.Value = User.mRoleName;
        Node.SetImage("ImgHead", ParamDao.Instance.GetRoleHead(User.mIconID));
        mBtnRename.Node.SetText("Num", $"{Price}");
        // A lock from the last opening must not carry over.
        mBtnRename.Enable();
        ShowButton();
    }

    /// <summary>
    /// A free rename passes before the diamonds are looked at.
    /// </summary>
    static bool CanPay() => User.mFreeRename || ArticleDao.Instance.ItemIsEnough((int)ArticleType.Diamond, Price, true);

    void ShowButton()
    {
        mBtnFreeRename.Node.Active = User.mFreeRename;
        mBtnRename.Node.Active = !User.mFreeRename;
    }

    // It may also answer a choice of head, or a name that was asked for before the form was last closed.
    void FollowName()
    {
        if (User.mRoleName == asked) Close();
        else ShowButton();
    }

    void OnRename()
    {
        var name = mInputName.Value;
        if (name == "" || name == User.mRoleName) UiManager.Instance.ShowTips("请输入新名字");
        else if (CreateHeroForm.CheckName(mInputName) && CanPay())
        {
            // The name is remembered before the request goes out so that the answer can be
            // matched; icon 0 leaves the head alone.
            UserDao.Instance.HeroRename(asked = name, iconId: 0);
            mBtnRename.Disable();
            Timers.After(Scope, LockSeconds, mBtnRename.Enable);
        }
    }
}
