namespace Tavoro.Hotfix;

/// <summary>The membership: the privileges of every grade, and the members' shop. A link names the page to show.</summary>
public sealed class VIPForm(Node root) : UIBaseForm
{
    readonly Nav mNav = new(root.Find("CommonBg/Bg/BottomNav"));
    readonly Dictionary<EnumSystemId, ActivityBase> mDict = new()
    {
        [EnumSystemId.VIPSystem1] = new VipPrivilegeForm(root.Find("VIPInfoNode")),
        [EnumSystemId.VIPSystem2] = new VIPMallForm(root.Find("GiftNode")),
    };

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        mNav.SetData(OnClickNav, VipDao.Instance.GetVipItemList().Select(tab => new NavData(tab.mSystemId, (int)tab.mSystemId)));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(Constant.Notification.EventId_VIPGoMallForm, () => UiManager.Instance.GoToMall(UIFormId.VIPForm));
        var asked = Link.PageOf(userData, EnumSystemId.VIPSystem1);
        mNav.OnClick(mDict.ContainsKey(asked) ? asked : EnumSystemId.VIPSystem1);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        foreach (var page in mDict.Values) page.CloseForm();
    }

    void OnClickNav(EnumSystemId systemId)
    {
        foreach (var (id, page) in mDict) page.Show(id == systemId, systemId);
    }
}
