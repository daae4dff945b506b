/*
 * Frames the three friend pages and shows the player's figures with them. OnInit builds the pages
 * and hands them to SetForms, after which OnOpen can choose one. The counts come from FriendDao,
 * and friend events refresh them through UpdateCounts.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Friends, applications and recommendations, below the player's own figures and a box to apply by id or name.</summary>
public sealed class FriendForm(Node node) : ParentForm
{
    readonly Node info = node.Find("Main/Friend/Info"), pages = node.Find("Main/Friend/Page");
    readonly PlayerLabel player = new(node.Find("Main/Friend/Info"));
    readonly InputField ifFriend = node.Find<InputField>("Main/Friend/Info/InputField");

    static FriendDao Friends => FriendDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        info.OnClick("InputField/Add", OnClickAdd);
        // The submitted text is ignored because OnClickAdd reads the field itself.
        ifFriend.Submitted += _ => OnClickAdd();
        SetForms(
            new FriendChildForm(pages.Find("Friend")),
            new FriendApplyChildForm(pages.Find("Apply")),
            new FriendRecommendChildForm(pages.Find("Recommend")));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Friend, UpdateCounts);
        // The reply pushes a private chat event, on which the friends page refreshes its rows.
        PrivateChatDao.Instance.ReqChatInfo();
        // Tries the page named by the user data, then ReopenForm, then the friend list; each is
        // tried only when the one before returned false.
        if (!OpenFormBySystemId(Link.PageOf(userData, EnumSystemId.Unkown)) && !ReopenForm()) OpenFormBySystemId(EnumSystemId.FriendList);

        player.Show(HeroInfo.Of(UserDao.Instance.UserData));
        info.SetText("Bg/Level", $"最大层数：{BattleDao.Instance.mBattleData.mMaxMapLevel}层");
        // Events bring only later changes, so the first figures are drawn here.
        UpdateCounts();
    }

    protected override void OnSetConfig()
    {
        HasCommonBg = true;
        NavType = EnumNavType.Bottom;
        Title = "好友";
    }

    void UpdateCounts()
    {
        info.SetText("Bg/Power", $"领取体力：{Friends.UseGetPowerCount}/{Friends.MaxGetPowerCount}");
        pages.SetText("FriendCount", $"好友数量：{Friends.FriendCount}/{Friends.MaxFriendCount}");
    }

    /// <summary>
    /// Blanks alone become an empty text, on which ReqAddFriend returns without sending. This
    /// overload marks no recommendation, even if the text is the id of one.
    /// </summary>
    void OnClickAdd() => Friends.ReqAddFriend(ifFriend.Value.Trim());
}
