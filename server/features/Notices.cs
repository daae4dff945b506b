/*
 * Builds the announcements from a fixed set of world parameters and keeps for each role which of
 * them it has read. The login screen gets the bare list, while a role's snapshot adds the read
 * marks. Marking one as read refreshes the red dots, whose count is the number still unread. The
 * marquee is driven by pulses, counted in the same saved state.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The game's announcements, who has read which, and the marquee that now and then crosses the screen.</summary>
static class Notices
{
    const int MarqueesParam = 3020;

    /// <summary>Half an hour of play.</summary>
    const int PulsesBetweenMarquees = 120;

    /// <summary>
    /// These ids serve twice: as the parameters to read and, as text, as the notice ids that
    /// clients send back.
    /// </summary>
    static readonly int[] NoticeParams = [3010, 3011, 3012, 3013];

    /// <summary>Every notice, unread and folded.</summary>
    public static GameNoticeData All(World world) => new() { mNoticeItemDatas = [.. NoticeParams.Select(id => Read(world, id))] };

    /// <summary>Lets a line run across a role's screen, if it is online.</summary>
    public static void Marquee(Player player, string text) =>
        player.Push(Command_NoticeData, new NetArray<GameNoticeItemData>([new() { mType = EnumNoticeType.TV, mContent = text }]));

    [HttpCommand(Constant.NetKey.NoticeData)]
    static GameNoticeData ForLoginScreen(Caller caller) => All(caller.World);

    [Snapshot("mGameNoticeData")]
    static GameNoticeData Section(Player player)
    {
        // All creates new objects on each call, so the marks set here stay with this role.
        var section = All(player.World);
        foreach (var notice in section.mNoticeItemDatas) notice.mIsRead = player.State<Reader>().ReadIds.Contains(notice.mId);
        return section;
    }

    [Command(Command_NoticeRead)]
    static NetStringValue MarkRead(Player player, NetStringValue id)
    {
        // Only listed ids pass, which bounds the saved set. A null id matches none and is refused
        // before it is used below.
        Refusal.Unless(NoticeParams.Any(param => $"{param}" == id.Value), ErrorCode.NoSuchRow);
        player.State<Reader>().ReadIds.Add(id.Value!);
        RedDots.Refresh(player);
        return new(id.Value!);
    }

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.Notice, NoticeParams.Count(param => !player.State<Reader>().ReadIds.Contains($"{param}")));

    [On]
    static void RunMarquees(Player player, Pulse _)
    {
        var pulses = ++player.State<Reader>().Pulses;
        if (pulses % PulsesBetweenMarquees != 0) return;

        var lines = player.World.Param(MarqueesParam).Split('|');
        // Pulse 120 gives 1 - 1 = 0, the first line, and pulse 240 the second. With three lines,
        // pulse 480 gives 3 % 3 = 0 and begins again.
        Marquee(player, lines[(pulses / PulsesBetweenMarquees - 1) % lines.Length]);
    }

    static GameNoticeItemData Read(World world, int id)
    {
        var (title, content) = Tool.DeSerialize<Text>(world.Param(id))!;
        return new() { mId = $"{id}", mType = EnumNoticeType.Default, mTitle = title, mContent = content };
    }

    sealed record Text(string title, string content);

    [Saved("notices")]
    sealed class Reader
    {
        public HashSet<string> ReadIds = [];
        public long Pulses;
    }
}
