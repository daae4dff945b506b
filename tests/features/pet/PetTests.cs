/*
 * Plays the pet feature from the client's side against a running server. Most tests prepare the
 * player on the server through Opened, then act through PetDao, a form or a raw command. Ask
 * returns the server's answer with its error, while calls through Store need Settle or Until
 * before the client's record can be checked. The results are read on the client: Held for
 * articles, Given for bonuses and OnField for the pet entities.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.PetSendData;

/// <summary>A player and the server: eggs, hatching, growth, and the pet on the field.</summary>
public sealed class PetTests
{
    const int Piglet = 40001, Bat = 40002, Gryphon = 40026, Dragon = 40027;
    const int Carrot = 10050, AllGold = 11, PigGold = 14, Stage = 600;
    const string Rows = "ContentNode/PetFightNode/Scroll View/Viewport/Content/", Tabs = "ContentNode/BottomNav/Root/Viewport/Content/";

    static PetDao Store => PetDao.Instance;

    /// <summary>
    /// Queried anew at each use, so it follows a change of pet. Entities of another kind become
    /// null or fail OfType, and drop out.
    /// </summary>
    static PetBaseEntiy[] OnField =>
    [
        .. GameEntry.Entity.GetEntityGroup("Mercenary").GetAllEntities()
            .Select(entity => (entity as Tavoro.HotfixEntityLogic)?.HotfixEntity).OfType<PetBaseEntiy>(),
    ];

    /// <summary>
    /// The seven hours before mMaxMapLevel reaches 35 must not count. From then on 29.5 hours hold
    /// four whole periods of six, which makes 1 + 4 = 5 eggs with half an hour to go, and that half
    /// hour brings the sixth. The doubled Gather shows that no period is paid twice.
    /// </summary>
    [Fact]
    public void Eggs_come_every_six_hours_from_the_opening_on_and_only_once_across_midnight_and_a_restart()
    {
        using var game = Game.Connected();
        game.Device.Sleep(TimeSpan.FromHours(7));
        Assert.Equal(1, Gather());

        game.Server.For(game.Role, player => Battle.Record(player).mMaxMapLevel = 35);
        Assert.Equal(1, Gather());
        game.Device.Sleep(TimeSpan.FromHours(29.5));
        game.Server.Restart();
        game.Reconnect();
        Assert.Equal((5, 5), (Gather(), Gather()));
        Assert.InRange(Store.NextEggTime(), 28, 30);

        game.Device.Sleep(TimeSpan.FromMinutes(30));
        Assert.Equal(6, Gather());

        long Gather()
        {
            game.Ask(Command_UpdateEggNum, new PetSendData(0, 1));
            return game.Ask(Command_PetData).Read<PetData>().mEggNum;
        }
    }

    /// <summary>
    /// The player starts with four eggs, three of them given here, and 300 diamonds. Paying costs
    /// 30 diamonds an egg and doubles the levels: four eggs take 120, leave 180 and bring 8 levels.
    /// With 181 spent, 119 are left, one too few, so nothing is taken. An advert brings a pet
    /// without using an egg.
    /// </summary>
    [Theory]
    [InlineData(HatchOne, 0, 3, 300, 1)]
    [InlineData(HatchAll, 0, 0, 300, 4)]
    [InlineData(HatchOneForDiamonds, 0, 3, 270, 2)]
    [InlineData(HatchAllForDiamonds, 0, 0, 180, 8)]
    [InlineData(HatchAllForDiamonds, 181, 4, 119, 0)]
    [InlineData(ForAdvert, 0, 4, 300, 1)]
    [InlineData(6, 0, 4, 300, 0)]
    public void A_hatch_takes_its_eggs_and_diamonds_or_nothing(int kind, int spent, int eggsLeft, int diamondsLeft, int levels)
    {
        using var game = Opened(Game.Connected(), player =>
        {
            Inventory.Give(player, ArticleType.PegEgg, 3);
            Inventory.Take(player, ArticleType.Diamond, spent);
        });

        Store.AddPet(kind);
        game.Settle();
        Assert.Equal((eggsLeft, diamondsLeft, levels), (Held(ArticleType.PegEgg), Held(ArticleType.Diamond), Store.TotalPetLevel()));
        Assert.Equal(4 - eggsLeft, game.Lifetime(TaskEvent.EggsHatched));
        Assert.Equal(levels > 0, Store.BattlePet != null);
    }

    [Fact]
    public void An_egg_counts_for_the_tasks_also_when_the_one_before_it_is_still_hatching()
    {
        using var game = Opened(Game.Connected(), player => Inventory.Give(player, ArticleType.PegEgg, 9));
        var counted = 0L;
        new Subscriptions().On<EventPushData>(Constant.Notification.EventId_TaskEvent, $"{TaskEvent.EggsHatched}", done => counted += done.Num);

        // All three go out before Settle, so the later hatches overlap the earlier ones.
        for (var egg = 0; egg < 3; egg++) Store.AddPet(HatchOne);
        game.Settle();
        Assert.Equal(3, counted);
    }

    /// <summary>
    /// The 1000 eggs, 999 given and one already there, and the adverts of two days make 1002
    /// levels. So many draws unlock 26 races, yet the dragon must still be missing.
    /// </summary>
    [Fact]
    public void Adverts_bring_one_pet_a_day_and_no_egg_holds_the_dragon()
    {
        using var game = Opened(Game.Connected(), player => Inventory.Give(player, ArticleType.PegEgg, 999));
        Assert.Equal([0, ErrorCode.DailyLimit], Enumerable.Range(0, 2).Select(_ => Hatch(ForAdvert)));
        game.Device.Sleep(TimeSpan.FromDays(1));
        Assert.Equal((0, 0), (Hatch(ForAdvert), Hatch(HatchAll)));

        game.Settle();
        Assert.Equal((1002, 26, 0), (Store.TotalPetLevel(), Store.UnlockPetNum(), Store.Record.mPetAd));
        Assert.Null(Store.GetPetItemDataByID(Dragon));
        Assert.Equal(2, Given(15, HaveTempPropertySystemType.PetCollect));

        int Hatch(int kind) => game.Ask(Command_HatchPet, new PetSendData(0, kind)).Error;
    }

    /// <summary>
    /// Each case starts with 100 spirits and ten carrots, and level 0 means that the pet is not
    /// owned. Summoning the dragon takes all 100, while a Gryphon costs 60 at level 10 and 62 at
    /// level 11. A refused command must leave the spirits untouched.
    /// </summary>
    [Theory]
    [InlineData(Command_PetUpgrade, Dragon, 0, 0, 100)]
    [InlineData(Command_PetUpgrade, Gryphon, 10, 0, 60)]
    [InlineData(Command_PetUpgrade, Gryphon, 11, 0, 62)]
    [InlineData(Command_PetUpgrade, Gryphon, 9999, ErrorCode.HighestLevel, 0)]
    [InlineData(Command_PetUpgrade, Piglet, 1, ErrorCode.NoSuchRow, 0)]
    [InlineData(Command_PetAdvanced, Piglet, 15, 0, 1)]
    [InlineData(Command_PetAdvanced, Piglet, 14, ErrorCode.LevelTooLow, 0)]
    [InlineData(Command_PetAdvanced, Gryphon, 8, ErrorCode.NotEnoughArticles, 0)]
    [InlineData(Command_PetAdvanced, Piglet, 0, 10501, 0)]
    public void Growth_is_checked_and_priced_by_the_server(string command, int race, int level, int error, int spirits)
    {
        using var game = Opened(Game.Connected(), player =>
        {
            if (level > 0) Pets.Give(player, race, level);
            Inventory.Give(player, ArticleType.AncientPetSpirit, 100);
            Inventory.Give(player, Carrot, 10);
        });

        Assert.Equal(error, game.Ask(command, new NetIntValue(race)).Error);
        Assert.Equal(100 - spirits, Held(ArticleType.AncientPetSpirit));
    }

    [Fact]
    public void A_second_tap_on_a_summons_does_not_pay_for_a_level()
    {
        using var game = Opened(Game.LoggedIn(), player => Inventory.Give(player, ArticleType.AncientPetSpirit, 200));
        Store.PetUpgrade(Dragon);
        Store.PetUpgrade(Dragon);
        game.Settle();
        Assert.Equal((1, 100), (Store.LevelOf(Dragon), Held(ArticleType.AncientPetSpirit)));
    }

    [Fact]
    public void A_pet_that_comes_as_a_gift_counts_at_once_for_the_achievements()
    {
        const int FiveLevels = 10381;
        using var game = Game.Connected();
        game.OnServer(player => Rewards.Give(player, [new(0, Piglet, 3)], RewardShow.None));

        Assert.Equal(3, AchievementDao.Instance.Record.mAchItemDatas.Find(task => task.mId == FiveLevels)?.Progress.mNum);
    }

    /// <summary>
    /// The pet's share of the hero's damage is multiplier * growth^level: for quality 1 at level
    /// 600, 2 * 1.6^600, or about 122.77 as a decimal logarithm. A BigNum is Key times ten to the
    /// power of JingDu, hence log10(Key) + JingDu. The tolerance of 0.01 allows about 2.3 percent.
    /// </summary>
    [Theory]
    [InlineData(1, 600, 1.6, 2)]
    [InlineData(2, 100, 1.6, 10)]
    [InlineData(3, 100, 2.1, 100)]
    [InlineData(4, 45, 4, 1000)]
    [InlineData(5, 10, 360, 10_000)]
    public void Damage_grows_with_the_level_by_the_quality(int quality, int level, double growth, double multiplier)
    {
        using var game = Game.Connected();
        var share = Store.CalPetDps(quality, level, 1) / BattleDao.Instance.HeroDps;
        Assert.Equal(Math.Log10(multiplier) + level * Math.Log10(growth), Math.Log10(share.Key) + share.JingDu, tolerance: 0.01);
    }

    [Fact]
    public void The_chosen_pet_takes_the_field_and_the_full_share_at_once_and_keeps_them()
    {
        // The bat is given first and takes the field, so the piglet has to be chosen by hand. That
        // choice must raise the bonus from 1.01 to about 16.48.
        using var game = Opened(Game.LoggedIn(), player => Rewards.Give(player, [new(0, Bat, 1), new(0, Piglet, 10)], RewardShow.None));
        Assert.Equal(Bat, Assert.Single(OnField).Data.ConfigId);
        Assert.Equal(1.01, Given(PigGold, HaveTempPropertySystemType.Pet), 3);

        game.Open(UIFormId.PetForm).Tap(Rows + "0/PetBg/NameText");
        game.Settle();
        AssertPigletFights();
        game.Relogin();
        AssertPigletFights();

        void AssertPigletFights()
        {
            game.Until(() => OnField is [{ Data.ConfigId: Piglet }]);
            Assert.Equal(1.04 * Math.Pow(10, 1.2), Given(PigGold, HaveTempPropertySystemType.Pet), 2);
            Assert.True(Store.PetDps > BigNum.zero);
        }
    }

    /// <summary>
    /// The two buttons feed five carrots and one, which uses up all six. While fed, the piglet's
    /// skill gives 2, and without food 1.5.
    /// </summary>
    [Fact]
    public void Meals_add_up_and_strengthen_the_skill_until_they_wear_off()
    {
        using var game = Opened(Game.LoggedIn(), player =>
        {
            Pets.Give(player, Piglet, 15).mRank = 1;
            Inventory.Give(player, Carrot, 6);
        });
        var form = game.Open(UIFormId.PetForm).Tap(Tabs + "4");
        foreach (var meals in (int[])[5, 1])
        {
            form.Tap($"ContentNode/PetFeedNode/FeedNode/FeedButton{meals}");
            game.Settle();
        }
        Assert.Equal((0, 2), (Held((ArticleType)Carrot), Given(AllGold, HaveTempPropertySystemType.PetSkill)));
        Assert.StartsWith("喂食BUFF倒计时:02:59:5", form.Text("ContentNode/PetFeedNode/PetFeedInfo/FeedCountDown"));

        game.Device.Sleep(TimeSpan.FromHours(3));
        game.Wait(1);
        Assert.Equal(1.5, Given(AllGold, HaveTempPropertySystemType.PetSkill), 3);
        Assert.False(form.Shows("ContentNode/PetFeedNode/PetFeedInfo/FeedCountDown"));
        Assert.Contains("1.5倍", form.Text("PetInfoNode/PetStatus/SkillNode/SkillDesNode/SkillDes"));
    }

    [Fact]
    public void A_burst_of_speed_lasts_its_seconds_and_ends_with_its_pet()
    {
        using var game = Opened(Game.LoggedIn(), player => Pets.Give(player, Piglet));
        // The plain interval is 0.833 s, and the burst cuts it to a third, 0.278 s. It still holds
        // after 4.5 s and is gone after 5.5 s, which brackets its five seconds.
        const float Plain = 1 / 1.2f;
        StartBurst();
        game.Wait(4.5);
        Assert.Equal(Plain / 3, OnField[0].AtkInterval, 3);
        game.Wait(1);
        Assert.Equal(Plain, OnField[0].AtkInterval, 3);

        StartBurst();
        Store.OnChangePet();
        game.Settle();
        Assert.Equal(Plain, Assert.Single(OnField).AtkInterval, 3);

        void StartBurst()
        {
            // Fires the skill event directly, so the pet needs no such skill of its own. Until
            // then waits for the effect, and the seconds are counted from there.
            GMNotification.FireNow(null,
                PetEventArgs.Create(PetEventType.InitPetSkill, new PetSkillData(EnumPetSkillType.SpeedAtk, 1, 100, 3, 5, 2)));
            game.Until(() => OnField[0].AtkInterval < Plain / 2);
        }
    }

    /// <summary>
    /// The skill is set to work on the third blow. PowerAtk with value 7 multiplies that blow by 7,
    /// with chance 0 it stays plain, and ExecuteKill adds 7 percent of the enemy's life.
    /// </summary>
    [Theory]
    [InlineData(EnumPetSkillType.PowerAtk, 100, 7, 0)]
    [InlineData(EnumPetSkillType.PowerAtk, 0, 1, 0)]
    [InlineData(EnumPetSkillType.ExecuteKill, 100, 1, 0.07)]
    public void A_skill_changes_the_third_blow_and_leaves_the_next_plain_and_bonuses_raise_only_the_damage(
        EnumPetSkillType type, int chance, int factor, double shareOfLife)
    {
        using var game = Game.LoggedIn();
        game.Server.For(game.Role, player => Battle.Record(player).mMapLevel = 41);
        Opened(game, player => Pets.Give(player, Piglet, 20));
        game.Relogin();
        game.Until(() => OnField.Length == 1);
        const int Bonus = 20;
        const int Property = (int)EnumPropertyType.EnenmyHurtAddRoi;
        // PetDps does not contain this bonus, so the expected damage is multiplied by 20 below.
        // The part taken from the enemy's life must not grow with it.
        BattleDao.Instance.PushProperty(new() { [Property] = new(Property, Bonus) }, HaveTempPropertySystemType.Equip);
        game.Wait(1);
        GMNotification.FireNow(null, PetEventArgs.Create(PetEventType.InitPetSkill, new PetSkillData(type, 3, chance, mValue: 7)));

        // Any change in the enemy's life is taken for a blow, so the count holds only while
        // nothing but the pet hurts it and it survives. The life before each blow is kept because
        // ExecuteKill is measured by it.
        for (var blow = 1; blow <= 4; blow++)
        {
            var before = BattleDao.Instance.BattleEnemyHp;
            game.Until(() => BattleDao.Instance.BattleEnemyHp != before);
            var plain = Store.PetDps * Bonus;
            var expected = blow == 3 ? plain * factor + before * (float)shareOfLife : plain;
            Assert.Equal(1, (double)((before - BattleDao.Instance.BattleEnemyHp) / expected), tolerance: 0.05);
        }
    }

    /// <summary>
    /// Sets the stage on both sides, since client and server each hold a battle record. The
    /// preparation writes into the server's data, so Pets.Tell must follow it, and Settle lets the
    /// news arrive before the test goes on. The caller disposes of the returned game.
    /// </summary>
    static Game Opened(Game game, Action<Player> prepare)
    {
        BattleDao.Instance.mBattleData.mMaxMapLevel = Stage;
        game.OnServer(player =>
        {
            Battle.Record(player).mMaxMapLevel = Stage;
            prepare(player);
            Pets.Tell(player);
        });
        game.Settle();
        return game;
    }

    static double Given(int property, HaveTempPropertySystemType source) =>
        (double)TempPropertyDao.Instance.GetAllSystemProperty(property)[source][0].Value;
}
