/*
 * Plays long random sequences of moves and checks after each one that the battle, the screen and
 * the rules still agree. A theory changes the record on the server through StartAt, logs in again
 * to load it, then draws moves from a weighted list and lets the game settle. The moves share the
 * scene, the random source and the dao singletons, so each starts from whatever the last one left
 * behind. Some moves carry assertions of their own, and the helpers at the end hold the checks
 * common to a run.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A player who does anything at any moment, from the first level to far beyond what play can reach.</summary>
public sealed class RandomPlayTests : IDisposable
{
    const string Top = "TopNode/TopBattleNode", Countdown = $"{Top}/BossNode", BossButton = $"{Top}/Button";
    const string Chat = "BottomNode/ChatNode/ChatBigNode";
    const string HeroRow = "BottomNode/Scroll View/Viewport/Content/HeroLevelItem/HeroNode";
    const int Moves = 250;

    readonly Battlefield scene = new();
    /// <summary>
    /// The fixed seed makes a failing run repeatable. The test class is built anew for each data
    /// row, so each row starts the sequence from its beginning. An extra draw anywhere changes all
    /// the moves after it.
    /// </summary>
    readonly Random whim = new(1);

    Game Game => scene.Game;

    View Home => Game.Form(UIFormId.HomeForm);

    static BattleDao Dao => BattleDao.Instance;

    static UserDao User => UserDao.Instance;

    /// <summary>The gold that is held, with what the levels of hero and skills have cost: no move may lower it.</summary>
    static BigNum Wealth => User.Money + HeroLevels.Price(1, User.UserData.mRoleLevel - 1)
        + Dao.SkillItemDatas.Aggregate(BigNum.zero, (sum, skill) => sum + Dao.SkillUpgradeCost(skill.mID, 0, skill.mLevel));

    [Theory]
    [Trait("kind", "slow")]
    [InlineData(1, 1)]
    [InlineData(39, 120)]
    [InlineData(4995, 20_000)]
    [InlineData(100_000, 99_990)]
    public void The_battle_stays_sound(int level, int heroLevel)
    {
        StartAt(level, heroLevel);
        // Repeated entries set the odds: Slay stands here four times among twenty, so it comes up
        // about one time in five.
        Action[] moves =
        [
            Flurry, Flurry, Flurry, Slay, Slay, Slay, Slay, TapAnywhere, TapAnywhere, Idle, Minimise, Game.Reconnect, Relogin, Shop, Shop,
            () => Poke(UIFormId.HomeForm, BossButton),
            () => Poke(UIFormId.HomeForm, BossButton),
            () => Poke(UIFormId.HomeForm, $"{Countdown}/Button"),
            () => Poke(UIFormId.HomeForm, "DropGoods"),
            OpenMap,
        ];

        for (var move = 0; move < Moves; move++)
        {
            var (levelBefore, wealthBefore) = (Dao.mBattleData.mMapLevel, Wealth);
            moves[whim.Next(moves.Length)]();
            Game.Settle();

            // Without relives the level may not fall, and it may not pass the record either.
            Assert.InRange(Dao.mBattleData.mMapLevel, levelBefore, Dao.mBattleData.mMaxMapLevel);
            // Spending only moves value from gold into levels, so the sum stays level. Two percent
            // of slack is allowed: 100 may become 98 but not 97.
            Assert.True(Wealth >= wealthBefore * 0.98f, $"{wealthBefore} has shrunk to {Wealth}");
            AssertScreenAgreesWithRules();
            AssertTextsFit();
            // Half of the time the forms stay open, so that the next move also meets a covered
            // field.
            if (whim.Next(2) == 0) CloseForms();
        }

        // The checks above would also hold in a battle that is stuck, so the run must have gained
        // levels as well.
        Assert.True(Dao.mBattleData.mMapLevel > level);
    }

    [Theory]
    [Trait("kind", "slow")]
    [InlineData(125, 520)]
    [InlineData(4995, 20_000)]
    public void It_stays_sound_with_skills_and_relives(int level, int heroLevel)
    {
        // Must come before StartAt, whose login brings the learned skills to the client.
        Game.Server.For(Game.Role, player => HeroTest.LearnAll(player, level: 10));
        StartAt(level, heroLevel);
        Action[] moves =
        [
            Flurry, Flurry, TapAnywhere, TapAnywhere, Minimise, Game.Reconnect, Game.Relogin, Shop, OpenMap,
            UseSkill, UseSkill, UseSkill, UseSkill, UseSkill, UseSuperSkill, Relive, Dao.PigFireFastAutoAttack,
            () => Game.Wait(whim.Next(12)),
            () => Game.Open(UIFormId.FlyPigForm, EnumFlyEvent.FlyPig),
        ];

        // Relives send the player back to low levels, so this run does not compare level or wealth
        // with the values before the move.
        for (var move = 0; move < Moves; move++)
        {
            moves[whim.Next(moves.Length)]();
            Game.Settle();

            // What strikes by itself may have killed in this very step, with the news still in the queue.
            Game.Until(() => scene.All<EnemyBaseEntiy>() is [{ Data: var enemy }] && enemy.InfoId == Dao.CurrentEnemyInfo.Id, seconds: 1);
            Assert.Single(scene.All<HeroBodyEntiy>());
            Assert.True(MapDao.Instance.CurRange.Contains(Dao.mBattleData.mMapLevel));
            Assert.True(Time.Speed == 1 || Game.IsOpen(UIFormId.BattleCriticalform));
            // The objects that belong to a skill may appear or vanish a moment after its record
            // changes, so they get 0.2 seconds to agree.
            Game.Until(SkillsAgreeWithTheirRecords, seconds: 0.2);
        }

        // Makes sure that the random choice really included a relive.
        Assert.True(Dao.mBattleData.mReliveNum > 0);
    }

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// Writes the start position into the server's records and logs in again, because the client
    /// reads them only then. The record lies one level ahead, so the first new level is not yet a
    /// new record.
    /// </summary>
    void StartAt(int level, int heroLevel)
    {
        Game.Server.For(Game.Role, player =>
        {
            var record = Battle.Record(player);
            record.mMapLevel = level;
            record.mMaxMapLevel = level + 1;
            Profiles.Record(player).mRoleLevel = heroLevel;

            // As close to the boss as a login allows: a high level has hundreds of enemies.
            record.mSmallStage = int.MaxValue;
            // Enough gold for the next three hero levels, so that Shop can buy something from the
            // start.
            Heroes.SetGold(player, HeroLevels.Price(heroLevel, 3));
        });
        Game.Relogin();
    }

    void AssertScreenAgreesWithRules()
    {
        Assert.Single(scene.All<HeroBodyEntiy>());
        // The enemy on the field must be the one the rules have chosen, and must be a boss exactly
        // when the boss stage is on.
        Assert.Equal((Dao.CurrentEnemyInfo.Id, Dao.BossStage), (scene.Enemy.Data.InfoId, scene.Enemy.Data.IsBoss));
        // The countdown belongs to the boss stage and the challenge button to the fail mode, so
        // neither may show without its state.
        Assert.Equal((Dao.BossStage, Dao.FailMode), (Home.Shows(Countdown), Home.Shows(BossButton)));
        Assert.Equal($"{Dao.mBattleData.mSmallStage}/{Dao.MaxSmallStage}", Home.Text($"{Top}/HPNode/StageNum"));
        Assert.Equal(Dao.EnemyHp, Dao.MaxHP);
        Assert.InRange(Dao.HPRatio, 0, 1);
        Assert.True(MapDao.Instance.CurRange.Contains(Dao.mBattleData.mMapLevel));
        Assert.Equal(1, Time.Speed);
    }

    /// <summary>
    /// Returns a result instead of asserting, so that the caller can wait for it. The number of
    /// running skills must match the counter, skill 4 must go with a click attack above one, and
    /// skills 3 and 6 must have one object each while they run, and none otherwise.
    /// </summary>
    bool SkillsAgreeWithTheirRecords()
    {
        var running = Dao.SkillItemDatas.Where(skill => skill.mIsStart).Select(skill => (HeroSkillType)skill.mID).ToList();
        var burns = TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.ClickAttack) > BigNum.one;
        return Dao.ActiveSkillNum == running.Count
            && burns == running.Contains(HeroSkillType.HeroSkill4)
            && scene.All<ClickGodEntiy>().Count == running.Count(skill => skill == HeroSkillType.HeroSkill3)
            && scene.All<HeroShadowBodyEntiy>().Count == running.Count(skill => skill == HeroSkillType.HeroSkill6);
    }

    static void AssertTextsFit()
    {
        // The strip with the newest line of the chat cuts a long one.
        var numbers = Stage.Root.GetAllInChildren<Text>()
            .Where(text => text.Node.ActiveInTree && text.Value.Any(char.IsDigit) && !text.Node.Path.Contains("ChatSmallNode"));
        Assert.All(numbers, text => Assert.True(text.Wraps || LeastWidth(text) <= text.Node.Width + 1, $"{text.Node.Path}: {text.Value}"));

        // Width at the smallest size the text may shrink to. A text 200 wide at size 40 that may
        // go down to 20 needs 100; without a smallest size it needs its full width.
        static float LeastWidth(Text text) => text.PreferredWidth * (text.SmallestSize ?? text.FontSize) / text.FontSize;
    }

    /// <summary>
    /// Between 1 and 19 taps with 0 to 7 steps after each, so that two taps can also fall into the
    /// same step.
    /// </summary>
    void Flurry()
    {
        for (var taps = whim.Next(1, 20); taps > 0; taps--)
        {
            Game.Device.Tap(Battlefield.BareGround);
            Game.Step(whim.Next(8));
        }
    }

    // Whatever has happened before, a tap on the free field must still kill.
    void Slay()
    {
        CloseForms();
        // Lets the closing forms get out of the way of the tap.
        Game.Wait(0.2);
        var before = (Dao.mBattleData.mMapLevel, Dao.mBattleData.mSmallStage);
        scene.Kill();
        // Level and small stage are compared together, since the small stage alone can return to
        // an earlier number on a new level.
        Assert.NotEqual(before, (Dao.mBattleData.mMapLevel, Dao.mBattleData.mSmallStage));
    }

    void TapAnywhere() => Game.Device.Tap(Canvas.Size * new Vector2(whim.NextSingle(), whim.NextSingle()));

    void Idle()
    {
        // One time in four the wait is 31 seconds, otherwise 0 to 2. Only the long one outlasts a
        // boss fight, so only then must the boss stage be over.
        var seconds = whim.Next(4) == 0 ? 31 : whim.Next(3);
        Game.Wait(seconds);
        Assert.False(seconds > 30 && Dao.BossStage);
    }

    void Minimise()
    {
        Stage.SetPaused(true);
        Game.Device.Sleep(TimeSpan.FromMinutes(whim.Next(90)));
        Stage.SetPaused(false);
    }

    void Relogin()
    {
        if (whim.Next(2) == 0) Game.Wait(6);
        var hasCoins = scene.All<DropGold>().Count > 0;
        var (gold, levels) = (User.Money, (User.UserData.mRoleLevel, Dao.mBattleData.mMapLevel));
        Game.Relogin();
        Assert.Equal(levels, (User.UserData.mRoleLevel, Dao.mBattleData.mMapLevel));
        // Coins still lying on the field can change the total across a login, so gold is compared
        // only when there were none.
        if (!hasCoins) Assert.Equal(gold, User.Money);
    }

    void Shop()
    {
        CloseForms();
        Home.Tap("BottomNode/BottomNodes/Buttons2/Button1");
        foreach (var button in new[] { "UpgradeButton", "UpgradeAllButton" })
        {
            // The pause comes before each of the two taps, so that the opening form or the
            // previous purchase has finished.
            Game.Wait(0.55);
            AssertTextsFit();
            Poke(UIFormId.HeroForm, $"{HeroRow}/{button}");
        }
    }

    void UseSkill()
    {
        CloseForms();
        // Fills up Mp, so that a skill is not refused for want of it.
        User.AddMaxMp();
        Game.Settle();
        Poke(UIFormId.HomeForm, $"BottomNode/SkillNode/SkillItemForm{whim.Next(1, 7)}/Button");
    }

    void UseSuperSkill()
    {
        var id = (int)ArticleType.SkillGoods1 + whim.Next(4);
        // The item is granted on the server first, since the call below uses one that is owned.
        Game.Server.For(Game.Role, player => Inventory.Give(player, id, 1));
        Dao.UseSSKill(id, BattleDao.UseOwned);
    }

    // With whatever is open and running, a purchase under way, and now and then no link.
    void Relive()
    {
        Game.Until(() => !Game.IsOpen(UIFormId.ReliveBgForm));
        var (relives, from) = (Dao.mBattleData.mReliveNum, Dao.mBattleData.mMapLevel);
        // Raises the hero on the server far enough for a relive, whatever level he had.
        Game.Server.For(Game.Role, player => Profiles.Record(player).mRoleLevel += ParamDao.Instance.HeroReliveLevel);
        if (whim.Next(3) == 0) Game.Server.CutLink(Game.Role);
        // Starts the purchase whose answer is still outstanding when the relive begins.
        Dao.SkillUpgrade((int)HeroSkillType.HeroSkill1, 1);
        Dao.HeroRelive();

        Game.Until(() => Game.IsOpen(UIFormId.ReliveBgForm));
        TapAnywhere();
        Game.Until(() => Game.IsOpen(UIFormId.HomeForm));
        Assert.Equal((relives + 1, 1, 0), (Dao.mBattleData.mReliveNum, User.UserData.mRoleLevel, Dao.ActiveSkillNum));
        // The restart is at most 12 percent of the old level, and at least 1. From 1000 it is 120
        // or less; from 5 the product is 0.6, so only level 1 is left.
        Assert.InRange(Dao.mBattleData.mMapLevel, 1, Math.Max(from * 0.12, 1));
    }

    void OpenMap()
    {
        CloseForms();
        Home.Tap($"{Top}/BattleMap");
        Game.Wait(0.5);
        Poke(UIFormId.MapForm, "Content/ButtonNode/RewardNode");
    }

    /// <summary>Taps where a control is shown, whatever may lie over it.</summary>
    void Poke(UIFormId id, string path)
    {
        var form = Game.Form(id);
        // A control that is not shown makes the move do nothing, which is allowed, since moves are
        // drawn without regard to the state.
        if (form.Shows(path)) Game.Device.Tap(form[path].Node);
    }

    void CloseForms()
    {
        // The query is lazy: a form is looked up only when the loop reaches it, so one that closed
        // along with an earlier form is passed over.
        var popUps = Enum.GetValues<UIFormId>().Except(UiManager.Instance.HomeNavUIForms)
            .Where(id => UiManager.Instance.GetTavoroUIFormById(id) is { UIGroup.Name: not Constant.UIGroupName.Default });
        foreach (var id in popUps) Game.Close(id);
        // The navigation forms and the large chat are left with Escape, as a player would, one
        // press at a time until none is open.
        while (UiManager.Instance.HomeNavUIForms.Any(Game.IsOpen) || Home.Shows(Chat))
        {
            Game.Device.Press(Engine.Key.Escape);
            Game.Settle();
        }
    }
}
