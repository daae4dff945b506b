namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.MiningData;

/// <summary>A role's digging queues. A dig is a moment at which it ends, so it runs on while nobody plays.</summary>
static class Mines
{
    const int QueueBusy = 10223, NoPickaxes = 10222, NotDone = 10224, MercenaryBusy = 10225;

    /// <summary>The client's clock decides when a dig is over, and may be a little ahead.</summary>
    const long EarlyMilliseconds = 2000;

    /// <summary>The rules over the server's tables.</summary>
    public static MiningRules Rules(Player player) => new(player.Tables);

    /// <summary>The highest tier that any of a role's mercenaries has ever reached.</summary>
    public static int HighestTier(Player player) => Mercenaries.Hired(player).Select(each => each.mMaxReincarnation).DefaultIfEmpty().Max();

    /// <summary>The open queues of a role; the first is number 1.</summary>
    public static List<Shaft> Shafts(Player player) => Of(player).Shafts;

    /// <summary>A mine, drawn by the weights of the table.</summary>
    public static GMMiningInfo DrawMine(World world)
    {
        var mines = world.Tables.All<GMMiningInfo>();
        return world.Random.Pick(mines, mine => mine.Weight);
    }

    /// <summary>Sends the whole record anew, when it has changed without its owner's doing.</summary>
    public static void Tell(Player player)
    {
        if (player.IsOnline && Unlocks.IsOpen(player, EnumSystemId.Mining)) player.Push(Command_MiningData, Section(player));
    }

    /// <summary>All that the client knows of digs, assists and pillages.</summary>
    [Snapshot(nameof(AllData.mMiningData))]
    public static MiningData Section(Player player)
    {
        var section = new MiningData
        {
            mQueueDatas = [.. Shafts(player).Select((shaft, place) => Entry(player, place + 1, shaft))],
            mBattleData = Assists.Record(player),
            mMineRefreshCount = Of(player).FreeDraws,
            mMineDiamondRefreshCount = Of(player).PaidDraws,
        };
        Pillages.Describe(player, section);
        return section;
    }

    [Command(Command_MiningUnLock)]
    static NetIntValue Open(Player player, NetIntValue queue)
    {
        Unlocks.Demand(player, EnumSystemId.Mining);
        var (shafts, rules) = (Shafts(player), Rules(player));
        Refusal.Unless(queue.Value > shafts.Count, ErrorCode.AlreadyOwned);
        Refusal.Unless(queue.Value == shafts.Count + 1 && queue.Value <= rules.Params.MiningQueueCount, ErrorCode.PrerequisiteMissing);

        Inventory.Take(player, ArticleType.Diamond, rules.UnlockPrice(queue.Value));
        shafts.Add(new());
        return new(queue.Value);
    }

    [Command(Command_MiningOpenOrRefresh)]
    static RecRefreshData Prospect(Player player, NetIntValue queue)
    {
        var (shaft, works) = (Idle(player, queue.Value), Of(player));
        if (works.FreeDraws < Rules(player).Params.MiningMineRefreshCount) works.FreeDraws++;
        else Inventory.Take(player, ArticleType.Diamond, MiningRules.DrawPrice(works.PaidDraws++));

        shaft.Mine = DrawMine(player.World).Id;
        return new(queue.Value, shaft.Mine, works.FreeDraws, works.PaidDraws);
    }

    [Command(Command_MiningStart)]
    static RecStartData Start(Player player, ReqStartData wish)
    {
        var (shaft, rules) = (Idle(player, wish.mValue), Rules(player));
        var mine = player.Tables.Find<GMMiningInfo>(shaft.Mine) ?? throw new Refusal(ErrorCode.PrerequisiteMissing);
        var team = DemandTeam(player, wish.mConfigIds ?? []);
        Refusal.Unless(Inventory.Count(player, ArticleType.Pickaxe) >= mine.Cost, NoPickaxes);
        Inventory.Take(player, ArticleType.Pickaxe, mine.Cost);

        var shares = team.ConvertAll(digger => rules.StonesOf(digger.mConfigId, digger.mReincarnation));
        if (wish.mRoleId != 0 && Assists.Borrow(player, wish.mRoleId) is var helper)
            shares.Add(rules.StonesOf(helper.mConfigId, helper.mReincarnation));

        var bonus = MiningRules.BonusPerHead(Forge.StrengthenLevels(player) / player.Tables.All<GMPartInfo>().Count);
        shaft.Dig = new()
        {
            Began = player.Now,
            Ends = player.Now + (mine.Time + rules.SecondsOf(wish.mConfigIds!)) * TimeSpan.MillisecondsPerSecond,
            Team = wish.mConfigIds!,
            Lender = wish.mRoleId,
            Stones = MiningRules.YieldOf(mine, HighestTier(player)) + shares.Sum(stones => stones + bonus),
        };
        TaskEvents.Report(player, TaskEvent.MinesStarted);
        return new(Entry(player, wish.mValue, shaft));
    }

    [Command(Command_MiningSpeed)]
    static NetIntValue Hasten(Player player, NetIntValue queue)
    {
        var dig = Demand(player, queue.Value).Dig ?? throw new Refusal(ErrorCode.Silent);
        Inventory.Take(player, ArticleType.Diamond, Rules(player).SpeedPrice(dig.Ends - player.Now));
        dig.Ends = Math.Min(dig.Ends, player.Now);
        return new(queue.Value);
    }

    // A hasty second tap finds the queue empty, which is worth no tip.
    [Command(Command_MiningMiningGetReward)]
    static NetIntValue Collect(Player player, NetIntValue queue)
    {
        var shaft = Demand(player, queue.Value);
        var dig = shaft.Dig ?? throw new Refusal(ErrorCode.Silent);
        Refusal.Unless(player.Now >= dig.Ends - EarlyMilliseconds, NotDone);

        shaft.Mine = 0;
        shaft.Dig = null;
        Rewards.Give(player, [new(0, (int)ArticleType.StrengthenStone, dig.Stones)]);
        return new(queue.Value);
    }

    [On]
    static void DemandDig(Player player, AdvertAsked asked) =>
        Refusal.Unless(asked.Place != MiningRules.SpeedAdPlace || Shafts(player).Exists(shaft => shaft.Dig?.Ends > player.Now),
            ErrorCode.Outdated);

    [On]
    static void HastenForAdvert(Player player, AdvertWatched advert)
    {
        if (advert.Place != MiningRules.SpeedAdPlace) return;

        var dig = Demand(player, advert.Data).Dig;
        Refusal.Unless(dig?.Ends > player.Now, ErrorCode.Outdated);
        dig!.Ends = player.Now;
        player.Push(Command_MiningSpeed, new NetIntValue(advert.Data));
    }

    // Behind the resets of assists and pillages.
    [On(Order = 1)]
    static void Renew(Player player, NewDay _)
    {
        Of(player).FreeDraws = 0;
        Of(player).PaidDraws = 0;
        Tell(player);
    }

    [On]
    static void CatchUp(Player player, Reconnected _) => Tell(player);

    static Shaft Demand(Player player, int queue)
    {
        Unlocks.Demand(player, EnumSystemId.Mining);
        Refusal.Unless(queue >= 1 && queue <= Shafts(player).Count, ErrorCode.BadArgument);
        return Shafts(player)[queue - 1];
    }

    static Shaft Idle(Player player, int queue) => Demand(player, queue) is { Dig: null } shaft ? shaft : throw new Refusal(QueueBusy);

    static List<MercenaryItemData> DemandTeam(Player player, int[] ids)
    {
        Refusal.Unless(ids.Length == MiningRules.TeamSize && ids.Distinct().Count() == ids.Length, ErrorCode.BadCount);
        Refusal.Unless(!Shafts(player).SelectMany(shaft => shaft.Dig?.Team ?? []).Intersect(ids).Any(), MercenaryBusy);

        List<MercenaryItemData> team = [.. ids.Select(id => Mercenaries.Demand(player, id))];
        Refusal.Unless(team.TrueForAll(digger => digger.mLevel > 0), ErrorCode.LevelTooLow);
        return team;
    }

    static QueueData Entry(Player player, int number, Shaft shaft)
    {
        var entry = new QueueData { mId = number, mLevel = shaft.Mine, Status = EnumMiningQueueStatus.Free };
        if (shaft.Dig is not { } dig) return entry;

        entry.Status = player.Now < dig.Ends ? EnumMiningQueueStatus.Mining : EnumMiningQueueStatus.Unclaimed;
        entry.mTimestamp = dig.Ends;
        entry.mBattles = dig.Team;
        entry.mRoleId = dig.Lender;
        entry.mCount = dig.Stones;
        return entry;
    }

    static Works Of(Player player) => player.State<Works>();

    /// <summary>An open queue.</summary>
    public sealed class Shaft
    {
        /// <summary>The row of the mine that it has found; 0 for none.</summary>
        public int Mine;

        /// <summary>From the start until its stones are collected.</summary>
        public Dig? Dig;
    }

    /// <summary>A team at work. The moment at which it began tells it from the queue's other digs.</summary>
    public sealed class Dig
    {
        public long Began, Ends;
        public int[] Team = [];

        /// <summary>The friend whose mercenary helps; 0 for none.</summary>
        public long Lender;

        public int Stones;

        /// <summary>Somebody has taken a share; nobody gets a second.</summary>
        public bool IsPillaged;
    }

    [Saved("mines")]
    sealed class Works
    {
        public List<Shaft> Shafts = [new()];

        /// <summary>Both of today.</summary>
        public int FreeDraws, PaidDraws;
    }
}
