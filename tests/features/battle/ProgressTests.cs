namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>What the battle and the server do together.</summary>
public sealed class ProgressTests
{
    static BattleDao Battle => BattleDao.Instance;

    [Fact]
    public void A_new_login_goes_on_at_the_start_of_the_level_that_was_reached()
    {
        using var game = Game.LoggedIn();
        new EagerPlayer(game).PlayUntil(() => Battle.mBattleData is { mMapLevel: 3, mSmallStage: 2 });
        Battle.EntryBossStage();
        Battle.ExitBossStage();
        var (heroLevel, damage) = (UserDao.Instance.UserData.mRoleLevel, Battle.HeroDps);

        game.Relogin();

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
        while (gold == 0)
        {
            var drop = game.Ask(Constant.SocketKey.Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy)).Read<NetIntValue>();
            if (TableSet.Shared.Find<GMBattleDropInfo>(drop.Value) is { ArticleId: 0 } row) gold = Tool.GetRewards(row.Prizes)[0].nums;
        }

        var before = UserDao.Instance.Money;
        Battle.ReqGetDropReward();
        game.Settle();

        // Every enemy of the first level is worth one coin.
        BareBattle.Near(gold, UserDao.Instance.Money - before);
        Assert.Equal(0, Battle.hasDrop);
    }

    [Fact]
    public void A_drop_that_was_left_lying_is_there_again_after_a_login_until_it_is_claimed()
    {
        using var game = Game.LoggedIn();
        while (Battle.hasDrop == 0) game.Ask(Constant.SocketKey.Command_BattleKillEnemy, new NetIntValue((int)EnemyType.BoxEnemy));

        game.Relogin();
        game.Form(UIFormId.HomeForm).Tap("DropGoods");
        game.Form(UIFormId.MallArticleForm);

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
        Battle.mBattleData.mMaxMapLevel = 10;
        Battle.NextLevel();
        Battle.NextLevel();

        if (ending == "quit") game.Quit();
        else if (ending == "log-out") game.Relogin();
        else game.Reconnect();

        Assert.Equal(3, game.Server.For(game.Role, player => Server.Battle.Record(player).mMapLevel));
    }
}
