/*
 * Follows task events from the moment they are raised on the client until the server has counted
 * them. The first two tests stay on the client: how EventInfo advances, and how frequent events
 * are summed. The others run a game with a server, raise taps through Tap or send the command by
 * hand, and read the server's total with Counted. Lost links and new logins come in between, and
 * nothing may be counted twice.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>Task events on the client, and their way to the server.</summary>
public sealed class TaskEventStreamTests
{
    /// <summary>
    /// An adding event sums its amounts; a rising one keeps the highest value seen.
    /// </summary>
    const int Adding = TaskEvent.Taps, Rising = TaskEvent.HeroDps;

    /// <summary>
    /// Adding 5 to 8 stops at 10, and long.MaxValue must do so too without overflowing. For a
    /// rising event 3 after 5 changes nothing, and 12 is cut to 10.
    /// </summary>
    [Theory]
    [InlineData(Adding, 2, 3, 5)]
    [InlineData(Adding, 8, 5, 10)]
    [InlineData(Adding, 8, long.MaxValue, 10)]
    [InlineData(Adding, 10, 1, 10)]
    [InlineData(Rising, 5, 3, 5)]
    [InlineData(Rising, 5, 7, 7)]
    [InlineData(Rising, 5, 12, 10)]
    public void Progress_adds_up_or_rises_as_far_as_a_goal_of_ten(int eventId, int held, long amount, int reached)
    {
        var kind = TableSet.Shared.Row<GMEventInfo>(eventId);
        var whole = new EventInfo { mNum = held, mTarget = 10 };
        var big = new EventInfo { NumBigNum = held, TargetBigNum = 10 };
        // Advance returns whether anything changed. With 10 held it changes nothing, so
        // mIsComplete also keeps the false with which the object was made.
        var expected = (reached != held, reached, reached != held && reached == 10);

        Assert.Equal(expected, (whole.Advance(kind, new(amount)), (int)whole.mNum, whole.mIsComplete));
        Assert.Equal(expected, (big.Advance(kind, new(new BigNum(amount, 0))), (int)big.NumBigNum, big.mIsComplete));
    }

    [Theory]
    [InlineData(99, new long[] { 1, 2, 3, 4 })]
    [InlineData(100, new long[] { 1, 9 })]
    public void From_level_100_on_frequent_events_are_summed_for_two_seconds(int level, long[] told)
    {
        using var logic = new StagedLogic();
        BattleDao.Instance.mBattleData.mMaxMapLevel = level;
        List<long> heard = [];
        new Subscriptions().OnTaskEvent((_, amount) => heard.Add(amount.Num));

        // The amounts come at 0.1, 0.2, 2.0 and 2.2 seconds. From level 100 on the first is told
        // at once, the next ones are held, and when two seconds have passed 2 + 3 + 4 is told as
        // 9.
        foreach (var (pause, amount) in new[] { (0.1, 1), (0.1, 2), (1.8, 3), (0.2, 4) })
        {
            logic.Wait(pause);
            Tap(amount);
        }

        logic.Wait(0);
        Assert.Equal(told, heard);
    }

    /// <summary>
    /// The battle's scope is ended first, and the stream must outlive it. Twenty taps then travel
    /// in a single message. The three taps pushed on the dead link must arrive after the reconnect,
    /// once: 20 + 3 = 23.
    /// </summary>
    [Fact]
    public void Taps_reach_the_server_in_batches_also_after_a_relive_and_over_a_dead_link()
    {
        using var game = Game.LoggedIn();
        Scope.Battle.End();
        game.Wait(5);
        game.Sent.Clear();
        for (var tap = 0; tap < 20; tap++) Tap(1);
        game.Wait(5);
        Assert.Equal((20, 1), (Counted(game), game.CountSent(Command_SynchronizationTaskEventData)));

        Tap(3);
        game.LoseLink();
        TaskEventDao.Instance.PushData();
        game.Reconnect();
        game.Wait(5.1);
        Assert.Equal(23, Counted(game));
    }

    /// <summary>
    /// At level 100 the taps are held back and so are still unsent at the log-out. With a link 3 +
    /// 4 = 7 are sent before it; without one they are lost. SaveProgress in the new session would
    /// reveal any leftovers by sending them.
    /// </summary>
    [Theory]
    [InlineData(true, 7)]
    [InlineData(false, 0)]
    public void What_is_held_back_at_a_log_out_is_sent_if_it_can_be_and_never_reaches_the_next_session(bool isLinked, int counted)
    {
        using var game = Game.LoggedIn();
        BattleDao.Instance.mBattleData.mMaxMapLevel = 100;
        Tap(3);
        Tap(4);
        if (!isLinked) SocketManager.Instance.ForceOffline();

        game.Relogin();
        TaskEventDao.Instance.SaveProgress();
        game.Settle();

        Assert.Equal(counted, Counted(game));
    }

    /// <summary>
    /// Taps are believed, a payment is not. The second message must not lower anything: -4 is
    /// ignored, the null entry is skipped and 2e30 lies below the 3e40 already held. The third
    /// carries no number at all and leaves the record as it is.
    /// </summary>
    [Fact]
    public void The_server_takes_the_clients_word_only_for_what_it_cannot_see()
    {
        using var game = Game.Connected();
        // The counts are sent by hand, past the client's own lists, so the two sides may disagree
        // on taps here.
        game.MayDiffer(Adding);
        TaskEventInfo Count(int eventId, long amount) => new() { mEventId = eventId, mNumType = EventPushData.CountType, mNum = amount };
        TaskEventInfo Dps(string amount) => new() { mEventId = Rising, mNumType = EventPushData.BigNumType, mNumBigNum = amount };

        game.Ask(Command_SynchronizationTaskEventData, new[] { Count(Adding, 5), Count(TaskEvent.YuanPaid, 648), Dps("3e40") });
        game.Ask(Command_SynchronizationTaskEventData, new[] { Count(Adding, -4), null, Dps("2e30") });
        game.Ask(Command_SynchronizationTaskEventData, new[] { Dps("much") });

        Assert.Equal((5, 0), (Counted(game), Counted(game, TaskEvent.YuanPaid)));
        Assert.Equal(new BigNum("3e40"), game.Server.For(game.Role, player => TaskEvents.BigLifetime(player, Rising)));
    }

    static void Tap(int times) => AchievementDao.Instance.CachePushEvent(TaskEvent.Taps, new(times));

    static long Counted(Game game, int eventId = Adding) => game.Lifetime(eventId);
}
