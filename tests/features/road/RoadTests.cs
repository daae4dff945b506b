/*
 * Follows the road from the server's payments through the store's reckoning to the ball and the
 * form that show it. The stage is set by SaveLevel where the server has to pay for it, and written
 * straight into BattleDao where only the client's view counts; the last test writes it on both
 * sides. Tests of the ball ask for PopUps, and the waits after a drag or tap let its movement end.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>The road of layers and its ball. The first milestones lie at 6, 12, 15, 20, 28 and 35, the last at 650.</summary>
public sealed class RoadTests
{
    const string FirstCard = "ContentNode/Scroll View/Viewport/Content/0/Node1/Content/";

    static AlluviumDao Store => AlluviumDao.Instance;

    [Fact]
    public void A_milestone_pays_once_when_it_is_reached_and_its_quest_once_when_that_is_done_too()
    {
        using var game = Game.Connected();
        // The hires are reported on the server alone, so the client's own count stays behind, and
        // this difference has to be allowed.
        game.MayDiffer(TaskEvent.MercenariesHired);
        game.Server.For(game.Role, player => TaskEvents.Report(player, TaskEvent.MercenariesHired, 3));
        // The quest is done but layer 6 is not reached, so the claim gives -1 and the diamonds
        // stay at 300.
        Assert.Equal((-1, 300), (Claim(1), ArticleDao.Instance.Diamond));

        // Stage 12 passes the milestones at 6 and 12 together. Going back to 1 and on to 14 must
        // not pay for them again.
        foreach (var stage in (int[])[12, 1, 14]) game.SaveLevel(stage);
        // The claims run from left to right: the first is paid, its repetition refused, and so is
        // the second quest although layer 12 is reached. The diamonds come to 300 + 2 * 4 + 8 =
        // 316.
        Assert.Equal((1, -1, -1), (Claim(1), Claim(1), Claim(2)));
        Assert.Equal(300 + 2 * 4 + 8, ArticleDao.Instance.Diamond);

        int Claim(int id) => game.Ask(Command_GuideAlluviumGetEventReward, new NetIntValue(id)).Read<RewardData>().mValue;
    }

    /// <summary>
    /// The second milestone lies at 12: locked at stage 5, current at 14, and passed at 35, where
    /// later ones are reached. A milestone counts from its own layer on, so at 35 the next change
    /// is 40 and no longer 35.
    /// </summary>
    [Theory]
    [InlineData(5, MilestoneStatus.Locked, 6, 0)]
    [InlineData(14, MilestoneStatus.Current, 15, 0)]
    [InlineData(35, MilestoneStatus.Passed, 40, 2)]
    [InlineData(700, MilestoneStatus.Passed, 800, 27)]
    public void The_highest_stage_says_where_on_the_road_the_player_is(int stage, MilestoneStatus second, int nextChange, int topRow)
    {
        using var game = Game.LoggedIn();
        // The store has to know its status before it is asked. The stage is changed only after
        // that.
        game.Until(Store.GetCurrStatus);
        BattleDao.Instance.mBattleData.mMaxMapLevel = stage;

        Assert.Equal((second, nextChange, topRow), (Store.GetStatus(2), Store.GetCurrLockLayer(), Store.GetCurrPos()));
    }

    /// <summary>
    /// The heights fit 960 - y, kept between 0 and 896: 500 gives 460, 10 would give 950 and is
    /// held at 896, and 1500 would give -540 and becomes 0.
    /// </summary>
    [Theory]
    [InlineData(700, 500, 476, 460, "Right")]
    [InlineData(400, 1500, -476, 0, "Left")]
    [InlineData(900, 10, 476, 896, "Right")]
    public void A_dragged_ball_snaps_to_the_upper_half_of_an_edge_and_folds_its_panel(int x, int y, int toX, int toY, string side)
    {
        using var game = Game.LoggedIn(new() { PopUps = true });
        var ball = game.Form(UIFormId.AlluviumFloatingBallForm)["Main"];
        var panel = ball[$"Content/{side}/Root"].Node;
        game.Device.Drag(ball.Node.ScreenRect.Center, new(x, y));
        game.Wait(0.5);
        // A folded panel is shifted by 279, to either side, hence the absolute value; a tap on the
        // icon brings it back to zero.
        Assert.Equal((new Vector2(toX, toY), 279), (ball.Node.AnchoredPosition, Math.Abs(panel.AnchoredPosition.X)));

        ball.Tap("Icon");
        game.Wait(0.5);
        Assert.Equal(Vector2.Zero, panel.AnchoredPosition);
    }

    [Fact]
    public void A_ball_that_is_left_alone_docks_and_a_tap_on_what_is_seen_of_it_brings_its_panel_back()
    {
        using var game = Game.LoggedIn(new() { PopUps = true });
        var ball = game.Form(UIFormId.AlluviumFloatingBallForm)["Main"];
        var panel = ball["Content/Left/Root"].Node;
        game.Wait(11);
        Assert.Equal((-540, -279), (ball.Node.AnchoredPosition.X, panel.AnchoredPosition.X));

        // The docked ball has moved from -476 out to -540, so the tap aims 30 to the right of its
        // centre, at the part that is still seen.
        game.Device.Tap(ball.Node.ScreenRect.Center + new Vector2(30, 0));
        game.Wait(0.5);
        Assert.Equal((-476, 0), (ball.Node.AnchoredPosition.X, panel.AnchoredPosition.X));
    }

    [Fact]
    [Trait("kind", "slow")]
    public void Every_quest_leads_to_a_form_that_is_open_at_its_stage()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        foreach (var row in HotfixGameEntry.DataTable.All<GMGuideQuestInfo>())
        {
            // The exact stage at which the quest unlocks is the lowest at which its form has to be
            // open.
            BattleDao.Instance.mBattleData.mMaxMapLevel = row.Unlock;
            // Closes what the quest before has opened, or a form that two quests share would count
            // as reached without being opened again.
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
            game.Settle();
            UiManager.Instance.ShowForm(UIFormId.AlluviumGuideForm);
            game.Form(UIFormId.AlluviumGuideForm);

            GMNotification.Push(this, EventId_GuideAlluvium, EventId_GuideAlluviumGoForm, row.Id);
            game.Until(() => game.IsOpen((UIFormId)row.Jump), what: $"the form of quest {row.Id}");
        }
    }

    [Fact]
    public void The_ball_comes_with_the_home_screen_tells_of_a_reward_and_goes_with_the_last()
    {
        using var game = Game.LoggedIn(new() { PopUps = true });
        var ball = game.Form(UIFormId.AlluviumFloatingBallForm)["Main"];
        Assert.Equal(("到达6层解锁", false), (ball.Text("Content/Left/Root/Desc"), ball.Shows("Content/Left/Root/RedDot")));

        BattleDao.Instance.mBattleData.mMaxMapLevel = 6;
        game.MayDiffer(TaskEvent.MercenariesHired);
        game.Server.For(game.Role, player =>
        {
            // The server decides on the claim by its own record, so the stage set on the client
            // has to be matched here.
            Battle.Record(player).mMaxMapLevel = 6;
            TaskEvents.Report(player, TaskEvent.MercenariesHired, 2);
        });
        game.Until(() => ball.Shows("Content/Left/Root/RedDot"));
        // Marks the other milestones as claimed on the client, which makes the first one the last
        // reward. Once it is taken, the ball has no reason to stay.
        foreach (var other in Store.Milestones.Skip(1)) other.mAllowGetEventReward = AlluviumGuideInfo.Claimed;

        ball.Tap("Content/Left/Root");
        game.Form(UIFormId.AlluviumGuideForm).Tap("ContentNode/Title/Close");
        ball.Tap("Content/Left/Root");
        var road = game.Form(UIFormId.AlluviumGuideForm).Tap(FirstCard + "GetBtn");
        // Waits for both the mark on the card and the reward form. The reward is closed before the
        // road, and only then must the ball be gone.
        game.Until(() => road.Shows(FirstCard + "GetFinish") && game.IsOpen(UIFormId.MallArticleForm));
        game.Close(UIFormId.MallArticleForm);
        road.Tap("ContentNode/Title/Close");
        Assert.False(game.IsOpen(UIFormId.AlluviumFloatingBallForm));
    }
}
