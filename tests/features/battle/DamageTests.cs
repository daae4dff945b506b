/*
 * Checks how damage turns into lost hit points, reactions, kills, rewards and skipped stages on
 * simulated time. Tests set up power with Grant or an enemy with Meet, strike with Hit, which also
 * updates the logic once, and then let time run where a kill or a surplus takes effect only later.
 * Lists from Hear collect from the moment they are opened, so they are opened before the blows
 * they should record.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class DamageTests
{
    [Fact]
    public void A_hit_counts_without_its_fraction_and_is_reported_at_most_once_a_second()
    {
        using var battle = new BareBattle(level: 20);
        var bars = battle.Hear<EnemyHpData>(EventId_Home, UpdateHP);
        var reports = battle.Hear<BigNum>(BattleEventType.DamageEnemy);
        battle.Dao.BattleEnemyHp = 2000;

        battle.Hit(1234.7);
        battle.Hit(10);
        battle.Wait(1);
        battle.Hit(20);

        // Only 1234 of the 1234.7 comes off, 2000 - 1234 = 766, while the report keeps the
        // fraction. The 10 falls within the same second and is held back until it goes out with
        // the 20 as 30.
        BareBattle.Near(766, bars[0].Hp);
        Assert.Equal(766 / (float)battle.Dao.MaxHP, bars[0].Roi, 0.001);
        Assert.Collection(reports, first => BareBattle.Near(1234.7, first), rest => BareBattle.Near(30, rest));
    }

    [Fact]
    public void Whole_damage_loses_nothing_to_rounding()
    {
        using var battle = new BareBattle(level: 60);

        for (var damage = 1; damage < 3000; damage++)
        {
            // Refilled each round and above the largest damage, 2999, so that no kill interferes.
            battle.Dao.BattleEnemyHp = 5000;
            battle.Hit(damage);
            Assert.Equal(5000 - damage, (double)battle.Dao.BattleEnemyHp, 0.01);
        }
    }

    [Fact]
    public void An_enemy_dies_only_in_a_reaction_and_five_taps_a_second_all_get_one()
    {
        using var battle = new BareBattle();
        var reactions = battle.Hear<object?>(EnemyEventType.Unattack);
        battle.Hit(1);
        battle.Wait(0.1);

        // This blow empties the bar during the first tap's reaction, so the enemy stays at 0 until
        // a later tap starts a new one. That tap's damage does not carry over, hence the
        // successor's full ratio.
        battle.Hit(100);
        Assert.Equal(((1, 1), 0f, 1), (battle.Position, battle.Dao.HPRatio, reactions.Count));
        battle.Wait(0.1);
        battle.Hit(1);
        Assert.Equal(((1, 2), 1f), (battle.Position, battle.Dao.HPRatio));

        for (var tap = 0; tap < 100; tap++)
        {
            battle.Wait(0.2);
            battle.Hit(0);
        }

        Assert.Equal(102, reactions.Count);
    }

    /// <summary>
    /// A level has six small stages, and skips count from the one the kill leads to: 3 from stage 5
    /// pass 6 and 1 and end at stage 2 of level 101. In the fourth row the reach of 30 stops the
    /// surplus after five levels. The second row moves two stages on without reporting a skip.
    /// </summary>
    [Theory]
    [InlineData(3, 5, 1.5, 101, 2, 3)]
    [InlineData(2, 2, 1.5, 100, 4, 0)]
    [InlineData(30, 2, 2.5, 102, 2, 12)]
    [InlineData(30, 2, 100, 105, 2, 30)]
    [InlineData(30, 2, 0.9, 100, 2, 0)]
    [InlineData(0.4, 2, 100, 100, 2, 0)]
    public void A_surplus_that_could_clear_a_level_skips_as_far_as_it_reaches(
        double reach, int from, float levelsOfDamage, int level, int smallStage, int skipped)
    {
        using var battle = new BareBattle(level: 100, smallStage: from - 1);
        var skips = battle.Hear<int>(EventId_Home, HomeOverflowEnemy);
        battle.Grant((EnumPropertyType.PetMultiple, reach));
        battle.Meet(EnemyType.NormalEnemy);

        battle.Hit(battle.Dao.EnemyHp * (1 + 9.4f * levelsOfDamage), EnumAttackType.Pet);
        battle.Wait(0.1);

        Assert.Equal(((level, smallStage), level), (battle.Position, battle.Dao.mBattleData.mMaxMapLevel));
        Assert.Equal(skipped > 0 ? [skipped] : [], skips);
    }

    /// <summary>
    /// A reach of 6 lets each hit clear a whole level. Up to ten waiting hits go one a step; with
    /// the eleventh all of them are spent in the same step.
    /// </summary>
    [Theory]
    [InlineData(EnumAttackType.Shadow, 10, 1)]
    [InlineData(EnumAttackType.Shadow, 11, 11)]
    [InlineData(EnumAttackType.Mercenary, 11, 0)]
    public void Surplus_is_spent_one_a_step_unless_it_piles_up(EnumAttackType type, int hits, int levels)
    {
        using var battle = new BareBattle();
        battle.Grant((EnumPropertyType.ShadowMultiple, 6));
        for (var hit = 0; hit < hits; hit++) battle.Hit(1e20, type);

        battle.Wait(Time.RealDelta);

        Assert.Equal(1 + levels, battle.Position.Level);
    }

    [Fact]
    public void Fail_mode_keeps_the_surplus_from_before_and_queues_no_more()
    {
        using var battle = new BareBattle();
        battle.Grant((EnumPropertyType.ShadowMultiple, 6));
        battle.Hit(1e20, EnumAttackType.Shadow);
        battle.Dao.ExitBossStage();

        // Had these 20 been queued, the pile would exceed ten and carry the player far beyond
        // level 2.
        for (var hit = 0; hit < 20; hit++) battle.Hit(1e20, EnumAttackType.Shadow);
        battle.Wait(1);
        Assert.Equal(1, battle.Position.Level);
        battle.Dao.EntryBossStage();
        battle.Wait(1);

        Assert.Equal(2, battle.Position.Level);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_box_enemy_always_pays_more_but_draws_a_drop_only_outside_fail_mode(bool failMode, int draws)
    {
        using var battle = new BareBattle(level: 20);
        battle.Grant((EnumPropertyType.BoxGoldAdd, 3));
        if (failMode) battle.Dao.ExitBossStage();
        battle.Meet(EnemyType.BoxEnemy);

        battle.Kill();

        // The enemy's 5 * 1.37^20 hit points pay 3 percent, plus 0.002 for each of 20 levels,
        // about 81.4; the box bonus of 3 makes it 244.
        BareBattle.Near(3 * (5 * Math.Pow(1.37, 20) * 0.03 + 0.04), UserDao.Instance.Money);
        Assert.Equal(draws, battle.Sent<NetIntValue>(Command_BattleKillEnemy).Count);
    }

    [Fact]
    public void An_MP_enemy_gives_a_tenth_of_the_cap()
    {
        using var battle = new BareBattle(level: 20);
        battle.Meet(EnemyType.MPEnemy);

        battle.Kill();

        Assert.Equal(UserDao.Instance.MaxMP / 10, UserDao.Instance.MP);
    }

    [Fact]
    public void A_hit_that_does_not_kill_allocates_next_to_nothing()
    {
        using var battle = new BareBattle(level: 60);
        const int Hits = 200;

        var bytes = Allocation.OnceWarm(() =>
        {
            for (var hit = 0; hit < Hits; hit++) battle.Hit(battle.Dao.HeroNowHurt());
        });

        Assert.InRange(bytes / Hits, 0, 128);
    }
}
