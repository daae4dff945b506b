/*
 * Tests hiring, levels, reincarnation, skills and stories of the mercenaries, both on the roster
 * page and in what the server accepts. Start sets the roster as (tier, level) pairs in the order
 * of ids, with level 0 for one not hired, and the gold. Amounts are compared with Near and worked
 * out from the prices and damage given below. Hear plays a server message to the client alone, and
 * Relogin shows what has really been saved.
 */
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Tests.BareBattle;

namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

// The first mercenary costs 50 and deals 30, the second costs 160; each level is 1.085 times as dear as the one before.
public sealed class MercenaryLevelTests : MercenaryTest
{
    [Fact]
    public void A_hire_costs_its_price_brings_the_next_to_the_list_and_is_saved()
    {
        Start([], gold: 200);
        Assert.Equal(("解锁", "50"), (Row(0).Text("Upgrade/Text"), Row(0).Text("Upgrade/Num")));

        Row(0).Tap("Upgrade");
        Near(150, User.Money);
        // Of the 150 left, two levels cost 54.25 + 58.86 = 113.11; a third at 63.87 would be too
        // much, so the button offers 2.
        Assert.Equal(("Lv.1", "等级x2"), (Row(0).Text("Level"), Row(0).Text("UpgradeAll/Text")));

        Game.Wait(1.5);
        // The one on offer stands at the top, so the first mercenary has moved from row 0 to row
        // 1.
        Assert.Equal(("柴青", "阿禾"), (Row(0).Text("Name"), Row(1).Text("Name")));
        Row(1).Tap("UpgradeAll");

        Relogin();
        Assert.Equal(((0, 3), 1), (Standing(1), Store.MercenaryCount));
        Near(150 - 50 * 1.085 - 50 * 1.085 * 1.085, User.Money);
        Near(45, Store.SumDps);
        // The two levels bought later do not count as hires.
        Assert.Equal(1, Game.Lifetime(TaskEvent.MercenariesHired));
    }

    [Fact]
    public void A_discount_lowers_the_price_and_the_server_agrees()
    {
        Start([(0, 1)], gold: 100);
        Store.PushProperty(new() { [33] = new(33, 20) }, HaveTempPropertySystemType.Talent);
        Game.Settle();
        Near(50 * 1.085 * 0.8, Mercenary(1).Cost);

        Store.ReqOneKeyUpgrade();
        // The two levels cost 43.40 + 47.09 = 90.49. Without the discount they would cost 113.11,
        // and the 100 gold would pay for only one.
        Game.Until(() => !Store.autoUpgrade);
        Assert.Equal((0, 3), Standing(1));
        Near(100 - 0.8 * 50 * (1.085 + 1.085 * 1.085), User.Money);
    }

    [Fact]
    public void A_refusal_costs_nothing_and_sets_the_level_right_while_a_bare_one_changes_nothing()
    {
        Start([(0, 5)], gold: 1000);
        // This refusal carries no level, which must not be read as level 0.
        Hear(Command_MercenaryUpgradeLevel, """{"mError":5,"mConfigId":1}""", error: 5);
        Assert.Equal((0, 5), Standing(1));

        // The server moves on without telling the client, so the next purchase is refused, and the
        // refusal brings the true level 50.
        Game.Server.For(Game.Role, player => Mercenaries.Place(player, 1, tier: 0, level: 50));
        Row(1).Tap("Upgrade");
        Assert.Equal(((0, 50), "Lv.50", false), (Standing(1), Row(1).Text("Level"), Mercenary(1).IsTimer()));
        Near(1000, User.SpareMoney);

        // A hire right after the refusal shows that the gold set aside for it is free again.
        Row(0).Tap("Upgrade");
        Near(1000 - 160, User.Money);
    }

    [Fact]
    public void A_purchase_on_a_dead_link_arrives_once_and_is_charged_once()
    {
        Start([(0, 1)], gold: 100);
        Game.Server.CutLink(Game.Role);
        Store.ReqOneKeyUpgrade();
        Game.Until(() => Standing(1) == (0, 2) && !Store.autoUpgrade);
        // Leaves time for a repeated request to do harm: a second level or a second charge would
        // show after the login.
        Game.Wait(5);

        Relogin();
        Assert.Equal((0, 2), Standing(1));
        Near(100 - 50 * 1.085, User.Money);
    }

    [Fact]
    public void The_server_sells_only_the_next_step_at_about_its_price()
    {
        // By row: one hired out of turn, an unknown id, no levels, negative levels, too low an
        // offer, too high an offer, a wrong mThree, two levels from the top of a tier, two levels
        // across it, and the end of the last tier. None is accepted, so the later rows still meet
        // the same roster.
        var steps = new (int Id, int Levels, BigNum Offer, int Three, int Error)[]
        {
            (6, 1, 430000, 0, 10201), (99, 1, 50, 0, 14), (1, 0, 0, 0, 10202), (1, -1, 50, 0, 10202), (1, 1, 4, 0, 10202),
            (1, 1, 60, 0, 10202), (1, 1, 54.25f, 1, 10202), (2, 2, new(6.2f, 215), 0, 10202),
            (3, 2, new(3, 215), 0, 10202), (4, 1, 0, 0, 11),
        };
        Assert.Equal(ErrorCode.FeatureLocked, Ask((1, 1, 50, 0, 0)));

        Start([(0, 1), (0, Top), (0, Top - 1), (3, Top)]);
        Assert.Equal(steps.Select(step => step.Error), steps.Select(Ask));

        int Ask((int Id, int Levels, BigNum Offer, int Three, int) step) => Game.Ask(Command_MercenaryUpgradeLevel, new UpgradeLevelReqData
        {
            mConfigId = step.Id,
            mLevel = step.Levels,
            mNeedKey = step.Offer.Key,
            mNeedJingDu = step.Offer.JingDu,
            mThree = step.Three,
        }).Error;
    }

    [Fact]
    public void A_reincarnation_costs_the_next_tier_and_starts_at_its_first_level()
    {
        Start([(0, Top)], gold: new(2, 215));
        Assert.Equal(("转生", false), (Row(1).Text("Upgrade/Text"), Row(1).Shows("Three")));

        Row(1).Tap("Upgrade");
        Assert.Equal(((1, 1), "阿禾（1转）", 1), (Standing(1), Row(1).Text("Name"), Store.MaxReincarnation));
        // The next tier costs 1.9e215 of the 2e215 held.
        Near(1e214, User.Money);
        Near(1.4e153, Store.SumDps);
    }

    [Fact]
    public void The_others_keep_their_share_when_the_strongest_of_a_profession_falls_back()
    {
        Start([(0, Top), (0, 0), (0, 0), (0, 1)]);
        Hear(Command_MercenaryUpgradeLevel, """{"mConfigId":1,"mLevel":1,"mReincarnation":0}""");
        // The first is back at 15 for level 1, and the fourth must keep its 280; the two between
        // are not hired and add nothing.
        Near(15 + 280, Store.SumDps);
    }

    [Fact]
    public void One_key_spends_from_the_strongest_down_climbs_back_to_tiers_held_and_hires_nobody()
    {
        // The first has held tier 1 but stands at level 0 again, so it may climb back into that
        // tier; the second has not, and stops at its top. By the formula below, 102 more levels
        // cost 9.97e219 and 103 cost 1.08e220, so the first goes from level 1 to 103.
        Start([(1, 1), (0, Top - 3)], gold: new(1, 220), player => Mercenaries.Place(player, 1, tier: 0, level: 0));
        Roster.Tap("TopImage2/OneKeyUpgrade");
        Game.Wait(1);

        // What is left pays for n levels of the second tier while 1.9e215 * 1.085^(n + 1) / 0.085 stays below 1e220.
        Assert.Equal([(1, 103), (0, Top), (0, 0)], [Standing(1), Standing(2), Standing(3)]);
        Assert.False(Store.autoUpgrade || Store.IsCanUpgrade());
    }

    [Fact]
    public void The_count_on_offer_is_always_payable_and_one_more_is_not()
    {
        Start([(0, 7)]);
        // Each sum is tried at its exact price and a hair below, where rounding could promise a
        // level that cannot be paid. One level too few is allowed, one too many is not.
        foreach (var (levels, share) in Enumerable.Range(1, 300).SelectMany(levels => new[] { (levels, 1f), (levels, 0.9999998f) }))
        {
            User.Money = PriceOf(levels) * share;
            Store.UpdateMoney();
            var count = Store.GetUpgradeCount(1);
            Assert.InRange(count, levels - 1, levels);
            Assert.True(count == 0 || PriceOf(count) <= User.Money, $"{count} levels for {User.Money}");
        }

        static BigNum PriceOf(int levels) => Store.SumCost(Mercenary(1).Info.BasicCosts, 0, 7, levels);
    }

    [Fact]
    public void A_skill_works_from_its_level_on_and_rests_after_a_relive_until_that_level_is_back()
    {
        // At level 10 the damage has doubled once; the first skill multiplies that of all mercenaries by 1.04.
        Start([(0, 10)], gold: 2000);
        Assert.Equal(ErrorCode.LevelTooLow, Game.Ask(Command_MercenaryUpgradeSkill, new NetKeyValue<int, int>(1, 1001)).Error);
        Row(1).Tap("UpgradeSkill");
        // Ten levels at 15 make 150, doubled to 300 at level 10, times 1.04 for the skill.
        Near(300 * 1.04, Store.SumDps);
        Assert.False(Row(1).Shows("UpgradeSkill"));

        Store.Relive(Game.Server.For(Game.Role, player =>
        {
            player.Raise(new Relived(FromLevel: 100, EntersLeague: false));
            return Mercenaries.Section(player);
        }));
        Game.Settle();
        Assert.Equal((BigNum.zero, 1), (Store.SumDps, Store.MercenaryCount));

        // Nine levels give 9 * 15 = 135, with neither the doubling nor the skill; the tenth brings
        // both back without buying the skill again.
        foreach (var (levels, dps) in new[] { (9, 135), (1, 300 * 1.04) })
        {
            Store.UpdateMoney();
            Store.ReqUpgradeLevel(1, levels, isShowTips: false);
            Game.Settle();
            Near(dps, Store.SumDps);
        }
    }

    [Fact]
    public void A_story_pays_once_and_only_for_one_who_is_hired()
    {
        Start([(0, 1)]);
        var diamonds = Held(10002);
        Row(1).Tap("Head");
        var details = Game.Form(UIFormId.MercenaryEquip).Tap("Main/Info/Multiple/Story");
        var story = Game.Form(UIFormId.MercenaryStory).Tap("Main/Story/GetReward");

        Assert.Equal((true, false), (story.Shows("Main/Story/Received"), details.Shows("Main/Info/Multiple/Story/RedDot")));
        // The second mercenary is not hired, which is what 10201 stands for here as in the table
        // of purchases.
        Assert.Equal([ErrorCode.AlreadyClaimed, 10201], [Claim(1), Claim(2)]);
        Assert.Equal((diamonds + 2, 10), (Held(10002), Held(12101)));

        int Claim(int id) => Game.Ask(Command_MercenaryGetStoryReward, new NetIntValue(id)).Error;
    }
}
