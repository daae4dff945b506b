/*
 * Shows three lists behind a tab bar and turns taps into requests to UserDao. The head list reads
 * its mark from mCurHeadId, so a tap only sets chosen and refreshes, and Confirm, run by the close
 * button, sends the request. Frame and badge rows call UserDao directly; it changes its lists and
 * raises ChangeAvatarData, on which ShowOwned redraws both.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The choice of head, frame and badge. The head is changed as the form is left; the others at once.</summary>
public sealed class PlayerHeadForm : UIBaseForm
{
    /// <summary>
    /// OwnedAvatar counts the time left in whole minutes, so rows go stale after one: a limited
    /// frame granted 90 seconds ago has 10080 - 2 minutes left and reads 6 days, 23 hours, 58
    /// minutes.
    /// </summary>
    const float RefreshSeconds = 60;

    /// <summary>
    /// The tab bar is built from these rows too, so First in OnClickNav finds a title for each tab
    /// it offers.
    /// </summary>
    static readonly (EnumSystemId Tab, string List, string Title)[] Pages =
    [
        (EnumSystemId.PlayerHead, "HeadList", "更换头像"),
        (EnumSystemId.PlayerFrame, "FrameList", "更换头像框"),
        (EnumSystemId.PlayerBadge, "BadgeList", "更换徽章"),
    ];

    readonly ItemList<GMPlayerHeadInfo> heads;
    readonly ItemList<OwnedAvatar> frames, badges;
    readonly Nav BtnNav;
    int? chosen;

    public PlayerHeadForm(Node node)
    {
        heads = new(node.Find("HeadList/Scroll View"), cell => new PlayerHeadItem(cell, this)) { callback = Choose };
        frames = new(node.Find("FrameList/Scroll View"), row => new AvatarInfoItem(row, User.ChangeFrame, User.ChangeFrameLock));
        badges = new(node.Find("BadgeList/Scroll View"), row => new AvatarInfoItem(row, User.ChangeBadge, User.ChangeBadgeLock));
        BtnNav = new(node.Find("BottomNav"));
        BtnNav.SetData(OnClickNav, Pages.Select(page => new NavData(page.Tab)));
    }

    /// <summary>The head that is marked: the chosen one, or else the player's own, which the server may just have changed.</summary>
    public int mCurHeadId => chosen ?? User.UserData.mIconID;

    static UserDao User => UserDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.Find<Button>("CommonBg/Bg/Close").Clicked += Confirm;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // A choice from the last opening is dropped before the heads are drawn, or it would still
        // be marked.
        chosen = null;
        Events.On(EventId_HeroRename, heads.Refresh);
        Events.On(ChangeAvatarData, ShowOwned);
        Events.On(AllAvatarData, ShowOwned);
        Timers.Every(Scope, RefreshSeconds, ShowOwned);
        BtnNav.OnClick(EnumSystemId.PlayerHead);
    }

    void OnClickNav(EnumSystemId tab)
    {
        foreach (var page in Pages) Node.SetActive(page.List, page.Tab == tab);
        Node.SetText("CommonBg/Bg/Title/Text", Pages.First(page => page.Tab == tab).Title);
        if (tab == EnumSystemId.PlayerHead) heads.ShowFromTop(User.GetGMPlayerHeadInfos());
        else ShowOwned();
    }

    void ShowOwned()
    {
        frames.Show(User.ListAllFrameData.Select(OwnedAvatar.Of));
        badges.Show(User.ListAllBadgeData.Select(OwnedAvatar.Of));
        Node.SetActive("FrameList/Tip", frames.IsKnownEmpty);
        Node.SetActive("BadgeList/Tip", badges.IsKnownEmpty);
    }

    void Choose(GMPlayerHeadInfo head)
    {
        chosen = head.Id;
        heads.Refresh();
    }

    void Confirm()
    {
        // The empty name leaves the player's name as it is; an unchanged head sends nothing.
        if (mCurHeadId != User.UserData.mIconID) User.HeroRename("", mCurHeadId);
        Close();
    }
}
