/*
 * Tests the mercenaries on the battlefield: their hits, who is seen on the pedestals, their
 * sounds, what a relive leaves, and the gold that hits bring. Most tests set the roster with
 * Start, let game time pass and then read the loaded entities or the enemy's health. The last one
 * plays a whole game to measure the pace.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Tests.BareBattle;

namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class MercenaryOnFieldTests : MercenaryTest
{
    static List<MercenaryBaseEntiy> Units => Battlefield.Loaded<MercenaryBaseEntiy>();

    [Theory]
    [InlineData(0, 10)]
    [InlineData(100, 20)]
    public void A_mercenary_hits_at_its_pace_with_its_present_damage(int speedPercent, int hits)
    {
        Start([(0, 1)]);
        Store.PushProperty(new() { [36] = new(36, speedPercent), [5] = new(5, 3), [4] = new(4, 7) }, HaveTempPropertySystemType.Talent);
        Game.Wait(3);

        BattleDao.Instance.BattleEnemyHp = 9000;
        Game.Wait(10);
        // A hit deals 15 * 3: property 5 triples the damage, while the 7 in property 4 must leave
        // no trace. Twenty hits take only 900 of the 9000.
        var dealt = (9000 - (double)BattleDao.Instance.BattleEnemyHp) / (15 * 3);
        // One hit may fall just outside the ten seconds; the next check asks for whole hits.
        Assert.InRange(dealt, hits - 1.01, hits + 0.01);
        Assert.Equal(Math.Round(dealt), dealt, 0.01);
    }

    [Fact]
    public void Only_the_strongest_of_each_pedestal_is_seen_and_all_together_make_few_sounds()
    {
        Start([.. Enumerable.Repeat((0, 1), 35)], gold: new(2, 261));
        Game.Until(() => Units.Count == 35);
        Assert.Equal([30, 31, 32, 33, 34, 35], Seen());

        Row(0).Tap("Upgrade");
        // Six are seen at a time, and the new 36 takes the place of 30.
        Assert.Equal([31, 32, 33, 34, 35, 36], Seen());

        HashSet<Voice> voices = [];
        Game.Wait(6);
        HashSet<Voice> earlier = [.. Sound.Voices];
        // Returning false makes this run for the full ten seconds. Voices that were there before
        // are left out, so only new ones count.
        Game.Within(10, () =>
        {
            voices.UnionWith(Sound.Voices.Except(earlier));
            return false;
        });
        Assert.InRange(voices.Count, 5, 15);

        static IEnumerable<int> Seen() => Units.Where(unit => unit.IsSeen).Select(unit => unit.Data.ConfigId).Order();
    }

    [Fact]
    public void A_relive_clears_the_pedestals_and_one_who_is_hired_again_comes_back()
    {
        Start([(1, 40), (0, 70)], prepare: player => Server.Profiles.Record(player).mRoleLevel = 400);
        BattleDao.Instance.HeroRelive();
        Game.Until(() => Standing(1) == (0, 0) && !BattleDao.Instance.reliving && Game.IsOpen(UIFormId.HomeForm));
        Game.Wait(1);
        Assert.Empty(Units);

        Row(1).Tap("Upgrade");
        Assert.Equal((2, 1), (Assert.Single(Units).Data.ConfigId, Mercenary(1).mMaxReincarnation));
        Near(20, Store.SumDps);
    }

    [Fact]
    public void The_piggy_bank_pays_the_first_hit_at_once_and_gathers_those_that_come_too_soon()
    {
        const int GoldForHits = (int)EnumPropertyType.Enci;
        Store.PushProperty(new() { [GoldForHits] = new(GoldForHits, 300) }, HaveTempPropertySystemType.Talent);
        GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.ClickGod));
        Game.Settle();
        // The first of five hits pays 1 at once and four are held back; the hit after the pause
        // pays with them, which makes 5.
        foreach (var hits in new[] { 5, 1 })
        {
            for (var hit = 0; hit < hits; hit++) GMNotification.Push(this, EventId_Battle_ClickGod, ClickGod);
            Game.Wait(0.3);
        }

        var coins = Battlefield.Loaded<DropGold>().Select(coin => Math.Round((double)(coin.Data.GoldNum / BattleDao.Instance.Enci), 2));
        Assert.Equal([1, 5], coins.Order());
    }

    [Fact]
    [Trait("kind", "slow")]
    public void Mercenaries_alone_bring_a_tapping_player_to_level_50_well_before_the_lone_hero()
    {
        const int LoneHeroMinutes = 71;

        var player = new EagerPlayer(Game, new SensibleShopper(secondsBetweenVisits: 40).Shop);
        // Stops at level 50, or once the lone hero's time is over; in that case the ratio below is
        // above 1 and the test fails.
        player.PlayUntil(() => player.Minutes > LoneHeroMinutes || player.Arrivals.LastOrDefault().Level >= 50);

        Assert.InRange(player.LostBosses.FirstOrDefault(), 30, 45);
        Assert.InRange(player.Minutes / LoneHeroMinutes, 0.6, 0.9);
    }
}
