namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The goods that box enemies drop. Nobody can check that one was killed: it is the limits of each row that bound what a client gets.
/// </summary>
static class BattleDrops
{
    const int Nothing = 0;
    const float CertainPercent = 100;

    static readonly TimeSpan ShortPeriod = TimeSpan.FromMinutes(5);

    [Command(Command_BattleKillEnemy)]
    static NetIntValue KillBoxEnemy(Player player, NetIntValue enemyType)
    {
        Refusal.Unless(enemyType.Value == (int)EnemyType.BoxEnemy, ErrorCode.Silent);
        TaskEvents.Report(player, TaskEvent.BoxEnemiesOpened);
        return new(Draw(player) is { } row && TryWin(player, row) ? row.Id : Nothing);
    }

    // A new session knows of no drop, and a link may have died with the answer. One icon is enough, since a claim pays them all.
    [On]
    static void Remind(Player player, Entered _)
    {
        if (player.State<Drops>().Unclaimed is { Count: > 0 } unclaimed)
            player.Push(Command_BattleKillEnemy, new NetIntValue(unclaimed.Keys.First()));
    }

    // What is paid is what the server remembers, whatever number the client names.
    [Command(Command_BattleGetDorpReward)]
    static void Claim(Player player)
    {
        var drops = player.State<Drops>();
        Rewards.Give(player, drops.Unclaimed.SelectMany(Prizes));
        drops.Unclaimed.Clear();

        IEnumerable<RewardData> Prizes(KeyValuePair<int, int> won) =>
            Tool.GetRewards(player.Tables.Find<GMBattleDropInfo>(won.Key)?.Prizes)
                .Select(prize => new RewardData(prize.mId, prize.gid, prize.nums * won.Value));
    }

    /// <summary>One draw over all rows; their percents add up to less than a hundred, and the rest is no drop.</summary>
    static GMBattleDropInfo? Draw(Player player)
    {
        var point = player.World.Random.NextSingle() * CertainPercent;
        foreach (var row in player.Tables.All<GMBattleDropInfo>())
        {
            point -= row.Probability;
            if (point < 0) return row;
        }

        return null;
    }

    static bool TryWin(Player player, GMBattleDropInfo row)
    {
        if (row.ActivityId != 0 && !IsInSeason(player, row.ActivityId)) return false;

        var drops = player.State<Drops>();
        var tally = drops.Tallies.GetValueOrDefault(row.Id) ?? new();
        tally.Times.RemoveAll(time => player.World.Time - time >= TimeSpan.FromDays(row.Period));
        var lately = tally.Times.Count(time => player.World.Time - time < ShortPeriod);
        if (Reached(tally.Ever, row.HardLimit) || Reached(tally.Times.Count, row.Limit) || Reached(lately, row.Limitfivemin)) return false;

        tally.Ever++;
        tally.Times.Add(player.World.Time);
        drops.Tallies[row.Id] = tally;
        drops.Unclaimed[row.Id] = drops.Unclaimed.GetValueOrDefault(row.Id) + 1;
        return true;
    }

    static bool IsInSeason(Player player, int exchangeId) =>
        Calendar.Window(player, exchangeId) is { } window && player.Now < FestivalExchanges.EndOfDrops(player, window);

    static bool Reached(int count, int limit) => limit > 0 && count >= limit;

    /// <summary>Both by the id of the drop.</summary>
    [Saved("battle-drops")]
    sealed class Drops
    {
        public Dictionary<int, int> Unclaimed = [];
        public Dictionary<int, Tally> Tallies = [];
    }

    sealed class Tally
    {
        public int Ever;

        /// <summary>When it was won within its row's period.</summary>
        public List<DateTimeOffset> Times = [];
    }
}
