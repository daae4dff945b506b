/*
 * Plays the milestones, chapters of seven tasks with a box for the whole chapter. The tests raise
 * the stage with Reach and fulfil the other tasks through DoAllButTheStage, so that the stage task
 * alone decides when a chapter is complete. They then claim or turn pages in the form and compare
 * texts, red dots and error codes.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class MilestoneTests : TaskTest
{
    const int FirstBox = 2100, Stage140 = 2201;
    const string Content = "ContentNode/ContentNode", Name = "ContentNode/TitleNode/Image_TitleNameBg";
    const string Left = $"{Content}/Left/Buttont_Left", Right = $"{Content}/Right/Buttont_Right";

    /// <summary>
    /// Stage 79 is one short, so six of seven tasks are done: 6/7 is 85.7 percent, shown as 85%.
    /// Stage 80 completes the chapter and lights 8 red dots, seven tasks and the box; claiming the
    /// box and one task leaves 6. The claimed task sinks to row 6, the last.
    /// </summary>
    [Fact]
    public void The_last_task_of_a_chapter_opens_its_box()
    {
        Reach(79);
        var content = Game.Open(UIFormId.MilepostForm)[Content];
        Report(TaskEvent.EggsHatched, 2);
        Assert.Equal("2/5", content.Text($"{Rows}/3/Slider"));

        DoAllButTheStage(chapters: 1);
        Assert.Equal(("85%", ErrorCode.NotClaimable), (content.Text("BoxNode/Image_SliderBg"), Claim(Command_MilepostBoxReward, FirstBox)));

        Reach(80);
        var before = (Diamonds, Dots: RedDotDao.Instance.RedDotCount(32100));
        Collect(content, "BoxNode/Button_Box");
        Collect(content, $"{Rows}/0/Button_Get");

        Assert.Equal((before.Diamonds + 15, 8, 6), (Diamonds, before.Dots, RedDotDao.Instance.RedDotCount(32100)));
        Assert.Equal((true, ErrorCode.AlreadyClaimed), (content.Shows($"{Rows}/6/FinishTran"), Claim(Command_MilepostBoxReward, FirstBox)));
    }

    [Fact]
    public void The_form_fetches_all_chapters_that_have_opened_and_turns_one_page_at_a_time()
    {
        Reach(140);
        // The stage of this second-chapter task is reached, but the first chapter still has open
        // tasks, so the claim is refused.
        Assert.Equal(ErrorCode.PrerequisiteMissing, Game.Ask(Command_MilepostTaskReward, new NetKeyValue<int, int>(2, Stage140)).Error);
        DoAllButTheStage(chapters: 2);

        var form = Game.Open(UIFormId.MilepostForm);
        Assert.Equal(("苔语林", false, true), (form.Text(Name), form.Shows(Left), form.Shows($"{Right}/Image_Red")));

        // The second tap falls into the turning of the page and must be ignored, or the form would
        // land on the third chapter.
        form.Tap(Right).Tap(Right);
        Game.Wait(1.1);
        Assert.Equal("沉灯沼", form.Text(Name));

        form.Tap(Right);
        Game.Wait(1.1);
        Assert.Equal(("断云岭", "<color=#4B5B73>到达240层数</color>"), (form.Text(Name), form.Text($"{Content}/Right/Image_NotAllow")));
    }

    /// <summary>
    /// Up to 45 characters are shown as they are. A text of 46 is cut and given an ending, which
    /// makes 48 characters, and a tap shows it whole. The chapter sent has no tasks, and its
    /// progress must read 0%.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(45, 45)]
    [InlineData(46, 48)]
    public void Only_a_long_description_is_cut_and_a_chapter_may_be_empty(int length, int shown)
    {
        var form = Game.Open(UIFormId.MilepostForm);

        Game.Receive(Command_MilepostOneData, new MilepostItemData { mId = 1, mContent = new('林', length) });

        Assert.Equal((shown, "0%"), (form.Text($"{Content}/Image_TipBg").Length, form.Text($"{Content}/BoxNode/Image_SliderBg")));
        Assert.Equal(length, form.Tap($"{Content}/Image_TipBg").Text($"{Content}/Image_TipBg").Length);
    }

    /// <summary>
    /// Relies on the table listing the chapters in order with seven tasks each. Stage tasks are
    /// left out because the tests set the stage through Reach.
    /// </summary>
    void DoAllButTheStage(int chapters)
    {
        foreach (var task in TableSet.Shared.All<GMBattleTaskInfo>().Where(task => task.Kind == TaskKind.Milestone).Take(7 * chapters))
        {
            if (task.EventId != TaskEvent.HighestStage) Report(task.EventId, task.EventNum);
        }
    }
}
