using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The public chat: its recent lines, the news of further ones, and what the player says.</summary>
public sealed class ChatDao : BaseDao<ChatDao>
{
    const string FirstPrize = "一等奖";
    const int SendFailed = -1;

    /// <summary>The lines as they were last pulled; those pushed since are not among them.</summary>
    public ChatData? ChatData { get; private set; }

    public override void InitData()
    {
        On(Command_AllChatData, reply => RecAll(Tool.DeSerialize<ChatData>(reply.Data)));
        On(Command_PushChatData, reply => RecLines(Tool.DeSerialize<ChatData>(reply.Data)));
        On<NetIntValue>(Command_SendChatData, result => GMDebug.Log(result.Value == SendFailed ? "信息发送失败" : "信息发送成功"));
        OnError(Command_SendChatData, refusal =>
        {
            if (refusal.Request is ChatData { mChatItemDatas: [var line] }) Push(EventId_Chat, ChatRefused, line.mContent);
        });
    }

    public override void RstData() => ChatData = null;

    /// <summary>Asks for the recent lines of all channels.</summary>
    public void PullAllData()
    {
        GMDebug.Log("拉取聊天信息");
        Query(Command_AllChatData);
    }

    /// <summary>Says something. It shows when the server pushes it back.</summary>
    public void SendChatData(ChatItemData item) =>
        Send(Command_SendChatData, new ChatData { mChatItemDatas = [item] });

    /// <summary>Calls the world for help against the player's field boss.</summary>
    public void AssistFieldBoss(int type) => Send(Command_AssistFieldBoss, new ChatSendData(0, type));

    /// <summary>Calls the guild for help against the player's field boss.</summary>
    public void UnionFieldBoss(int type) => Send(Command_UnionFieldBoss, new ChatSendData(0, type));

    void RecAll(ChatData? recent)
    {
        GMDebug.Log("接收所有聊天信息");
        ChatData = recent is { mChatItemDatas: not null } ? recent : new();
        Push(EventId_Chat, UpdateChat, ChatData);
    }

    void RecLines(ChatData? pushed)
    {
        if (pushed is not { mChatItemDatas: [_, ..] lines })
        {
            GMDebug.LogError("服务器返回数据错误，返回聊天信息应至少包含一条信息！");
            return;
        }

        GMDebug.Log("接收到聊天信息");
        Push(EventId_Chat, PushChat, pushed);
        foreach (var _ in lines.Where(line => line.mContent.Contains(FirstPrize)))
        {
            GMDebug.Log("有人获得了一等奖，更新拉霸页面数据");
            SlotsDao.Instance.SlotsSend(SlotsDao.AskPage);
        }
    }
}
