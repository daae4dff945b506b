/*
 * Plays divine pieces, treasures and the museum against a real server and compares prices, stock
 * and power on both sides. Holding prepares nearly every player: it gives the goods on the server
 * and logs in again. The tests then act through forms, through the client's data classes, or by
 * Ask, which sends a command past the forms and returns the answer. Settle lets pending answers
 * arrive before the client's numbers are read. Total and GoldFrom read the client's computed
 * power, and a new login is the yardstick for it.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>A player and the server: divine pieces, treasures and the museum.</summary>
public sealed class CollectionTests
{
    const string Row = "Image/GodEquipList/Viewport/Content/0/";
    const int AllGold = 11, CopperRing = 110001, ScorpionPendant = 110016;

    static GodEquipDao Divine => GodEquipDao.Instance;

    /// <summary>
    /// Rounded to a whole number, since the amount passes through BigNum on its way to a double.
    /// </summary>
    static double Dust => Math.Round(BigNum.ToDouble(ArticleDao.Instance.GodEquipStone));

    static double Jade => ArticleDao.Instance.GetArticleCount(ArticleType.Gouyu);

    [Fact]
    public void Many_levels_are_whole_levels_at_the_price_shown()
    {
        using var game = Holding(ArticleType.GodEquipStone, 9000);
        var panel = game.Open(UIFormId.GodEquipForm).Tap("Image/Node2/Button3").Tap($"{Row}ButtonList/Buttonx1");
        Assert.False(panel.Shows($"{Row}ButtonList/ButtonMax"));

        panel.Tap("Image/Node2/ChangeLevelBtn");
        // Everything shown is read before the tap, because the tap changes both the stock and the
        // labels.
        var (before, piece) = (Dust, Divine.PiecesThatAre(GodEquipState.Owned).Single());
        var (count, price) = (panel.Text($"{Row}ButtonList/ButtonMax/Text"), panel.Text($"{Row}ButtonList/ButtonMax/Num"));
        game.Wait(0.5);
        panel.Tap($"{Row}ButtonList/ButtonMax");

        // The piece is dug at level 1 and Buttonx1 makes it 2, so what it has above 2 came from
        // ButtonMax. CurLevel is read after the tap, unlike the label.
        Assert.Equal((count, price), ($"等级x{piece.CurLevel - 2}", $"x{before - Dust}"));
        Assert.Equal(piece.Para1 * piece.CurLevel / 100, Total((int)EnumPropertyType.GodEquipAttack), 4);
    }

    [Fact]
    public void A_second_tap_does_not_dig_at_the_next_price()
    {
        using var game = Holding(ArticleType.GodEquipStone, 100);
        var panel = game.Open(UIFormId.GodEquipForm);
        // This call and the tap below fall before any answer: only one may dig, taking 2 of the
        // 100. Once the answer has settled, the next call works again.
        Divine.GainGodEquip();
        panel.Tap("Image/Node2/Button3");
        game.Settle();
        Assert.Equal((98, 1), (Dust, Divine.mOwnNum));

        Divine.GainGodEquip();
        game.Settle();
        Assert.Equal(2, Divine.mOwnNum);
    }

    [Fact]
    public void The_server_takes_neither_a_price_nor_a_broken_count_from_the_client()
    {
        using var game = Holding(ArticleType.GodEquipStone, 100);
        var id = game.Ask(Command_GainGodEquip).Read<RebackSmash>().mId;

        (double Levels, int Code)[] refused =
            [(1.5, ErrorCode.BadCount), (0, ErrorCode.BadCount), (1e6, ErrorCode.HighestLevel), (10, ErrorCode.NotEnoughArticles)];
        // Each wish claims a cost of 1. Ten levels would pass at that price with 98 left, so
        // NotEnoughArticles shows that the server reckons its own. The stock and level checked
        // afterwards prove that no refusal left a trace.
        Assert.All(refused, wish =>
            Assert.Equal(wish.Code, game.Ask(Command_UpgradeGodEquip, new GodEquipSendData(id, mLevel: wish.Levels, mCost: 1)).Error));
        Assert.Equal((98, 1), (Dust, Divine.GodData[id].CurLevel));
    }

    [Fact]
    public void Smashing_takes_the_power_away_and_repays_each_level_only_once()
    {
        using var game = Holding(ArticleType.GodEquipStone, 5000);
        var id = game.Ask(Command_GainGodEquip).Read<RebackSmash>().mId;
        game.Ask(Command_UpgradeGodEquip, new GodEquipSendData(id, mLevel: 10));
        var (dust, diamonds) = (Dust, ArticleDao.Instance.Diamond);
        // Digging took 2 of the 5000, so 4998 less what is left is the price of the ten levels.
        // Four fifths of it come back, rounded down; the dig itself is not repaid.
        var repaid = Math.Floor((4998 - dust) * 0.8);

        game.Open(UIFormId.GodEquipInfoForm, id).Tap("InformationBg/Node2/Upgrade");
        game.Agree();
        Assert.Equal((dust + repaid, diamonds - 20, 0), (Dust, ArticleDao.Instance.Diamond, Total((int)EnumPropertyType.GodEquipAttack)));

        game.Open(UIFormId.GodEquipRecoveryForm).Tap("Node/Scroll View/Viewport/Content/0/Node/Back");
        game.Agree();
        // The piece returns with its levels, 1 from the dig and 10 bought.
        Assert.Equal((1, 11), (Divine.mOwnNum, Divine.GodData[id].CurLevel));

        game.Ask(Command_SmashGodEquip, new GodEquipSendData(id));
        // Bringing it back cost 2 and the second smash pays just 1, though the piece still has its
        // ten levels. Otherwise smashing and recovering in turn would create dust.
        Assert.Equal(dust + repaid - 2 + 1, Dust);
    }

    [Fact]
    public void The_discounted_price_of_a_smash_is_the_price_that_is_charged()
    {
        using var game = Holding(ArticleType.GodEquipStone, 2, typeof(ThirdOff));
        // Client and server each work out the discount, so it is given to both: here to the
        // client, and by ThirdOff to the server. A third off 20 diamonds is 13.4, charged as 13.
        Divine.PushProperty(new() { [Discounts.Smashing] = new(Discounts.Smashing, 33) }, HaveTempPropertySystemType.Talent);
        var (id, diamonds) = (game.Ask(Command_GainGodEquip).Read<RebackSmash>().mId, ArticleDao.Instance.Diamond);

        var shown = game.Open(UIFormId.GodEquipInfoForm, id).Text("InformationBg/Node2/Upgrade/Num");
        game.Ask(Command_SmashGodEquip, new GodEquipSendData(id));

        Assert.Equal(("13", diamonds - 13), (shown, ArticleDao.Instance.Diamond));
    }

    [Fact]
    public void No_piece_is_smashed_before_its_own_yield_is_known()
    {
        using var game = Holding(ArticleType.GodEquipStone, 4);
        var (first, second) = (Dig(), Dig());
        var form = game.Open(UIFormId.GodEquipInfoForm, first);
        game.Close(UIFormId.GodEquipInfoForm);

        // The form is reused for the second piece, and no time is stepped before the push below.
        // That imitates a late answer about the first piece: its 77 must neither be shown nor free
        // the button, which waits for the second piece's own yield.
        UiManager.Instance.ShowForm(UIFormId.GodEquipInfoForm, second);
        GMNotification.PushNow(this, Constant.Notification.EventId_RackGodStoneNum, userData: new BackStringValue("77", first));
        var smash = form.Node.Find<Button>("InformationBg/Node2/Upgrade");
        Assert.Equal(("", false), (form.Text("Text"), smash.Interactable));
        game.Until(() => smash.Interactable);

        int Dig() => game.Ask(Command_GainGodEquip).Read<RebackSmash>().mId;
    }

    [Fact]
    public void Extra_levels_lift_all_treasures_but_the_best_and_end_with_the_session()
    {
        using var game = Holding(ArticleType.Gouyu, 10_000);
        game.Server.For(game.Role, player => Inventory.Give(player, ArticleType.Relics, 100));
        game.Server.For(game.Role, player => Inventory.Give(player, ArticleType.AdvancedStone, 100));
        // Both treasures end at level 10, the pendant being the best one that gets no extra
        // levels.
        for (var level = 0; level < 10; level++)
        {
            game.Ask(Command_ArtifactUpgrade, new NetIntValue(CopperRing));
            game.Ask(Command_ArtifactUpgrade, new NetIntValue(ScorpionPendant));
        }

        var treasures = ArtifactDao.Instance;
        // A quarter of level 10 is 2.5, and the ring then counts as level 13. The pendant's row
        // still ends in 10.
        treasures.PushProperty(new() { [125] = new(125, 25) }, HaveTempPropertySystemType.Talent);
        game.Settle();
        Assert.Equal(160_010, treasures.GetArtifactData(ScorpionPendant)!.ToLevelInfoId());
        Assert.Equal(RingAt(13), GoldFrom(HaveTempPropertySystemType.Artifact), 4);

        // The pushed property lives only in the client's session, so a new login finds the ring at
        // its bought level.
        game.Relogin();
        Assert.Equal(RingAt(10), GoldFrom(HaveTempPropertySystemType.Artifact), 4);

        static double RingAt(int level) => double.Parse(TableSet.Shared.Row<GMArtifactInfo>(10_000 + level).PropertyValue1);
    }

    [Fact]
    public void A_set_gives_power_from_its_second_piece_and_gear_when_it_is_complete()
    {
        // Exactly the sum needed: five exhibits, each 20 dearer than the last, then the set's
        // upgrade and the forging. The Jade of 0 at the end proves that nothing else was charged.
        using var game = Holding(ArticleType.Gouyu, 50 + 70 + 90 + 110 + 130 + 40 + 50);
        var hall = game.Open(UIFormId.MuseumForm)["Main"];
        hall.Tap("Pro/BtnList/BuildBtn").Tap("Pro/BtnList/BuildBtn");
        Assert.Equal(1.2, GoldFrom(HaveTempPropertySystemType.Museum), 4);
        // Two pieces already give power, but the set's gear is still refused.
        Assert.Equal(20501, game.Ask(Command_GetMuseumSet, new MusEquipSendData(12401)).Error);

        hall.Tap("Pro/BtnList/BuildBtn").Tap("Pro/BtnList/BuildBtn").Tap("Pro/BtnList/BuildBtn").Tap("Pro/BtnList/UpgradeSetBtn");
        game.Form(UIFormId.MuseumSetInfoForm).Tap("Bg/InfoBg/SetUpgrade").Tap("CommonBg1/Bg/Close");
        Assert.Equal(1.344, GoldFrom(HaveTempPropertySystemType.Museum), 4);

        hall.Tap("HeroPos/EquipBg/Piece2");
        game.Form(UIFormId.EquipInfoForm).Tap("CommonBg1/Bg/Buttons/Forge");
        var gear = Assert.Single(EquipDao.Instance.Record.mEquipData);
        Assert.Equal((12402, 2, 60, 1, 0), (gear.mConfigId, gear.mQuality, gear.mLevel, gear.mSkills.Length, Jade));
    }

    [Fact]
    public void A_gift_is_not_built_but_given_and_a_second_one_pays_jade()
    {
        using var game = Holding(ArticleType.Gouyu, 1000);
        Assert.Equal(ErrorCode.Silent, game.Ask(Command_BulidMuseumEquip, new EquipSendData(15)).Error);

        // Three are given at once: the first becomes the exhibit and the other two pay 100 each,
        // taking the jade from 1000 to 1200.
        game.Server.For(game.Role, player => Rewards.Give(player, [new(0, 12475, 3)], RewardShow.None));
        var hall = game.Open(UIFormId.MuseumForm)["Main"].Tap("TitleList/Group5");
        Assert.Equal(("（1/5）", true, 1200), (hall.Text("HeroPos/Set/Count"), hall.Shows("Pro/BtnList/GetTxt"), Jade));
    }

    [Theory]
    [InlineData(49, 0)]
    [InlineData(50, 1)]
    public void The_museum_has_a_dot_while_the_jade_pays_for_an_exhibit(int jade, int dot)
    {
        using var game = Holding(ArticleType.Gouyu, jade);
        Assert.Equal(dot, RedDotDao.Instance.RedDotCount((int)EnumSystemId.Museum));

        // The first exhibit costs 50. With 49 the request changes nothing, and with 50 it leaves
        // no jade for the next, so the dot is out in both cases.
        game.Ask(Command_BulidMuseumEquip, new EquipSendData(1));
        Assert.Equal(0, RedDotDao.Instance.RedDotCount((int)EnumSystemId.Museum));
    }

    [Fact]
    public void Building_waits_for_its_answer_over_a_dead_link_too()
    {
        using var game = Holding(ArticleType.Gouyu, 1000);
        var museum = MuseumDao.Instance;
        // The jade would pay for more than two exhibits, so only the wait for the answer can stop
        // the second call.
        museum.BulidEquip(1);
        museum.BulidEquip(1);
        game.Settle();
        Assert.Equal(1, museum.CurSet.GetCount());

        // With the link closed, the first call must still build once in the end, and the second
        // must not add another.
        SocketManager.Instance.Close();
        museum.BulidEquip(1);
        museum.BulidEquip(1);
        game.Until(() => museum.IsBuild);
        game.Settle();
        Assert.Equal(2, museum.CurSet.GetCount());
    }

    [Fact]
    [Trait("kind", "slow")]
    public void After_any_changes_the_power_is_what_a_new_login_finds()
    {
        using var game = Game.As(PreparedPlayer.Month);
        game.Server.For(game.Role, player =>
        {
            ArticleType[] spent =
                [ArticleType.Gouyu, ArticleType.Relics, ArticleType.StrengthenStone, ArticleType.UpgradeStone, ArticleType.Diamond];
            foreach (var article in spent) Inventory.Give(player, article, 1_000_000);
            Inventory.GiveRelicStone(player, 1e9);
        });

        // The fixed seed repeats the same picks, so a failure can be replayed.
        var (dice, bag) = (new Random(17), EquipDao.Instance);
        // Each action draws its target when it runs, not when the list is made, so it picks from
        // what the player has at that moment. The upper bound of Next is exclusive: Next(13, 15)
        // gives 13 or 14.
        Action[] changes =
        [
            () => bag.ReqEquip(dice.Pick(bag.Record.mEquipData).mSId),
            () => bag.ReqSellEquip(dice.Pick(bag.Record.mEquipData).mSId),
            () => StrengthenDao.Instance.currPart = Part(),
            () => StrengthenDao.Instance.ReqStrengthen(dice.Next(1, 11)),
            () => game.Ask(Command_EquipUpgrade, new NetIntValue(bag.GetPart(Part()).mSId)),
            () => GemDao.Instance.ReqGemOneKeyInlay(Part()),
            () => GemDao.Instance.ReqGemDemount(Part(), dice.Next(5)),
            () => Divine.GainGodEquip(),
            () => Divine.UpgradeGodEquip(Piece(), dice.Next(1, 30), 0),
            () => Divine.SmashGodEquip(Piece()),
            () => Divine.GodBackFurnace(Piece()),
            () => ArtifactDao.Instance.UpgradeArtifact(dice.Pick(ArtifactDao.Instance.ArtifactDataList).mId),
            () => MuseumDao.Instance.BulidEquip(dice.Next(13, 15)),
            () => MuseumDao.Instance.UpgradeSet(dice.Pick([1, 13, 14])),
        ];
        for (var move = 0; move < 250; move++)
        {
            dice.Pick(changes)();
            // A short step instead of Settle, so that a change may start while earlier answers are
            // still under way.
            game.Step(2);
        }

        game.Settle();
        var power = Power();
        // Guards against an empty success: the random moves must have reached the part multiple
        // and the extra levels, or the comparison would not cover them.
        Assert.True(Total((int)EnumPropertyType.AllEquipPartMultiple) > 1 && ArtifactDao.Instance.ExtraLevelPercent > 0);
        game.Relogin();
        // Totals may be huge, so their ratio is compared by its logarithm; 1e-5 allows about 0.002
        // percent. The 1 added to each property in Power keeps a total of zero from dividing by
        // zero.
        Assert.All(power.Zip(Power()), pair => Assert.Equal(0, BigNum.Log(pair.First.Total / pair.Second.Total, 10), 1e-5));

        EnumPart Part() => dice.Pick(bag.Parts);

        int Piece() => dice.Pick(Divine.GodData.Keys);

        static List<(int Id, BigNum Total)> Power() =>
        [
            (0, BattleDao.Instance.HeroDps),
            .. TableSet.Shared.All<GMPropertyInfo>().Select(row => (row.Id, TempPropertyDao.Instance.GetTempPropertyValueByID(row.Id) + 1)),
        ];
    }

    static double Total(int property) => BigNum.ToDouble(TempPropertyDao.Instance.GetTempPropertyValueByID(property));

    /// <summary>
    /// Takes one system's share of the property, and only its first entry, so the other sources
    /// cannot disturb the number.
    /// </summary>
    static double GoldFrom(HaveTempPropertySystemType source) =>
        BigNum.ToDouble(TempPropertyDao.Instance.GetAllSystemProperty(AllGold)[source][0].Value);

    /// <summary>A player who has been to stage 600 and holds so many of an article.</summary>
    static Game Holding(ArticleType article, int count, params Type[] features)
    {
        var game = Game.LoggedIn(new() { ServerFeatures = features });
        game.Server.For(game.Role, player =>
        {
            Battle.Record(player).mMaxMapLevel = 600;
            Inventory.Give(player, article, count);
            Inventory.Give(player, ArticleType.Diamond, 100);
        });
        // The goods went straight into the server's record, and the new login makes the client
        // load them.
        game.Relogin();
        return game;
    }

    /// <summary>
    /// A server feature that is active only where Holding is passed its type. It adds to the
    /// percentage asked for, so other discounts would be kept.
    /// </summary>
    static class ThirdOff
    {
        [On]
        static void Grant(Player _, DiscountAsked asked) => asked.Percent += 33;
    }
}
