namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.SkyTreeDao;

/// <summary>
/// The sky tree gathers from one harvest on until it is full. What has grown is written down before any rate changes, and the
/// part of a piece that a harvest leaves stays for the next.
/// </summary>
static class SkyTree
{
    const int NotGrownYet = 51901, NothingRipe = 51902;
    const int AdvertShares = 2, RateDigits = 2;
    const double AllPercent = 100;

    /// <summary>Writes down what has grown. Whoever changes a rate calls it first.</summary>
    public static void NoteGrowth(Player player) => NoteGrowth(player, HighestStage(player));

    [Command(Command_SkyTreeData, ReadOnly = true)]
    static SkyTreeData Record(Player player)
    {
        var (tree, rates) = (Of(player), Rates(player, HighestStage(player)));
        var shown = Grown(player).Where(goods => goods.Value >= 1 || rates.Exists(rate => rate.mId == goods.Key)).ToList();
        return new()
        {
            mOfflineDuration = GatheredUntil(player) - tree.HarvestedAt,
            mReward = shown.ConvertAll(goods => new RewardData(0, goods.Key, (int)goods.Value)),
            mAllowGet = shown.Exists(goods => goods.Value >= 1),
            mSkyTreeProfitItemList = rates,
            SkyTreeItemList = [.. player.Tables.All<GMSkyTreeInfo>().Select(node => Entry(player, node))],
        };
    }

    [Command(Command_SkyTreeGetReward)]
    static NetIntValue Claim(Player player)
    {
        Refusal.Unless(IsRipe(player), 0, new NetIntValue(Failed));
        Harvest(player, shares: 1);
        Tell(player);
        return new(Succeeded);
    }

    [Command(Command_SkyTreeUnLock)]
    static ChangeRewardState Grow(Player player, NetIntValue id)
    {
        var node = player.Tables.Demand<GMSkyTreeInfo>(id.Value);
        var next = AllowedStep(player, node)
            ?? throw new Refusal(GradeOf(player, node.Id) < node.MaxLevel ? NotGrownYet : ErrorCode.HighestLevel);
        Inventory.Take(player, ArticleType.Diamond, next.CostDiamonds);

        var tree = Of(player);
        if (tree.Grades.Count == 0)
        {
            tree.HarvestedAt = player.Now;
            tree.NotedAt = player.Now;
            tree.Food = DrawFood(player);
        }

        NoteGrowth(player);
        tree.Grades[node.Id] = next.Level;
        if (Branches.Contains(node.Id)) tree.Branch = node.Id;
        RedDots.Refresh(player);
        Tell(player);
        return new(node.Id, Succeeded, next.Level);
    }

    [Command(Command_SkyTreeSwitch)]
    static ChangeSelectReward Choose(Player player, NetIntValue id)
    {
        Refusal.Unless(Branches.Contains(id.Value) && GradeOf(player, id.Value) > 0, 0, new ChangeSelectReward(Failed, Of(player).Branch));
        NoteGrowth(player);
        return new(Succeeded, Of(player).Branch = id.Value);
    }

    [On]
    static void DemandFruit(Player player, AdvertAsked asked) => Refusal.Unless(asked.Place != AdPlace || IsRipe(player), NothingRipe);

    [On]
    static void HarvestForAdvert(Player player, AdvertWatched advert)
    {
        if (advert.Place != AdPlace) return;

        Harvest(player, AdvertShares);
        Tell(player);
    }

    [On]
    static void Count(Player player, CountingDots dots)
    {
        dots.Add(EnumSystemId.SkyTree, IsHalfFull(player));
        dots.Add(EnumSystemId.SkyTree, player.Tables.All<GMSkyTreeInfo>().Count(node => IsWorthAStep(player, node)));
    }

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (Unlocks.IsOpen(player, EnumSystemId.SkyTree)) Tell(player);
    }

    // The stones of a stage are paid from the moment at which it is reached, and the role's record has moved on already.
    [On]
    static void NoteGrowth(Player player, StagesCleared cleared)
    {
        if (StonesAt(player, cleared.FormerHighest) != StonesAt(player, HighestStage(player))) NoteGrowth(player, cleared.FormerHighest);
    }

    // Also where the client asks by itself: until then it would offer the same harvest or step once more.
    static void Tell(Player player) => player.PushAfterReply(Command_SkyTreeData, Record(player));

    static bool IsRipe(Player player) => Grown(player).Values.Any(count => count >= 1);

    // The first pieces hang there again minutes after a harvest.
    static bool IsHalfFull(Player player) => IsRipe(player) && player.Now - Of(player).HarvestedAt >= GathersFor(player) / 2;

    // A second branch would yield nothing.
    static bool IsWorthAStep(Player player, GMSkyTreeInfo node) =>
        AllowedStep(player, node) is { } next
        && Inventory.Count(player, ArticleType.Diamond) >= next.CostDiamonds
        && (Of(player).Branch == 0 || !Branches.Contains(node.Id));

    static void Harvest(Player player, int shares)
    {
        var (tree, grown) = (Of(player), Grown(player));
        tree.Noted = grown.ToDictionary(goods => goods.Key, goods => goods.Value % 1);
        tree.HarvestedAt = player.Now;
        tree.NotedAt = player.Now;
        tree.Food = DrawFood(player);
        Rewards.Give(player, grown.Select(goods => new RewardData(0, goods.Key, (int)goods.Value * shares)));
    }

    static void NoteGrowth(Player player, int stage)
    {
        Of(player).Noted = Grown(player, stage);
        Of(player).NotedAt = GatheredUntil(player);
    }

    /// <summary>All that hangs on the tree, by the id of the goods. In decimals, twenty hours at 0.05 make a whole piece.</summary>
    static Dictionary<int, decimal> Grown(Player player) => Grown(player, HighestStage(player));

    static Dictionary<int, decimal> Grown(Player player, int stage)
    {
        var tree = Of(player);
        var hours = (decimal)(GatheredUntil(player) - tree.NotedAt) / TimeSpan.MillisecondsPerHour;
        var grown = new Dictionary<int, decimal>(tree.Noted);
        foreach (var rate in Rates(player, stage)) grown.AddExt(rate.mId, (decimal)rate.mBasicIncome * hours);
        return grown;
    }

    static long GatheredUntil(Player player)
    {
        var tree = Of(player);
        return Math.Max(tree.NotedAt, Math.Min(player.Now, tree.HarvestedAt + GathersFor(player)));
    }

    /// <summary>The milliseconds after a harvest in which the tree fills.</summary>
    static long GathersFor(Player player) => TimeSpan.MillisecondsPerMinute
        * Of(player).Grades.Keys.Select(id => player.Tables.Row<GMSkyTreeInfo>(id).BasicTimerLimit).DefaultIfEmpty().Max();

    static List<SkyTreeProfitItemData> Rates(Player player, int stage) =>
    [
        .. from node in player.Tables.All<GMSkyTreeInfo>()
           where Yields(player, node.Id)
           let level = LevelOf(player, node.Id, GradeOf(player, node.Id))!
           let goods = node.Random != 0 ? Of(player).Food : level.RewardGid
           select new SkyTreeProfitItemData(goods, HourlyOf(player, level, stage), (int)level.IncreaseRatio),
    ];

    static float HourlyOf(Player player, GMSkyTreeProfitInfo level, int stage) =>
        level.RewardGid != (int)ArticleType.StrengthenStone ? level.BasicIncome
        : (float)Math.Round(StonesAt(player, stage) * (1 + level.IncreaseRatio / AllPercent), RateDigits);

    static float StonesAt(Player player, int stage) => GetSkyTreeStrengthenStoneInfo(player.Tables, stage)?.BasicIncome ?? 0;

    static int HighestStage(Player player) => Battle.Record(player).mMaxMapLevel;

    static SkyTreeItemData Entry(Player player, GMSkyTreeInfo node) => new()
    {
        mId = node.Id,
        mGrade = GradeOf(player, node.Id),
        mUnlock = GradeOf(player, node.Id) > 0,
        mUpgrade = AllowedStep(player, node) != null,
        mSelect = Yields(player, node.Id),
    };

    /// <summary>The row of a node's next level, if nothing but diamonds is needed for it.</summary>
    static GMSkyTreeProfitInfo? AllowedStep(Player player, GMSkyTreeInfo node)
    {
        var grade = GradeOf(player, node.Id);
        var related = grade > 0 ? node.RelationUpgradeId : node.RelationUnLockId;
        if (grade >= node.MaxLevel || !Unlocks.IsOpen(player, EnumSystemId.SkyTree)) return null;
        if (related > 0 && GradeOf(player, related) <= grade) return null;

        return LevelOf(player, node.Id, grade + 1) is { } next && HighestStage(player) >= next.UnLock ? next : null;
    }

    static bool Yields(Player player, int node) => GradeOf(player, node) > 0 && (!Branches.Contains(node) || Of(player).Branch == node);

    static GMSkyTreeProfitInfo? LevelOf(Player player, int node, int grade) =>
        player.Tables.All<GMSkyTreeProfitInfo>().FirstOrDefault(row => row.Corresponding == node && row.Level == grade);

    static int GradeOf(Player player, int node) => Of(player).Grades.GetValueOrDefault(node);

    static int DrawFood(Player player) => player.World.Random.Pick(PetRules.Foods(player.Tables)).Id;

    static Tree Of(Player player) => player.State<Tree>();

    [Saved("sky-tree")]
    sealed class Tree
    {
        /// <summary>The levels of the unlocked nodes.</summary>
        public Dictionary<int, int> Grades = [];

        /// <summary>The branch that yields; 0 until one is unlocked.</summary>
        public int Branch;

        /// <summary>What the branch that yields at random bears until the next harvest.</summary>
        public int Food;

        public long HarvestedAt;

        /// <summary>What had grown by <see cref="NotedAt"/>, by the id of the goods.</summary>
        public Dictionary<int, decimal> Noted = [];

        public long NotedAt;
    }
}
