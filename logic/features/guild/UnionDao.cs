using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's guild. The store never changes the record: every command is followed by a new one from the server.</summary>
public sealed partial class UnionDao : SectionDao<UnionDao, UnionData>
{
    /// <summary>A refusal of one of these means that the record is behind the times, or that a form has shown success early.</summary>
    static readonly string[] RefreshedOnRefusal =
    [
        Command_LeaveUnion, Command_KickUnion, Command_UnionDonate, Command_UnionBuyProp, Command_UninoChangePos,
        Command_UninoChallengeBoss, Command_ChangeUnionStatus,
    ];

    public UnionData mUnionData => Record;

    public bool IsInUnion => Record.mUnionId != UnionData.NoGuild;

    /// <summary>The guild's chat as it was last asked for, oldest first.</summary>
    public List<ChatItemData> ListChatContent { get; private set; } = [];

    public override void InitData()
    {
        index = HaveTempPropertySystemType.UnionAlatr;
        On<UnionData>(Command_UnionData, RecUnionData);
        On<BackSvalue>(Command_UnionRandomName, name => Push(EventId_RamdomUnionName, "", name));
        On<BackIntValue>(Command_UnionDataAdd, RecBulidUnion);
        On<BackIntValue>(Command_JoinUnion, RecJoinUnion);
        On<BackIntValue>(Command_LeaveUnion, RecLeaveUnion);
        On<ListUnionChatData>(Command_UninoChatList, RecChatList);
        On<ChatItemData>(Command_UninoBackChat, line => Push(EventId_UnionBackChat, "", line));
        On(Command_UninoAddActivity, () => Push(EventId_AddActivity));
        On<BackIntValue>(Command_UninoChallengeBoss, RecChallengeBoss);
        On<BackIntValue>(Command_ChangeUnionStatus, reply => Push(EventId_ChangeUnionStatus, "", reply));
        OnError(Command_UninoChat, refusal =>
        {
            if (refusal.Request is SendChat { mChat: { } words }) Push(EventId_UnionChatRefused, "", words);
        });
        foreach (var command in RefreshedOnRefusal) OnError(command, UnionAllData);
        ListenForMembers();
        ListenForAltar();
    }

    public override void InitData(UnionData? section)
    {
        base.InitData(section);
        hasAltarUnit = IsInUnion;
        ResetOnlineTime();
        UnionAllData();
        RebackAcceptList();
        CalAltarAtkSpeed();
    }

    public override void RstData()
    {
        base.RstData();
        ListChatContent = [];
        UnionApplicationList = [];
        FightDamage = 0;
        ChangePos = false;
    }

    /// <summary>When the server's clock next begins an hour or a day, both in milliseconds.</summary>
    public static long NextTurn(long period)
    {
        var now = GMTimeUtils.CurrentTimeMillis();
        return now + period - (long)GMTimeUtils.MillisToDateTime(now).TimeOfDay.TotalMilliseconds % period;
    }

    public long GetUnionId() => Record.mUnionId;

    public string GetUnionName() => Record.mUnionName ?? "";

    public string GetUnionDeclaration() => Record.mUnionDeclaration ?? "";

    public int GetUnionManNum() => Record.mUnionManNum;

    public int GetUnionLevel() => Record.mUnionAltarLevel;

    /// <summary>Whether the player has applied to a guild, or has left it today.</summary>
    public bool IsOnIdList(long unionId) => Record.mUnionIdList?.Contains($"{unionId}") == true;

    /// <summary>Asks for the record.</summary>
    public void UnionAllData() => Query(Command_UnionData);

    /// <summary>Asks for the record behind the end of a count-down, which expires within its last second.</summary>
    public void AskAfterTurn(Scope scope) => Timers.After(scope, 1, UnionAllData, realTime: true);

    /// <summary>Tells the task lists the guild's level.</summary>
    public void ReportLevel() => PushTaskEvent(TaskEvent.AltarLevel, GetUnionLevel());

    /// <summary>Asks for a name that no guild has.</summary>
    public void RandomUnionName() => Query(Command_UnionRandomName);

    public void BulidUnion(UnionData unionData) => Send(Command_UnionDataAdd, new SendUnionData(unionData));

    /// <summary>Joins a free guild or applies to a restricted one; the server refuses when the mode is no longer the one given.</summary>
    public void JoinUnion(List<long> unionListId, List<int> listStatus) =>
        Send(Command_JoinUnion, new SendUnionListId(unionListId, listStatus));

    public void LeaveUnion()
    {
        if (IsUnanswered(Command_LeaveUnion)) return;

        ResetOnlineTime();
        Send(Command_LeaveUnion);
    }

    public void ChangeUnionAnnouncement(string content) =>
        Send(Command_UninoAnnouncement, new BackAnnouncement(content));

    public void ChangeUnionDeclaration(string content) => Send(Command_UnionDeclaration, new BackValue(content));

    /// <summary>Sets the join mode.</summary>
    public void ChangeUnionStatus(int unionStatusId) =>
        Send(Command_ChangeUnionStatus, new BackIntValue(mStatus: unionStatusId));

    public void SendChat(string chatContent) => Send(Command_UninoChat, new SendChat(chatContent));

    /// <summary>Asks for the recent chat.</summary>
    public void BackChatList() => Query(Command_UninoChatList);

    /// <summary>Pays for new offers in the shop.</summary>
    public void RamdomShopId(int type) => Send(Command_UnionShopId, new SendRandomId(type));

    /// <summary>Buys what a slot of the shop shows, if it still offers that.</summary>
    public void BuyShop(int slot, int goods) => Send(Command_UnionBuyProp, new SendPosId(slot, goods));

    static void ResetOnlineTime() => GameEntryBase.Setting.SetInt(Constant.DataKey.UnionOnLineTime, 0);

    void RecUnionData(UnionData record)
    {
        // It comes ahead of the answer to leaving: this is no expulsion.
        if (record.mUnionId == UnionData.NoGuild && IsUnanswered(Command_LeaveUnion)) RecLeaveUnion(new(BackIntValue.Agreed));

        base.InitData(record);
        if (record.mActivity == 0) AddActivity();
        if (!IsInUnion) ListChatContent = [];

        // Being expelled, or accepted while the link was down, comes with nothing but a record.
        ShowAltarUnit(IsInUnion);
        UpdatePro();
        UnionTaskDao.Instance.SendAllTaskData();
        Push(EventId_UnionData, "", record);
    }

    void RecBulidUnion(BackIntValue reply)
    {
        if (reply.mValue == BackIntValue.Founded)
        {
            ShowAltarUnit(true);
            Push(EventId_StatisticsTrack, Bulid_Guild, Statistics());
        }

        Push(EventId_UnionBuild, "", reply);
    }

    void RecJoinUnion(BackIntValue reply)
    {
        if (reply.mUnionId > 0) ShowAltarUnit(true);
        Push(EventId_JoinUnion, "", reply);
    }

    void RecLeaveUnion(BackIntValue reply)
    {
        Push(EventId_LeaveUnion, "", reply);
        if (reply.mValue == BackIntValue.Agreed)
        {
            var figures = Statistics();
            figures["guild_position"] = (int)Record.mUnionPos;
            Push(EventId_StatisticsTrack, Leave_Guild, figures);
            ShowAltarUnit(false);
        }

        ListChatContent = [];
        UpdatePro();
        UnionTaskDao.Instance.Disarm();
    }

    void RecChatList(ListUnionChatData recent)
    {
        ListChatContent = recent.mUnionChatList ?? [];
        Push(EventId_UnionSendChatList, "", recent);
    }

    Dictionary<string, object> Statistics() =>
        new() { ["guild_level"] = GetUnionLevel(), ["guild_id"] = GetUnionId(), ["guild_name"] = GetUnionName() };
}
