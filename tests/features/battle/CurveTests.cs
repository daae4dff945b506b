/*
 * Lets a simulated eager player play the whole game, to check that a run is repeatable and that
 * its pace stays in bounds.
 */
namespace Tavoro.Tests;

public sealed class CurveTests
{
    [Fact]
    public void The_same_taps_play_the_same_game()
    {
        Assert.Equal(Play(), Play());

        static string Play()
        {
            using var game = Game.LoggedIn();
            var player = new EagerPlayer(game);
            player.PlayUntil(() => player.Minutes > 2);
            return $"{string.Join(' ', player.Arrivals)} {Hotfix.BattleDao.Instance.EnemyName} {Hotfix.UserDao.Instance.Money}";
        }
    }

    [Fact]
    [Trait("kind", "slow")]
    public void A_player_who_taps_and_spends_gets_to_level_30_in_a_quarter_hour_and_meets_a_wall_that_gold_breaks()
    {
        using var game = Game.LoggedIn();
        var player = new EagerPlayer(game);

        // Play ends one level beyond the first lost boss; a run stopped by the 60 minutes instead
        // fails the limit of 40 below.
        player.PlayUntil(() => player.Minutes > 60 || (player.LostBosses is [var wall, ..] && player.Arrivals[^1].Level > wall));

        // Without a lost boss the default 0 falls outside this range.
        Assert.InRange(player.LostBosses.FirstOrDefault(), 30, 45);
        Assert.InRange(player.Arrivals.Single(arrival => arrival.Level == 30).Minutes, 5, 15);
        Assert.InRange(player.Minutes, 0, 40);
        Assert.InRange(player.LongestSaving, 0, 60);
    }
}
