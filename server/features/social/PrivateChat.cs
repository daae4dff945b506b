/*
 * Stores one talk for each pair of friends and, for each role, a count of unread messages by
 * sender. Send checks the friendship and the words, then Deliver appends to the talk, raises the
 * receiver's count and pushes the message. Read clears one sender's count, while End removes the
 * talk and both counts.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Messages between two friends. Their talk is kept once for both, and ends with the friendship.</summary>
static class PrivateChat
{
    const int ResidentsAnswer = 1023;

    /// <summary>Forgets the talk of two roles.</summary>
    public static void End(Player one, Player other)
    {
        // The talk is shared, so one removal serves both roles; the unread counts are kept for
        // each role and need one removal each.
        one.World.Remove<Talk>(KeyOf(one.RoleId, other.RoleId));
        UnreadOf(one).Remove(other.RoleId);
        UnreadOf(other).Remove(one.RoleId);
    }

    [Command(Command_PrivateChatInfo, ReadOnly = true)]
    static GMPrivateChatData All(Player player) => new()
    {
        mChatData =
        [
            .. Friends.Of(player).Select(friend => new PrivateChatData
            {
                mRoleId = friend.RoleId,
                mChatItemDatas = player.World.Find<Talk>(KeyOf(player.RoleId, friend.RoleId))?.Messages ?? [],
                mUnreadCount = UnreadOf(player).GetValueOrDefault(friend.RoleId),
            }),
        ],
    };

    [Command(Command_PrivateChatSend)]
    static void Send(Player player, PrivateChatItemData message)
    {
        // The friendship is checked before Speech.Allow, which counts each line it lets through
        // against the player's pace.
        var friend = Friends.Demand(player, message.mRoleId);
        Deliver(player, friend, Speech.Allow(player, message.mContent));
        if (friend.IsResident) Deliver(friend, player, player.Tables.Row<GMChatInfo>(ResidentsAnswer).Desc);
    }

    [Command(Command_PrivateChatHaveRead)]
    static void Read(Player player, NetLongValue friendId)
    {
        // The whole entry goes instead of being set to 0, because the dot counts entries: it shows
        // how many friends have written, not how many messages wait.
        UnreadOf(player).Remove(friendId.Value);
        RedDots.Refresh(player);
    }

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.FriendList, UnreadOf(player).Count, sum: EnumSystemId.Friend);

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (Friends.Of(player).Count > 0) player.Push(Command_PrivateChatInfo, All(player));
    }

    static void Deliver(Player from, Player to, string words)
    {
        var kept = from.Params.PrivateChatMsgCount;
        var talk = from.World.Shared<Talk>(KeyOf(from.RoleId, to.RoleId));
        // Numbers go on from the last message kept, so trimming does not restart them: with 50
        // kept, message 51 leaves 2 to 51.
        var number = (talk.Messages.LastOrDefault()?.mId ?? 0) + 1;
        var message = new PrivateChatItemData { mId = number, mRoleId = from.RoleId, mContent = words, mTimestamp = from.Now };
        talk.Messages = [.. talk.Messages.Append(message).TakeLast(kept)];
        if (to.IsResident) return;

        // The count stops at the number of messages kept, as older ones can no longer be read.
        UnreadOf(to)[from.RoleId] = Math.Min(UnreadOf(to).GetValueOrDefault(from.RoleId) + 1, kept);
        to.Push(Command_PrivateChatSend, message);
        RedDots.Refresh(to);
    }

    /// <summary>
    /// The smaller id comes first, so both sides find the same talk: 7 and 3 give "3-7" in either
    /// order.
    /// </summary>
    static string KeyOf(long one, long other) => $"{Math.Min(one, other)}-{Math.Max(one, other)}";

    static Dictionary<long, int> UnreadOf(Player player) => player.State<Unread>().BySender;

    [Saved("private-talk")]
    sealed class Talk
    {
        public List<PrivateChatItemData> Messages = [];
    }

    [Saved("private-unread")]
    sealed class Unread
    {
        public Dictionary<long, int> BySender = [];
    }
}
