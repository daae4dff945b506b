/*
 * Draws a friend's row in one of two modes, which the owning page decides through IsDeleting:
 * plain, with the chat and gift buttons, or deleting, with the tick box. FriendRow.Update draws
 * the head and then calls UpdateButton, which works out each button from Data, the page and
 * FriendDao. A tick is stored at once in DelFriendRoleIds on that dao, not in the row.
 */
namespace Tavoro.Hotfix;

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
        // At most one of the two gift buttons shows: a waiting gift hides the give button, even
        // when LeftGetPowerCount is 0 and it cannot be taken.
        Node.SetActive("GetPower", isPlain && Data.mGetPower && Friends.LeftGetPowerCount > 0);
        Node.SetActive("GivePower", isPlain && !Data.mGetPower && Data.mGivePower);
        tgClick.Node.Active = page.IsDeleting;
        // The box is set from DelFriendRoleIds, the record of the choice, so it follows whichever
        // friend the row now shows.
        tgClick.SetQuietly(Friends.DelFriendRoleIds.Contains(Data.mRoleId));
    }

    void Tick(bool isOn)
    {
        if (isOn) Friends.DelFriendRoleIds.Add(Data.mRoleId);
        else Friends.DelFriendRoleIds.Remove(Data.mRoleId);
    }
}
