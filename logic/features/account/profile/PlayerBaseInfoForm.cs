/*
 * Draws the profile page from the HeroInfo it is given and keeps it current while it shows. Update
 * redraws everything through the Show methods; event handlers write changes into that same object
 * and then redraw a part or the whole. PlayerInfoForm hands the same HeroInfo to the statistics
 * page, so what is written here is seen there too. Data.mIsSelf, which SocialDao sets before it
 * opens the form, decides which buttons appear, which events count and how the pet is looked up.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The first page of a profile: who it is, hero and pet, five figures; for the own role the ways to change them.</summary>
sealed class PlayerBaseInfoForm : ItemRender<HeroInfo>
{
    /// <summary>From the id of a pet's row to that of its model.</summary>
    const int ToModelId = -10000;

    /// <summary>
    /// The head's picture is absent here because it must stay visible for other players; only its
    /// click is turned off, through headButton.
    /// </summary>
    static readonly string[] OnlyForOwnRole =
        ["Show/BtnSuit", "Show/BtnPet", "Details/NodeInfo/Button", "Details/NodeInfo/ImgIcon/ImgChangeIcon"];

    readonly Node guild, friend;
    readonly Button headButton;
    readonly UIHero mHero;
    readonly Organism mOrganismPet;

    public PlayerBaseInfoForm(Node node) : base(node)
    {
        (guild, friend) = (node.Find("Details/NodeUnion"), node.Find("Show/NodeFriend"));
        (mHero, mOrganismPet) = (new(node.Find("Show/Hero")), new(node.Find("Show/OrganismPet")));
        headButton = node.OnClick("Details/NodeInfo/ImgIcon", () => UI.ShowForm(UIFormId.PlayerHeadForm));
        node.OnClick("Details/NodeInfo/Button", () => UI.ShowForm(UIFormId.PlayerRenameForm));
        node.OnClick("Show/BtnSuit", () => UI.OnGotoForm(UIFormId.EquipSetForm));
        node.OnClick("Show/BtnPet", () => UI.OnGotoForm(UIFormId.PetForm));
        guild.OnClick("Button", () => UI.OnGotoForm(UIFormId.UnionInfoForm));
        friend.OnClick("BtnAddFriend", () => FriendDao.Instance.ReqAddFriend(Data.mRoleId));
    }

    static UiManager UI => UiManager.Instance;

    static ITableSource Tables => HotfixGameEntry.DataTable;

    /// <summary>How long ago a player was last there.</summary>
    public static string LastLoginText(TimeSpan ago) => ago.TotalHours switch
    {
        < 1 => "1小时内登陆",
        <= TimeSpan.HoursPerDay => $"{ago.TotalHours:f0}小时前登陆",
        _ => $"{ago.TotalDays:f0}天前登陆",
    };

    public override void Update()
    {
        foreach (var path in OnlyForOwnRole) Node.SetActive(path, Data.mIsSelf);
        headButton.Enabled = Data.mIsSelf;
        ShowIdentity();
        ShowGuild();
        ShowFigures();
        ShowFriendship();
        ShowModels();
    }

    protected override void OnEnable()
    {
        foreach (var eventId in (int[])[UserData, ChangeAvatarData, EventId_HeroRename, EventId_HeroPartChange])
            Events.On(eventId, FollowOwnRole);
        Events.On(EventId_ChangePet, ChangeBattlePet, FollowOwnRole);
        // FollowOwnRole copies no guild fields, so joining or leaving a guild goes through
        // ShowPlayerInfoForm instead.
        Events.On(EventId_JoinUnion, AskAgain);
        Events.On(EventId_LeaveUnion, AskAgain);
        Events.On<NetArray<int>>(EventId_Friend, FriendAddFriend, FollowApplication);
    }

    // It may be that to a player whose profile was open before this one.
    void FollowApplication(NetArray<int> asked)
    {
        // The event carries int ids while mRoleId is a long: a plain cast could wrap a large id
        // round to another player's, whereas saturating turns 3000000000 into 2147483647.
        if (!asked.Items.Contains(int.CreateSaturating(Data.mRoleId))) return;

        Data.mIsFriend = HeroInfo.Applied;
        ShowFriendship();
    }

    void AskAgain()
    {
        if (Data.mIsSelf) UI.ShowPlayerInfoForm();
    }

    /// <summary>
    /// Writes the player's current name, looks and pet into Data before redrawing. Without the
    /// mIsSelf test they would overwrite the profile of another player that happens to be open.
    /// </summary>
    void FollowOwnRole()
    {
        if (!Data.mIsSelf) return;

        var own = UserDao.Instance.UserData;
        Data.mRoleName = own.mRoleName;
        Data.mIconID = own.mIconID;
        Data.mFrame = own.mFrame;
        Data.mMedal = own.mMedal;
        Data.mRoleAniPartData = own.mRoleAniPartData;
        Data.mBattlePetId = PetDao.Instance.Record.mBattlePetId;
        Update();
    }

    void ShowIdentity()
    {
        Node.SetText("Details/NodeInfo/TextName", RichText.Escape(Data.mRoleName));
        ShowOrHide("Details/NodeInfo/ImgIcon", UserDao.Instance.GetPlayerHeadInfo(Data.mIconID)?.Icon);
        ShowOrHide("Details/NodeInfo/ImgIcon/FrameBg", Tables.Find<GMFrameInfo>(Data.mFrame)?.Resource);
        // The badge's picture comes from GMBadgeInfo but its name from GMVipSystemInfo, both by
        // mMedal; a missing row hides the picture or leaves the name empty.
        ShowOrHide("Show/BadgeImg/Badges", Tables.Find<GMBadgeInfo>(Data.mMedal)?.Resource);
        Node.SetText("Show/BadgeImg/BadgesName", Tables.Find<GMVipSystemInfo>(Data.mMedal)?.VipName ?? "");
        Node.SetActive("Show/BadgeImg", Data.mMedal != 0);
    }

    void ShowGuild()
    {
        var isMember = Data.mGuildIconId > 0;
        guild.Active = !Tool.IsReviewAreaId;
        guild.SetActive("Button", isMember && Data.mIsSelf);
        guild.SetText("Line/TextName", isMember ? RichText.Escape(Data.mGuildName ?? "") : "未加入公会");
        ShowOrHide("Details/NodeUnion/Line/ImgIcon", isMember ? $"Common_Other/Totem_{Data.mGuildIconId}" : null);
    }

    void ShowFigures()
    {
        // Beyond a day the text counts rounded days: 40 hours are 1.67 days and read as 2天前登陆,
        // while exactly 24 hours still read as hours.
        var lastLogin = LastLoginText(TimeSpan.FromMilliseconds(GMTimeUtils.CurrentTimeMillis() - Data.mLastLoginTime));
        // The order is that of the nodes Image1 to Image5, so a figure moved here lands on another
        // line.
        object[] figures = [Data.mMaxMapLevel, Data.mGodEquipNum, lastLogin, Data.mContest, Data.mContestRanking];
        foreach (var (line, figure) in figures.Index())
            Node.SetText($"Info/Scroll View/Viewport/Content/Image{line + 1}/Number", $"{figure}");
    }

    void ShowFriendship()
    {
        friend.Active = !Data.mIsSelf && Data.mIsFriend != HeroInfo.Friend && !Tool.IsReviewAreaId;
        friend.SetActive("BtnAddFriend", Data.mIsFriend == HeroInfo.Stranger);
        friend.SetActive("TextApply", Data.mIsFriend == HeroInfo.Applied);
    }

    void ShowModels()
    {
        mHero.Node.Active = Data.mRoleAniPartData != null;
        mOrganismPet.Node.Active = Data.mBattlePetId > 0;
        if (mHero.Node.Active) mHero.SetData(Data.mRoleAniPartData, isFront: true);
        if (!mOrganismPet.Node.Active) return;

        var pets = PetDao.Instance;
        // RaceToId turns mBattlePetId into the id of a row, for another player with the rank from
        // the profile. ToModelId then takes off 10000, so row 30012 gives model 20012.
        var petId = Data.mIsSelf ? pets.RaceToId(Data.mBattlePetId) : pets.RaceToId(Data.mBattlePetId, Data.mBattlePetRank);
        mOrganismPet.SetData(petId + ToModelId, isFront: true);
    }

    /// <summary>
    /// A null sprite hides the node, so a picture from the profile shown before does not linger.
    /// </summary>
    void ShowOrHide(string path, string? sprite)
    {
        Node.SetActive(path, sprite != null);
        if (sprite != null) Node.SetImage(path, sprite);
    }
}
