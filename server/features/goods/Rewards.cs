namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Hands goods of any kind to a role, and shows them.</summary>
static class Rewards
{
    const int StartKitParam = 3001;

    /// <summary>The best quality of gold that flies to the counter when it comes alone; a mountain of it gets the popup.</summary>
    const int SmallChange = 2;

    /// <summary>The best quality of goods that may fly; what is rarer has its moment in the popup.</summary>
    const int BestInFlight = 3;

    /// <summary>
    /// Gives the goods and pushes them, unless told otherwise for the popup, or without one where they are only a little gold.
    /// Gold, MP and the pig's attack travel only in that push: give them in answer to a command that the client keeps until it is
    /// answered. For a role that is offline they fail.
    /// </summary>
    public static void Give(Player player, IEnumerable<RewardData> rewards, RewardShow? show = null)
    {
        var delivered = GiveUnseen(player, rewards);
        if (delivered.Count == 0) return;

        var best = delivered.Max(goods => player.Tables.Row<GMGoodsInfo>(goods.mGoodsId).Quality);
        var isSmallChange = best <= SmallChange && delivered.TrueForAll(goods => goods.mType == MallRspData.Gold);
        OwedGold.Deliver(player, new(delivered), show switch
        {
            null => isSmallChange ? RewardShow.None : RewardShow.Popup,
            RewardShow.Flight when best > BestInFlight => RewardShow.Popup,
            { } wish => wish,
        });
    }

    /// <summary>The same for a table's cell such as [{"gid":10002,"nums":5}].</summary>
    public static void Give(Player player, string rewards, RewardShow? show = null) =>
        Give(player, Tool.GetRewards(rewards), show);

    /// <summary>Gives the goods, and leaves it to the caller to push the entries that tell the client of them.</summary>
    public static List<MallRspData> GiveUnseen(Player player, IEnumerable<RewardData> rewards) =>
        [.. rewards.Where(reward => reward.nums != 0).Select(reward => Deliver(player, reward))];

    /// <summary>The goods that an entry names; an article's goods have the article's id.</summary>
    public static int IdOf(RewardData reward) => reward.mId > 0 ? reward.mId : reward.gid;

    /// <summary>The same rewards with one entry for each kind of goods.</summary>
    public static List<RewardData> Summed(IEnumerable<RewardData> rewards) =>
        [.. rewards.GroupBy(IdOf, (id, same) => new RewardData(0, id, same.Sum(reward => reward.nums)))];

    /// <summary>Whether the client works out and credits such goods itself: gold, the pig's attack and MP.</summary>
    public static bool IsCreditedByClient(GMGoodsInfo goods) =>
        goods.GoodsType is MallRspData.Gold or MallRspData.PigAttack or MallRspData.MP;

    [On]
    static void GiveStartKit(Player player, RoleCreated _) => Give(player, player.Params.GetStringValue(StartKitParam), RewardShow.None);

    static MallRspData Deliver(Player player, RewardData reward)
    {
        Refusal.Unless(reward.nums > 0, ErrorCode.BadCount);

        var delivery = new Delivery(player.Tables.Row<GMGoodsInfo>(IdOf(reward)), reward.nums);
        var goods = delivery.Goods;
        if (IsCreditedByClient(goods) && !player.IsPresent)
            throw new InvalidOperationException($"Goods {goods.Id} would be lost: role {player.RoleId} is not online.");

        player.Raise(delivery);
        if (!delivery.IsTaken && !IsCreditedByClient(goods))
        {
            if (!Inventory.Keeps(player, goods.Id)) throw new InvalidOperationException($"No feature takes goods {goods.Id}.");
            Inventory.Give(player, goods.Id, reward.nums);
        }

        MallRspData entry = new() { mId = goods.Id, mGoodsId = goods.Id, mType = goods.GoodsType, mCount = reward.nums };
        if (delivery.Worth is { } worth) entry.Restate(worth);
        return entry;
    }
}

/// <summary>Raised for each entry of a reward. A feature that keeps such goods itself, as pets are kept, takes them here.</summary>
sealed record Delivery(GMGoodsInfo Goods, int Count)
{
    /// <summary>Set by the feature that has taken the goods; otherwise they go to the inventory.</summary>
    public bool IsTaken { get; set; }

    /// <summary>How much has been given, where the count of the goods does not say it; shown in its place.</summary>
    public BigNum? Worth { get; set; }
}
