/*
 * Checks how bonuses turn into the hero's click, the shadow's damage and critical hits, and which
 * events announce a change. Grant pushes one batch and updates the logic once; as BareBattle keeps
 * earlier bonuses, a later grant sends them again along with the new ones. Tests therefore compare
 * both the resulting numbers and the count of events.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.EnumPropertyType;

public sealed class HeroPowerTests
{
    [Fact]
    public void A_batch_of_bonuses_is_worked_into_the_click_once()
    {
        using var battle = new BareBattle();
        var clicks = battle.Hear<BigNum>(EventId_User, RefreshHeroAtk);
        battle.Dao.ActiveSkillNum = 6;

        battle.Grant((AllAttack, 2), (ClickAttack, 3), (GodEquipAttack, 50), (ActiveSkillAddRoi, 2), (GodEquipNumAdd, 7));
        battle.Grant((CrossServerLeagueAllAttack, 11), (BossHurtAddRoi, 10));

        // The base of 1.2 is doubled, raised by 50 percent, then multiplied by 16 for the active
        // skills and by 3: 172.8. The league bonus and GodEquipNumAdd leave it alone, and the boss
        // bonus counts only after EntryBossStage, giving 1728.
        const double Click = 1.2 * 2 * 1.5 * 16 * 3;
        // One event for each batch, even though the second leaves the click as it was.
        Assert.Equal(2, clicks.Count);
        Assert.All(clicks, click => BareBattle.Near(Click, click));
        BareBattle.Near(Click, battle.Dao.HeroNowHurt());
        battle.Dao.EntryBossStage();
        BareBattle.Near(Click * 10, battle.Dao.HeroNowHurt());
    }

    [Fact]
    public void A_bonus_of_the_shadow_leaves_the_click_alone()
    {
        using var battle = new BareBattle();
        battle.Grant((AllAttack, 2));
        var clicks = battle.Hear<BigNum>(EventId_User, RefreshHeroAtk);
        var shadows = battle.Hear<object?>(EventId_Home, UpdateShadowDps);

        battle.Grant((ShadowDamage, 3), (FirstShadowHurt, 5));

        Assert.Equal((0, 1), (clicks.Count, shadows.Count));
        BareBattle.Near(1.2 * 2 * 3 * 5 * 2, battle.Dao.ShadowDps);
    }

    [Fact]
    public void A_trial_changes_nothing_and_a_hit_is_announced_only_when_it_changes()
    {
        using var battle = new BareBattle();
        var hits = battle.Hear<BigNum>(EventId_User, RefreshFinalHeroAtk);

        BareBattle.Near(1.2 * 10 * 2, battle.Dao.CalHeroDps(10, tryCal: true));
        battle.Dao.HeroNowHurt();
        battle.Dao.HeroNowHurt();
        // No HeroNowHurt follows, so the batch itself must announce 2.4; the repeated call above
        // stays silent.
        battle.Grant((EnenmyHurtAddRoi, 2));

        Assert.Collection(hits, first => BareBattle.Near(1.2, first), second => BareBattle.Near(2.4, second));
    }

    [Fact]
    public void Critical_time_has_a_capped_chance_and_a_factor_that_grows_with_the_clicks_that_led_to_it()
    {
        using var battle = new BareBattle(level: 100);
        var dao = battle.Dao;
        battle.Grant((Crit, 25), (CritDamage, 1.5), (CirticalMultiple, 4));
        dao.CriticalClickCount = 20;
        dao.VIPCriticalClickCount = 25;
        dao.MaxCriticalClickCount = 30;
        dao.CriticalTimeOut = Time.Now + 1;

        GMNotification.PushNow(this, EventId_BattleCritical, BattleCriticalStart);

        // The 25 percent granted come on top of 5; in critical time the chance stops at 0.6.
        BareBattle.Near(0.3, dao.HeroCrit(isCriticalTime: false));
        BareBattle.Near(0.6, dao.HeroCrit(isCriticalTime: true));
        BareBattle.Near(3, dao.GetHeroCirtDamage(isCriticalTime: false));
        // 100 to the power of 0.5 is 10, which times the ordinary 3 and the granted 4 gives 120.
        BareBattle.Near(Math.Pow(100, 0.05 * 10) * 3 * 4, dao.GetHeroCirtDamage(isCriticalTime: true));
        Assert.True(dao.CheckCrit());
        // A timeout equal to the present moment already counts as over.
        dao.CriticalTimeOut = Time.Now;
        Assert.False(dao.CheckCrit());
    }

    [Fact]
    public void Bonuses_that_others_act_on_are_passed_on_until_the_store_is_reset()
    {
        using var battle = new BareBattle();
        var autoClicks = battle.Hear<bool>(HeroEventType.FireAutoAttack);
        var petSpeeds = battle.Hear<object?>(PetEventType.UpdateSpeed);
        var mercenarySpeeds = battle.Hear<object?>(ChangeMercenaryAttackInterval);
        var skillTimes = battle.Hear<object?>(EventId_User, HeroSkillUpgrade);

        battle.Grant((AutoClick, 2), (PetAttackSpeed, 2), (MercenaryAttackSpeed, 2), (Skill4Time, 2), (SkillCD, 2));
        battle.Grant((AutoClick, 0));
        battle.Dao.RstData();
        battle.Grant((AutoClick, 1));

        // The second grant repeats the speeds unchanged, which must not announce them again. Skill
        // time and cooldown share one event, hence 2. After RstData even a new AutoClick value is
        // not passed on.
        Assert.Equal([true, false], autoClicks);
        Assert.Equal((1, 1, 2), (petSpeeds.Count, mercenarySpeeds.Count, skillTimes.Count));
    }

    /// <summary>
    /// Milestones lie at 10, 30, 50 and so on. A level on one belongs to the stretch it opens, so
    /// 10 runs to 30, and the multiple grows with the level, from 2 to 100.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 10, 2)]
    [InlineData(10, 10, 30, 2)]
    [InlineData(29, 10, 30, 2)]
    [InlineData(95, 90, 110, 4)]
    [InlineData(1005, 990, 1010, 50)]
    [InlineData(2000, 1990, 2010, 100)]
    public void Milestones_lie_twenty_levels_apart(int level, int last, int next, float multiple)
    {
        using var logic = new BareLogic();
        var dao = BattleDao.Instance;

        Assert.Equal((last, next, multiple), (dao.GetLevelMin(level), dao.GetLevelMax(level), dao.GetNextMultiple(level)));
    }
}
