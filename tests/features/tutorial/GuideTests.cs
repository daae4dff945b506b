/*
 * Drives guides through a running game and checks both what the client shows and what the server
 * has recorded and paid. A test first calls Start, which sets up the game, then begins a guide by
 * its first step's id or by a stage text such as "3_0". Pupil takes the steps one by one or
 * follows to the end, and each tapped step lands in Seen. DoneOnServer, Diamonds and the client's
 * guide record then show the result. Several tests bend the client's data or the table rows
 * beforehand to reach a rare state.
 */
namespace Tavoro.Tests;

using System.Reflection;
using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

// Guide 9 has three steps (the tab, the hire, the close button), and pays 10 diamonds from stage 6 on.
public sealed class GuideTests : TutorialTest
{
    /// <summary>
    /// A step's id is its guide's number times 1000 plus its place, so 9001 is the first step of
    /// guide 9.
    /// </summary>
    const int Hire = 9001, HireDiamonds = 10;
    const string HeroTab = "BottomNode/BottomNodes/Buttons2/Button1";

    public enum Cut { Relive, DeadLink, Restart, Skip }

    /// <summary>
    /// Four cuts times three counts make twelve cases, so that each cut falls on each of the
    /// guide's three steps.
    /// </summary>
    public static MatrixTheoryData<Cut, int> Cuts => new(Enum.GetValues<Cut>(), [0, 1, 2]);

    View Home => Game.Form(UIFormId.HomeForm);

    [Fact]
    [Trait("kind", "slow")]
    public void Every_guide_is_played_to_its_end_by_tapping_only_where_it_points()
    {
        Start(stage: 650, PreparedPlayer.Evening);
        var steps = GuideDao.GetGuideInfos().ToList();
        // Picking the rows with index 1 gives the first step of each guide, and so one round per
        // guide.
        foreach (var first in steps.Where(step => step.GuideIndex == 1))
        {
            // Guide 27 is started by the event of the mercenaries' panel instead of a direct
            // check, so its tab must be opened first.
            if (first.GuideType == 27) OfferRebirth();
            else Guides.CheckSpecialGuide(first.Id);
            Pupil.Follow();
            Game.Settle();
            // Forms that one guide has left open would otherwise stand in the way of the next.
            UiManager.Instance.CloseAllFormOutsideDefaultGroup();
            Game.Settle();
        }

        // Missed steps are turned into text, so that a failure names the step, its form and the
        // path of its target.
        Assert.Empty(steps.Where(step => !Seen.Contains(step.Id)).Select(step => $"{step.Id}: {step.TriggerFormId} {step.RectPath}"));
        Assert.Equal(steps.Select(step => step.GuideType).Distinct().Order(), DoneOnServer());

        void OfferRebirth()
        {
            Home.Tap("BottomNode/BottomNodes/Buttons2/Button2");
            GMNotification.Push(this, EventId_MercenaryThree, MercenaryThreeGuide, MercenaryDao.Instance.MercenaryCount);
            Game.Form(UIFormId.GuideForm);
        }
    }

    [Theory]
    [MemberData(nameof(Cuts))]
    [Trait("kind", "slow")]
    public void A_guide_cut_at_any_step_leaves_a_game_that_can_be_played_and_pays_once(Cut cut, int stepsTaken)
    {
        Start(stage: 502, PreparedPlayer.Evening);
        var diamonds = Diamonds;
        Guides.CheckSpecialGuide(Hire);
        for (var step = 0; step < stepsTaken; step++) Pupil.TakeStep();
        Pupil.AwaitStep();

        CutOff(cut);
        Game.Until(() => !Guides.Guiding);
        Game.Settle();
        // Whether the reward popup is open depends on the cut and on the step it fell on, so it is
        // closed only if it is there.
        if (Game.IsOpen(UIFormId.MallArticleForm)) Game.DismissRewards();
        // Opening the hero's panel by hand proves that the cut has left no blocker over the home
        // form.
        Home.Tap(HeroTab);
        Game.Form(UIFormId.HeroForm);

        // The guide is asked for once more. Whether the payment came before the cut or comes now,
        // the sum must be 10 diamonds and not 20.
        Guides.CheckSpecialGuide(Hire);
        Pupil.Follow();
        Game.Settle();
        Assert.Equal(diamonds + HireDiamonds, Diamonds);
        Assert.Contains(9, DoneOnServer());
    }

    [Fact]
    public void A_guide_is_done_with_its_press_even_if_that_closes_every_form()
    {
        Start(stage: 6);
        Guides.CheckSpecialGuide(5001);

        Pupil.Follow();
        Game.Settle();

        // The tip says that the task is not finished yet: the press has earned nothing, and still
        // the guide counts as done.
        Assert.Equal("任务尚未完成", Game.Tips[^1]);
        Assert.Equal([GuideTypes.Tasks], DoneOnServer());
    }

    [Fact]
    public void Who_leaves_in_the_middle_of_a_guide_sees_it_again_until_he_has_done_what_it_asks()
    {
        Start(stage: 3);
        // Guide 2 has three steps. After one of them the next login offers it again from 2001;
        // after two its request is met, and the third round finds guide 10 in its place. That
        // round takes no step, as only the start matters.
        foreach (var (firstStep, stepsTaken) in ((int, int)[])[(2001, 1), (2001, 2), (10001, 0)])
        {
            Guides.CheckStageGuide("3_0");
            Assert.Equal(firstStep, Guides.CurrentStep?.Id);
            for (var step = 0; step < stepsTaken; step++) Pupil.TakeStep();
            Game.Relogin();
        }
    }

    [Fact]
    public void The_guide_to_the_guilds_ends_at_the_door_of_a_member_s_own()
    {
        Start(stage: 450, PreparedPlayer.Week);
        Guides.CheckSpecialGuide(23001);

        while (Guides.CurrentStep is { Id: < 23003 }) Pupil.TakeStep();

        // The loop above stops at step 23003 or as soon as no step is current, because the pattern
        // does not match null.
        Game.Form(UIFormId.UnionInfoForm);
        Assert.False(Guides.Guiding);
        Assert.Contains(GuideTypes.Guild, DoneOnServer());
    }

    [Fact]
    public void A_guide_that_starts_on_a_dead_link_pays_when_the_link_is_back()
    {
        Start(stage: 6);
        var diamonds = Diamonds;
        Game.LoseLink();

        Guides.CheckSpecialGuide(Hire);
        // Waiting for the diamonds alone could go on while the reconnect form still covers the
        // game, so both conditions must hold.
        Game.Until(() => Diamonds > diamonds && !Game.IsOpen(UIFormId.ReconnectForm));
        Pupil.Follow();

        Assert.Equal((diamonds + HireDiamonds, 1), (Diamonds, MercenaryDao.Instance.MercenaryCount));
    }

    // The first level costs 12 gold, the first skill 10 and the first mercenary 50: all that the guide brings along.
    [Theory]
    [InlineData(2001, 2003, 1)]
    [InlineData(3001, 3004, 10)]
    [InlineData(Hire, 9003, 1)]
    public void On_a_slow_link_a_guide_asks_for_a_purchase_only_when_its_gold_has_come_and_leaves_no_step_out(
        int firstStep, int lastStep, int level)
    {
        Start(stage: 13, started: Game.Started(new() { Latency = new(80, 1500) }));
        // The level is set in the server's record, and the login after it brings it to the client.
        // Skill and level costs can then be met by the guide's gold alone.
        Game.OnServer(player => Profiles.Record(player).mRoleLevel = level);
        Game.Relogin();
        var bought = Purchases();

        Guides.CheckSpecialGuide(firstStep);
        Pupil.Follow();

        // For 2001 to 2003 the range has 2003 - 2001 + 1 = 3 ids. Equality also rules out a step
        // that is repeated or out of order.
        Assert.Equal(Enumerable.Range(firstStep, lastStep - firstStep + 1), Seen);
        Assert.Equal(bought + 1, Purchases());

        // Each of the three guides raises one of these terms by one: the level, the number of
        // mercenaries or the unlocked skill. The sum therefore serves all cases.
        int Purchases() => UserDao.Instance.UserData.mRoleLevel + MercenaryDao.Instance.MercenaryCount
            + (BattleDao.Instance.IsSkillUnlock(HeroSkillType.HeroSkill1) ? 1 : 0);
    }

    [Fact]
    public void On_a_panel_at_its_full_height_no_bubble_hides_the_button_that_it_speaks_of()
    {
        Start(stage: 650, PreparedPlayer.Evening);
        Home.Tap(HeroTab);
        Game.Form(UIFormId.HeroForm).Tap("BottomNode/UpButton");
        Guides.CheckSpecialGuide(19001);
        Pupil.TakeStep();
        Pupil.AwaitStep();

        var button = Game.Form(UIFormId.MercenaryForm)["BottomNode/Mercenary/TopImage2/OneKeyUpgrade"].Node.ScreenRect;
        var words = Game.Form(UIFormId.GuideForm)["Talk/TalkNode2/Talk2/BgImage2"].Node.ScreenRect;
        Assert.False(words.Overlaps(button));
        // A rectangle that equals its own intersection with the screen lies wholly on the screen.
        Assert.Equal(words, words.Intersect(Canvas.Screen));
    }

    /// <summary>
    /// The number after the underscore is the kind and must match before the operator counts: stage
    /// 7_1 meets "&gt;=" with 5_1, but not with 5_0, although 7 is above 5.
    /// </summary>
    [Theory]
    [InlineData(">=", "5_1", "7_1", true)]
    [InlineData(">=", "5_0", "7_1", false)]
    [InlineData(">", "7_0", "7_0", false)]
    [InlineData(">", "7_0", "8_0", true)]
    [InlineData("=", "7_0", "8_0", false)]
    [InlineData("=", "7_0", "7_0", true)]
    [InlineData("<", "7_0", "6_0", false)]
    public void A_stage_meets_a_trigger_of_its_kind_by_the_operator(string operation, string trigger, string stage, bool meets) =>
        Assert.Equal(meets, GuideStage.Parse(stage)!.Value.Meets(operation, GuideStage.Parse(trigger)!.Value));

    [Fact]
    public void Beside_the_hole_no_tap_gets_through_and_a_skip_leaves_nothing_on_the_target()
    {
        Start(stage: 2);
        Guides.CheckStageGuide("2_0");
        Pupil.AwaitStep();
        // The enemy lies outside the spot that the guide leaves open. A full HP ratio afterwards
        // shows that the tap did not reach him.
        Game.Device.Tap(Home["ContentNode/BattleNode/EnemyImage"].Node);
        Game.Settle();
        Assert.Equal((2001, 1f), (Guides.CurrentStep?.Id, BattleDao.Instance.HPRatio));

        Game.Form(UIFormId.GuideForm).Tap("BtnClose");
        Home.Tap(HeroTab);

        Assert.Equal((false, false), (Guides.Guiding, Game.IsOpen(UIFormId.GuideForm)));
        // While a guide points at a button, the button may carry a listener and a sorting order of
        // the guide's; after the skip both must be gone.
        Assert.Equal((null, null), (Home[HeroTab].Node.Get<EventTriggerListener>(), Home[HeroTab].Node.SortingOrder));
        Assert.Equal([2], DoneOnServer());
    }

    [Fact]
    public void A_player_who_is_busy_tapping_does_not_wipe_a_line_away_unread()
    {
        Start(stage: 3);
        Guides.CheckSpecialGuide(10001);
        var form = Game.Form(UIFormId.GuideForm);
        for (var taps = 0; taps < 3; taps++)
        {
            Game.Wait(0.2);
            Game.Device.Tap(Canvas.Screen.Center);
        }

        // The form may break the line to fit its bubble, so line endings are taken out before it
        // is compared with the table's text.
        Assert.Equal(GuideDao.GetGuideTalkInfo(100011)!.Content, form.Text("Talk/TalkNode1/Talk1/BgImage1").ReplaceLineEndings(""));
    }

    [Fact]
    public void A_step_whose_form_never_opens_gives_up()
    {
        Start(stage: 6);
        // With the system locked, the tap of the first step cannot open the form that the second
        // step needs. The guide must then end after 9001 and not wait forever.
        SystemDao.Instance.SetLock(EnumSystemId.Mercenary, true);
        Guides.CheckSpecialGuide(Hire);

        Pupil.Follow();

        Assert.Equal([Hire], Seen);
        Assert.False(Guides.HaveFinger);
    }

    [Fact]
    public void A_guide_that_has_nothing_left_to_teach_closes_no_form()
    {
        Start(stage: 125, PreparedPlayer.Evening);
        int[] known = [GuideTypes.HeroLevel, GuideTypes.HeroSkill, GuideTypes.Tasks, GuideTypes.ShadowSkill];
        // Everything except the four known guides is marked complete, so these are the only
        // candidates when the stage is checked. The hero's panel is opened first, so that a
        // needless closing would be noticed.
        foreach (var guide in Guides.Record.mGuideItemData) guide.mComplete = !known.Contains(guide.mID);
        Home.Tap(HeroTab);

        Guides.CheckStageGuide("125_0");

        Assert.Equal((false, true), (Guides.Guiding, Game.IsOpen(UIFormId.HeroForm)));
    }

    [Fact]
    public void The_guide_to_the_first_skill_waits_for_the_level_that_this_takes()
    {
        Start(stage: 13);
        // With all other guides complete, whatever starts below can only be the one to the skill.
        foreach (var guide in Guides.Record.mGuideItemData) guide.mComplete = guide.mID != GuideTypes.HeroSkill;

        UserDao.Instance.UserData.mRoleLevel = 9;
        Guides.CheckStageGuide("13_0");
        Assert.False(Guides.Guiding);

        UserDao.Instance.UserData.mRoleLevel = 10;
        // The second check is made for stage 14, which shows that a guide refused at 13 for want
        // of a level is not lost.
        Guides.CheckStageGuide("14_0");
        Assert.Equal(3001, Guides.CurrentStep?.Id);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void At_level_500_the_way_to_a_relive_is_shown_to_who_has_never_gone_it(int relives, bool isShown)
    {
        Start(stage: 120, PreparedPlayer.Evening);
        // The level is changed on the client only, so the two level counts are allowed to differ
        // from the server's.
        Game.MayDiffer(TaskEvent.HeroLevel, TaskEvent.HeroLevelsBought);
        (Progress.mReliveNum, UserDao.Instance.UserData.mRoleLevel) = (relives, 499);

        // From 499, a reply of 500 with one added level crosses the threshold.
        Game.Receive(Command_HeroUpgrade, new HeroLevelReply(500, mAddLevel: 1));

        Assert.Equal(isShown, Guides.Guiding);
    }

    [Fact]
    public void An_unforced_guide_that_a_form_starts_blocks_nothing_and_goes_on_after_a_forced_one()
    {
        // A game with tables of its own: guide 2 becomes two hints in the hero's panel.
        var game = Game.Started();
        // The rows must be changed before Start logs in, and this game is passed on to it, so that
        // the altered tables are the ones played.
        foreach (var step in GuideDao.GetGuideInfos().Where(step => step.GuideType == 2)) Set(step, "m_ForceGuide", false);
        var (first, second) = (GuideDao.GetGuideInfo(2001)!, GuideDao.GetGuideInfo(2002)!);
        Set(first, "m_TriggerFormId", second.TriggerFormId);
        Set(first, "m_RectPath", "BottomNode/UpButton");
        Start(stage: 3, started: game);

        Home.Tap(HeroTab);
        var panel = Game.Form(UIFormId.HeroForm);
        Game.Settle();
        // An unforced hint shows its finger and holds it, but does not count as guiding, which is
        // why the player stays free to tap elsewhere.
        Assert.Equal((true, false, true), (panel.Shows($"{first.RectPath}/Finger"), Guides.Guiding, Guides.HaveFinger));

        Guides.CheckSpecialGuide(10001);
        Pupil.AwaitStep();
        // The forced guide takes the finger away for as long as it runs. Afterwards a tap on the
        // first target moves the hint on to the second.
        Assert.False(panel.Shows($"{first.RectPath}/Finger"));
        Pupil.Follow();
        Game.Settle();
        panel.Tap(first.RectPath);
        Assert.Equal((false, true), (panel.Shows($"{first.RectPath}/Finger"), panel.Shows($"{second.RectPath}/Finger")));

        panel.Tap(second.RectPath).Tap("BottomNode/CloseButton");
        Assert.Equal((null, false), (Guides.CurrentStep, Guides.HaveFinger));

        // The fields are not public, hence the reflection; a misspelt field name fails at once on
        // the null result.
        static void Set(GMGuideInfo row, string field, object value) =>
            typeof(GMGuideInfo).GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(row, value);
    }

    [Fact]
    public void The_server_pays_no_guide_and_no_showcase_before_its_stage_and_echoes_no_steps()
    {
        Start(stage: 5);
        var diamonds = Diamonds;

        Assert.NotEqual(0, Game.Ask(Command_GuideGiveGoods, new GuideSendData { mGuideId = Hire }).Error);
        Assert.NotEqual(0, Game.Ask(Command_GuideSystemGetReward, new NetIntValue(1)).Error);
        Guides.CompleteGuide(2);
        Game.Settle();
        Game.Relogin();

        var guide = Guides.Record.mGuideItemData.Single(guide => guide.mID == 2);
        // The refused claims left the diamonds as they were, and after the login guide 2 has three
        // step entries, one for each of 2001 to 2003.
        Assert.Equal((diamonds, true, 3), (Diamonds, guide.mComplete, guide.mGuideItemInfos.Count));
    }

    /// <summary>
    /// Interrupts the running guide in the given way and may return while it is still running; the
    /// caller waits until Guiding is false.
    /// </summary>
    void CutOff(Cut cut)
    {
        switch (cut)
        {
            case Cut.Relive:
                BattleDao.Instance.HeroRelive();
                Game.Wait(5);
                break;
            case Cut.DeadLink:
                Game.Reconnect();
                // A mere reconnection does not end the guide, so here it is followed to its end.
                Pupil.Follow();
                break;
            case Cut.Restart:
                // The game comes to rest first, so that the restart does not fall into an exchange
                // still under way.
                Game.Settle();
                Game.Server.Restart();
                Game.Relogin();
                break;
            default:
                Game.Form(UIFormId.GuideForm).Tap("BtnClose");
                break;
        }
    }
}
