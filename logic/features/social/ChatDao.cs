namespace Tavoro.Hotfix;

/// <summary>The chat channels; nobody can write in them yet.</summary>
public sealed class ChatDao : BaseDao<ChatDao>
{
    /// <summary>Asks for the recent lines of all channels.</summary>
    public void PullAllData() => Send(Constant.SocketKey.Command_AllChatData);
}
