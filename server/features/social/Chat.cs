namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The public chat: the system's and the world's channel of each area, and one channel for each guild.</summary>
static class Chat
{
    /// <summary>The row of ChatInfo with the link that joins the fight against a field boss.</summary>
    public const int CallForHelp = 1024;

    const int PlainLine = 1001, StageLine = 1005, ReliveLine = 1006, MorningLine = 1022, RollCallLine = 1026, FirstComposedLine = 1001;
    const int StagesBetweenLines = 500, RelivesBetweenLines = 10;
    const int KeptLines = 30;
    const string NameColor = "#ffd98a";
    const long ResidentsPause = 10 * TimeSpan.MillisecondsPerMinute;

    /// <summary>Posts what a player has typed, to the world or the guild, or refuses it.</summary>
    public static void Say(Player player, ChatType channel, string? text)
    {
        Refusal.Unless(channel is ChatType.World or ChatType.Union, ErrorCode.BadArgument);
        Refusal.Unless(channel == ChatType.World || GuildOf(player).GuildId > 0, ErrorCode.NoRight);
        Refusal.Unless(!text.AsSpan().ContainsAny('<', '>'), ErrorCode.TextBlocked);
        PostWords(player, channel, Speech.Allow(player, text, isToWorld: channel == ChatType.World));
        if (channel == ChatType.Union) TaskEvents.Report(player, TaskEvent.GuildChatLines);
    }

    /// <summary>Posts words under a role's name without any check, as for a resident.</summary>
    public static void PostWords(Player player, ChatType channel, string words) => Post(player, channel, PlainLine, [words]);

    /// <summary>
    /// Posts a row of ChatInfo about a role, whose name is its {0}; the values follow from {1}.
    /// For the guild of a role that has none it does nothing.
    /// </summary>
    public static void Post(Player about, ChatType channel, int lineId, object[]? values = null, long bossId = 0)
    {
        var record = Profiles.Record(about);
        var name = $"<color={NameColor}>{RichText.Escape(record.mRoleName)}</color>";
        var line = Compose(about.World, channel, lineId, [name, .. Escaped(values ?? [])]);
        line.mSenderId = about.RoleId;
        line.mSenderMedalId = record.mMedal;
        line.mBossId = bossId;
        if (channel == ChatType.Union) Publish(about.World, GuildOf(about), line);
        else Publish(about.World, about.Role.AreaId, line);
    }

    /// <summary>Posts a row of ChatInfo that is about nobody to the system's channel of an area; the values follow from {0}.</summary>
    public static void Announce(World world, int areaId, int lineId, params object[] values) =>
        Publish(world, areaId, Compose(world, ChatType.System, lineId, [.. Escaped(values)]));

    /// <summary>The same for the guild of a member.</summary>
    public static void AnnounceToGuild(Player member, int lineId, params object[] values) =>
        Publish(member.World, GuildOf(member), Compose(member.World, ChatType.Union, lineId, [.. Escaped(values)]));

    /// <summary>The recent lines of a role's guild, oldest first.</summary>
    public static List<ChatItemData> GuildLines(Player player) => player.World.Find<GuildLog>(GuildOf(player).GuildId)?.Lines ?? [];

    /// <summary>Forgets the lines of a guild that is no more.</summary>
    public static void CloseGuild(World world, long guildId) => world.Remove<GuildLog>(guildId);

    [Command(Command_AllChatData, ReadOnly = true)]
    static ChatData Recent(Player player)
    {
        var lines = player.World.Shared<AreaLog>(player.Role.AreaId).Lines.Concat(GuildLines(player));
        return new() { mChatItemDatas = [.. lines.OrderBy(line => long.Parse(line.mId!))] };
    }

    [Command(Command_SendChatData)]
    static NetIntValue Send(Player player, ChatData said)
    {
        Unlocks.Demand(player, EnumSystemId.Chat);
        if (said.mChatItemDatas is not [{ } line]) throw new Refusal(ErrorCode.BadArgument);

        Say(player, (ChatType)line.mChatType, line.mContent);
        return new(0);
    }

    [On]
    static void CatchUp(Player player, Reconnected _) => player.Push(Command_AllChatData, Recent(player));

    [On]
    static void GreetTheDay(World world, AreaNewDay day)
    {
        Announce(world, day.AreaId, MorningLine);
        Announce(world, day.AreaId, RollCallLine);
    }

    [On]
    static void TellOfFeats(Player player, Progressed progress)
    {
        if (progress.EventId is not (TaskEvent.HighestStage or TaskEvent.Relives)) return;

        var (lineId, step) = progress.EventId == TaskEvent.Relives ? (ReliveLine, RelivesBetweenLines) : (StageLine, StagesBetweenLines);
        var feat = TaskEvents.Lifetime(player, progress.EventId) / step * step;
        var told = player.State<Feats>().ByLine;
        if (feat <= told.GetValueOrDefault(lineId)) return;

        told[lineId] = feat;
        Post(player, ChatType.System, lineId, [feat]);
    }

    [On]
    static void LetResidentsTalk(Player player, Pulse _)
    {
        var (world, areaId) = (player.World, player.Role.AreaId);
        if (!Unlocks.IsOpen(player, EnumSystemId.Chat) || world.Now < world.Look(() => world.Shared<AreaLog>(areaId).NextSmallTalk)) return;

        world.Shared<AreaLog>(areaId).NextSmallTalk = world.Now + ResidentsPause;
        var smallTalk = world.Tables.All<GMChatInfo>().Where(row => row.Id < FirstComposedLine).ToList();
        var resident = Residents.Of(world, areaId)[world.Random.Next(Residents.Count)];
        PostWords(resident, ChatType.World, smallTalk[world.Random.Next(smallTalk.Count)].Desc);
    }

    static IEnumerable<string> Escaped(object[] values) => values.Select(value => RichText.Escape($"{value}"));

    static ChatItemData Compose(World world, ChatType channel, int lineId, object[] values) => new()
    {
        mId = $"{++world.Shared<Numbers>().Last}",
        mChatType = (int)channel,
        mContent = string.Format(world.Tables.Row<GMChatInfo>(lineId).Desc, values),
        mSendTime = world.Now,
    };

    static void Publish(World world, int areaId, ChatItemData line)
    {
        Keep(world.Shared<AreaLog>(areaId).Lines, line);
        Broadcast.ToArea(world, areaId, Command_PushChatData, new ChatData { mChatItemDatas = [line] });
    }

    // The panel of the home screen and the guild's own form each hear a command of their own.
    static void Publish(World world, GuildChannelAsked guild, ChatItemData line)
    {
        if (guild.GuildId <= 0) return;

        Keep(world.Shared<GuildLog>(guild.GuildId).Lines, line);
        Broadcast.To(world, guild.Members, Command_PushChatData, new ChatData { mChatItemDatas = [line] });
        Broadcast.To(world, guild.Members, Command_UninoBackChat, line);
    }

    // Each channel by itself, so that talk does not crowd out the news. What the system repeats is kept once.
    static void Keep(List<ChatItemData> lines, ChatItemData line)
    {
        lines.RemoveAll(kept => kept.mChatType == (int)ChatType.System && kept.mContent == line.mContent);
        lines.Add(line);
        var ofChannel = lines.FindAll(kept => kept.mChatType == line.mChatType);
        if (ofChannel.Count > KeptLines) lines.Remove(ofChannel[0]);
    }

    static GuildChannelAsked GuildOf(Player player)
    {
        var asked = new GuildChannelAsked();
        player.Raise(asked);
        return asked;
    }

    [Saved("area-chat")]
    sealed class AreaLog
    {
        public List<ChatItemData> Lines = [];
        public long NextSmallTalk;
    }

    [Saved("guild-chat")]
    sealed class GuildLog
    {
        public List<ChatItemData> Lines = [];
    }

    [Saved("chat-numbers")]
    sealed class Numbers
    {
        public long Last;
    }

    /// <summary>The latest feat of each kind that the area has been told of.</summary>
    [Saved("chat-feats")]
    sealed class Feats
    {
        public Dictionary<int, long> ByLine = [];
    }
}

/// <summary>Raised for a role, a resident too, whose guild's channel is needed. Unanswered, the role has none.</summary>
public sealed class GuildChannelAsked
{
    public long GuildId { get; set; }

    public IReadOnlyCollection<long> Members { get; set; } = [];
}
