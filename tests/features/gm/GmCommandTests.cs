/*
 * Checks the GM commands by their effect on the game, not only by their answer. Each Case names a
 * row, an argument, a figure to measure and the value expected after it; one theory runs them all,
 * bad arguments first. Separate tests cover the rows that a figure can't describe, such as an
 * ordered error or a cut link, and the refusal of every row to a player without the right. Prepare
 * and the small helpers at the end set up or read the state that the cases need.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The rows of the GM form below 1000, sent by a player of a week's standing on a Monday evening.</summary>
public sealed class GmCommandTests
{
    /// <summary>
    /// Ids of goods, activities and an advert in the tables, followed by parts of the tips for bad
    /// arguments.
    /// </summary>
    const int Stone = 10013, Sealing = 100702, Descent = 100701, Slots = 1, ShutOnDayEight = 28, TowerAdvert = 1011;
    const string Missing = "缺少参数", Range = "超出了范围", NoRow = "配置表缺少对应行";

    /// <summary>
    /// A row may occur more than once, but each pair of row and argument must be unique, since the
    /// theory finds its case by it. Some expected values follow from the argument: 15e3000 is
    /// 1.5e3001, so the exponent is 3001; 2880 minutes are two days; 99999999 stones are cut to
    /// 10,000,000. Row 18 compares two activities, so its figure is the difference of their hours
    /// left.
    /// </summary>
    static readonly Case[] Cases =
    [
        new(1, $"{Stone}|500", game => Held(Stone), before => before + 500, [($"{Stone}|-1", Range), ("77777|1", "物品不存在，id：77777")]),
        new(1, $"{Stone}|99999999", game => Held(Stone), before => before + 10_000_000, [($"{Stone}|x", "参数有误"), ("10001|5", "增加金币")]),
        new(1, $"{(int)ArticleType.GodEquipStone}|1e200", _ => ArticleDao.Instance.GodEquipStone.JingDu, _ => 200, [("10002|x", "圣物数量")]),
        new(2, "77", StageAtLastLogin, _ => 77, [("0", Range)]),
        new(2, "1005600", _ => BattleDao.Instance.mBattleData.mMaxMapLevel, _ => 1_005_600, [("1005601", Range)]),
        new(3, "42", _ => UserDao.Instance.UserData.mRoleLevel, _ => 42, [("四十", Range)]),
        new(4, "3", _ => BattleDao.Instance.mBattleData.mReliveNum, _ => 3, [("-1", Range)]),
        new(5, """你好|见字如面|[{"gid":10002,"nums":9}]""",
            _ => MailDao.Instance.Mails.Find(mail => mail is { mTitle: "你好", mContent: "见字如面" })?.GoodsDatas.Single().mCount ?? 0, _ => 9,
            [("你好", Missing), ("|空", "内容为空"), ("甲|乙|[", "奖励文本有误"), ("""甲|乙|[{"gid":1,"nums":1}]""", "奖励文本有误")]),
        new(6, "今晚维护", game => game.Received.Count(push => push.Command == Command_NoticeData), before => before + 1, [(" ", "内容为空")]),
        new(7, "15e3000", _ => UserDao.Instance.Money.JingDu, _ => 3001, [("许多", "参数有误")]),
        new(8, "-20", _ => Math.Round(UserDao.Instance.MP / 10), before => before - 2, [("NaN", "参数有误")]),
        new(9, "", game => game.Ask(Command_TaskReward).Error, _ => 0) { Prepare = player => MainTasks.Begin(player, sort: int.MaxValue) },
        new(10, "", _ => ActiveTaskDao.Instance.DayActivityTaskData!.mTaskList.Count(task => !task.mIsComplete), _ => 0),
        new(11, "", _ => Held((int)ArticleType.DragonTowerPower) + AdDao.Instance.GetLeftCount(TowerAdvert), _ => FreshTowerCounts)
            { Prepare = UseTowerUp },
        new(12, "2880", _ => GMTimeUtils.CurrentNetTime.Day, before => before + 2, [("0", Range)]),
        new(13, $"{ShutOnDayEight}|5", _ => HoursLeft(ShutOnDayEight), _ => 5, [("28", Missing), ("999|5", NoRow), ("28|0", Range)]),
        new(14, $"{Slots}", _ => HoursLeft(Slots), _ => 0, [($"{ShutOnDayEight}", "活动未开始")]),
        new(15, "100", game => game.Ask(Command_DragonTowerInfo).Read<NetIntValue>().Value, _ => 100, [("101", Range)]),
        new(16, "25", _ => FieldBossDao.Instance.mFieldBossData is var boss ? 100.0 * boss.mHp / boss.mMaxHp : 0, _ => 25, [("0", Range)]),
        new(17, "59", _ => MiniGameDao.Instance.Level, _ => 59, [("60", Range)]),
        new(18, "2", _ => HoursLeft(Sealing) - HoursLeft(Descent), _ => 3, [("3", Range)]),
        new(19, "1", _ => (int)CrossServerLeagueDao.Instance.Status, _ => (int)EnumCrossServerLeagueStatus.NoStart, [("0", Range)]),
        new(19, "2", game => DaysToLeagueRace(game), _ => 1),
        new(20, "1", game => game.Server.For(game.Role, player => Mail.Box(player).mMailItemDatas.Count), before => before + 1,
            [("2", Range)]),
        new(21, $"{Shopping.SixYuan}", game => game.Lifetime(TaskEvent.YuanPaid),
            before => before + 6, [("5", "商品")]),
        new(22, "30201|7", _ => UserDao.Instance.GetGameData(EnumGameData.FlySheepDiamondCount), _ => 7,
            [("5|1", NoRow), ("30201|x", Range)]),
        new(23, "20", game => game.Ask(Command_FriendApplyList).Read<GMFriendData>().mApplyDatas.Count, before => before + 20,
            [("21", Range)]),
        new(24, "", _ => UnionDao.Instance.IsInUnion ? 1 : 0, _ => 1) { Prepare = LeaveGuild },
        new(25, "100001|5", game => game.Ask(Command_UninoChat, new { mChat = "喂" }).Error, _ => 50502, [("9|5", "目标角色不存在")]),
        new(28, "", _ => ArticleDao.Instance.ArticleConfigs.Sum(row => Held(row.Id)), _ => 0),
        new(29, "确认", _ => UserDao.Instance.UserData.mRoleLevel, _ => 1, [("是", "确认")]),
    ];

    /// <summary>
    /// Hands over only number and argument, because xUnit cannot serialise the delegates in a Case.
    /// </summary>
    public static TheoryData<int, string> Rows => [.. Cases.Select(one => (one.Row, one.Argument))];

    /// <summary>
    /// The tower's full challenges plus the full count of its advert, the same sum that the figure
    /// of row 11 takes.
    /// </summary>
    static int FreshTowerCounts => ParamDao.Instance.DragonTowerChallengeCount + TableSet.Shared.Row<GMAdInfo>(TowerAdvert).Count;

    /// <summary>
    /// Runs one case in a fixed order: prepare the player on the server, send the bad arguments,
    /// measure, send the good one, measure again. The figure is taken after the refusals, so it is
    /// the state that the good argument starts from.
    /// </summary>
    [Theory]
    [Trait("kind", "slow")]
    [MemberData(nameof(Rows))]
    public void A_row_does_what_its_label_says_and_names_a_bad_argument(int row, string argument)
    {
        var tried = Cases.Single(one => (one.Row, one.Argument) == (row, argument));
        using var game = Game.As(PreparedPlayer.Week).AsTester();
        if (tried.Prepare is { } prepare) game.OnServer(prepare);
        UiManager.Instance.CloseFormIfOpen(UIFormId.MallArticleForm);
        GameEntry.GmConfig.IsDebugCheat = true;
        foreach (var (bad, tip) in tried.Refused ?? [])
        {
            game.SendGm(row, bad);
            Assert.Contains(tip, game.Tips[^1]);
        }

        var before = tried.Figure(game);
        // Guards the case itself: if the figure already had the expected value, the last check
        // would pass without any effect of the command.
        Assert.NotEqual(tried.Expected(before), before);
        // Removes the tips of the refusals, so that the success tip below belongs to this command.
        game.Tips.Clear();
        game.SendGm(row, argument);

        Assert.Contains(game.Tips, tip => tip.Contains("成功"));
        GameEntry.GmConfig.IsDebugCheat = false;
        // Some rows end in a dialog that leads back to the login; the figure is then read in the
        // new session.
        if (game.IsOpen(UIFormId.TipsForm))
        {
            game.Agree();
            game.LogIn();
        }

        Assert.Equal(tried.Expected(before), tried.Figure(game));
    }

    [Fact]
    [Trait("kind", "slow")]
    public void Renewed_counts_of_mines_and_lotteries_reach_the_client_at_once()
    {
        using var game = Game.As(PreparedPlayer.Week).AsTester();
        var (mines, snatch) = (MiningDao.Instance, SnatchTreasureDao.Instance);
        var advertDraws = snatch.SnatchTreasureData!.mAdvertTimes;
        // An empty shaft lets the next request open or refresh a mine, which uses up a count.
        game.OnServer(player => Mines.Shafts(player)[0].Dig = null);
        Assert.Equal(0, game.Ask(Command_MiningOpenOrRefresh, new NetIntValue(1)).Error);
        game.Ask(Command_SnatchTreasureLottery, new NetIntValue(SnatchTreasureDao.AdvertDraw));
        // Fetches the lottery's data again, so that the client knows of the advert draw it has
        // just used.
        game.Ask(Command_SnatchTreasureData);
        Assert.Equal((true, advertDraws - 1), (mines.UseMineRefreshCount > 0, snatch.SnatchTreasureData.mAdvertTimes));

        // Row 11 renews the counts. Nothing is requested after it, so the new values can reach the
        // client only if the server sends them itself.
        game.Ask(Command_GMSystem, new GMRequestData(11, ""));
        game.Settle();

        Assert.Equal((0, advertDraws), (mines.UseMineRefreshCount, snatch.SnatchTreasureData.mAdvertTimes));
    }

    [Fact]
    public void Without_the_right_every_row_is_refused_and_has_no_effect()
    {
        using var game = Game.Connected();
        // Rows 26 and 27 have tests of their own and no Case; with them the list covers 1 to 29,
        // and the next check fails if a row is left out.
        var arguments = Cases.Select(one => (one.Row, one.Argument)).Concat([(26, "5"), (27, $"{Command_AllMail}|9")]).ToList();
        Assert.Equal(Enumerable.Range(1, 29), arguments.Select(one => one.Item1).Distinct().Order());
        game.Received.Clear();

        foreach (var (row, argument) in arguments) game.Ask(Command_GMSystem, new GMRequestData(row, argument));

        Assert.All(game.Received, reply => Assert.Equal((Command_GMSystem, ErrorCode.NoRight), (reply.Command, reply.Error)));
        // A normal answer shows that neither the cut link of row 26 nor the ordered error of row
        // 27 took effect.
        Assert.Equal(0, game.Ask(Command_AllMail).Error);
    }

    [Fact]
    public void An_ordered_error_comes_once()
    {
        using var game = Game.Connected().AsTester();

        // In turn an unknown command, an error number without a row, and a sound order of error 16
        // for the mail list.
        string[] orders = ["99999|9", $"{Command_AllMail}|999", $"{Command_AllMail}|16"];
        var errors = orders.Select(order => game.Ask(Command_GMSystem, new GMRequestData(27, order)).Error).ToList();
        Assert.Equal([ErrorCode.BadArgument, ErrorCode.NoSuchRow, 0], errors);

        // The operands run from left to right: the first request gets the ordered 16, and the
        // second is answered normally.
        Assert.Equal((16, 0), (game.Ask(Command_AllMail).Error, game.Ask(Command_AllMail).Error));
    }

    [Fact]
    [Trait("kind", "slow")]
    public async Task A_cut_link_is_mended_only_when_its_time_is_up()
    {
        var clock = new TestClock();
        using var server = new TestServer(clock);
        using var client = await ProtocolClient.Entered(server.Address);
        server.GrantGm(client.RoleId);

        // The answer still arrives before the link is cut for 30 seconds.
        Assert.Equal(0, (await client.Ask(Command_GMSystem, new GMRequestData(26, "30"))).Error);

        Assert.False(server.For(client.RoleId, player => player.IsOnline));
        // The test moves the server's clock itself: after 29 seconds connecting still fails, and
        // one more second makes up the 30.
        clock.Now += TimeSpan.FromSeconds(29);
        await Assert.ThrowsAsync<System.Net.WebSockets.WebSocketException>(client.Connect);
        clock.Now += TimeSpan.FromSeconds(1);
        await client.Connect();
        Assert.Equal(0, (await client.Ask(Command_AllMail)).Error);
    }

    [Fact]
    [Trait("kind", "slow")]
    public void All_goods_but_gold_can_be_given_at_the_highest_count_that_the_form_sends()
    {
        using var game = Game.Connected().AsTester();
        game.Received.Clear();

        // Gold is left out because row 1 refuses it, as the bad argument 10001|5 in its cases
        // shows.
        foreach (var goods in TableSet.Shared.All<GMGoodsInfo>().Where(goods => goods.Id != (int)ArticleType.Money))
        {
            // Sent through the same class as the form uses; counts above the server's limit are
            // cut and not refused, as with the stones in row 1.
            GMDao.Instance.RequestGoods($"{goods.Id}", "99999999");
            game.Settle();
        }

        Assert.All(game.Received.Where(reply => reply.Command == Command_GMSystem), reply => Assert.Equal(0, reply.Error));
    }

    // The team passes a low stage within the first steps of a session.
    static double StageAtLastLogin(Game game) =>
        game.Received.Last(reply => reply.Command == Command_AllData).Read<AllData>().mBattleData!.mMapLevel;

    /// <summary>
    /// Finish time is in seconds and the clock in milliseconds, hence the division. Rounding hides
    /// the seconds a test takes: 17,990 seconds left are 4.997 hours and give 5. A closed activity
    /// gives 0.
    /// </summary>
    static double HoursLeft(int activity) => ActivityDao.Instance.IsOpen(activity)
        ? Math.Round((ActivityDao.Instance.Find(activity)!.mFinishTime - GMTimeUtils.CurrentTimeMillis() / 1000) / 3600.0)
        : 0;

    // One who has joined must stay in the season when it is moved.
    static double DaysToLeagueRace(Game game) =>
        game.Ask(Command_CrossServerLeagueInfo).Read<CrossServerLeagueData>() is { mStatus: EnumCrossServerLeagueStatus.Join } season
            ? Math.Sign(season.mStartTimestamp - GMTimeUtils.CurrentTimeMillis())
            : 0;

    /// <summary>
    /// Watches the advert once and takes all tower power away, so that the figure of row 11 starts
    /// below its full value.
    /// </summary>
    static void UseTowerUp(Player player)
    {
        player.Ask(Command_AdStart, new NetIntValue(TowerAdvert));
        player.Ask(Command_AdEnd, new IntKeyIntValue(TowerAdvert, 0));
        Inventory.Take(player, ArticleType.DragonTowerPower, Inventory.Count(player, ArticleType.DragonTowerPower));
    }

    /// <summary>
    /// The prepared player is in a guild; leaving it brings the figure of row 24 to 0 before the
    /// command.
    /// </summary>
    static void LeaveGuild(Player player) => player.Ask(Command_LeaveUnion);

    /// <summary>A row with a sound argument, a figure that it changes and to what, and arguments with a part of the tip for each.</summary>
    sealed record Case(
        int Row, string Argument, Func<Game, double> Figure, Func<double, double> Expected, (string, string)[]? Refused = null)
    {
        /// <summary>
        /// Runs on the server before any argument is sent; null where the prepared player already
        /// fits the case.
        /// </summary>
        public Action<Player>? Prepare { get; init; }
    }
}
