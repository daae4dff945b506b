namespace Tavoro.Hotfix;

/// <summary>Changes the player's name: once for nothing, then for diamonds. It closes when the server has taken the name.</summary>
public sealed class PlayerRenameForm : UIBaseForm
{
    const float LockSeconds = 1;

    readonly InputField mInputName;
    readonly Button mBtnRename, mBtnFreeRename;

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
        Events.On(Constant.Notification.EventId_HeroRename, Close);
        mInputName.Value = User.mRoleName;
        Node.SetImage("ImgHead", ParamDao.Instance.GetRoleHead(User.mIconID));
        mBtnRename.Node.SetText("Num", $"{Price}");
        mBtnRename.Enable();
        mBtnFreeRename.Node.Active = User.mFreeRename;
        mBtnRename.Node.Active = !User.mFreeRename;
    }

    static bool CanPay() => User.mFreeRename || ArticleDao.Instance.ItemIsEnough((int)ArticleType.Diamond, Price, true);

    void OnRename()
    {
        var name = mInputName.Value;
        if (name == "" || name == User.mRoleName) UiManager.Instance.ShowTips("请输入新名字");
        else if (CreateHeroForm.CheckName(mInputName) && CanPay())
        {
            UserDao.Instance.HeroRename(name, iconId: 0);
            mBtnRename.Disable();
            Timers.After(Scope, LockSeconds, mBtnRename.Enable);
        }
    }
}
