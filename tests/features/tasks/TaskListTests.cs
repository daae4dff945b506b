/*
 * Checks what the main, daily, weekly, carnival, milestone and achievement tasks have in common,
 * mostly through Game.HeldTasks, which gathers the tasks that the client holds. The tests cover
 * the progress bar, messages about single tasks, refused claims, log-out and the go buttons. The
 * longest one plays through several mishaps and then compares the client's counts with the
 * server's, task by task.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What holds for all lists of tasks.</summary>
public sealed class TaskListTests
{
    [Theory]
    [InlineData(1, 3, 10, "3/10", 0.3)]
    [InlineData(1, 12, 10, "10/10", 1)]
    [InlineData(1, 0, 0, "0/0", 0)]
    [InlineData(2, 3e20, 1e21, "3e20/1e21", 0.3)]
    [InlineData(2, 5e30, 1e21, "1e21/1e21", 1)]
    [InlineData(2, 0, 0, "0/0", 0)]
    public void A_bar_stops_at_its_goal_and_is_empty_without_one(int numType, double held, double goal, string text, float share)
    {
        // Both pairs of numbers are filled, and mNumType selects the one that is read: 1 the whole
        // numbers, 2 the big ones. 5e30 does not fit into a long, so that case comes out right
        // only from the big pair.
        var progress = new EventInfo { mNumType = numType, mNum = (long)held, mTarget = (long)goal, NumBigNum = held, TargetBigNum = goal };

        Assert.Equal(text, progress.Fraction);
        // With a goal of 0 the share must be 0 and not the result of a division by zero.
        Assert.Equal(share, progress.Share, tolerance: 1e-4);
    }

    [Theory]
    [InlineData(0, 1001)]
    [InlineData(30800, 4101)]
    [InlineData(31001, 2)]
    [InlineData(31002, 102)]
    [InlineData(31003, 10011)]
    [InlineData(50012, 2101)]
    [InlineData(100400, 2101)]
    [InlineData(12345, null)]
    public void The_servers_word_on_a_task_reaches_the_list_that_it_names(int list, int? taskId)
    {
        using var game = Game.Connected();
        game.SaveLevel(15);
        game.MayDiffer(TaskEvent.HighestStage);

        // With a named list all six tasks are told, and only those belonging to that list may take
        // the word. List 0 names none, so there just the expected task is told.
        foreach (var id in new[] { 1001, 4101, 2, 102, 10011, 2101 }.Where(id => list != 0 || id == taskId))
        {
            var word = new ItemTaskEventInfo { mId = id, mTaskContent = "told", mEventList = [new()] };
            game.Server.For(game.Role, player => TaskBook.Tell(player, list, word));
        }
        game.Settle();

        // The daily and the weekly list are served together: either number reaches both task 2 and
        // task 102. An unknown list such as 12345 reaches none.
        int?[] expected = list is 31001 or 31002 ? [2, 102] : taskId is null ? [] : [taskId];
        Assert.Equal(expected, Game.HeldTasks.Where(task => task.mTaskContent == "told").Select(task => (int?)task.mId));
    }

    [Fact]
    public void A_refusal_without_a_record_changes_nothing_and_a_log_out_leaves_nothing()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        string[] claims =
        [
            Command_TaskReward, Command_AchieveReward, Command_AchieveStarReward, Command_GetActiveTaskAward, Command_GetActiveTaskBox,
            Command_SevenDayRewardTask, Command_SevenDayRewardBox, Command_SevenDayBuyGiftbag, Command_MilepostTaskReward,
            Command_MilepostBoxReward,
        ];
        var before = Held();

        foreach (var claim in claims)
        {
            // The reply has an error and next to no data. A handler that took its missing fields
            // as values would empty a list or reset a score.
            var refusal = new ServerReply(claim, """{"mId":10011,"mError":9}""", ErrorCode.ServerFault);
            GMNotification.PushNow(this, ServerReply.EventId, claim, refusal);
        }
        Assert.Equal(before, Held());

        PlayerService.Instance.OnBackToLogin();
        Assert.Empty(Game.HeldTasks);

        // The tasks are turned into text, so the earlier picture cannot change along with the
        // objects. Ordering by id keeps a mere change of place from counting as a difference.
        static object Held() => (Tool.Serialize(Game.HeldTasks.OrderBy(task => task.mId).ToList()), AchievementDao.Instance.Record.mStarNum,
            SevenDayTargetDao.Instance.GetCurrScore(), ActiveTaskDao.Instance.DayActivityTaskData!.mCurrActive);
    }

    [Fact]
    [Trait("kind", "slow")]
    public void After_play_cut_links_and_new_logins_every_count_is_the_servers()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        // The first entry does nothing and shows that plain play keeps both sides equal. The
        // others run in the same game, each between two stretches of play.
        Action[] mishaps = [() => { }, LoseAReport, JumpLevels, game.Relogin, Relive, game.Reconnect];
        foreach (var (place, mishap) in mishaps.Index())
        {
            Play(game);
            mishap();
            Play(game);

            // Sends what the client still holds back, as the two sides can be compared only after
            // that.
            game.ReportAll();
            // The place of the mishap is put before each count, so a failure names the mishap
            // after which it arose.
            Assert.Equal(Counts(game.ServerTasks).Select(count => $"{place}, {count}"), Counts(Game.HeldTasks).Select(count => $"{place}, {count}"));
            GameSpeed.Instance.IsStopped = false;
        }

        void Relive()
        {
            BattleDao.Instance.HeroRelive();
            game.Wait(10);
            Assert.Equal(2, BattleDao.Instance.mBattleData.mReliveNum);
        }

        void JumpLevels()
        {
            // The highest level is raised by the length of the jump before the jump is made.
            BattleDao.Instance.mBattleData.mMaxMapLevel += ParamDao.Instance.JumpLevel;
            BattleDao.Instance.JumpLevel();
        }

        // Raises seven taps on the client and sets up TaskEventDao anew before they are sent. The
        // client is then ahead of the server, and the reconnect must bring it back to the server's
        // counts.
        void LoseAReport()
        {
            GMNotification.PushNow(this, Constant.Notification.EventId_TaskEvent, $"{TaskEvent.Taps}", new EventPushData(7));
            TaskEventDao.Instance.Init();
            game.Reconnect();
        }
    }

    [Fact]
    [Trait("kind", "slow")]
    public void Every_go_button_opens_its_form()
    {
        using var game = Game.As(PreparedPlayer.Month);
        var ways = TableSet.Shared.All<GMBattleTaskInfo>()
            .Where(task => task.Kind != TaskKind.Main && task.Id != ActiveTaskDao.AdvertTask)
            .Select(task => (task.Form, task.Page)).Distinct();

        foreach (var (form, page) in ways)
        {
            // A bare task with just the form and the page is enough, since GoThere is tried for
            // each distinct pair and not for each task.
            var went = new ItemTaskEventInfo { mCorrespondingView = form, mCorrespondingSubpage = page }.GoThere();
            game.Wait(0.5);

            Assert.Equal((form, true), (form, went && game.IsOpen(DoorOfAMember((UIFormId)form))));
            // Closes what was opened, so that the next check cannot succeed through a form left
            // over from this one.
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
            game.Settle();
        }
    }

    /// <summary>Who has joined a guild or the league is led to its own page.</summary>
    static UIFormId DoorOfAMember(UIFormId form) => form switch
    {
        >= UIFormId.UnionForm and <= UIFormId.UnionBossShowForm => UIFormId.UnionInfoForm,
        UIFormId.CrossServerLeagueEnterForm => UIFormId.CrossServerLeagueInfoForm,
        _ => form,
    };

    /// <summary>
    /// Plays for 0.2 minutes, 12 seconds, by the player's own count.
    /// </summary>
    static void Play(Game game)
    {
        var player = new EagerPlayer(game);
        player.PlayUntil(() => player.Minutes > 0.2);
    }

    /// <summary>
    /// Sorted by task id, because the client and the server need not hold their tasks in the same
    /// order.
    /// </summary>
    static List<string> Counts(IEnumerable<ItemTaskEventInfo> tasks) =>
        [.. tasks.OrderBy(task => task.mId).Select(task => $"{task.mId}: {task.Progress.Fraction} {task.State}")];
}
