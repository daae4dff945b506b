/*
 * Shows the guild's chat from two sources: CreatChat replaces the rows with the end of the stored
 * history, and EventId_UnionBackChat appends single lines to what is shown. Both pass through
 * Recoloured and then Show, which keeps the current rows in lines. The history field remembers
 * which list object was last drawn, so that Open can tell by reference whether a new one has come.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The chat on the guild's page, the newest line at the bottom.</summary>
sealed class UnionChatPanel
{
    const int HistoryLines = 20;

    readonly ScrollView view;
    readonly ItemGroup<ChatItemData> rows;
    readonly InputField input;
    List<ChatItemData> lines = [], history = [];

    public UnionChatPanel(Node node)
    {
        (view, input) = (node.Find<ScrollView>("Scroll View"), node.Find<InputField>("InputField"));
        rows = new(view.Content.Find("ChatItem"), row => new ChatItem(row));
        node.OnClick("Send", AddChat);
        input.OnLine(AddChat);
    }

    /// <summary>Asks for the history, and follows the chat for as long as the subscriptions last.</summary>
    public void Open(Subscriptions events)
    {
        // Until the answer, what was said since the last one stays in sight.
        if (history != UnionDao.Instance.ListChatContent) CreatChat();
        events.On(EventId_UnionSendChatList, CreatChat);
        // Nothing is trimmed here, so the rows may grow past 20 until CreatChat next rebuilds
        // them.
        events.On<ChatItemData>(EventId_UnionBackChat, line => Show([.. lines, Recoloured(line)]));
        events.On<string>(EventId_UnionChatRefused, input.TakeBack);
        UnionDao.Instance.BackChatList();
    }

    /// <summary>
    /// Builds a new object, so the colours change for this panel while the store's own line keeps
    /// its text.
    /// </summary>
    static ChatItemData Recoloured(ChatItemData line) => new()
    {
        mChatType = (int)ChatType.Union,
        mContent = line.mContent.Replace("0eb83a", "FFC227").Replace("<color=#00ff00>", "<color=#FFFFFF>"),
        mSenderId = line.mSenderId,
        mSenderMedalId = line.mSenderMedalId,
        mBossId = line.mBossId,
    };

    void CreatChat()
    {
        history = UnionDao.Instance.ListChatContent;
        if (history.Count is > 0 and <= HistoryLines) GMDebug.Log($"聊天列表长度：{history.Count}");
        // Of 35 stored lines the last 20 are shown; a shorter history is shown whole.
        Show([.. history.TakeLast(HistoryLines).Select(Recoloured)]);
    }

    void Show(List<ChatItemData> shown)
    {
        rows.Show(lines = shown);
        view.Progress = Vector2.One;
    }

    void AddChat()
    {
        WordFilter.Instance.Filter(input.Value, out var words);
        if (string.IsNullOrWhiteSpace(words)) UiManager.Instance.ShowTips("请输入内容");
        else UnionDao.Instance.SendChat(words);
        // Emptied whether or not the text was sent; a refused line comes back through
        // input.TakeBack.
        input.Value = "";
    }
}
