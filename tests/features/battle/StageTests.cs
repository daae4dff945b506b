/*
 * Checks the rules for moving through a level: small stages, bosses, special enemies, hit points
 * and the saving of the level. BareBattle starts a battle at a chosen level, record and small
 * stage; Hear collects events and Sent collects requests to the server. Both lists fill up while a
 * test kills enemies or lets time pass, so listeners are set up before the action and counted
 * after it.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class StageTests
{
    [Fact]
    public void Five_enemies_lead_to_the_boss_and_the_boss_to_a_new_record_that_is_saved_at_once()
    {
        using var battle = new BareBattle();
        var enemies = battle.Hear<HomeBattleData>(EventId_Home, UpdateEnemy);
        var bossStarts = battle.Hear<object?>(BattleEventType.StartBossStage);
        var records = battle.Hear<object?>(EventId_BattleMaxLevelUpdate);
        // A save has just been made when the kills begin, so the one for level 2 shows that a new
        // record does not wait for the next regular save.
        battle.Dao.SaveLevel(must: false);

        for (var kill = 0; kill < 6; kill++) battle.Kill();

        // An event names the enemy that comes next: the first kill announces stage 2, the fifth
        // the boss at stage 6, and the sixth stage 1 of the next level.
        Assert.Equal([2, 3, 4, 5, 6, 1], enemies.Select(enemy => enemy.StageNum));
        var boss = Assert.Single(enemies, enemy => enemy.Boss);
        Assert.Equal(TableSet.Shared.Row<GMEnemyInfo>(2012).EnemyName, boss.EnemyName);
        // An ordinary enemy of level 1 has 5 * 1.37 = 6.85 hit points and its boss 4.4 times as
        // many, about 30.14. Level 2 multiplies by 1.37 again, giving about 9.38.
        BareBattle.Near(5 * 1.37 * 4.4, boss.EnemyHP);
        BareBattle.Near(5 * 1.37 * 1.37, battle.Dao.BattleEnemyHp);
        Assert.Equal((1, 1, 2), (bossStarts.Count, records.Count, battle.Dao.mBattleData.mMaxMapLevel));
        Assert.Equal([1, 2], battle.Sent<UserSendData>(Command_SaveMapLevel).Select(save => save.mLevel));
        BareBattle.Near(6, UserDao.Instance.Money);
    }

    [Fact]
    public void After_a_lost_boss_ordinary_enemies_with_their_own_hit_points_repeat_until_it_is_challenged_again()
    {
        using var battle = new BareBattle(level: 5);
        var hp = battle.Dao.ToCalEnemyHp(5);
        battle.Dao.EntryBossStage();
        // Wounds the boss, so that hit points carried over from it to the next enemies would be
        // noticed.
        battle.Hit(10);
        battle.Wait(0.2);

        battle.Dao.FailStage();
        battle.Dao.UpdateEnemyInfo();

        Assert.Equal(5, Assert.Single(battle.Sent<UserSendData>(Command_BattleFail)).mLevel);
        for (var kills = 0; kills < 8; kills++)
        {
            // The stage runs from 1 to 6 and starts over without raising the level: kill number 6
            // leads to stage 1 of level 5 again.
            Assert.Equal((5, kills % 6 + 1), battle.Position);
            Assert.Equal((hp.Normal, hp.Normal), (battle.Dao.BattleEnemyHp, battle.Dao.MaxHP));
            Assert.Equal((int)EnemyType.NormalEnemy, battle.Dao.CurrentEnemyInfo.EnemyType);
            battle.Kill();
        }

        battle.Dao.EntryBossStage();
        // The boss returns with full hit points, in spite of the earlier wounds.
        Assert.Equal(hp.Boss, battle.Dao.BattleEnemyHp);
        battle.Kill();
        Assert.Equal((6, 1), battle.Position);
    }

    /// <summary>
    /// A level has 6 small stages plus one for each full 450 levels, less the bonus: 450 with a
    /// bonus of 3 gives 6 + 1 - 3 = 4.
    /// </summary>
    [Theory]
    [InlineData(449, 0, 6)]
    [InlineData(450, 0, 7)]
    [InlineData(450, 3, 4)]
    [InlineData(1, 4, 2)]
    public void A_level_grows_by_a_small_stage_every_450_levels_and_shrinks_with_a_bonus(int level, int spared, int smallStages)
    {
        using var battle = new BareBattle(level);
        battle.Grant((EnumPropertyType.FewerSmallStages, spared));

        battle.Dao.CheckMaxSmallStage();

        Assert.Equal(smallStages, battle.Dao.MaxSmallStage);
    }

    /// <summary>
    /// A jump goes 5 levels ahead and lands at small stage 2, but stops at the record: with 102 it
    /// goes only 2. At the record itself there is no jump, and the kill counts as an ordinary one,
    /// from stage 3 to 4.
    /// </summary>
    [Theory]
    [InlineData(120, 105, 2)]
    [InlineData(102, 102, 2)]
    [InlineData(100, 100, 4)]
    public void A_jump_enemy_skips_levels_but_never_past_the_record(int record, int level, int smallStage)
    {
        using var battle = new BareBattle(level: 100, record, smallStage: 3);
        var jumps = battle.Hear<int>(EventId_Home, HomeOverflowLevel);
        battle.Meet(EnemyType.JumpFloorEnemy);

        battle.Kill();

        Assert.Equal(((level, smallStage), record), (battle.Position, battle.Dao.mBattleData.mMaxMapLevel));
        Assert.Equal(level > 100 ? [level - 100] : [], jumps);
    }

    /// <summary>
    /// The kill halves the 6 small stages to 3. From stage 2 the next is the third and last, so the
    /// boss comes. Stage 4 is already past the end, so level 31 begins with 6 stages again.
    /// </summary>
    [Theory]
    [InlineData(2, 30, 3, true)]
    [InlineData(4, 31, 6, false)]
    public void A_halved_level_ends_with_a_real_boss_or_at_once(int smallStage, int level, int smallStages, bool boss)
    {
        using var battle = new BareBattle(level: 30, smallStage: smallStage);
        battle.Meet(EnemyType.ReduceEnemy);

        battle.Kill();

        Assert.Equal((level, smallStages, boss), (battle.Position.Level, battle.Dao.MaxSmallStage, battle.Dao.BossStage));
        Assert.Equal(boss, battle.Dao.CurrentEnemyInfo.EnemyType == (int)EnemyType.BossEnemy);
    }

    [Fact]
    public void Special_enemies_come_only_from_their_level_on_and_more_often_with_a_bonus()
    {
        using var battle = new BareBattle(level: 7);
        // So large a bonus leaves no room for chance: from level 8 on, each draw must give a box
        // enemy. At level 7 even this may not bring one.
        battle.Grant((EnumPropertyType.BoxEnemy, 1e12));
        Assert.Equal([(int)EnemyType.NormalEnemy], TypesMet());

        battle.Dao.NextLevel();
        Assert.Equal([(int)EnemyType.BoxEnemy], TypesMet());

        IEnumerable<int> TypesMet() => Enumerable.Range(0, 50).Select(_ => DrawType()).Distinct();

        int DrawType()
        {
            // Chooses afresh before each draw, so that the fifty draws do not repeat a single
            // choice.
            battle.Dao.RandomStageEnemy();
            return battle.Dao.RandomEnemy(boss: false).EnemyType;
        }
    }

    [Fact]
    public void A_boss_forced_by_the_GM_tools_comes_once()
    {
        using var battle = new BareBattle();
        battle.Dao.GmBossId = 2040;

        // The forced boss is used up by the first draw, and the second gives 2012, the usual boss
        // of level 1.
        Assert.Equal([2040, 2012], [battle.Dao.RandomEnemy(boss: true).Id, battle.Dao.RandomEnemy(boss: true).Id]);
    }

    [Fact]
    public void A_weakening_bonus_divides_hit_points_down_to_one()
    {
        using var battle = new BareBattle();
        battle.Grant((EnumPropertyType.EnemyHpDelRoi, 0.4));
        // A bonus below 1 does not divide: 6.85 stays as it is and does not grow.
        BareBattle.Near(6.85, battle.Dao.ToCalEnemyHp(1).Normal);

        battle.Grant((EnumPropertyType.EnemyHpDelRoi, 10));

        // Divided by 10, 6.85 would be 0.685, so the ordinary enemy is held at 1 and the boss has
        // 4.4 times that. At level 400 the numbers are large enough for the full tenth to show.
        BareBattle.Near(4.4, battle.Dao.ToCalEnemyHp(1).Boss);
        BareBattle.Near(0.1, battle.Dao.ToCalEnemyHp(400).Normal / battle.Dao.ToCalEnemyHpExternal(400).Normal);
        BareBattle.Near(4.4 * 1.1 * 1.1, battle.Dao.ToCalEnemyHp(400).Boss / battle.Dao.ToCalEnemyHp(400).Normal);
    }

    [Theory]
    [InlineData(1499, 1)]
    [InlineData(1500, 1e7)]
    [InlineData(3000, 4e14)]
    public void The_test_group_meets_far_stronger_enemies_every_1500_levels(int level, double factor)
    {
        using var battle = new BareBattle();
        // Taken before the group is switched on, so that the quotient holds only what the group
        // adds. The level is passed in, and the battle itself stays at level 1.
        var usual = battle.Dao.ToCalEnemyHp(level).Normal;

        UserDao.Instance.InitGameData([new() { mKey = (int)EnumGameData.NumABTest, mValue = 1 }]);

        BareBattle.Near(factor, battle.Dao.ToCalEnemyHp(level).Normal / usual);
    }

    [Fact]
    public void The_level_is_saved_every_ten_seconds_and_kept_on_the_device_between_two_quick_saves()
    {
        using var battle = new BareBattle(level: 140, record: 200);
        battle.Wait(20);
        // Twenty seconds bring two saves of level 140. The jump follows right after the second, so
        // level 145 is only kept on the device for now.
        battle.Dao.JumpLevel();

        Assert.Equal([140, 140], battle.Sent<UserSendData>(Command_SaveMapLevel).Select(save => save.mLevel));
        Assert.Equal(145, GameEntryBase.Setting.GetInt($"CL{BareBattle.RoleId}"));
    }

    /// <summary>
    /// A kept level 10 ahead of the saved one is restored. It is ignored when it is 20 ahead, when
    /// it equals the record, and at 100, although that is only 5 ahead.
    /// </summary>
    [Theory]
    [InlineData(150, 140, 200, 150)]
    [InlineData(150, 130, 200, 130)]
    [InlineData(150, 140, 150, 140)]
    [InlineData(100, 95, 200, 95)]
    public void A_likely_unsent_level_is_restored(int kept, int saved, int record, int level)
    {
        using var battle = new BareBattle();
        GameEntryBase.Setting.SetInt($"CL{BareBattle.RoleId}", kept);

        battle.Start(new() { mMapLevel = saved, mMaxMapLevel = record, mSmallStage = 1 });
        Assert.Equal(level > saved ? [level] : [], battle.Sent<UserSendData>(Command_SaveMapLevel).Select(save => save.mLevel));
        // Starting again from the same old record must give the same level, so the first start may
        // not lose what was kept.
        battle.Start(new() { mMapLevel = saved, mMaxMapLevel = record, mSmallStage = 1 });

        Assert.Equal(level, battle.Position.Level);
    }

    [Fact]
    public void A_start_is_playable_at_once_never_at_the_boss_and_with_no_skill_running()
    {
        using var battle = new BareBattle();
        battle.Dao.ActiveSkillNum = 1;
        ResetDataList.Reset();
        var running = new SkillItemData { mID = 20001, mIsStart = true };

        // Small stage 6 would be the boss, so the start is moved back to 5. The hit points, 5 *
        // 1.37^5 or about 24.13, must be there without any further call.
        battle.Dao.InitData(new() { mMapLevel = 5, mMaxMapLevel = 5, mSmallStage = 6, mSkillItemDatas = [running] });

        Assert.Equal(((5, 5), false), (battle.Position, battle.Dao.BossStage));
        BareBattle.Near(5 * Math.Pow(1.37, 5), battle.Dao.BattleEnemyHp);
        Assert.Equal((0, false), (battle.Dao.ActiveSkillNum, battle.Dao.GetHeroSkillState(running.mID)));
    }
}
