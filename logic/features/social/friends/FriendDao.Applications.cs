/*
 * Handles applications in both directions and shows the player's choice before the server answers.
 * The request methods pick entries still in their Default status, mark them in Record and send
 * their ids. The handlers set up by ListenForApplications later replace the lists or undo the
 * marks. For that, unconfirmed remembers the marked recommendations, while decisions can put off
 * an arriving application list.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// How friendships begin: the applications that the player has had, and those that the player makes.
public sealed partial class FriendDao
{
    /// <summary>The recommendations that show as applied to before the server has said so.</summary>
    readonly List<RecommendData> unconfirmed = [];

    public int ApplyCount => Record.mApplyDatas.Count;

    public int RecommendCount => Record.mRecommendDatas.Count;

    /// <summary>
    /// A lazy query that tests the status when it is enumerated. Answered entries drop out, so
    /// pressing a button twice finds no ids and SendIds sends nothing.
    /// </summary>
    IEnumerable<ApplyData> Undecided => Record.mApplyDatas.Where(apply => apply.mStatus == EnumFriendApplyStatus.Default);

    IEnumerable<RecommendData> Unasked => Record.mRecommendDatas.Where(player => player.mStatus == EnumFriendRecommendStatus.Default);

    /// <summary>
    /// Null for an index outside the list, negative ones included.
    /// </summary>
    public ApplyData? GetApplyByIndex(int index) => Record.mApplyDatas.ElementAtOrDefault(index);

    public RecommendData? GetRecommendByIndex(int index) => Record.mRecommendDatas.ElementAtOrDefault(index);

    /// <summary>Asks for the applications that wait.</summary>
    public void ReqApplyList() => Query(Command_FriendApplyList);

    /// <summary>Asks for other recommendations.</summary>
    public void ReqRecommendList() => Query(Command_FriendRecommendList);

    /// <summary>Applies to the player with this id or name.</summary>
    public void ReqAddFriend(string roleIdOrName)
    {
        if (roleIdOrName == "") return;

        Send(Command_FriendAddFriend, new NetArray<string>([roleIdOrName]));
    }

    /// <inheritdoc cref="ReqAddFriend(string)"/>
    public void ReqAddFriend(long roleId)
    {
        // Marks the player only if recommended and not yet asked; the application is sent in
        // either case.
        MarkApplied(Unasked.Where(player => player.mRoleId == roleId));
        ReqAddFriend($"{roleId}");
    }

    /// <summary>Applies to everybody who is recommended.</summary>
    public void ReqAddFriends() => SendIds(Command_FriendAddFriend, MarkApplied(Unasked));

    /// <summary>Accepts an application, if there is room.</summary>
    public void ReqAgreeFriend(long roleId) => Agree(Undecided.Where(apply => apply.mRoleId == roleId));

    /// <summary>Accepts as many applications as there is room for.</summary>
    public void ReqAgreeFriends() => Agree(Undecided);

    public void ReqRefuseFriend(long roleId) => Refuse(Undecided.Where(apply => apply.mRoleId == roleId));

    public void ReqRefuseFriends() => Refuse(Undecided);

    static List<long> Decide(IEnumerable<ApplyData> applications, EnumFriendApplyStatus decision)
    {
        // The list is fixed before any status changes. Running the query again after the marking
        // would no longer find these entries, and no ids would be sent.
        var decided = applications.ToList();
        decided.ForEach(apply => apply.mStatus = decision);
        return decided.ConvertAll(apply => apply.mRoleId);
    }

    void Agree(IEnumerable<ApplyData> applications)
    {
        // Below 1 rather than equal to 0, as the difference turns negative if the friends
        // outnumber the maximum.
        if (LeftFriendCount < 1)
        {
            UiManager.Instance.ShowTips("好友已满");
            return;
        }

        // With 3 places left and 5 applications open, the first 3 in list order are accepted and
        // the other 2 stay open.
        SendIds(Command_FriendAgreeFriend, Decide(applications.Take(LeftFriendCount), EnumFriendApplyStatus.Enter));
    }

    void Refuse(IEnumerable<ApplyData> applications) =>
        SendIds(Command_FriendRefuseFriend, Decide(applications, EnumFriendApplyStatus.Cancel));

    /// <summary>
    /// Marks the players as applied to and remembers them, so that a refusal can set them back;
    /// returns their ids for sending.
    /// </summary>
    List<long> MarkApplied(IEnumerable<RecommendData> players)
    {
        var asked = players.ToList();
        asked.ForEach(player => player.mStatus = EnumFriendRecommendStatus.Enter);
        unconfirmed.AddRange(asked);
        return asked.ConvertAll(player => player.mRoleId);
    }

    void ListenForApplications()
    {
        On<GMFriendData>(Command_FriendApplyList, lists =>
        {
            // While the list is put off, the record keeps the answers that the player already
            // sees.
            if (decisions.PutOff()) return;

            Record.mApplyDatas = lists.mApplyDatas;
            Push(EventId_Friend, FriendUpdateApply);
        });
        On<GMFriendData>(Command_FriendRecommendList, lists => ShowRecommended(lists.mRecommendDatas));
        On<NetArray<int>>(Command_FriendAddFriend, asked =>
        {
            UiManager.Instance.ShowTips("好友申请已发出");
            Push(EventId_Friend, FriendAddFriend, asked);
        });
        OnError(Command_FriendAddFriend, () =>
        {
            // The refusal is not matched to one player: the marks remembered since the last
            // recommendation list all go back.
            unconfirmed.ForEach(player => player.mStatus = EnumFriendRecommendStatus.Default);
            // Passing the present list keeps it and uses the shared path to empty unconfirmed and
            // tell the page.
            ShowRecommended(Record.mRecommendDatas);
        });
        // Decide keeps no earlier statuses, so a refused acceptance is undone by asking for the
        // list again.
        OnError(Command_FriendAgreeFriend, ReqApplyList);
    }

    void ShowRecommended(List<RecommendData> players)
    {
        Record.mRecommendDatas = players;
        unconfirmed.Clear();
        Push(EventId_Friend, FriendUpdateRecommend);
    }
}
