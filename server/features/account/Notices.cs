/*
 * Builds the announcements from the rows of a table and keeps for each role the ids it has read.
 * The login screen gets the bare list; a role's snapshot adds the read marks, and the red dot
 * counts what that section leaves unread. The marquee goes by the clock: each login sets the time
 * when it is next due, and a later pulse shows it and sets the time anew.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The game's announcements, who has read which, and the marquee that now and then crosses the screen.</summary>
static class Notices
{
    const int MarqueesParam = 3020;
    /// <summary>
    /// Used both as the wait between two marquees and as the length of the time slot that selects
    /// the line.
    /// </summary>
    const long MarqueePause = 30 * TimeSpan.MillisecondsPerMinute;

    /// <summary>Every notice, unread; only the first is unfolded.</summary>
    public static GameNoticeData All(World world) => new()
    {
        mNoticeItemDatas =
        [
            .. world.Tables.All<GMNoticeInfo>().Select((row, place) => new GameNoticeItemData
            {
                mId = $"{row.Id}",
                mType = EnumNoticeType.Default,
                mTitle = row.Title,
                mContent = row.Content,
                mIsShow = place == 0,
            }),
        ],
    };

    /// <summary>Lets a line run across a role's screen, if it is online.</summary>
    public static void Marquee(Player player, string text) =>
        player.Push(Command_NoticeData, new NetArray<GameNoticeItemData>([new() { mType = EnumNoticeType.TV, mContent = text }]));

    [HttpCommand(Constant.NetKey.NoticeData)]
    static GameNoticeData ForLoginScreen(Caller caller) => All(caller.World);

    [Snapshot(nameof(AllData.mGameNoticeData))]
    static GameNoticeData Section(Player player)
    {
        var section = All(player.World);
        foreach (var notice in section.mNoticeItemDatas) notice.mIsRead = player.State<Reader>().ReadIds.Contains(notice.mId);
        return section;
    }

    [Command(Command_NoticeRead)]
    static NetStringValue MarkRead(Player player, NetStringValue id)
    {
        // Comparing with the table keeps invented ids out of the saved set, and refuses null as
        // well.
        Refusal.Unless(player.Tables.All<GMNoticeInfo>().Any(row => $"{row.Id}" == id.Value), ErrorCode.NoSuchRow);
        player.State<Reader>().ReadIds.Add(id.Value!);
        RedDots.Refresh(player);
        return new(id.Value!);
    }

    /// <summary>
    /// Counts over the present rows rather than the saved ids, so an id whose row has been removed
    /// does not distort the number.
    /// </summary>
    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.Notice, Section(player).mNoticeItemDatas.Count(notice => !notice.mIsRead));

    /// <summary>
    /// Each login starts the wait again, so a role that logs in more often than every half hour
    /// sees no marquee.
    /// </summary>
    [On]
    static void PutOffMarquee(Player player, LoggingIn _) => player.State<Reader>().NextMarquee = player.Now + MarqueePause;

    // Newcomers are left in peace.
    [On]
    static void RunMarquee(Player player, Pulse _)
    {
        // Returning here leaves the due time alone. If it passes while chat is closed, the marquee
        // comes with the first pulse after chat opens.
        if (!Unlocks.IsOpen(player, EnumSystemId.Chat) || player.Now < player.State<Reader>().NextMarquee) return;

        PutOffMarquee(player, new());
        var lines = player.Params.GetArrayValue<string>(MarqueesParam);
        Marquee(player, lines[player.Now / MarqueePause % lines.Length]);
    }

    [Saved("notices")]
    sealed class Reader
    {
        public HashSet<string> ReadIds = [];
        public long NextMarquee;
    }
}
