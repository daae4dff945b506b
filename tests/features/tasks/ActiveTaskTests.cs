/*
 * Plays the daily tasks, the weekly tasks and the achievements from the event to the reward. A
 * test first makes things happen with Report or Count, then claims, either by a tap on the opened
 * form or by a command of its own through Claim, and compares diamonds, points, red dots and error
 * codes. Store gives the client's view of the tasks, while Game.OnServer changes the server's
 * state where playing up to it would take too long. Time matters in several tests: the clock is
 * moved only after the events have been reported, because a new day or week starts the counts
 * anew.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The form with the daily tasks, the weekly tasks and the achievements.</summary>
public sealed class ActiveTaskTests : TaskTest
{
    /// <summary>
    /// DailyTaps and WeeklyTaps wait for the same event, so one report of taps moves both. The
    /// stars for taps have consecutive ids, from FirstStarForTaps up to FirstStarForTaps + 7.
    /// </summary>
    const int DailyTaps = 2, DailyKills = 3, DailyEggs = 11, WeeklyTaps = 102, FirstDailyBox = 201, FirstStarForTaps = 10041;
    const string Daily = "ContentNode/DayNode", Stars = "ContentNode/AchievementNode/ContentNode";

    /// <summary>
    /// Runs before each test case, since xUnit builds a new instance for each. Stage 15 is still
    /// too low for DailyEggs, on which the test of the stages relies.
    /// </summary>
    public ActiveTaskTests() => Reach(15);

    static ActiveTaskDao Store => ActiveTaskDao.Instance;

    /// <summary>
    /// Claimable rows stand at the top, open ones follow and claimed ones sink to the end. The red
    /// dots tell the same story: 2 for the finished tasks, 1 for the box that their 30 points open,
    /// 0 once the box is taken.
    /// </summary>
    [Fact]
    public void Rows_keep_their_order_as_they_are_done_and_claimed_and_their_points_open_a_box()
    {
        var page = Game.Open(UIFormId.ActiveTaskForm)[Daily];
        var rows = page[$"ContentNode/{Rows}"];
        Count(TaskEvent.EnemiesBeaten, 400);
        Count(TaskEvent.Taps, 1000);
        Assert.Equal(["击败小怪400只", "点击屏幕1000下", "看三段广告，歇歇手"], Enumerable.Range(0, 3).Select(row => rows.Text($"{row}/Content/Title")));
        Assert.Equal(2, RedDotDao.Instance.RedDotCount(31001));

        // The path is the same for both claims: the first claimed row sinks, and the other
        // claimable one moves up to place 0.
        Collect(rows, "0/Content/GetBtn");
        Collect(rows, "0/Content/GetBtn");
        Assert.Equal(("30", 1), (page.Text("TitleNode/Points/Text"), RedDotDao.Instance.RedDotCount(31001)));
        Assert.Equal((true, "看三段广告，歇歇手"), (rows.Shows("8/Content/Tip"), rows.Text("0/Content/Title")));
        Assert.Equal(2, Game.Lifetime(TaskEvent.DailyTasksClaimed));

        var before = Diamonds;
        Collect(page, "TitleNode/Award/Temple/0");
        Assert.Equal((before + 5, 0), (Diamonds, RedDotDao.Instance.RedDotCount(31001)));
        // The commands go straight to the server here, past the buttons, so that the refusal is
        // the server's own.
        Assert.Equal(ErrorCode.AlreadyClaimed, Claim(Command_GetActiveTaskBox, FirstDailyBox));
        Assert.Equal(ErrorCode.AlreadyClaimed, Claim(Command_GetActiveTaskAward, DailyTaps));
    }

    /// <summary>
    /// The advert task has no separate claim. Its points stay at 0 while the bar shows 0/3, 1/3 and
    /// 2/3, and the third advert itself marks it as rewarded and brings 10 points.
    /// </summary>
    [Fact]
    public void The_third_advert_pays_and_a_fourth_does_not()
    {
        var rows = Game.Open(UIFormId.ActiveTaskForm)[$"{Daily}/ContentNode/{Rows}"];
        foreach (var watched in new[] { "0/3", "1/3", "2/3" })
        {
            Assert.Equal((watched, 0), (rows.Text("0/Content/SliderText"), Store.DayActivityTaskData!.mCurrActive));
            rows.Tap("0/Content/AdBtn");
            Game.Wait(3.1);
        }

        Assert.Equal((true, 10), (Store.GetActivetaskData(1)!.mIsReward, Store.DayActivityTaskData!.mCurrActive));
        Assert.Equal(ErrorCode.AlreadyClaimed, Claim(Command_GetActiveTaskAward, 1));
    }

    /// <summary>
    /// Both kinds of claim are made while the link is down: one for the main task and three for the
    /// same daily task. After the link is back the main task has moved on by just one, to 1002, and
    /// the empty list of tips shows that the repeated claims brought the player no error message.
    /// </summary>
    [Fact]
    public void What_is_done_and_claimed_on_a_dead_link_is_paid_once_when_that_is_back()
    {
        Game.LoseLink();
        Count(TaskEvent.Taps, 1000);
        TaskDao.Instance.TaskReward();
        for (var tap = 0; tap < 3; tap++) Store.ActiveTaskSend(ActiveTaskDao.ClaimTask, DailyTaps);
        Game.Wait(5);

        Assert.Empty(Game.Tips);
        Assert.Equal((1002, true), (TaskDao.Instance.Record.mTaskItemData!.mId, Store.GetActivetaskData(DailyTaps)!.mIsReward));
    }

    /// <summary>
    /// The lists are pushed before any waiting, so the server's numbers arrive close behind the
    /// client's own five bosses. A boss counted on both sides would give more than 5, and one
    /// overwritten by an older list fewer.
    /// </summary>
    [Fact]
    public void Bosses_count_once_although_the_lists_come_anew_right_behind_them()
    {
        const int WeeklyBosses = 104;
        Reach(150);
        for (var level = 0; level < 5; level++) Battle.NextLevel();
        Game.OnServer(ActiveTasks.PushAllLists);
        Game.Wait(5);

        Assert.Equal(5, Store.GetActivetaskData(WeeklyBosses)!.Progress.mNum);
    }

    /// <summary>
    /// Counted from a Monday, 6 days later is Sunday and the weekly taps still stand at 1000; 7
    /// days later is the next Monday and they are back at 0. The daily taps are 0 in all three
    /// cases.
    /// </summary>
    [Theory]
    [InlineData(1, 1000)]
    [InlineData(6, 1000)]
    [InlineData(7, 0)]
    public void Midnight_renews_the_day_and_Monday_the_week(int days, int weeklyTaps)
    {
        Report(TaskEvent.Taps, 1000);
        Assert.Equal(1, RedDotDao.Instance.RedDotCount(31001));

        Game.PassDays(days);

        Assert.Equal([0, weeklyTaps], new[] { DailyTaps, WeeklyTaps }.Select(id => Store.GetActivetaskData(id)!.Progress.mNum));
        // The red dot of the finished task goes with the old day, and its reward can no longer be
        // claimed.
        Assert.Equal((0, ErrorCode.NotClaimable), (RedDotDao.Instance.RedDotCount(31001), Claim(Command_GetActiveTaskAward, DailyTaps)));
    }

    // The first day is a Monday.
    [Theory]
    [InlineData(Command_GetActiveTaskAward, DailyTaps, 1, 0, 0)]
    [InlineData(Command_GetActiveTaskAward, WeeklyTaps, 7, 0, 0)]
    [InlineData(Command_GetActiveTaskBox, FirstDailyBox, 1, 0, 0)]
    [InlineData(Command_GetActiveTaskAward, DailyKills, 1, 0, ErrorCode.Expired)]
    [InlineData(Command_GetActiveTaskAward, DailyTaps, 1, 3, ErrorCode.NotClaimable)]
    public void A_claim_from_before_midnight_is_paid_for_a_while_after_it(string command, int id, int days, int minutesLater, int error)
    {
        // Stops one minute before the midnight in question: with 1 day at 23:59 on Monday, with 7
        // days at 23:59 on Sunday. The second skip then lands on midnight itself or three minutes
        // after it.
        Game.Skip(GMTimeUtils.CurrentNetTime.Date.AddDays(days).AddMinutes(-1) - GMTimeUtils.CurrentNetTime);
        Report(TaskEvent.Taps, 100_000);
        // Marks tasks 4 to 9 as claimed in the server's book, which gives the day enough points
        // for the first box without claiming them one by one.
        if (id == FirstDailyBox) Game.OnServer(player => ActiveTasks.Book(player, ActiveTaskDao.Day).Claimed = [.. Enumerable.Range(4, 6)]);

        Game.Skip(TimeSpan.FromMinutes(1 + minutesLater));

        // A late claim is paid once, so its repetition gets AlreadyClaimed. DailyKills was not
        // finished before midnight and gets Expired both times; after three minutes even the
        // finished DailyTaps is refused.
        Assert.Equal([error, error == 0 ? ErrorCode.AlreadyClaimed : error], new[] { Claim(command, id), Claim(command, id) });
        // The points of a late claim belong to the day or week that has ended and must not give
        // the new one a head start.
        Assert.Equal(0, Store.DayActivityTaskData!.mCurrActive + Store.WeekActivityTaskData!.mCurrActive);
    }

    /// <summary>
    /// Eggs hatched before the task exists still count for it: three are reported at stage 15, and
    /// at stage 36 the task appears as claimable without another egg.
    /// </summary>
    [Fact]
    public void A_task_is_given_from_its_stage_on()
    {
        Report(TaskEvent.EggsHatched, 3);
        Assert.Null(Store.GetActivetaskData(DailyEggs));
        Assert.Equal(31001, Claim(Command_GetActiveTaskAward, DailyEggs));

        Reach(36);

        Assert.Equal(ClaimState.Claimable, Store.GetActivetaskData(DailyEggs)!.State);
    }

    /// <summary>
    /// Covers ids of the wrong kind, such as a box or a main task sent as a daily task, and rewards
    /// without enough points or stars. The second star for taps is refused despite a million taps,
    /// because the first is still unclaimed.
    /// </summary>
    [Theory]
    [InlineData(Command_GetActiveTaskAward, FirstDailyBox, 31001)]
    [InlineData(Command_GetActiveTaskAward, 1001, 31001)]
    [InlineData(Command_GetActiveTaskBox, FirstDailyBox, ErrorCode.NotClaimable)]
    [InlineData(Command_AchieveReward, 10011, 50901)]
    [InlineData(Command_AchieveReward, FirstStarForTaps + 1, 50901)]
    [InlineData(Command_AchieveStarReward, 1, ErrorCode.NotClaimable)]
    public void What_is_not_earned_or_not_in_turn_is_refused(string command, int id, int error)
    {
        Report(TaskEvent.Taps, 1_000_000);

        Assert.Equal(error, Claim(command, id));
    }

    /// <summary>
    /// The huge count finishes all eight stars at once, yet they are handed out one by one through
    /// the same row. After the eighth claim no successor exists, so star 10048 stays as a claimed
    /// row at the end of the list.
    /// </summary>
    [Fact]
    public void A_claimed_star_is_followed_by_the_next_of_its_chain_and_the_last_stays()
    {
        Report(TaskEvent.Taps, long.MaxValue);
        var page = OpenAchievements();
        var before = Diamonds;

        Collect(page, $"{Rows}/0/BtnGet");
        Assert.Equal((before + 1, "1"), (Diamonds, page.Text("StarNode/Points/Text")));
        Assert.Equal([true, false], Enumerable.Range(1, 2).Select(star => page.Shows($"{Rows}/0/Content/StarNode/Star{star}/Star")));

        for (var star = 2; star <= 8; star++) Collect(page, $"{Rows}/0/BtnGet");
        var last = AchievementDao.Instance.ShowAchData[^1];
        Assert.Equal((FirstStarForTaps + 7, true), (last.mId, last.mIsReward));
        Assert.Equal(ErrorCode.AlreadyClaimed, Claim(Command_AchieveReward, FirstStarForTaps + 7));
    }

    [Fact]
    public void The_last_box_of_the_star_bar_brings_the_next_four_in_their_own_places()
    {
        // Six chains with 8 stars each make 48 stars, enough for the four boxes on show but 2
        // short of the next one at 50.
        Game.OnServer(player => player.State<Achievements.Honours>().Stars = Enumerable.Range(1, 6).ToDictionary(chain => chain, _ => 8));
        var bar = OpenAchievements()["StarNode"];

        // The boxes are taken out of order, by place. This works only if the taken ones keep their
        // places until the fourth is claimed and the next four replace them together.
        foreach (var box in new[] { 3, 0, 2, 1 }) Collect(bar, $"Temple/{box}");

        Assert.Equal(["50", "60", "70", "80"], Enumerable.Range(0, 4).Select(box => bar.Text($"Temple/{box}/Score")));

        // The bar now runs from 40 to 80 stars.
        Assert.Equal(((48 - 40) / 40f, (50 - 40) / 40f),
            (bar.Node.Find<Slider>("Slider").Value, bar["Temple/0"].Node.AnchorMin.X));
    }

    /// <summary>
    /// The link leads to the page of the achievements, as a plain Open would not ask for it. The
    /// view returned starts at that page, so the paths in the tests are relative to it.
    /// </summary>
    View OpenAchievements() => Game.Open(UIFormId.ActiveTaskForm, new Link(UIFormId.ActiveTaskForm, EnumSystemId.ActiveTaskAchieve))[Stars];
}
