/*
 * Checks the gold an enemy is worth and the box drops that wait to be claimed. The gold tests ask
 * CalEnemyGod directly, without a kill. The drop test plays the server's part by feeding replies
 * to the logic, so it can also send one that nobody asked for.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.EnumPropertyType;

public sealed class GoldTests
{
    /// <summary>
    /// Gold is 0.03 of the hit points plus 0.002 a level, a part that is 0.3 at level 200, and at
    /// least 1: the first row would otherwise give 0.302. Boss pay is still single at level 54,
    /// double at 55 and threefold at 200.
    /// </summary>
    [Theory]
    [InlineData(false, 1, 10, 1)]
    [InlineData(false, 200, 1000, 30.3)]
    [InlineData(true, 54, 1000, 30.108)]
    [InlineData(true, 55, 1000, 2 * 30.11)]
    [InlineData(true, 200, 1000, 3 * 30.3)]
    public void Gold_follows_hit_points_and_level(bool isBoss, int level, int hp, double gold)
    {
        using var battle = new BareBattle();

        BareBattle.Near(gold, battle.Dao.CalEnemyGod(isBoss, level, hp, ignoreBossProperty: false, useTemp: false));
    }

    [Fact]
    public void Boss_gold_asked_without_its_bonuses_does_not_cheat_the_next_kill_and_follows_new_power()
    {
        using var battle = new BareBattle();
        battle.Grant((BossGoldAdd, 2), (BattleGold, 3));

        // Ignoring leaves out both factors, 2 and 3, and this 1 must not be reused for the next
        // question.
        BareBattle.Near(1, battle.Dao.CalEnemyGod(isBoss: true, ignoreBossProperty: true));
        BareBattle.Near(6, battle.Dao.CalEnemyGod(isBoss: true, ignoreBossProperty: false));

        battle.Dao.ActiveSkillNum = 6;
        battle.Grant((AllGoldAdd, 5), (SkillGold, 2));
        BareBattle.Near(6 * 5 * 16, battle.Dao.CalEnemyGod(isBoss: true, ignoreBossProperty: false));
    }

    [Fact]
    public void A_jackpot_is_drawn_for_each_boss_but_not_again_for_the_same_question()
    {
        using var battle = new BareBattle();
        battle.Grant((BossGoldx10, 50));

        // At 50 percent, sixty fresh draws practically cannot all agree; with useTemp one amount
        // is kept, whichever it is.
        Assert.Equal([1, 10], Amounts(useTemp: false).Order());
        Assert.Single(Amounts(useTemp: true));

        IEnumerable<int> Amounts(bool useTemp) =>
            Enumerable.Range(0, 60).Select(_ => (int)battle.Dao.CalEnemyGod(true, 1, 10, false, useTemp)).Distinct();
    }

    [Fact]
    public void Drops_wait_until_a_claim_has_been_granted_and_a_reminder_adds_none()
    {
        using var battle = new BareBattle();
        var shown = battle.Hear<int>(EventId_Home, HomeDropGoods);
        var claimed = battle.Hear<object?>(EventId_Home, HomeGetDropReward);
        battle.Dao.ReqGetDropReward();
        foreach (var drop in new[] { 3, 0, 5 })
        {
            battle.Dao.ReqKillBoxEnemy(EnemyType.BoxEnemy);
            battle.Logic.Reply(Command_BattleKillEnemy, Tool.Serialize(new NetIntValue(drop)));
        }
        // No kill was requested before this reply, so its drop is shown but not counted: hasDrop
        // stays at 2, for the 3 and the 5.
        battle.Logic.Reply(Command_BattleKillEnemy, Tool.Serialize(new NetIntValue(3)));

        battle.Dao.ReqGetDropReward();
        battle.Logic.Reply(Command_BattleGetDorpReward, "{}", error: 9);
        Assert.Equal((2, 0), (battle.Dao.hasDrop, claimed.Count));
        battle.Logic.Reply(Command_BattleGetDorpReward, "{}");

        Assert.Equal([3, 5, 3], shown);
        Assert.Equal(2, Assert.Single(battle.Sent<NetIntValue>(Command_BattleGetDorpReward)).Value);
        Assert.Equal((0, 1), (battle.Dao.hasDrop, claimed.Count));
    }
}
