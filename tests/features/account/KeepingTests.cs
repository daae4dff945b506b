/*
 * Plays a logged-in game against its server, interrupts the session or the link at an awkward
 * moment, and compares what the client shows with what the server has stored. The test framework
 * builds a new instance for each case, so each starts with its own game, which Dispose ends. Drop
 * earns coins and End interrupts the run, which lets one test body serve several endings.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>However a session is interrupted, nothing that was earned is lost and nothing is had twice.</summary>
public sealed class KeepingTests : IDisposable
{
    readonly Game game = Game.LoggedIn();

    static UserDao User => UserDao.Instance;

    /// <summary>
    /// Looks up the role at the moment of the call, so after a change of area it reads the gold of
    /// the new role.
    /// </summary>
    BigNum SavedGold => game.Server.For(game.Role, Heroes.Gold);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("quit")]
    [InlineData("log-out")]
    [InlineData("pause")]
    public void The_last_coins_of_a_run_reach_the_server(string ending)
    {
        for (var coin = 0; coin < 3; coin++) Drop(100);

        End(ending);

        // Three coins of 100 give reports of 100 and 200: the first coin travels alone and the
        // other two share a report, which has to go out however the run ends.
        var reports = game.Sent.Where(sent => sent.Command == Command_StatisticsMoney).Select(sent => (UserSendData)sent.RequestData!);
        Assert.Equal([100, 200], reports.Select(report => new BigNum(report.mNeedKey, report.mNeedJingDu)));
        Assert.Equal(300, SavedGold);
    }

    [Theory]
    [InlineData("quit", true)]
    [InlineData("quit", false)]
    [InlineData("log-out", true)]
    [InlineData("pause", true)]
    [InlineData("pause", false)]
    [InlineData("dead link", true)]
    [InlineData("dead link", false)]
    public void A_purchase_costs_its_price_if_it_is_agreed_to_and_no_drop_around_it_is_lost(string ending, bool isAgreed)
    {
        // The price of ten levels is offered in both cases. For 10 levels it is accepted: level 1
        // becomes 11 and 100 + 900 + 1000 - price remains. For 50 levels it is refused, and the
        // full 2000 must survive.
        var price = User.UpgradeCost(10);
        Drop(100);
        Drop(900);
        if (ending == "dead link") game.LoseLink();

        User.UpgradeLevelToServer(isAgreed ? 10 : 50, price);
        Drop(1000);
        End(ending);

        Assert.Equal(isAgreed ? 11 : 1, game.Server.For(game.Role, Profiles.Record).mRoleLevel);
        Assert.Equal(isAgreed ? 2000 - price : 2000, SavedGold);
    }

    [Fact]
    public void What_a_dead_link_swallows_is_made_up_for_and_no_task_counts_it_twice()
    {
        var stoneGains = 0;
        new Subscriptions().On(Constant.Notification.EventId_TaskEvent, "100007", () => stoneGains++);
        game.LoseLink();
        game.Server.For(game.Role, player => Inventory.GiveRelicStone(player, 70));
        User.MP = 7;
        User.AddMoney(500, EnumMoneySource.GMMoney);
        User.SendFeedbackContent("好玩");
        User.StatisticsProperty(1, 5);
        User.SendPlayerProperty();
        game.Wait(0.5);

        // Checked before Reconnect is called, so the half second alone has to make up for what was
        // lost, in both directions: gold is read on the server, stones on the client.
        Assert.Equal((500, 70), (SavedGold, ArticleDao.Instance.GodEquipStone));
        Assert.Contains("发送成功", game.Tips);
        Assert.Contains(game.Server.For(game.Role, LifeStatistics.Of).mValueList, statistic => statistic.mId == 1);
        Assert.InRange(game.Server.For(game.Role, Profiles.Record).mMP, 7, 8);
        game.Reconnect();
        Assert.Equal(1, stoneGains);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Income_and_taps_count_once_whether_their_report_or_its_answer_is_lost(bool hasArrived)
    {
        // Without arrival the server is down before the reports are made; otherwise it gets them
        // and just the answers are lost. A repeated report must add up to 500 and 7 in both cases.
        if (!hasArrived) game.Server.Stop();
        User.AddMoney(500, EnumMoneySource.GMMoney);
        GMNotification.PushNow(this, Constant.Notification.EventId_TaskEvent, $"{TaskEvent.Taps}", new EventPushData(7));
        TaskEventDao.Instance.PushData();
        Game.LoseAnswers();
        if (!hasArrived) game.Server.Restart();
        game.Wait(8);

        var counted = game.Server.For(game.Role, player =>
            ((int)TaskEvents.BigLifetime(player, TaskEvent.GoldEarned), TaskEvents.Lifetime(player, TaskEvent.Taps)));
        Assert.Equal((500, 7), counted);
    }

    [Fact]
    public void A_claim_that_meets_a_dead_link_pays_once()
    {
        game.OnServer(player => Battle.Record(player).mMaxMapLevel = 30);
        game.LoseLink();

        MapDao.Instance.GetMapReward();
        game.Form(UIFormId.MallArticleForm);
        game.Reconnect();

        // Counted after the reconnect, because a claim repeated over the new link would show up as
        // a second reply.
        Assert.Single(game.Received, reply => reply.Command == Command_GetMapReward);
    }

    [Fact]
    public void A_second_snapshot_doubles_no_timer()
    {
        var alone = SentInAMinute();

        game.Ask(Command_AllData);

        Assert.Equal(alone, SentInAMinute());

        // Returns the sorted commands of one minute, so order is ignored but a doubled timer adds
        // entries. The statistic is changed because unchanged ones are not uploaded.
        List<string> SentInAMinute()
        {
            game.Wait(1);
            game.Sent.Clear();
            User.StatisticsProperty(1, 1);
            game.Wait(60);
            return [.. game.Sent.Select(sent => sent.Command).Order()];
        }
    }

    [Fact]
    public void A_role_inherits_nothing_from_the_one_played_before()
    {
        User.AddMoney(1000, EnumMoneySource.GMMoney);
        User.UpgradeLevel(5);
        game.Server.For(game.Role, player => Counters.Set(player, EnumGameData.FlySheepDiamondCount, 3));
        game.OnServer(player => Rewards.Give(player, [new(0, (int)ArticleType.Diamond, 5)]));
        // Of two coins the second can still be waiting for its report when the role is left, and
        // it must not be credited to the next role.
        for (var coin = 0; coin < 2; coin++) Drop(100);
        User.MP = 1;

        PlayerService.Instance.OnBackToLogin(PlayerService.ReloginChooseArea);
        game.Settle();
        game.Form(UIFormId.AreaForm).Tap("ContentNode/AreaServiceList/Viewport/Content/1");
        game.LogIn();
        game.Wait(3);

        Assert.Equal((0, 0, 1, User.MaxMP), (User.Money, SavedGold, User.UserData.mRoleLevel, User.MP));
        // A new role starts with 300 diamonds, so the 5 given to the former role would show as
        // 305.
        Assert.Equal((300, 0), (ArticleDao.Instance.Diamond, User.GetGameData(EnumGameData.FlySheepDiamondCount)));
    }

    static void Drop(BigNum gold) => User.AddDropMoney(gold, 0, EnumMoneySource.MonsterMoney);

    void End(string ending)
    {
        if (ending == "quit") game.Quit();
        else if (ending == "log-out") game.Relogin();
        else game.Wait(2.1);
    }
}
