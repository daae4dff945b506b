/*
 * Covers the skills bought with gold, which have buttons in the battle, and the super skills,
 * which use up articles or adverts. Most tests learn the skills through Become, grant bonuses to
 * the scene and then tap a button or call the shared battle data directly. Effects are read as
 * property totals, where 1 means no effect, and uses as counts of task events or held articles.
 * Bonuses must be granted after Become, because its new login starts the session afresh.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.EnumPropertyType;

public sealed class SkillTests : HeroTest
{
    [Fact]
    public void A_skill_is_learned_for_gold_gets_its_button_and_is_then_offered_in_bulk()
    {
        // The first level costs 28.7 and the two of the bulk offer 46.2 + 79.3, which leaves 45.8
        // of the 200 gold and the skill at level 3.
        Become(heroLevel: 10, more: player => Heroes.SetGold(player, 200));
        var panel = OpenPanel();
        var row = panel[$"{Rows}/HeroSkillItem1/SkillNode"];
        Assert.Equal("解锁等级30", panel.Text($"{Rows}/HeroSkillItem2/SkillNode/UpgradeButton/Text"));

        row.Tap("UpgradeButton");
        Assert.Equal(("Lv:1", "等级x2"), (row.Text("LevelText"), row.Text("UpgradeAllButton/Text")));
        Game.Wait(0.5);
        row.Tap("UpgradeAllButton");
        Game.Relogin();

        BareBattle.Near(200 - 28.7 - 46.2 - 79.3, User.Money);
        Assert.Equal((3, 18f), (Dao.GetHeroSkillData(20001)!.mLevel, Dao.GetHeroSkillData(20001)!.mValue1));
        Assert.Equal((true, false), (Home.Shows(SkillButton(1)), Home.Shows(SkillButton(2))));
    }

    /// <summary>
    /// In turn: skill 20002 needs hero level 30 and meets 29, a price of 20 is below the real 28.7,
    /// and counts of 0 and 51 are not accepted.
    /// </summary>
    [Theory]
    [InlineData(20002, 1, 347)]
    [InlineData(20001, 1, 20)]
    [InlineData(20001, 0, 0)]
    [InlineData(20001, 51, 28.7)]
    public void A_purchase_too_early_too_cheap_or_of_no_sound_count_is_refused_and_costs_nothing(int id, int levels, double price)
    {
        Become(heroLevel: 29, more: player => Heroes.SetGold(player, 1000));

        // Skips the panel, which would not offer such purchases, so that the refusal itself is
        // tested; the 1000 gold would cover each price.
        Dao.UpgradeLevelToServer(id, levels, price);
        Game.Settle();

        Assert.Equal((0, 1000), (Dao.GetHeroSkillData(id)!.mLevel, (int)User.Money));
    }

    [Theory]
    [InlineData(1, Shengji, 15)]
    [InlineData(2, CritDamage, 1.5)]
    [InlineData(4, ClickAttack, 1.5 * 3 * 5)]
    [InlineData(5, AllMercenaryAttack, 1.5 * 7 * 11)]
    [InlineData(6, ShadowDamage, 1.5 * 3 * 7)]
    public void A_running_skill_gives_its_property_times_its_own_bonuses(int number, EnumPropertyType property, double value)
    {
        Become(more: player => LearnAll(player));
        // Different primes show in the product which bonuses were applied: skill 6 gives 1.5 × 3 ×
        // 7 = 31.5, while skills 1 and 2 take none of the four.
        Scene.Grant((SkillAddRoi, 3), (Zhuorezhiren, 5), (SkillAddRoi2, 7), (ConcordAttack, 11));

        Home.Tap(SkillButton(number));
        Assert.Equal(value, Total(property), 1e-3);

        Dao.StopHeroSkill(20000 + number);
        // The second stop must do nothing, or the number of active skills would fall below 0.
        Dao.StopHeroSkill(20000 + number);
        Game.Settle();
        Assert.Equal((1, 0), (Total(property), Dao.ActiveSkillNum));
    }

    [Fact]
    public void A_button_pays_its_MP_and_is_dead_through_hold_time_and_cool_down()
    {
        Become(more: player => LearnAll(player));
        Scene.Grant((SkillCD, 30), (SkillTime, 10));

        Home.Tap(SkillButton(1));
        Assert.Equal(85, User.MP, 1.0);
        Game.Wait(2);
        Assert.False(Dao.GetHeroSkillState(20001));
        // Sixteen seconds after the first tap the button still ignores a second one, as the count
        // of 1 shows; one second later it works again.
        Game.Wait(14);
        Home.Tap(SkillButton(1));
        Assert.Equal(1, Game.Lifetime(TaskEvent.Skill1Used));

        Game.Wait(1);
        Home.Tap(SkillButton(1));
        Assert.Equal(2, Game.Lifetime(TaskEvent.Skill1Used));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    public void With_the_right_to_it_a_pressed_skill_comes_again_after_three_cool_downs(int right, int uses)
    {
        Become(more: player => LearnAll(player));
        // Set on the server after the login; the row with 0 shows that without the right the skill
        // does not repeat.
        Game.Server.For(Game.Role, player => Counters.Set(player, EnumGameData.HeroAutoUseSkill, right));
        Scene.Grant((SkillCD, 30));

        Home.Tap(SkillButton(1));
        // A hold of 2 seconds and three cool downs of 15 make 47: at 46 the skill has been used
        // once, and at 48 a second time if the right is held.
        Game.Wait(2 + 3 * 15 - 1);
        Assert.Equal(1, Game.Lifetime(TaskEvent.Skill1Used));
        Game.Wait(2);

        Assert.Equal(uses, Game.Lifetime(TaskEvent.Skill1Used));
    }

    [Fact]
    public void The_shadow_strikes_about_twice_a_second_until_its_time_is_up()
    {
        Become(more: player => LearnAll(player));
        var hp = Scene.Toughen();

        Home.Tap(SkillButton(6));
        Game.Wait(31);

        // The lost health divided by the damage of one strike, 1.5 times the hero's, gives the
        // number of strikes; about 30 seconds at two a second make up to 60.
        Assert.InRange(Math.Round((double)(hp - Dao.BattleEnemyHp) / Math.Floor(1.5 * (double)Dao.HeroDps)), 56, 60);
        Assert.Empty(Scene.All<HeroShadowBodyEntiy>());
    }

    [Fact]
    public void A_super_skill_is_bought_used_outlasts_a_login_and_ends_on_time()
    {
        Become(more: player => Inventory.Give(player, ArticleType.Diamond, 50));
        var (diamonds, row) = (Held(ArticleType.Diamond), OpenPanel()[$"{Rows}/HeroSSkillItem1/SSkillNode3"]);
        // Takes away any copies the player already has, so that the first tap must buy one for 50
        // diamonds.
        Game.Server.For(Game.Role, player => Inventory.Take(player, 10008, Inventory.Count(player, 10008)));
        row.Tap("UpgradeButton");
        Game.Agree();
        row.Tap("BtnUse");
        Assert.Equal((diamonds - 50, 0, 2), (Held(ArticleType.Diamond), Held(ArticleType.SkillGoods1), Total(AllAttack)));

        Scene.Grant((SSkill1Multiple, 2));
        // A bonus that arrives while the skill runs has to take effect at once: 2 × 2 = 4.
        Assert.Equal(4, Total(AllAttack));

        Sleep(TimeSpan.FromHours(3));
        var tasks = new List<object?>();
        // Listens before the login, because resuming a running skill must not count as a new use
        // for the task.
        new Subscriptions().On<object?>(Constant.Notification.EventId_TaskEvent, "100047", tasks.Add);
        Game.Relogin();
        Game.Wait(2);
        // Three of four hours have passed, which leaves just under 3600 seconds; the lower bound
        // allows for the waits in between. The total is 2 again, as the granted multiple ended
        // with the session.
        Assert.InRange(Dao.SSkillItemDatas[0].mDuration, 3585, 3600);
        Assert.Equal((2, 0), (Total(AllAttack), tasks.Count));

        Sleep(TimeSpan.FromHours(1));
        Assert.Equal((1, false), (Total(AllAttack), Dao.CheckSSkillWork(10008)));
    }

    [Fact]
    public void A_second_use_of_a_running_super_skill_wastes_no_article()
    {
        Become(more: player => Inventory.Give(player, 10010, 2));
        // Counted after the login rather than assumed to be 2, since the player may own more.
        var held = Held(ArticleType.SkillGoods3);

        // Both calls go out before any answer; the second must fail with the tip and leave the
        // article where it is.
        Dao.UseSSKill(10010, BattleDao.UseOwned);
        Dao.UseSSKill(10010, BattleDao.UseOwned);
        Game.Settle();

        Assert.Equal(held - 1, Held(ArticleType.SkillGoods3));
        Assert.Equal(["特技使用失败"], Game.Tips);
    }

    [Fact]
    public void Taps_on_a_potion_whose_answer_is_slow_use_one_and_a_later_tap_asks_first()
    {
        Become(more: player => Inventory.Give(player, 10011, 3));
        var held = Held(ArticleType.SkillGoods4);
        var row = OpenPanel()[$"{Rows}/HeroSSkillItem4/SSkillNode3"];

        // The direct click takes no time, so the tap that follows comes while the first answer is
        // still out, and only one potion may go.
        row["BtnUse"].Node.Get<Button>()!.Click();
        row.Tap("BtnUse");
        Assert.True(Dao.CheckSSkillWork(10011));
        Assert.Equal(held - 1, Held(ArticleType.SkillGoods4));

        // Now the potion is known to be running, so the tap opens a question, and the second
        // article goes only after it is agreed to.
        row.Tap("BtnUse");
        Game.Agree();
        Game.Settle();
        Assert.Equal(held - 2, Held(ArticleType.SkillGoods4));
    }

    [Fact]
    public void Three_adverts_a_day_pay_the_mountain_of_gold_and_that_of_ten_bosses()
    {
        UserSendData advert = new() { mId = 10009, mType = BattleDao.UseByAdvert };
        int[] Watch(int times) => [.. Enumerable.Range(0, times).Select(_ => Game.Ask(Command_HeroUseSSkill, advert).Error)];

        // The fourth advert of the day is refused and pays nothing, so the gold below is that of
        // three: 3 × (54,250 + 10) = 162,780.
        Assert.Equal([0, 0, 0, ErrorCode.DailyLimit], Watch(4));
        // The first boss is worth one coin.
        BareBattle.Near(3 * (50_000 * 1.085 + 10), User.Money);

        // A day later the limit must have been lifted, so a single advert is accepted again.
        Sleep(TimeSpan.FromDays(1));
        Assert.Equal([0], Watch(1));
    }
}
