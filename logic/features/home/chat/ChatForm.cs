/*
 * Spreads each batch of chat lines over one channel per ChatType and the one-line strip, and sends
 * what the player types. OnOpen resets the panel, subscribes, empties the rows and only then calls
 * PullAllData; an InitChat event replaces all the lines, a PushChat event appends to them.
 * ChatIndex, the chosen tab, decides which channel is visible and where a message goes. guildId
 * remembers whose guild lines are on show, so that FollowGuild pulls again only when the guild has
 * really changed.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The chat of the home screen: a strip with the newest line, which opens into a panel with a tab for each channel.</summary>
sealed class ChatForm : HomeDisplay
{
    const int SendLimitParam = 46;
    const float RiseSeconds = 0.25f, LineRise = 30, PanelRise = 70;

    static readonly int[] GuildEvents = [EventId_JoinUnion, EventId_LeaveUnion, EventId_KickUnion, EventId_UnionBuild, EventId_UnionData];

    readonly Node root, ChatSmallNode, ChatBigNode;
    readonly ChatItem SmallChatItem;
    readonly InputField ChatContent;
    readonly string invitation;
    readonly Dictionary<ChatType, ChatChannel> channels = [];
    ChatType ChatIndex;
    /// <summary>
    /// mSendChatTime is in milliseconds and set by each send, guild messages included; guildId is 0
    /// outside a guild.
    /// </summary>
    long mSendChatTime, guildId;

    public ChatForm(Node node)
    {
        (root, ChatSmallNode, ChatBigNode) = (node, node.Find("ChatSmallNode"), node.Find("ChatBigNode"));
        SmallChatItem = new(ChatSmallNode.Find("CathSmallContent/ChatItem"));
        ChatContent = ChatBigNode.Find<InputField>("SendNode/InputField");
        // Read here, before Invite can overwrite the hint with the unlock text.
        invitation = ChatContent.Hint;
        ChatContent.OnLine(OnSendChat);
        ChatSmallNode.OnClick("CathSmallContent/Button", OnOpenChat);
        ChatBigNode.OnClick("ScaleButton", OnCloseChat);
        ChatBigNode.OnClick("SendNode/SendButton", OnSendChat);
        foreach (var type in Enum.GetValues<ChatType>()) channels[type] = BindChannel(type);
    }

    public bool IsOpen => ChatBigNode.ActiveInTree;

    static long GuildId => UnionDao.Instance.IsInUnion ? UnionDao.Instance.mUnionData.mUnionId : 0;

    public override void OnOpen(Subscriptions events)
    {
        root.Active = SystemDao.Instance.SystemIsShow(EnumSystemId.Chat) && !Tool.IsReviewAreaId;
        OnCloseChat();
        Choose(ChatType.All);
        ShowGuildTab();
        events.On<ChatData>(EventId_Chat, UpdateChat, InitChat);
        events.On<ChatData>(EventId_Chat, PushChat, pushed => AddLines(pushed.mChatItemDatas));
        // OnSendChat has already emptied the field by the time a refusal comes, so the refused
        // text is handed back to it.
        events.On<string>(EventId_Chat, ChatRefused, ChatContent.TakeBack);
        events.On(EventId_System, SystemOpen, Invite);
        foreach (var eventId in GuildEvents) events.On(eventId, FollowGuild);
        Clear();
        ChatDao.Instance.PullAllData();
    }

    public override void OnClose() => ChatContent.Value = "";

    static void Rise(Node node, float distance) =>
        Tween.Start(node.Scope, RiseSeconds, part =>
        {
            // The node starts below its place and transparent: with a distance of 70, a part of
            // 0.25 gives a nudge of -52.5 and an alpha of 0.25, and a part of 1 ends at 0 and 1.
            node.Nudge = new(0, (part - 1) * distance);
            node.Alpha = part;
        }).Eased(Ease.OutCubic);

    /// <summary>
    /// The toggle is found by the number of the type but the scroll view by its name, so
    /// renumbering or renaming a ChatType member breaks the lookup in the layout.
    /// </summary>
    ChatChannel BindChannel(ChatType type)
    {
        var tab = ChatBigNode.OnToggle($"SelectButton/{(int)type}", isOn =>
        {
            if (isOn) Choose(type);
        });
        return new(tab, ChatBigNode.Find<ScrollView>($"ScrollView{type}"), ChatBigNode.Find("ItemTemplate/ChatItem"));
    }

    void OnOpenChat()
    {
        ChatBigNode.Active = true;
        ChatSmallNode.Active = false;
        Invite();
        // Must follow the activation above: a channel skips drawing while it is hidden, so this
        // draws the lines that came in while the panel was closed.
        Choose(ChatIndex);
        Rise(ChatBigNode, PanelRise);
    }

    void Invite()
    {
        var unlocks = SystemDao.Instance;
        ChatContent.Hint = unlocks.SystemIsOpen(EnumSystemId.Chat) ? invitation : unlocks.UnlockStr(EnumSystemId.Chat);
    }

    void OnCloseChat()
    {
        ChatBigNode.Active = false;
        ChatSmallNode.Active = true;
        SmallChatItem.Node.Nudge = Vector2.Zero;
        SmallChatItem.Node.Alpha = 1;
    }

    void Choose(ChatType chosen)
    {
        ChatIndex = chosen;
        ChatBigNode.SetActive("SendNode", chosen != ChatType.System);
        foreach (var (type, channel) in channels) channel.Show(type == chosen);
    }

    void ShowGuildTab()
    {
        guildId = GuildId;
        channels[ChatType.Union].Tab.Node.Active = guildId != 0;
        // The tab that was just hidden can't stay chosen, or its list would remain in front with
        // no tab to match.
        if (guildId == 0 && ChatIndex == ChatType.Union) Choose(ChatType.All);
    }

    // The lines of the former guild go, and those of the new one come.
    void FollowGuild()
    {
        if (guildId == GuildId) return;

        ShowGuildTab();
        ChatDao.Instance.PullAllData();
    }

    void Clear()
    {
        SmallChatItem.Node.Active = false;
        foreach (var channel in channels.Values) channel.Clear();
    }

    void InitChat(ChatData recent)
    {
        Clear();
        // A null or empty list ends here, with the channels cleared and the strip hidden.
        if (recent.mChatItemDatas is not [.., var newest] lines) return;

        // Lines found in both lists are taken from the recent ones: guild ids 1 to 5 and recent
        // ids 4 to 9 give a history of 1 to 3.
        var history = guildId == 0 ? [] : UnionDao.Instance.ListChatContent.ExceptBy(lines.Select(line => line.mId), line => line.mId);

        // What only the guild's page still holds has aged out of the recent lines, so it stands above them.
        AddLines([.. history, .. lines]);
        SmallChatItem.Init(newest);
    }

    /// <summary>
    /// Needs at least one line, because the strip takes the last; InitChat makes sure of that
    /// before it calls. A guild line goes to both the All and the Union channel.
    /// </summary>
    void AddLines(List<ChatItemData> lines)
    {
        foreach (var (type, channel) in channels) channel.Add(lines.Where(line => type == ChatType.All || line.mChatType == (int)type));
        SmallChatItem.Node.Active = true;
        SmallChatItem.Init(lines[^1]);
        if (ChatSmallNode.ActiveInTree) Rise(SmallChatItem.Node, LineRise);
    }

    void OnSendChat()
    {
        if (!SystemDao.Instance.SystemIsOpen(EnumSystemId.Chat, showTips: true)) return;
        if (WhyNotSent(ChatContent.Value) is { } reason)
        {
            UiManager.Instance.ShowTips(reason);
            return;
        }

        WordFilter.Instance.Filter(ChatContent.Value, out var words, trim: true);
        // Only the guild tab sends to the guild; from All, a message goes to the world channel.
        var channel = ChatIndex == ChatType.Union ? ChatType.Union : ChatType.World;
        ChatDao.Instance.SendChatData(new() { mChatType = (int)channel, mContent = words });
        ChatContent.Value = "";
        mSendChatTime = GMTimeUtils.CurrentTimeMillis();
    }

    /// <summary>
    /// Returns the tip to show, or null if the text may go. The parameter is in seconds: with 5, a
    /// message 5000 ms after the last is still refused and one at 5001 ms passes. The guild tab is
    /// exempt from the wait.
    /// </summary>
    string? WhyNotSent(string text)
    {
        var gap = ParamDao.Instance.GetIntValue(SendLimitParam) * TimeSpan.MillisecondsPerSecond;
        if (string.IsNullOrWhiteSpace(text)) return "请输入内容";
        if (ChatIndex != ChatType.Union && GMTimeUtils.CurrentTimeMillis() - mSendChatTime <= gap) return "发送消息过于频繁";
        return text.AsSpan().ContainsAny('<', '>') ? "包含特殊字符" : null;
    }
}
