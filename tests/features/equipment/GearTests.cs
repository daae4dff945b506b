/*
 * Plays the gear features from both ends: a Game drives the client's forms, while its server can
 * be changed or questioned directly. Most tests start from Equipped, which writes a player's
 * record on the server and logs in again so that the client loads it. They then tap through a
 * form, send a command with Ask or hand out goods with Give and Hold, and compare what the form
 * shows with the client's singletons or the server's record. A field that is set straight on the
 * record needs a Relogin before the client is asked about it.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>A player and the server: drops, the bag, the forge, gems and appearances.</summary>
public sealed class GearTests
{
    /// <summary>
    /// Rows of the configuration tables. Ruby and Sapphire are bases to which a test adds the
    /// level, so Ruby + 3 is 13103, a ruby of level 3.
    /// </summary>
    const int Sword = 20111, GoldenBow = 20114, Ruby = 13100, Sapphire = 13200;
    /// <summary>
    /// Ends in a slash because a row's index and a child follow directly, as in {Row}2/Lock.
    /// </summary>
    const string Row = "BottomNode/EquipList/Viewport/Content/";

    static EquipDao Bag => EquipDao.Instance;

    /// <summary>
    /// Both limits hold for a day: 20 pieces of gear and 10 gems, however many stages are passed.
    /// The bag starts empty here, so the counts are those of the drops alone.
    /// </summary>
    [Fact]
    public void Bosses_drop_gems_and_gear_of_their_region_up_to_the_daily_limits()
    {
        using var game = Game.Connected();
        Climb(20);
        Assert.NotEmpty(Dropped());

        Climb(3000);
        Assert.Equal(20, Dropped().Count);
        Assert.Equal(10, GemDao.GetConfigs().Where(gem => gem.Level <= 3).Sum(gem => ArticleDao.Instance.GetArticleCount(gem.Id)));

        // A day later the limits are fresh, so the second climb brings 20 more pieces, which stand
        // behind the first 20 in the record.
        game.Device.Sleep(TimeSpan.FromDays(1));
        Climb(3600);
        var late = Dropped().Skip(20).ToList();
        Assert.Equal(20, late.Count);
        Assert.All(late, piece =>
        {
            Assert.Equal(210, piece.mConfigId / 100);
            // The level of a drop lies between 6.5 and 8.5 percent of a stage. Over stages 3000 to
            // 3600 that gives 195 at the least and 306 at the most.
            Assert.InRange(piece.mLevel, 3000 * 0.065, 3600 * 0.085);
            // Indexed by quality less one: quality 1 carries no skill, 2 and 3 carry one, 4 and 5
            // carry two. Skills are counted by distinct id, so a repeated one would fail here.
            Assert.Equal(new[] { 0, 1, 1, 2, 2 }[piece.mQuality - 1], piece.mSkills.DistinctBy(skill => skill.mSkillId).Count());
        });

        void Climb(int level) => game.SaveLevel(level);

        List<GMEquipData.EquipData> Dropped() => game.Server.For(game.Role, player => Gear.Record(player).mEquipData);
    }

    [Fact]
    public void A_nearly_full_bag_warns_and_leads_to_the_sale_and_an_overfull_one_sells_by_itself()
    {
        // The worn sword and 177 spares make 178. One more is 179 and raises nothing, the next is
        // 180 and raises the warning.
        using var game = Equipped(spare: [.. Enumerable.Repeat(Sword, 177)]);
        Gain(1);
        Assert.False(game.IsOpen(UIFormId.TipsForm));

        Gain(1);
        game.Form(UIFormId.TipsForm).Tap("Main/CustomButton/1");
        Assert.True(game.Form(UIFormId.EquipForm).Shows("BottomNode/SellRoot"));

        // 180 + 23 = 203, which is 3 over the limit of 200. Three swords are sold at one diamond
        // apiece, and the client's count has to come back to 200.
        Gain(23);
        Assert.Equal("装备超出200件\n已自动出售掉3件低级装备\n获得了3个钻石", game.Form(UIFormId.TipsForm).Text("Main/Content/Text"));
        game.Until(() => Bag.EquipCount == 200);

        void Gain(int count) => game.OnServer(player => Give(player, [.. Enumerable.Repeat(Sword, count)]));
    }

    [Fact]
    public void A_sale_is_told_in_sum_when_the_question_closes_that_leads_to_the_panel_below_other_forms()
    {
        // Starts at 199. The gains of 1, 2 and 1 sell 0, 2 and 1 pieces while the first question
        // is still open, and a single message then names all 3.
        using var game = Equipped(spare: [.. Enumerable.Repeat(Sword, 198)]);
        var panel = game.Open(UIFormId.EquipForm);
        game.Open(UIFormId.EquipGemForm);
        foreach (var count in new[] { 1, 2, 1 }) game.OnServer(player => Give(player, [.. Enumerable.Repeat(Sword, count)]));

        game.Form(UIFormId.TipsForm).Tap("Main/CustomButton/1");
        // The panel lies beneath the gem form, so the gem form has to close for the sale to be
        // seen.
        Assert.Equal((true, false), (panel.Shows("BottomNode/SellRoot"), game.IsOpen(UIFormId.EquipGemForm)));
        Assert.Equal("装备超出200件\n已自动出售掉3件低级装备\n获得了3个钻石", game.Form(UIFormId.TipsForm).Text("Main/Content/Text"));
    }

    [Fact]
    public void A_bag_that_a_session_has_left_beyond_its_limit_goes_on_receiving_and_is_sold_down()
    {
        // 1 + 202 pieces go straight onto the record, so the session begins 3 above the limit.
        // Progress to stage 800 must neither be blocked by that nor leave the bag above 200.
        using var game = Equipped(spare: [.. Enumerable.Repeat(Sword, 202)]);

        game.SaveLevel(800);

        game.Until(() => Bag.EquipCount == 200);
    }

    [Fact]
    public void A_batch_sale_spares_what_is_worn_or_locked_and_pays_once()
    {
        // Ids follow the order of giving: 1 is the worn sword, 2 to 4 are the spare swords, 5 is
        // the bow. Locking 2 and selling quality 1 removes 3 and 4, which leaves 3 pieces.
        using var game = Equipped(spare: [Sword, Sword, Sword, GoldenBow]);
        var diamonds = ArticleDao.Instance.Diamond;
        var panel = game.Open(UIFormId.EquipForm).Tap($"{Row}2/Lock").Tap("BottomNode/Buttons/Sell");
        panel.Tap("BottomNode/SellRoot/QualityList/Quality1").Tap("BottomNode/SellRoot/SureSell");
        Assert.Equal("3/200装备", panel.Text("BottomNode/Top/CountBg/Count"));

        // Asks past the form for a worn piece, a locked one, two that are already sold, one of
        // them twice, and an id that does not exist. None may be removed or paid for, so the gain
        // stays at the 2 diamonds of the first sale.
        game.Ask(Command_EquipSell, new NetArray<int>([1, 2, 3, 4, 4, 99]));
        // A new login makes the checks below read what the server has kept and not what the client
        // has worked out for itself.
        game.Relogin();
        Assert.Equal([1, 2, 5], Bag.Record.mEquipData.Select(piece => piece.mSId));
        Assert.Equal(diamonds + 2, ArticleDao.Instance.Diamond);
    }

    [Fact]
    public void New_gear_is_announced_until_its_part_is_looked_at()
    {
        using var game = Equipped();
        // One sword for part 1 and two pieces for part 2. The panel opens on part 1, so its piece
        // counts as looked at and the dot falls from 3 to 2, both on part 2.
        game.Server.For(game.Role, player => Give(player, Sword, 20121, 20122));
        game.Until(() => RedDotDao.Instance.RedDotCount(10301) == 3);

        var panel = game.Open(UIFormId.EquipForm);
        Assert.Equal((2, "2"), (RedDotDao.Instance.RedDotCount(10301), panel.Text("BottomNode/PartList/Part2/Bubble")));
        Assert.True(panel.Shows($"{Row}1/New"));

        // The marks do not outlive the session: the two pieces that were never looked at are no
        // longer announced after a login.
        game.Relogin();
        Assert.Equal(0, RedDotDao.Instance.RedDotCount(10301));
    }

    [Fact]
    public void The_discounted_price_on_the_button_is_the_price_that_is_charged()
    {
        using var game = Equipped(features: [typeof(HalfOff)]);
        // The client works out its price from this property and the server from HalfOff. Both have
        // to say 50, or the button would name another price than the one charged.
        Bag.PushProperty(new() { [Discounts.Strengthening] = new(Discounts.Strengthening, 50) }, HaveTempPropertySystemType.Talent);
        // Exactly the discounted price of ten levels. A charge without the discount would be
        // refused, and a lower one would leave stones behind.
        Hold(game, (int)ArticleType.StrengthenStone, 45);

        var page = game.Open(UIFormId.EquipStrengthenForm)["Strengthen"];
        Assert.Equal("45", page.Text("Buttons/Ten/Num"));
        page.Tap("Buttons/Ten");
        Assert.Equal(("10/100", 0), (page.Text("Level/Slider"), ArticleDao.Instance.GetArticleCount(ArticleType.StrengthenStone)));

        // With no stones left, a tap on the single level leads to the form that offers an
        // advertisement.
        page.Tap("Buttons/One");
        game.Form(UIFormId.EquipStrengthenAdForm);
    }

    /// <summary>
    /// Without latency, a second tap 0.2 seconds after the first must still not buy another ten.
    /// With latency, eight taps take 1.6 seconds and fall largely before the first result can be
    /// seen.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(750, 8)]
    public void Ten_levels_are_sold_once_to_a_finger_that_taps_on_and_single_ones_as_fast_as_it_taps(int latency, int taps)
    {
        using var game = Equipped();
        var page = OpenForge(game, latency);

        TapOn(game, page["Buttons/Ten"], taps);
        game.Settle();
        Assert.Equal("10/100", page.Text("Level/Slider"));

        TapOn(game, page["Buttons/One"], taps);
        game.Settle();
        // Here every tap counts, on top of the ten levels already bought: 12 after two taps, 18
        // after eight.
        Assert.Equal($"{10 + taps}/100", page.Text("Level/Slider"));
    }

    [Fact]
    public void Ten_levels_are_sold_once_to_a_finger_that_taps_again_when_a_dead_link_is_back()
    {
        using var game = Equipped();
        var page = OpenForge(game, latency: 750);

        TapOn(game, page["Buttons/Ten"], taps: 1);
        Game.LoseAnswers();
        // The form must be seen open before its closing is awaited. Otherwise the second wait
        // would be over at once, before the client has noticed the loss.
        game.Until(() => game.IsOpen(UIFormId.ReconnectForm));
        game.Until(() => !game.IsOpen(UIFormId.ReconnectForm));
        TapOn(game, page["Buttons/Ten"], taps: 8);
        game.Settle();

        // The tap before the loss and the eight after it come to one sale of ten levels, not two.
        Assert.Equal("10/100", page.Text("Level/Slider"));
    }

    [Fact]
    public void An_advance_waits_for_a_tap_that_has_seen_it_and_is_sold_alone()
    {
        using var game = Equipped();
        // Three levels below an advance. Eight taps on the single level stop at 100 and leave the
        // 20 advance stones alone, although five taps are left over.
        game.Server.For(game.Role, player => Gear.Part(player, 1).mStrengthen = 97);
        game.Relogin();
        game.Hold((int)ArticleType.AdvancedStone, 20);
        var page = OpenForge(game, latency: 750);

        TapOn(game, page["Buttons/One"], taps: 8);
        game.Settle();
        Assert.Equal((100, 20), (StrengthenDao.Instance.Level, Held(ArticleType.AdvancedStone)));

        // Eight taps on the advance buy it once: the level goes from 100 to 101 and the stones
        // from 20 to 17. The remaining taps must not spill over into ordinary levels.
        TapOn(game, page["Advance/Enter"], taps: 8);
        game.Settle();
        Assert.Equal((101, 17), (StrengthenDao.Instance.Level, Held(ArticleType.AdvancedStone)));
    }

    [Fact]
    public void The_forge_sells_the_last_levels_and_then_nothing()
    {
        using var game = Equipped();
        game.Server.For(game.Role, player => Gear.Part(player, 1).mStrengthen = 4997);
        game.Relogin();
        Hold(game, (int)ArticleType.StrengthenStone, 50_000);

        // The button for ten still works this close to the top and charges 29,987 stones for the
        // levels that are left.
        var page = game.Open(UIFormId.EquipStrengthenForm)["Strengthen"].Tap("Buttons/Ten");

        Assert.Equal(("已达最高等级", false, false), (page.Text("Level/LevelText"), page.Shows("Buttons"), page.Shows("Advance")));
        Assert.Equal(50_000 - 29_987, ArticleDao.Instance.GetArticleCount(ArticleType.StrengthenStone));
        // The buttons are gone by now, so the command is sent directly to show that the server
        // refuses as well.
        Assert.Equal(ErrorCode.HighestLevel, game.Ask(Command_Strengthen, new IntKeyIntValue(1, 1)).Error);
    }

    [Fact]
    public void An_upgrade_raises_the_affixes_as_the_page_has_promised()
    {
        using var game = Equipped(spare: [GoldenBow]);
        Hold(game, (int)ArticleType.UpgradeStone, 50);
        // Read before the upgrades, since the check below needs the value that the affix had at
        // level 1.
        var affix = Bag.GetEquip(2)!.mSkills[0].Value;

        // Five upgrades at 10 stones use up all 50, so the sixth is refused. Each answer tells how
        // many levels it brought, and the sum must match the piece's own level.
        var gained = Enumerable.Range(0, 5)
            .Sum(_ => game.Ask(Command_EquipUpgrade, new NetIntValue(2)).Read<EquipUpgradeDao.EquipUpgradeData>().mLevel);
        Assert.InRange(gained, 5, 150);
        Assert.Equal(1 + gained, Bag.GetEquip(2)!.mLevel);
        // An affix grows by one percent a level, compounded: 5 levels multiply it by about 1.051,
        // not by 1.05.
        Assert.Equal(affix * Math.Pow(1.01, gained), Bag.GetEquip(2)!.mSkills[0].Value, 4);
        Assert.Equal(ErrorCode.NotEnoughArticles, game.Ask(Command_EquipUpgrade, new NetIntValue(2)).Error);
    }

    [Fact]
    public void One_key_inlays_the_best_gems_and_no_gem_is_lost()
    {
        using var game = Equipped();
        Hold(game, Ruby + 1, 8);
        Hold(game, Ruby + 3, 1);
        // Slot 4 is filled beforehand, so that the one key has to work around a gem that is
        // already in place. Of the 8 small rubies 7 remain.
        GemDao.Instance.ReqGemInlay(EnumPart.Weapon, 4, Ruby + 1);

        var form = game.Open(UIFormId.EquipGemForm).Tap("Main/OneKey");
        game.Until(() => game.Tips.Contains("镶嵌完毕"));
        // The level 3 ruby goes into slot 0 and small ones into slots 1 to 3, which leaves 4 of
        // them in the purse.
        Assert.Equal([Ruby + 3, Ruby + 1, Ruby + 1, Ruby + 1, Ruby + 1], Bag.GetPart(EnumPart.Weapon).mGems);
        Assert.False(GemDao.Instance.CanOneKeyInlay(EnumPart.Weapon));

        form.Tap("Main/SlotList/Slot2");
        // Merging turns 3 of the 4 small rubies into one of level 2. Inlaying that returns the
        // small one from the slot, so 2 remain. The levels in the part are then 3, 2, 1, 1 and 1,
        // which is the +8 on the page.
        game.Form(UIFormId.EquipGemInlayForm)["Main/Scroll View/Viewport/Content/1"].Tap("Merge").Tap("Inlay");
        Assert.Equal(("lv.2", "+8"), (form.Text("Main/SlotList/Slot2/Level"), form.Text("Main/PartList/Part1/Level")));
        Assert.Equal(2, ArticleDao.Instance.GetArticleCount(Ruby + 1));
    }

    [Fact]
    public void The_server_checks_what_the_forms_only_hide()
    {
        using var game = Equipped();
        // Goods are plentiful, so that a refusal below comes from the rule under test and not from
        // an empty purse. Small rubies are left out on purpose for the case of missing articles.
        Hold(game, (int)ArticleType.StrengthenStone, 10_000);
        Hold(game, Sapphire + 1, 3);
        Hold(game, Ruby + 3, 3);

        (string Command, object Payload, int Code)[] refused =
        [
            (Command_EquipGM, new NetArray<int>([Sword]), ErrorCode.NoRight),
            (Command_Equip, new NetIntValue(2), 10301),
            (Command_Strengthen, new IntKeyIntValue(2, 1), ErrorCode.PrerequisiteMissing),
            (Command_Strengthen, new IntKeyIntValue(1, 11), ErrorCode.BadCount),
            (Command_GemInlay, new GemDao.InlayReqData(1, 0, Sapphire + 1), 10303),
            (Command_GemInlay, new GemDao.InlayReqData(1, 0, Ruby + 1), ErrorCode.NotEnoughArticles),
            (Command_GemInlay, new GemDao.InlayReqData(1, 5, Ruby + 3), ErrorCode.BadArgument),
            (Command_EquipSetEquip, new NetArray<int>([60011]), 10311),
        ];
        // Among the refusals: piece 2 does not exist, part 2 wears nothing, 11 is more than the
        // ten levels of one order, the slots run from 0 to 4, and 60011 belongs to a bow this
        // player never had.
        Assert.All(refused, wish => Assert.Equal(wish.Code, game.Ask(wish.Command, wish.Payload).Error));

        // Three level 3 rubies would be enough for a merge, but the player has been to stage 499
        // and this one opens at 500. The rubies must all be kept.
        game.Ask(Command_GemMerge, new IntKeyIntValue(1, 4));
        Assert.Equal(("500层开启", 3), (game.Tips[^1], ArticleDao.Instance.GetArticleCount(Ruby + 3)));
    }

    [Fact]
    public void An_appearance_outlasts_its_gear_and_dresses_the_hero_until_it_is_taken_off()
    {
        using var game = Equipped(spare: [GoldenBow]);
        // The bow is sold before its appearance is put on, so wearing it proves that having once
        // owned the bow is enough.
        game.Ask(Command_EquipSell, new NetArray<int>([2]));

        game.Open(UIFormId.EquipSetForm).Tap("Main/Set/SetRoot/Scroll View/Viewport/Content/0/OneKeyEquip");
        game.Relogin();
        Assert.Equal((60011, 60002), (UserDao.Instance.Parts.mWeapon, UserDao.Instance.Parts.mBody));

        var stage = game.Open(UIFormId.EquipSetForm)["Main/Set/EquipRoot"];
        Assert.Equal("领头雁弓", stage.Text("EquipList/Weapon"));
        stage.Tap("Del");
        // Taking the appearance off leaves 60001 on the weapon and not an empty place.
        Assert.Equal(60001, UserDao.Instance.Parts.mWeapon);
    }

    [Fact]
    public void What_a_dead_link_has_swallowed_arrives_with_the_next()
    {
        using var game = Equipped(spare: [GoldenBow]);
        // With the link cut, the server gives a sword and the client asks to wear the bow. Both
        // must get through afterwards: three pieces in the bag, and piece 2 worn.
        game.Server.CutLink(game.Role);
        game.Server.For(game.Role, player => Give(player, Sword));
        Bag.ReqEquip(2);

        game.Until(() => Bag.EquipCount == 3 && Bag.EquipIsEquip(EnumPart.Weapon, 2));
    }

    [Fact]
    public void An_upgrade_and_a_merged_gem_show_although_the_answer_was_lost()
    {
        using var game = Equipped();
        Hold(game, (int)ArticleType.UpgradeStone, 10);
        Hold(game, Ruby + 1, 3);
        var forge = game.Open(UIFormId.EquipStrengthenForm, new Link(UIFormId.EquipStrengthenForm, EnumSystemId.EquipUpgrade))["Upgrade"];
        forge.Tap("Select");
        game.Form(UIFormId.EquipUpgradeSelectForm).Tap("Main/Worn/EquipUpgradePartItem");
        Lose(forge.Node.Find("Enter"));
        // The client never hears the answer to its own request, so the new level has to reach the
        // page in another way.
        game.Until(() => forge.Text("Equip/Level") != "Lv.1");

        // Tapping a slot would normally choose these. The form is opened directly here, so part
        // and slot are set by hand first.
        GemDao.Instance.currPart = EnumPart.Weapon;
        GemDao.Instance.currSlot = 0;
        var gem = game.Open(UIFormId.EquipGemInlayForm)["Main/Scroll View/Viewport/Content/1"];
        Lose(gem.Node.Find("Merge"));
        game.Until(() => gem.Text("Border/Count") == "1");

        static void Lose(Node button)
        {
            // The click goes first, because a request must be on its way before its answer can be
            // lost.
            button.Get<Button>()!.Click();
            Game.LoseAnswers();
        }
    }

    /// <summary>
    /// Rolls the rows at level 1 and adds them in a single call, so they count as one gain. Ids
    /// follow the order of the rows.
    /// </summary>
    static void Give(Player player, params int[] rows) =>
        Gear.AddAll(player, [.. rows.Select(row => GearRolls.Roll(player.World, player.Tables.Row<GMEquipInfo>(row), level: 1))]);

    /// <summary>
    /// Sets the exact amount and does not add to it: whatever the player holds is taken first, so a
    /// test can rely on the number.
    /// </summary>
    static void Hold(Game game, int article, int count)
    {
        game.OnServer(player =>
        {
            Inventory.Take(player, article, Inventory.Count(player, article));
            Inventory.Give(player, article, count);
        });
    }

    /// <summary>
    /// Latency is laid on the link after the page has opened and half a second has passed, so that
    /// it slows the taps under test and not the opening.
    /// </summary>
    static View OpenForge(Game game, int latency)
    {
        Hold(game, (int)ArticleType.StrengthenStone, 50_000);
        var page = game.Open(UIFormId.EquipStrengthenForm)["Strengthen"];
        game.Wait(0.5);
        SlowLink.Lay(new(latency, latency));
        return page;
    }

    /// <summary>Taps five times a second, whether or not that is heard.</summary>
    static void TapOn(Game game, View button, int taps)
    {
        for (; taps > 0; taps--)
        {
            // The place is read anew for each tap, as the button may have moved. The tap goes to
            // the screen and not to the button, so a hidden or covered button does not get it.
            var place = button.Node.ScreenRect.Center;
            Input.Push(InputEvent.Down(place));
            Input.Push(InputEvent.Up(place));
            game.Wait(0.2);
        }
    }

    /// <summary>A player who has been to stage 499 and wears a sword, which has the id 1; the spare pieces follow.</summary>
    static Game Equipped(int[]? spare = null, Type[]? features = null)
    {
        // Server features are handed over at the start, since they are part of the options with
        // which the game is set up.
        var game = Game.LoggedIn(new() { ServerFeatures = features ?? [] });
        game.Server.For(game.Role, player =>
        {
            Battle.Record(player).mMaxMapLevel = 499;
            Give(player, [Sword, .. spare ?? []]);
            Gear.Part(player, 1).mSId = 1;
        });
        // The record was changed behind the client's back. Without this login its singletons would
        // still hold the state from before.
        game.Relogin();
        return game;
    }

    /// <summary>
    /// A server feature that adds 50 percent to a discount when one is asked for. It adds and does
    /// not set, so other discounts would be kept.
    /// </summary>
    static class HalfOff
    {
        [On]
        static void Grant(Player _, DiscountAsked asked) => asked.Percent += 50;
    }
}
