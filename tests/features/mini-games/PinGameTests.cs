/*
 * Tests the pin game, both as a feature with stages and rewards and as a board of pieces. The
 * reward tests use Reach to open levels and let PinBoard pull the pins of real ones. The board
 * tests use Play to lay out a small map of their own, then fetch pieces by their id and make them
 * think, or set conditions by hand. In those maps the hero stands on an upper floor, so he takes
 * no part.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;
using static Tavoro.Hotfix.PullStickCommond;

public sealed class PinGameTests : IDisposable
{
    const int GameId = 70101, Stone = 50131, Hero = 50101, Imp = 50111, Wolf = 50112, Piglet = 50121, Crossbow = 50161;

    readonly Game game = Game.LoggedIn();
    readonly PinBoard board;

    public PinGameTests() => board = new(game);

    static MiniGameDao Dao => MiniGameDao.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The base reward is 4 diamonds and the one for an advert three times that. Either way the
    /// level rises by one, and the next level waits for stage 39.
    /// </summary>
    [Theory]
    [InlineData("BaseReward", 4)]
    [InlineData("AdReward", 12)]
    public void A_won_level_pays_once_and_the_next_waits_for_its_stage(string button, int paid)
    {
        Assert.Equal((false, 32), (Dao.MiniGamePlayable(), Dao.NextCheckLevel));
        Reach(32);
        Assert.True(Dao.MiniGamePlayable());
        game.Open(UIFormId.MiniGameEntryForm).Tap("EnterButton");
        Assert.True(game.Form(UIFormId.PullStickForm).Shows("Guide/eff_xinshou_shou"));
        Assert.Equal(PinOutcome.Won, board.Pull("0"));

        var before = Diamonds;
        game.Wait(3);
        game.Form(UIFormId.MiniGameResultForm).Tap($"Content/{button}");
        game.Until(() => !game.IsOpen(UIFormId.PullStickForm));
        Assert.Equal((before + paid, 1, 39, false), (Diamonds, Dao.Level, Dao.NextCheckLevel, Dao.MiniGamePlayable()));

        // A second claim is refused by both commands, and the login after them shows that the
        // server holds the same diamonds and level.
        Assert.Equal(ErrorCode.NotClaimable, game.Ask(Command_GetMiniGameReward, new MiniGameDao.GetMiniGameRewardData(GameId, 0)).Error);
        Assert.Equal(70002, game.Ask(Command_PullMiniGameReward, new NetIntValue(GameId)).Error);
        game.Relogin();
        Assert.Equal((before + paid, 1), (Diamonds, Dao.Level));
    }

    [Fact]
    public void A_claim_over_a_dead_link_stays_locked_and_is_paid_once()
    {
        Reach(100);
        board.Open(0).Pull("0");
        game.Wait(3);
        var (before, claim) = (Diamonds, game.Form(UIFormId.MiniGameResultForm).Node.Find<Button>("Content/BaseReward"));
        // With the server down the first claim gets no answer. The second click must not send
        // another, so that after the restart a single request is found and 4 diamonds are paid.
        game.Server.Stop();
        claim.Click();
        game.Wait(2.5);
        claim.Click();
        game.Server.Restart();

        game.Until(() => !game.IsOpen(UIFormId.PullStickForm), seconds: 120);
        Assert.Single(game.Sent, request => request.Command == Command_GetMiniGameReward);
        Assert.Equal((before + 4, 1), (Diamonds, Dao.Level));
    }

    [Fact]
    public void After_a_revive_the_level_is_as_new_and_its_bound_quests_count_afresh()
    {
        Assert.Equal(PinOutcome.Lost, board.Open(1).Pull("1"));
        game.Form(UIFormId.MiniGameReviveForm).Tap("Content/Revive");
        Assert.Equal(PinOutcome.Open, board.Pull("0"));
        Assert.Empty(board.Pieces<PullStickTrap>());
        // Pin 0 has made the quest bound to a wall count once. The revive below has to clear this
        // count along with the conditions, so that the level can be won from its start.
        Assert.Equal(1, board.Form.MapData!.Wall.SelectMany(wall => wall.BindingQuest).Single().Times);

        board.Form.Revive();
        Assert.Equal(0, board.Form.CurCondition);
        Assert.Equal(PinOutcome.Won, board.Pull("01"));
    }

    [Fact]
    public void Level_quests_fire_once_when_their_bits_match_and_may_set_off_each_other()
    {
        Play([Standing(Piglet, id: 1, x: 0)],
            new() { CommandId = Move, Parameter = 1, TargetFilter = 1, Positive = 0b100 },
            new() { CommandId = SetCondition, Parameter = 2, Positive = 0b10 },
            new() { CommandId = SetCondition, Parameter = 5, Positive = 0b10, Negative = 0b100 },
            new() { CommandId = Despawn, TargetFilter = -1 });
        var piglet = (PullStickCharacter)board.Form.GetEntityByObjectId(1)!;

        // 33 sets bit 1, as a C# shift of an int by 33 does. The second quest then sets bit 2,
        // which starts the piglet and bars the third quest, so bit 5 stays clear: 0b110. Setting 1
        // again changes nothing and gives false.
        Assert.True(board.Form.SetCondition(33));
        Assert.False(board.Form.SetCondition(1));
        Assert.Equal((0b110, PullStickCharacterMotion.MoveRight), (board.Form.CurCondition, piglet.State));
        // The piglet is halted by hand. Bit 2 is still set when bit 3 comes, so a Move quest that
        // could fire twice would set it walking again.
        piglet.SetMove(0);
        board.Form.SetCondition(3);
        Assert.Equal((PullStickCharacterMotion.Wait, true), (piglet.State, piglet.IsShown));
    }

    /// <summary>
    /// The wolf in the middle prefers an imp to a piglet, goes left between equals, and leaves
    /// other wolves alone.
    /// </summary>
    [Theory]
    [InlineData(Imp, Piglet, PullStickCharacterMotion.MoveLeft)]
    [InlineData(Piglet, Imp, PullStickCharacterMotion.MoveRight)]
    [InlineData(Imp, Imp, PullStickCharacterMotion.MoveLeft)]
    [InlineData(Wolf, Wolf, PullStickCharacterMotion.Wait)]
    public void An_enemy_goes_for_the_strongest_weaker_neighbour(int left, int right, PullStickCharacterMotion expected)
    {
        Play([Standing(left, id: 1, x: -200), Standing(Wolf, id: 2, x: 0), Standing(right, id: 3, x: 200)]);
        var wolf = (PullStickEnemy)board.Form.GetEntityByObjectId(2)!;
        wolf.Think();
        Assert.Equal(expected, wolf.State);

        game.Wait(10);
        // The left neighbour is gone even when the wolf went right first: having dealt with the
        // imp, it turns back for the piglet.
        Assert.Equal(expected == PullStickCharacterMotion.Wait, board.Form.GetEntityByObjectId(1) != null);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_crossbow_that_sees_only_a_wall_shoots_when_it_is_forced(int parameter, bool stays)
    {
        // The crossbow is below the floor and the piglet above it, so the wall lies between them.
        // A crossbow that has shot disappears, which tells the two cases apart; the piglet is
        // unharmed in both.
        Play([new() { Id = 1, EntityId = Crossbow, Pos = new(0, -200) }, Standing(Piglet, id: 2, x: 0)]);
        board.Form.GetEntityByObjectId(1)!.Think(parameter);
        game.Wait(2.5);
        Assert.Equal(stays, board.Form.GetEntityByObjectId(1) != null);
        Assert.Equal(PullStickCharacterMotion.Wait, ((PullStickCharacter)board.Form.GetEntityByObjectId(2)!).State);
    }

    [Fact]
    public void A_dart_kills_and_goes_down_with_the_head_that_it_sticks_in()
    {
        Play([new() { Id = 1, EntityId = Crossbow, Pos = new(0, 240), EularZ = 180 }, Standing(Imp, id: 2, x: 0)]);
        var imp = (PullStickCharacter)board.Form.GetEntityByObjectId(2)!;
        board.Form.GetEntityByObjectId(1)!.Think();
        game.Until(() => imp.State == PullStickCharacterMotion.Dead);
        // The dart becomes a child of the head's node, and so it sinks with the falling body and
        // is hidden together with it.
        var dart = Assert.Single(imp.Node.Find("Model/tou").Children);
        var height = dart.Position.Y;
        game.Wait(0.75);
        Assert.True(dart.Position.Y < height - 40);
        game.Wait(1.5);
        Assert.Equal((false, false), (imp.IsShown, dart.Active));
    }

    /// <summary>
    /// The floor's middle is at 0, and a piece stands 86 above it, just as the hero at 386 does
    /// above the wall at 300.
    /// </summary>
    static PullStickObject Standing(int type, int id, float x) => new() { Id = id, EntityId = type, Pos = new(x, 86) };

    /// <summary>A floor with these pieces on it, and the hero out of their way on another.</summary>
    void Play(PullStickObject[] objects, params PullStickQuest[] quests)
    {
        // Level 0 is opened first to get a form in play, and its map is then replaced by this one.
        board.Open(0).Form.Play(new()
        {
            GoalEntityId = 50171,
            PathNode = [new() { Pos = new(400, 600) }],
            Wall = [new() { EntityId = Stone, Size = new(900, 40) }, new() { EntityId = Stone, Size = new(900, 40), Pos = new(0, 300) }],
            Objects = [new() { EntityId = Hero, Pos = new(-400, 386) }, .. objects],
            Quest = [.. quests],
        });
        game.Wait(0.5);
    }

    /// <summary>
    /// Raises the stage on the server and in the client's own data, then announces it, so that both
    /// sides agree without a battle being fought.
    /// </summary>
    void Reach(int stage)
    {
        game.Server.For(game.Role, player => Tavoro.Server.Battle.Record(player).mMaxMapLevel = stage);
        BattleDao.Instance.mBattleData.mMaxMapLevel = stage;
        GMNotification.PushNow(this, Constant.Notification.EventId_BattleMaxLevelUpdate);
    }
}
