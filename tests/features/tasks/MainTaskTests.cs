/*
 * Plays the chain of main tasks, of which the player has one at a time, shown in the banner on the
 * home screen. Tests fulfil the task in Current by reporting its event, claim it through the
 * banner or TaskDao, and check which task follows and that its count starts at zero. BeginAt jumps
 * to a place in the chain; events that a later task must already have, or must ignore, are
 * reported before it.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class MainTaskTests : TaskTest
{
    View Banner => Home[$"{Top}/TaskNode"];

    /// <summary>
    /// Read anew at each use, so after a claim it gives the next task and not the one just paid.
    /// </summary>
    static ItemTaskEventInfo Current => TaskDao.Instance.Record.mTaskItemData!;

    /// <summary>
    /// Twelve taps show as 10/10, since the count stops at the goal. The two enemies beaten earlier
    /// do not help the next task, which begins at 0/3.
    /// </summary>
    [Fact]
    public void A_task_is_claimed_as_soon_as_it_shows_as_complete_and_the_next_begins_at_zero()
    {
        Count(TaskEvent.EnemiesBeaten, 2);
        Count(TaskEvent.Taps, 12);
        Assert.Equal("敲屏幕，叫醒黑夜(10/10)", Banner.Text("TaskText"));

        Collect(Banner, "");

        Assert.Equal("赶走拦路的小兽(0/3)", Banner.Text("TaskText"));
        Assert.True(UserDao.Instance.SpareMoney > BigNum.zero);
        Assert.Equal(ErrorCode.NotClaimable, Game.Ask(Command_TaskReward).Error);
    }

    /// <summary>
    /// Hero level 10 is reported beforehand, so task 1006 is complete as soon as it begins. A
    /// second claim getting through would pay that one too; instead 1006 still waits, and one
    /// reward message has come.
    /// </summary>
    [Fact]
    public void Taps_on_a_dead_link_claim_one_task_even_if_the_next_is_complete_too()
    {
        Reach(5);
        Report(TaskEvent.HeroLevel, 10);
        BeginAt(5);
        Game.Received.Clear();

        Game.LoseLink();
        TaskDao.Instance.TaskReward();
        TaskDao.Instance.TaskReward();
        Game.Wait(5);

        Assert.Equal((1006, true), (Current.mId, Current.Progress.mIsComplete));
        Assert.Single(Game.Received, message => message.Command == Command_RspRewardMall);
    }

    /// <summary>
    /// The boss falls while the old task is still current, and the claim follows at once. A report
    /// arriving late must not be booked on the new task, which waits for the same event.
    /// </summary>
    [Fact]
    public void A_boss_that_falls_just_before_the_claim_does_not_count_for_the_next_task()
    {
        const int TaskBeforeBosses = 29, Plenty = 1000;
        Reach(Plenty);
        Report(TaskEvent.BossesBeaten, Plenty);
        BeginAt(TaskBeforeBosses);
        // Fulfils whatever the current task asks for, by its own event and goal.
        Report(Current.Progress.mEventId, Current.Progress.mTarget);

        Battle.NextLevel();
        TaskDao.Instance.TaskReward();
        Game.Wait(1);

        Assert.Equal((TaskEvent.BossesBeaten, 0L), (Current.Progress.mEventId, Current.Progress.mNum));
    }

    /// <summary>
    /// The flag is set on the client alone, so the server refuses the claim. The text must then
    /// return to the server's 0/10, and a later, earned claim must still get through.
    /// </summary>
    [Fact]
    public void A_refusal_sets_the_count_right_and_frees_the_button()
    {
        Current.Progress.mIsComplete = true;
        Banner.Tap();
        Assert.Equal("敲屏幕，叫醒黑夜(0/10)", Banner.Text("TaskText"));

        Count(TaskEvent.Taps, 10);
        Collect(Banner, "");
        Assert.Equal(1002, Current.mId);
    }

    [Fact]
    public void A_tap_on_an_open_task_leads_to_what_must_be_bought_for_it_and_then_to_its_use()
    {
        const int HireTask = 8, ShadowTask = 44, Shadow = 20006;
        Reach(ShadowTask);
        BeginAt(HireTask);
        Banner.Tap();
        Game.Form(UIFormId.MercenaryForm);

        BeginAt(ShadowTask);
        Banner.Tap();
        var rows = Game.Form(UIFormId.HeroForm)["BottomNode/Scroll View/Viewport"].Node;
        // Being open is not enough: the list must have scrolled until the middle of the skill's
        // row lies inside the visible part.
        Assert.True(rows.ScreenRect.Contains(rows.Find("Content/HeroSkillItem6").ScreenRect.Center));

        var skill = Battle.GetHeroSkillData(Shadow)!;
        skill.mUnlock = true;
        skill.mLevel = 1;
        Push(Constant.Notification.EventId_Home, Constant.Notification.HeroSkillUpgradeHome, new HeroSkillUpgradeData(Shadow, 1));
        Banner.Tap();
        Assert.Equal((false, true), (Game.IsOpen(UIFormId.HeroForm), Home.Shows("BottomNode/SkillNode/SkillItemForm6/Finger")));
    }

    /// <summary>
    /// After 1583 the chain enters the tasks from 1901 on, and 1906 leads back to 1901.
    /// </summary>
    [Theory]
    [InlineData(1583, 1901)]
    [InlineData(1901, 1902)]
    [InlineData(1906, 1901)]
    public void After_the_chain_its_last_tasks_come_round_for_ever(int id, int nextId)
    {
        BeginAt(TableSet.Shared.Row<GMBattleTaskInfo>(id).TaskSort);
        Report(Current.Progress.mEventId, Current.Progress.mTarget);

        Collect(Banner, "");

        Assert.Equal((nextId, 0L), (Current.mId, Current.Progress.mNum));
    }

    /// <summary>
    /// Takes a place in the chain, not a task id. The change is made on the server only, so the
    /// client must ask for the data and settle before Current shows the new task.
    /// </summary>
    void BeginAt(int sort)
    {
        Game.OnServer(player => MainTasks.Begin(player, sort));
        Game.Ask(Command_PushActiveTaskData);
        Game.Settle();
    }
}
