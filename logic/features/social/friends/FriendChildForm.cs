using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the friends; in its second mode they are ticked for deletion.</summary>
sealed class FriendChildForm : ChildForm
{
    readonly ItemList<FriendData> slFriend;

    public FriendChildForm(Node node) : base(node, EnumSystemId.FriendList, (int)EnumSystemId.FriendList) =>
        slFriend = new(node.Find("List"), row => new FriendItem(row, this));

    public bool IsDeleting { get; private set; }

    static FriendDao Friends => FriendDao.Instance;

    public override void OpenForm()
    {
        base.OpenForm();
        Friends.ReqFriendList();
        SetDeleting(false);
    }

    protected override void Init()
    {
        Node.OnClick("ButtonRoot/Del", OnClickDel);
        Node.OnClick("ButtonRoot/Cancel", () => SetDeleting(false));
        Node.OnClick("ButtonRoot/OneKeyGive", () =>
        {
            Friends.ReqGivePowers();
            Draw();
        });
        Node.OnClick("ButtonRoot/Enter", () =>
        {
            Friends.ReqDelFriend(Friends.DelFriendRoleIds);
            SetDeleting(false);
        });
    }

    protected override void AddEvent()
    {
        Events.On(EventId_Friend, Draw);
        Events.On(EventId_PrivateChat, slFriend.Refresh);
    }

    void OnClickDel()
    {
        if (Friends.FriendCount > 0) SetDeleting(true);
        else UiManager.Instance.ShowTipsForm(null, "没有好友", isShowCancel: false);
    }

    void SetDeleting(bool isDeleting)
    {
        IsDeleting = isDeleting;
        Friends.DelFriendRoleIds.Clear();
        Draw();
    }

    void Draw()
    {
        slFriend.Show(Friends.Record.mFriendDatas);
        Node.SetActive("Null", Friends.FriendCount == 0);
        Node.SetActive("ButtonRoot", Friends.FriendCount > 0);
        Node.SetActive("ButtonRoot/Del", !IsDeleting);
        Node.SetActive("ButtonRoot/OneKeyGive", !IsDeleting);
        Node.SetActive("ButtonRoot/Cancel", IsDeleting);
        Node.SetActive("ButtonRoot/Enter", IsDeleting);
    }
}

/// <summary>A friend: when last seen, the way to the talk, and the gift to take or to give.</summary>
sealed class FriendItem : FriendRow<FriendData>
{
    readonly FriendChildForm page;
    readonly Toggle tgClick;

    public FriendItem(Node node, FriendChildForm page) : base(node)
    {
        this.page = page;
        tgClick = node.OnToggle("Select", Tick);
        OnClick("PrivateChat", roleId => UiManager.Instance.ShowForm(UIFormId.PrivateChat, roleId));
        OnClick("GetPower", Friends.ReqGetPower);
        OnClick("GivePower", Friends.ReqGivePower);
    }

    protected override void UpdateButton()
    {
        var (isOnline, isPlain) = (Data.mOutlineTime <= 0, !page.IsDeleting);
        var seen = isOnline ? "<color=#20ab0b>在线</color>" : $"<color=#7f8b8f>{TimeUtils.TimeSpans(Data.mOutlineTime)}</color>";
        Node.SetText("OnlineTime", seen);
        Node.SetActive("PrivateChat", isPlain);
        Node.SetActive("PrivateChat/RedDot", PrivateChatDao.Instance.GetMsgCount(Data.mRoleId) > 0);
        Node.SetActive("GetPower", isPlain && Data.mGetPower && Friends.LeftGetPowerCount > 0);
        Node.SetActive("GivePower", isPlain && !Data.mGetPower && Data.mGivePower);
        tgClick.Node.Active = page.IsDeleting;
        tgClick.SetQuietly(Friends.DelFriendRoleIds.Contains(Data.mRoleId));
    }

    void Tick(bool isOn)
    {
        if (isOn) Friends.DelFriendRoleIds.Add(Data.mRoleId);
        else Friends.DelFriendRoleIds.Remove(Data.mRoleId);
    }
}
