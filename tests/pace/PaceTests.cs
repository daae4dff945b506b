/*
 * Measures the balance of the game by play. One slow test plays a whole first evening and compares
 * its milestones with PlannedPace; the other sets the damage of prepared players against the boss
 * of their stage.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class PaceTests
{
    [Fact]
    [Trait("kind", "slow")]
    public void The_first_evening_keeps_the_planned_pace_and_holds_a_relive_whose_dust_digs_a_divine_piece()
    {
        using var game = Game.LoggedIn();
        var player = new SensiblePlayer(game);

        player.PlayEvening();

        var progress = BattleDao.Instance.mBattleData;
        AssertNear(10, player.MinutesTo(30));
        AssertNear(60, player.MinutesTo(100));
        AssertNear(PlannedPace.StageOn(day: 1), progress.mMaxMapLevel);
        Assert.InRange(progress.mReliveNum, 1, 3);
        Assert.NotEqual(0, GodEquipDao.Instance.mOwnNum);
        Assert.Empty(player.Refusals);
    }

    // The boss must be neither out of reach nor beneath notice, also for a pet that strikes far harder than the mercenaries.
    [Theory]
    [InlineData(PreparedPlayer.Evening)]
    [InlineData(PreparedPlayer.Week)]
    [InlineData(PreparedPlayer.Month)]
    public void A_prepared_player_is_a_match_for_the_boss_of_its_stage(PreparedPlayer who)
    {
        using var game = Game.As(who);
        game.Wait(1);

        var battle = BattleDao.Instance;
        var inAFight = (EagerPlayer.Damage + PetDao.Instance.PetDps) * 30;
        // Between -0.5 and 1.5 decades: thirty times the summed damage must be about 0.3 to 32
        // times the health of the boss.
        Assert.InRange(BigNum.Log(inAFight / battle.ToCalEnemyHp(battle.mBattleData.mMapLevel).Boss, 10), -0.5, 1.5);
    }

    /// <summary>
    /// A plan of 10 allows 6.7 to 15. A stage that was never reached counts as 0 and fails.
    /// </summary>
    static void AssertNear(double planned, double? measured) =>
        Assert.InRange(measured ?? 0, planned / PlannedPace.Tolerance, planned * PlannedPace.Tolerance);
}
