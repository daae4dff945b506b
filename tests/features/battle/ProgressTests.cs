/*
 * Plays the real client against the real server and checks that progress, drops and saves survive
 * logins, lost links and changes of account. Game carries requests and logins, Battle is the
 * client's own state, and game.Server.For reads or changes what the server holds. Tests often set
 * the client's state directly, so that the two sides differ until a save or a login brings them
 * together.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What the battle and the server do together.</summary>
public sealed class ProgressTests
{
    static BattleDao Battle => BattleDao.Instance;

    [Fact]
    public void A_new_login_goes_on_at_the_start_of_the_level_that_was_reached()
    {
        using var game = Game.LoggedIn();
        new EagerPlayer(game).PlayUntil(() => Battle.mBattleData is { mMapLevel: 3, mSmallStage: 2 });
        // Entering and leaving the boss fight disturbs the battle state just before the login,
        // which must still give an ordinary start with FailMode off.
        Battle.EntryBossStage();
        Battle.ExitBossStage();
        var (heroLevel, damage) = (UserDao.Instance.UserData.mRoleLevel, Battle.HeroDps);

        game.Relogin();

        // The level is kept but the small stage is not: stage 2 was reached, and play resumes at
        // stage 1.
        Assert.Equal((3, 1, false), (Battle.mBattleData.mMapLevel, Battle.mBattleData.mSmallStage, Battle.FailMode));
        Assert.Equal((heroLevel, damage), (UserDao.Instance.UserData.mRoleLevel, Battle.HeroDps));
        Assert.Equal(Battle.ToCalEnemyHp(3).Normal, Battle.BattleEnemyHp);
        BareBattle.Near(0.05, Battle.HeroCrit(isCriticalTime: false));
    }

    [Fact]
    public void The_gold_that_box_enemies_drop_is_paid_at_the_claim()
    {
        using var game = Game.LoggedIn();
        var gold = 0;
        // The drop is random, so box enemies are reported until one leaves gold, which is a row
        // with ArticleId 0. An answer with no matching row, or with another article, leaves gold
        // at 0 and the loop goes on.
        while (gold == 0)
        {
            var drop = game.Ask(Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy)).Read<NetIntValue>();
            if (TableSet.Shared.Find<GMBattleDropInfo>(drop.Value) is { ArticleId: 0 } row) gold = Tool.GetRewards(row.Prizes)[0].nums;
        }

        // Read after the loop, so that the difference holds only what the claim pays.
        var before = UserDao.Instance.Money;
        Battle.ReqGetDropReward();
        game.Settle();

        // Every enemy of the first level is worth one coin.
        BareBattle.Near(gold, UserDao.Instance.Money - before);
        Assert.Equal(0, Battle.hasDrop);
    }

    [Fact]
    public void A_drop_whose_answer_has_died_with_the_link_lies_there_once_that_is_mended()
    {
        using var game = Game.LoggedIn();
        // The kills are asked on the server itself, so the client never receives the answer that
        // announces the drop. Zero means no drop, so the loop ends with one lying there that only
        // the server knows of.
        game.OnServer(player =>
        {
            while (((NetIntValue)player.Ask(Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy))!).Value == 0) { }
        });
        // The server has counted box enemies that the client has not, so this one task count is
        // allowed to disagree.
        game.MayDiffer(TaskEvent.BoxEnemiesOpened);
        game.Reconnect();

        game.Form(UIFormId.HomeForm).Tap("DropGoods");
        Assert.Equal(0, Battle.hasDrop);
    }

    [Fact]
    public void A_drop_that_was_left_lying_is_there_again_after_a_login_until_it_is_claimed()
    {
        using var game = Game.LoggedIn();
        while (Battle.hasDrop == 0) game.Ask(Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy));

        game.Relogin();
        // Emptied first, so that the wait below can end only with the answer to this claim.
        // Logging in before that answer could overtake the claim.
        game.Received.Clear();
        game.Form(UIFormId.HomeForm).Tap("DropGoods");
        game.Until(() => game.Received.Exists(reply => reply.Command == Command_RspRewardMall));

        game.Relogin();
        Assert.False(game.Form(UIFormId.HomeForm).Shows("DropGoods"));
    }

    [Theory]
    [InlineData("quit")]
    [InlineData("log-out")]
    [InlineData("reconnect")]
    public void A_level_whose_save_was_put_off_reaches_the_server(string ending)
    {
        using var game = Game.LoggedIn();
        // With a record of 10, levels 2 and 3 are no new records. A new record would be saved at
        // once, and the ending would then have nothing left to deliver.
        Battle.mBattleData.mMaxMapLevel = 10;
        Battle.NextLevel();
        Battle.NextLevel();

        if (ending == "quit") game.Quit();
        else if (ending == "log-out") game.Relogin();
        else game.Reconnect();

        Assert.Equal(3, game.Server.For(game.Role, player => Server.Battle.Record(player).mMapLevel));
    }

    [Fact]
    public void A_level_that_a_dead_link_has_held_back_is_not_saved_to_the_next_account()
    {
        using var game = Game.LoggedIn();
        game.LoseLink();
        // Set while the link is down, so level 50 exists only on the client when the account
        // changes. After the login game.Role is the second account, whose record must still be 1.
        Battle.mBattleData.mMapLevel = Battle.mBattleData.mMaxMapLevel = 50;

        GameEntry.GmConfig.Account = "second";
        game.Relogin();

        Assert.Equal(1, game.Server.For(game.Role, player => Server.Battle.Record(player).mMaxMapLevel));
    }

    [Fact]
    public void A_feature_that_opens_at_the_level_just_reached_can_be_asked_at_once()
    {
        const int TreeNotGrown = 51901;
        using var game = Game.Connected();

        // Other errors, such as a lack of means, may come back. Only these two would show that the
        // server still judged by the old level.
        Assert.DoesNotContain(Answers(), error => error is ErrorCode.FeatureLocked or TreeNotGrown);

        List<int> Answers() =>
        [
            AnswerOf(EnumSystemId.Pet, Command_HatchPet),
            AnswerOf(EnumSystemId.EquipStrengthen, Command_Strengthen),
            AnswerOf(EnumSystemId.Mining, Command_MiningUnLock),
            AnswerOf(EnumSystemId.Museum, Command_BulidMuseumEquip),
            AnswerOf(EnumSystemId.SkyTree, Command_SkyTreeUnLock),
        ];

        // Raises the client's level to exactly the one that unlocks the feature and asks straight
        // away, so the unsaved level has to reach the server ahead of the request.
        int AnswerOf(EnumSystemId feature, string command)
        {
            // As surplus damage does, which puts the save off.
            Battle.mBattleData.mMapLevel = Battle.mBattleData.mMaxMapLevel = TableSet.Shared.Row<GMSystemInfo>((int)feature).UnlockVal;
            return game.Ask(command, new NetIntValue(1)).Error;
        }
    }
}
