/*
 * Lists the recommended players held by FriendDao and hides the refresh button once it has been
 * used today. Draw reads both the list and the day mark. It runs on opening, after a click on
 * either button, and on the FriendUpdateRecommend event, which brings in what arrives later.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page of the recommended players, who can be exchanged for others once a day.</summary>
sealed class FriendRecommendChildForm(Node node) : ChildForm(node, EnumSystemId.FriendRecommend)
{
    readonly ItemList<RecommendData> slFriend = new(node.Find("List"), row => new FriendRecommendItem(row));

    static FriendDao Friends => FriendDao.Instance;

    /// <summary>
    /// The role id is part of the key, so each role has its own daily refresh.
    /// </summary>
    static DayMark Refreshed => new($"FriendRecommendRefreshDate_{UserDao.Instance.UserData.mRoleId}");

    public override void OpenForm()
    {
        base.OpenForm();
        Draw();
    }

    protected override void Init()
    {
        // Draw is added behind OnClickRefresh, so it finds the mark already set and hides the
        // button without waiting for the new list.
        Node.OnClick("ButtonRoot/Refresh", OnClickRefresh).Clicked += Draw;
        Node.OnClick("ButtonRoot/OneKeyEnter", Friends.ReqAddFriends).Clicked += Draw;
    }

    protected override void AddEvent() => Events.On(EventId_Friend, FriendUpdateRecommend, Draw);

    static void OnClickRefresh()
    {
        Refreshed.Set(true);
        Friends.ReqRecommendList();
    }

    void Draw()
    {
        slFriend.Show(Friends.Record.mRecommendDatas);
        Node.SetActive("ButtonRoot/Refresh", !Refreshed.IsToday);
    }
}
