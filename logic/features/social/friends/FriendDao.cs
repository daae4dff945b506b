using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's friends and their gifts. What the player does shows at once; a refusal takes it back.</summary>
public sealed partial class FriendDao : SectionDao<FriendDao, GMFriendData>
{
    readonly UnansweredDeeds gifts = new(() => Instance.ReqFriendList(), Command_FriendGetPower, Command_FriendGivePower);
    readonly UnansweredDeeds decisions = new(() => Instance.ReqApplyList(), Command_FriendAgreeFriend, Command_FriendRefuseFriend);

    /// <summary>The friends that are ticked for deletion.</summary>
    public HashSet<long> DelFriendRoleIds { get; } = [];

    public int FriendCount => Record.mFriendDatas.Count;

    public int MaxFriendCount => ParamDao.Instance.MaxFriendCount;

    public int LeftFriendCount => MaxFriendCount - FriendCount;

    /// <summary>The gifts taken today.</summary>
    public int UseGetPowerCount => Record.mGetPowerCount;

    public int MaxGetPowerCount => ParamDao.Instance.FriendGetPowerCount;

    public int LeftGetPowerCount => MaxGetPowerCount - UseGetPowerCount;

    public override void InitData()
    {
        On<GMFriendData>(Command_FriendList, RecFriendList);
        On<NetIntValue>(Command_FriendGetPower, takenToday => CountTakes(Math.Max(UseGetPowerCount, takenToday.Value)));
        OnError(Command_FriendGetPower, () =>
        {
            CountTakes(Math.Max(UseGetPowerCount - 1, 0));
            ReqFriendList();
        });
        On(Command_FriendGivePower, () => PushTaskEvent(TaskEvent.StaminaGiven, 1));
        OnError(Command_FriendGivePower, ReqFriendList);
        ListenForApplications();
    }

    public override void RstData()
    {
        base.RstData();
        DelFriendRoleIds.Clear();
        unconfirmed.Clear();
        gifts.Clear();
        decisions.Clear();
    }

    public FriendData? GetFriendByIndex(int index) => Record.mFriendDatas.ElementAtOrDefault(index);

    public FriendData? GetFriendByRoleId(long roleId) => Record.mFriendDatas.Find(friend => friend.mRoleId == roleId);

    public List<long> GetFriendRoleIds() => [.. Record.mFriendDatas.Select(friend => friend.mRoleId).Where(roleId => roleId > 0)];

    /// <summary>Asks for the friends as they are now.</summary>
    public void ReqFriendList() => Query(Command_FriendList);

    /// <summary>Ends friendships; the list changes when the server sends it anew.</summary>
    public void ReqDelFriend(IEnumerable<long> roleIds) => SendIds(Command_FriendDelFriend, [.. roleIds]);

    /// <summary>Takes the stamina that a friend has given.</summary>
    public void ReqGetPower(long roleId)
    {
        if (roleId <= 0) return;

        GetFriendByRoleId(roleId)?.mGetPower = false;
        CountTakes(UseGetPowerCount + 1);
        SendIds(Command_FriendGetPower, [roleId]);
    }

    /// <summary>Gives a friend stamina, which costs nothing.</summary>
    public void ReqGivePower(long roleId) => Give(Record.mFriendDatas.FindAll(friend => friend.mRoleId == roleId));

    /// <summary>Gives stamina to every friend who has had none today.</summary>
    public void ReqGivePowers() => Give(Record.mFriendDatas.FindAll(friend => friend.mGivePower));

    void Give(List<FriendData> friends)
    {
        friends.ForEach(friend => friend.mGivePower = false);
        SendIds(Command_FriendGivePower, friends.ConvertAll(friend => friend.mRoleId));
    }

    void SendIds(string command, List<long> roleIds)
    {
        if (roleIds.Count > 0) Send(command, new NetArray<long>(roleIds));
    }

    void RecFriendList(GMFriendData lists)
    {
        if (gifts.PutOff()) return;

        CountNewFriends(lists.mFriendDatas);
        Record.mFriendDatas =
        [
            .. from friend in lists.mFriendDatas
               orderby friend.mOutlineTime != 0, friend.mOutlineTime descending, friend.mRoleId
               select friend,
        ];
        Record.mGetPowerCount = lists.mGetPowerCount;
        DelFriendRoleIds.IntersectWith(GetFriendRoleIds());
        Push(EventId_Friend, FriendUpdateFriend);
    }

    // A friendship counts for both sides, whoever has asked for it.
    void CountNewFriends(IEnumerable<FriendData> friends)
    {
        var made = friends.Select(friend => friend.mRoleId).Except(GetFriendRoleIds()).Count();
        if (made > 0) PushTaskEvent(TaskEvent.FriendsMade, made);
    }

    void CountTakes(int takenToday)
    {
        Record.mGetPowerCount = takenToday;
        Push(EventId_Friend, FriendUpdatePower);
    }
}
