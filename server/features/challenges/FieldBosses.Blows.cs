/*
 * Carries a blow from its check to the sharing of prizes. Land limits the pace and damage of a
 * player's taps, Hurt takes the health and shows it to the others in the fight, and Fall pays the
 * winners once nothing is left. Hurt is also called directly, for a resident's help and to end a
 * tutorial. Its callers must pass a boss that still stands, since a blow at zero health would run
 * Fall again.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

// The blows of a fight, the fall of a boss, and who gets what.
static partial class FieldBosses
{
    const int VictoryLine = 1025;

    static void Land(Player player, Fight fight, FieldBoss boss, double damage)
    {
        var rules = player.Params;
        // Capped at the fight's length, so that late taps gain no further allowance. At 0.25
        // seconds a tap, 2 seconds in, the 11th tap still fits and the 12th is refused.
        var seconds = Math.Min(TapJudge.SecondsSince(player, fight.Start), rules.FieldBossFightSeconds);
        Refusal.Unless(TapJudge.Fit(++fight.Taps, seconds, rules.FieldBossTapSeconds), ErrorCode.Silent);
        Hurt(player, boss, (int)Math.Min(damage, Battle.Record(player).mMaxMapLevel));
    }

    static void Hurt(Player striker, FieldBoss boss, int damage)
    {
        var world = striker.World;
        boss.Hurt(striker.RoleId, damage);
        // The striker is left out because Strike answers it with the report itself.
        List<long> watchers = [.. boss.Damage.Keys.Where(id => id != striker.RoleId && IsFighting(world.FindPlayer(id)!, boss))];
        if (watchers.Count > 0) Broadcast.To(world, watchers, Command_SynFieldBoss, boss.Report(world));
        if (boss.Hp == 0) Fall(striker, boss);
    }

    static void Fall(Player striker, FieldBoss boss)
    {
        var world = striker.World;
        // The caller wins even without a blow. Residents count as winners too, so their help earns
        // the caller the prize for being helped, although the loop below passes them over.
        var winners = boss.Damage.Where(fighter => fighter.Value > 0).Select(fighter => fighter.Key).Union([boss.CallerId]).ToList();
        foreach (var id in boss.Damage.Keys.Union(winners).Where(id => !world.FindPlayer(id)!.IsResident))
        {
            var player = world.Reach(id);
            var seesFall = IsFighting(player, boss);
            if (seesFall) player.Push(Command_KillFieldBoss, new BackIntValue(FieldBossDao.Killed));
            if (!winners.Contains(id)) continue;

            Pay(player, boss, PrizeOf(player, boss, isLastBlow: id == striker.RoleId, wasHelped: winners.Count > 1));
            TaskEvents.Report(player, TaskEvent.FieldBossesBeaten);
            if (player.IsOnline && !(seesFall && boss.Damage.GetValueOrDefault(id) > 0)) ActiveTasks.PushAllLists(player);
            Tell(player);
        }

        if (boss.IsOpenToWorld || boss.IsOpenToGuild) Announce(boss, striker);
    }

    static List<RewardData> PrizeOf(Player player, FieldBoss boss, bool isLastBlow, bool wasHelped)
    {
        // A caller who was helped and struck last gets three prizes in one sum, a helper at most
        // two. The caller of a tutorial boss gets the guide prize alone.
        var row = player.Tables.Row<GMFieldBossInfo>(FieldBossDao.ConfigId);
        var isCaller = player.RoleId == boss.CallerId;
        string[] prizes = isCaller && boss.IsTutorial ? [row.GuideFieldBossReward] :
        [
            isCaller ? row.FieldBossReward : row.HelpFieldBossReward,
            isCaller && wasHelped ? row.CallFieldBossReward : "",
            isLastBlow ? row.KillFieldBossReward : "",
        ];
        return Rewards.Summed(prizes.SelectMany(Tool.GetRewards));
    }

    // Whoever is in the fight finds a box there. A popup would get in the way of any other fight.
    static void Pay(Player player, FieldBoss boss, List<RewardData> prize)
    {
        if (IsFighting(player, boss))
        {
            var box = new NetArray<MallRspData>(Rewards.GiveUnseen(player, prize)) { mType = FieldBossDao.BoxWaits };
            player.Push(Command_BackFieldBossRewardData, box);
        }
        else if (player.RoleId != boss.CallerId) Mail.Send(player, HelperMail, prize, FieldBoss.NameOf(player.World, boss.CallerId));
        else if (player.IsOnline && RunningFight(player) is null) Rewards.Give(player, prize);
        else FightPrizes.Forward(player, prize);
    }

    /// <summary>
    /// The world channel is chosen if both calls went out. The line is posted as the caller's and
    /// carries the striker's name.
    /// </summary>
    static void Announce(FieldBoss boss, Player striker) => Chat.Post(
        striker.World.FindPlayer(boss.CallerId)!, boss.IsOpenToWorld ? ChatType.World : ChatType.Union, VictoryLine,
        [FieldBoss.NameOf(striker.World, striker.RoleId)]);
}
