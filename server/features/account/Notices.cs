namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The game's announcements, who has read which, and the marquee that now and then crosses the screen.</summary>
static class Notices
{
    const int MarqueesParam = 3020;
    const long MarqueePause = 30 * TimeSpan.MillisecondsPerMinute;

    static readonly int[] NoticeParams = [3010, 3011, 3012, 3013];

    /// <summary>Every notice, unread; only the first is unfolded.</summary>
    public static GameNoticeData All(World world) => new() { mNoticeItemDatas = [.. NoticeParams.Select(id => Read(world, id))] };

    /// <summary>Lets a line run across a role's screen, if it is online.</summary>
    public static void Marquee(Player player, string text) =>
        player.Push(Command_NoticeData, new NetArray<GameNoticeItemData>([new() { mType = EnumNoticeType.TV, mContent = text }]));

    [HttpCommand(Constant.NetKey.NoticeData)]
    static GameNoticeData ForLoginScreen(Caller caller) => All(caller.World);

    [Snapshot("mGameNoticeData")]
    static GameNoticeData Section(Player player)
    {
        var section = All(player.World);
        foreach (var notice in section.mNoticeItemDatas) notice.mIsRead = player.State<Reader>().ReadIds.Contains(notice.mId);
        return section;
    }

    [Command(Command_NoticeRead)]
    static NetStringValue MarkRead(Player player, NetStringValue id)
    {
        Refusal.Unless(NoticeParams.Any(param => $"{param}" == id.Value), ErrorCode.NoSuchRow);
        player.State<Reader>().ReadIds.Add(id.Value!);
        RedDots.Refresh(player);
        return new(id.Value!);
    }

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Add(EnumSystemId.Notice, NoticeParams.Count(param => !player.State<Reader>().ReadIds.Contains($"{param}")));

    [On]
    static void PutOffMarquee(Player player, LoggingIn _) => player.State<Reader>().NextMarquee = player.Now + MarqueePause;

    // Newcomers are left in peace.
    [On]
    static void RunMarquee(Player player, Pulse _)
    {
        if (!Unlocks.IsOpen(player, EnumSystemId.Chat) || player.Now < player.State<Reader>().NextMarquee) return;

        PutOffMarquee(player, new());
        var lines = player.Params.GetArrayValue<string>(MarqueesParam);
        Marquee(player, lines[player.Now / MarqueePause % lines.Length]);
    }

    static GameNoticeItemData Read(World world, int id)
    {
        var (title, content) = world.Params.GetJsonValue<Text>(id);
        return new() { mId = $"{id}", mType = EnumNoticeType.Default, mTitle = title, mContent = content, mIsShow = id == NoticeParams[0] };
    }

    sealed record Text(string title, string content);

    [Saved("notices")]
    sealed class Reader
    {
        public HashSet<string> ReadIds = [];
        public long NextMarquee;
    }
}
