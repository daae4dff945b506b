namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The articles of a role. Every change is pushed with the new count: the client has no other way to learn it.</summary>
static class Inventory
{
    const int RelicStoneId = (int)ArticleType.GodEquipStone;

    /// <summary>How many of an article the role holds; for the relic stone see <see cref="RelicStone"/>.</summary>
    public static long Count(Player player, int id) => player.State<Holdings>().Counts.GetValueOrDefault(id);

    /// <inheritdoc cref="Count(Player, int)"/>
    public static long Count(Player player, ArticleType id) => Count(player, (int)id);

    public static BigNum RelicStone(Player player) => new(player.State<Holdings>().RelicStone);

    /// <summary>Adds to an article. For goods of any kind, and for the rewards popup, see <see cref="Rewards"/>.</summary>
    public static void Give(Player player, int id, long count) => Change(player, id, Checked(count));

    /// <inheritdoc cref="Give(Player, int, long)"/>
    public static void Give(Player player, ArticleType id, long count) => Give(player, (int)id, count);

    /// <summary>Fills an article up to a count; what the role holds beyond it stays.</summary>
    public static void TopUp(Player player, ArticleType id, long count) => Give(player, id, Math.Max(0, count - Count(player, id)));

    /// <summary>Charges a price, or refuses the whole command when the role holds too few.</summary>
    public static void Take(Player player, int id, long count) => Change(player, id, -Checked(count));

    /// <inheritdoc cref="Take(Player, int, long)"/>
    public static void Take(Player player, ArticleType id, long count) => Take(player, (int)id, count);

    /// <inheritdoc cref="Take(Player, int, long)"/>
    public static void Take(Player player, IEnumerable<RewardData> costs)
    {
        foreach (var cost in costs) Take(player, Rewards.IdOf(cost), cost.nums);
    }

    public static void GiveRelicStone(Player player, BigNum amount) => ChangeRelicStone(player, Checked(amount));

    /// <inheritdoc cref="Take(Player, int, long)"/>
    public static void TakeRelicStone(Player player, BigNum amount) => ChangeRelicStone(player, -Checked(amount));

    /// <summary>Takes away every article, which counts as no spending.</summary>
    public static void Empty(Player player)
    {
        var held = player.State<Holdings>().Counts.Keys;
        player.World.Add(player.RoleId, new Holdings { Counts = held.ToDictionary(id => id, _ => 0L) });
        PushCounts(player, [.. held, RelicStoneId]);
    }

    /// <summary>Whether the inventory keeps this id: any article but gold.</summary>
    public static bool Keeps(Player player, int id) => id != (int)ArticleType.Money && player.Tables.Find<GMArticleInfo>(id) is not null;

    /// <summary>The inventory for a login or a relive.</summary>
    [Snapshot(nameof(AllData.mGoodsData))]
    public static ArticleData Section(Player player)
    {
        // The client refreshes its counters of these only for entries that it has, so they are listed even at 0.
        var shown = player.Tables.All<GMArticleInfo>()
            .Where(row => row.MainType is ArticleKind.Currency or ArticleKind.ExchangeCurrency or ArticleKind.Ticket)
            .Select(row => row.Id);
        var ids = shown.Where(id => Keeps(player, id)).Union(player.State<Holdings>().Counts.Keys);
        return new() { mInit = true, mGoodsItemDatas = [.. ids.Select(id => Entry(player, id))] };
    }

    [Command(Command_ArticleAdd, GmOnly = true)]
    static void Conjure(Player player, ArticleDao.NetArticleData wish) => Give(player, wish.mId, wish.mNum);

    // Pushes may have died with the old link.
    [On]
    static void CatchUp(Player player, Reconnected _) => PushCounts(player, [.. player.State<Holdings>().Counts.Keys, RelicStoneId]);

    static void Change(Player player, int id, long by)
    {
        Refusal.Unless(Keeps(player, id), ErrorCode.NoSuchRow);
        if (by == 0) return;

        if (id == RelicStoneId) ChangeRelicStone(player, new(by, 0));
        else ChangeCount(player, id, by);
    }

    static void ChangeCount(Player player, int id, long by)
    {
        var count = checked(Count(player, id) + by);
        Refusal.Unless(count >= 0, id == (int)ArticleType.Diamond ? ErrorCode.NotEnoughDiamonds : ErrorCode.NotEnoughArticles);
        player.State<Holdings>().Counts[id] = count;
        PushCounts(player, id);
        RedDots.Refresh(player);
        if (id == (int)ArticleType.Diamond && by < 0) TaskEvents.Report(player, TaskEvent.DiamondsSpent, -by);
        if (by < 0) player.Raise(new Spent(id, count));
    }

    static void ChangeRelicStone(Player player, BigNum by)
    {
        if (by == BigNum.zero) return;

        var amount = RelicStone(player) + by;
        Refusal.Unless(amount.Key >= 0, ErrorCode.NotEnoughArticles);

        var (holdings, text) = (player.State<Holdings>(), amount.SaveString());
        var isNoticeable = holdings.RelicStone != text;
        holdings.RelicStone = text;
        PushCounts(player, RelicStoneId);
        if (isNoticeable) TaskEvents.Report(player, TaskEvent.DustChanged);
    }

    static void PushCounts(Player player, params IEnumerable<int> ids) =>
        player.Push(Command_ArticleEditor, new NetArray<ArticleItemData>(ids.Select(id => Entry(player, id))));

    static ArticleItemData Entry(Player player, int id)
    {
        if (id != RelicStoneId) return new() { mID = id, mNum = Count(player, id) };

        var amount = player.State<Holdings>().RelicStone;
        return new() { mID = id, mNum = Math.Min(double.Parse(amount), double.MaxValue), mNumString = amount };
    }

    // A negative price would be a gift, and counts often come from a payload.
    static long Checked(long count) => count >= 0 ? count : throw new Refusal(ErrorCode.BadCount);

    static BigNum Checked(BigNum amount) =>
        amount.Key is >= 0 and <= float.MaxValue ? amount.Clone() : throw new Refusal(ErrorCode.BadCount);

    [Saved("inventory")]
    sealed class Holdings
    {
        public Dictionary<int, long> Counts = [];

        /// <summary>Kept as the text that the client gets, so that both sides agree on what is just enough.</summary>
        public string RelicStone = BigNum.zero.SaveString();
    }
}

/// <summary>Raised when a role has paid with an article, with how many of it are left.</summary>
sealed record Spent(int ArticleId, long Left);
