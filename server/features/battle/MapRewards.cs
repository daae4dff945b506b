namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Every map after the first pays once, when it has been reached: the reward of the range that it lies in.</summary>
static class MapRewards
{
    // The client also asks when it has come to new maps, for the sake of the red dot.
    [Command(Command_CheckMapReward, ReadOnly = true)]
    static NetArray<RewardData> Show(Player player)
    {
        RedDots.Refresh(player);
        return new(Unclaimed(player));
    }

    [Command(Command_GetMapReward)]
    static void Claim(Player player)
    {
        var rewards = Unclaimed(player);
        Refusal.Unless(rewards.Count > 0, ErrorCode.NotClaimable);

        player.State<Claims>().LastPaidMap = FurthestMap(player);
        Rewards.Give(player, rewards);
        RedDots.Refresh(player);
    }

    [On]
    static void Count(Player player, CountingDots dots) => dots.Add(EnumSystemId.MapForm, Unclaimed(player).Count > 0);

    /// <summary>The rewards of all maps that have yet to pay, one entry for each kind of goods.</summary>
    static List<RewardData> Unclaimed(Player player)
    {
        var (table, lastPaid) = (new MapTable(player.Tables), player.State<Claims>().LastPaidMap);
        var maps = Enumerable.Range(lastPaid + 1, Math.Max(FurthestMap(player) - lastPaid, 0));
        return Rewards.Summed(maps.SelectMany(map => Tool.GetRewards(table.RowOfMap(map).Reward)));
    }

    static int FurthestMap(Player player) => new MapTable(player.Tables).MapOf(Battle.Record(player).mMaxMapLevel);

    [Saved("map-rewards")]
    sealed class Claims
    {
        public int LastPaidMap;
    }
}
