/*
 * Holds one HeroInfo and hands it to whichever of two pages is on top. SocialDao marks the profile
 * as own or not, opens this form with it and then pushes it as an event, so a form that is already
 * open can take it through Follow. Show stores the profile and selects the first tab, which leads
 * to OnClickNav.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The profile of any player, with the statistics behind a second tab. Its data is a <see cref="HeroInfo"/>.</summary>
public sealed class PlayerInfoForm(Node node) : UIBaseForm
{
    readonly PlayerBaseInfoForm mBaseInfo = new(node.Find("ContentNode/NodeInfo1"));
    readonly PlayerDetailsForm mDetailsInfo = new(node.Find("ContentNode/NodeInfo2"));
    readonly Nav mNav = new(node.Find("ContentNode/BottomNav"));
    HeroInfo mHeroInfo = new();
    EnumSystemId mCurPage;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        mNav.SetData(OnClickNav, new NavData(EnumSystemId.PlayerProfile), new NavData(EnumSystemId.PlayerStatistics));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        UserDao.Instance.GetAvatarInfo();
        mNav.Node.Active = !Tool.IsReviewAreaId;
        Events.On<RspHeroData>(EventId_PlayerDetail, RefreshPlayerInfo, reply => Follow(reply.HeroInfo!));
        Show(Link.DataOf<HeroInfo>(userData) ?? new());
    }

    // Another player may have been tapped in a form that lies over this one.
    void Follow(HeroInfo profile)
    {
        if (profile.mRoleId != mHeroInfo.mRoleId) GameEntry.UI.RefocusUIForm(UIForm);
        if (profile != mHeroInfo) Show(profile);
    }

    void Show(HeroInfo profile)
    {
        mHeroInfo = profile;
        // Without this reset, OnClickNav would return early when the first page is already
        // showing, and the new profile would not be drawn.
        mCurPage = EnumSystemId.Unkown;
        mNav.OnClick(EnumSystemId.PlayerProfile);
    }

    void OnClickNav(EnumSystemId page)
    {
        if (page == mCurPage) return;

        mCurPage = page;
        var isBase = page == EnumSystemId.PlayerProfile;
        mBaseInfo.Node.Active = isBase;
        mDetailsInfo.Node.Active = !isBase;
        // Only the page on top gets the data, so statistics are asked for when their tab is
        // opened, not before.
        if (isBase) mBaseInfo.SetData(mHeroInfo);
        else mDetailsInfo.SetData(mHeroInfo);
    }
}
