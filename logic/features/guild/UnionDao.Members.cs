using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The members, their positions, and who wants to become one.
public sealed partial class UnionDao
{
    /// <summary>The members in the server's order; none outside a guild.</summary>
    public IReadOnlyList<UnionMembersData> MembersDataList => Record.mUnionMemberList ?? [];

    /// <summary>The applications that wait; none for a player who may not answer them.</summary>
    public List<UnionApplicationList> UnionApplicationList { get; private set; } = [];

    public int VicePresidentNum => MembersDataList.Count(member => member.mMemberPos == UnionPosition.VicePresident);

    /// <summary>Whether the member list offers appointments in place of expulsions.</summary>
    public bool ChangePos { get; set; }

    /// <summary>How long somebody has been offline, in the largest whole unit.</summary>
    public static string AbsenceText(string offlineSince) => offlineSince == UnionMembersData.Online
        ? "在线"
        : (GMTimeUtils.CurrentNetTime - GMTimeUtils.GetConvertIntDateTime(offlineSince)) switch
        {
            { Days: >= 1 } span => $"{span.Days}天",
            { Hours: >= 1 } span => $"{span.Hours}小时",
            { Minutes: >= 1 } span => $"{span.Minutes}分钟",
            var span => $"{Math.Max(span.Seconds, 0)}秒",
        };

    public string GetUnionMemberName(int id) => MembersDataList[id].mUnionMembersName;

    public int GetMemberContribution(int id) => MembersDataList[id].mMemberContribution;

    public string? GetMemberIcon(int id) => ParamDao.Instance.GetRoleHead(MembersDataList[id].mMemberIconId);

    /// <summary>The name of the position of the member at an index.</summary>
    public string GetUnionMemberPos(int id) => MembersDataList[id].mMemberPos switch
    {
        UnionPosition.President => "会长",
        UnionPosition.VicePresident => "副会长",
        UnionPosition.Member => "会员",
        _ => "",
    };

    /// <summary>The absence of the member at an index, in its colour. The player is always online.</summary>
    public string GetUnionMemberOnlineTime(int id) =>
        MembersDataList[id] is { mOutlineTime: not UnionMembersData.Online } away && away.mMemberId != UserDao.Instance.UserData.mRoleId
            ? $"<color=#7F8B8F>{AbsenceText(away.mOutlineTime)}</color>"
            : $"<color=#20AB0B>{AbsenceText(UnionMembersData.Online)}</color>";

    /// <summary>Asks for the applications.</summary>
    public void RebackAcceptList() => Query(Command_UnionApplicationData);

    public void ApproveInUnion(long roleId) => Send(Command_UnionApprove, new BackRoleId(roleId));

    /// <summary>Refuses all applications.</summary>
    public void ClearAppect() => Send(Command_UnionClearAppect);

    public void KickOutUnion(long roleId) => Send(Command_KickUnion, new BackMemberId(roleId));

    public void ChangeMemberPos(long memberId, UnionPosition position) =>
        Send(Command_UninoChangePos, new BackMemberPos(memberId, position));

    void ListenForMembers()
    {
        On<BackAppList>(Command_UnionApplicationData, reply =>
        {
            UnionApplicationList = reply.mUnionApplicationList;
            Push(EventId_UnionApplicationData, "", reply);
        });
        On(Command_KickUnion, () =>
        {
            Push(EventId_KickUnion);
            ListChatContent = [];
        });
        OnError(Command_UnionApprove, RebackAcceptList);
    }
}
