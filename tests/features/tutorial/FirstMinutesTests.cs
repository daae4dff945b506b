/*
 * Plays the first minutes of a new account, from the intro form through its skip and a change of
 * account to the long run of guides towards stage 24. Each test begins with EnterAsNewPlayer,
 * which starts the game and returns the intro while it is open. Game time then passes through
 * waits and taps, and Pupil does what a running guide asks. The outcome is read from open forms,
 * from the client's data and from Seen, the base class's list of steps.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class FirstMinutesTests : TutorialTest
{
    /// <summary>Some stages after that of the first gear.</summary>
    const int LastStage = 24;

    /// <summary>
    /// The long test counts how many of these are open together and demands that the highest count
    /// is 1.
    /// </summary>
    static readonly UIFormId[] Unasked =
    [
        UIFormId.XsdhForm, UIFormId.GuideForm, UIFormId.GuideShowForm, UIFormId.MallArticleForm,
        UIFormId.NoticeForm, UIFormId.DailyBuffForm,
    ];

    [Theory]
    [InlineData(false, 9)]
    [InlineData(true, 0)]
    public void The_intro_gives_way_after_nine_seconds_or_a_skip_and_never_returns_once_the_first_guide_is_done(bool skips, double seconds)
    {
        var intro = EnterAsNewPlayer();
        if (skips) intro.Tap("Content/SkipButton");
        var start = Time.Now;

        Game.Until(() => Game.IsOpen(UIFormId.HomeForm) && !Game.IsOpen(UIFormId.XsdhForm));
        // Half a second is the tolerance: the home form must be free after 9 to 9.5 seconds
        // unskipped, or within 0.5 seconds of the skip.
        Assert.InRange(Time.Now - start, seconds, seconds + 0.5);

        Game.Form(UIFormId.GuideForm);
        Pupil.Follow();
        Game.Settle();
        Game.Relogin();
        Assert.Equal((false, false), (Game.IsOpen(UIFormId.XsdhForm), Guides.Guiding));
    }

    [Fact]
    public void Who_goes_on_clicking_where_he_has_skipped_the_intro_skips_no_guide()
    {
        EnterAsNewPlayer();
        Game.Wait(1);
        for (var clicks = 0; clicks < 5; clicks++)
        {
            Input.Push(InputEvent.Down(new(950, 70)));
            Input.Push(InputEvent.Up(new(950, 70)));
            Game.Wait(0.2);
        }

        // 1001 is the first step of guide 1, so none of the five presses has moved the guide on.
        Assert.Equal(1001, Guides.CurrentStep?.Id);
    }

    [Fact]
    public void A_change_of_account_ends_the_intro_and_its_session()
    {
        EnterAsNewPlayer();

        GameEntry.Platform.ChangeAccount();
        Game.Wait(1);

        Assert.Equal((false, true), (PlayerService.Instance.IsRunning, Game.IsOpen(UIFormId.LoginForm)));
        Assert.False(Game.IsOpen(UIFormId.XsdhForm));
    }

    // Who claims his tasks without being told needs no guide to them, nor to the levels that he buys with their gold.
    [Theory]
    [InlineData(0, false, new[] { 1, 2, 10, 5, 9, 4, 3, 16 })]
    [InlineData(20, true, new[] { 1, 10, 9, 4, 3, 16 })]
    [Trait("kind", "slow")]
    public void Who_spends_every_coin_and_follows_the_finger_at_once_or_late_is_told_everything_once_and_one_thing_at_a_time(
        double hesitation, bool claimsTasks, int[] guides)
    {
        EnterAsNewPlayer().Tap("Content/SkipButton");
        var most = 0;
        Timers.Every(Scope.Session, 0, () => most = Math.Max(most, Unasked.Count(Game.IsOpen)));

        // The time limit of 30 minutes ends a run that is stuck below the last stage, so that it
        // fails in the assertions and does not hang.
        while (Progress.mMapLevel < LastStage && Time.Now < 30 * 60)
        {
            if (Guides.Guiding) Game.Wait(hesitation);
            // A step of a guide goes before everything else; the tap, the claims and the purchases
            // below happen only in rounds where the pupil had nothing to do.
            if (Pupil.TakeStep()) continue;

            Game.Device.Tap(new Vector2(540, 700));
            if (claimsTasks) TaskDao.Instance.TaskReward();
            if (UserDao.Instance.CanUpgradeLevel(isAll: true) is { AddLevel: > 0 } offer) UserDao.Instance.UpgradeLevel(offer.AddLevel);
            Game.Wait(0.2);
        }

        // The id of a spoken line is its step's id with one more digit, so the integer division
        // turns 100011 into step 10001.
        var lines = HotfixGameEntry.DataTable.All<GMGuideTalkInfo>().Select(line => GuideDao.GetGuideInfo(line.Id / 10)!);
        // The order of the guide numbers in the test data counts: the steps of each must be seen
        // once, in one block, before those of the next.
        Assert.Equal(guides.SelectMany(type => lines.Where(step => step.GuideType == type)).Select(step => step.Id), Seen);
        Assert.Equal((1, 1), (most, MercenaryDao.Instance.MercenaryCount));
        Assert.True(BattleDao.Instance.IsSkillUnlock(HeroSkillType.HeroSkill1));
        Assert.True(EquipDao.Instance.HasEquipOfPart());
    }

    View EnterAsNewPlayer()
    {
        Play(Game.Started(new() { PopUps = true, Tutorial = true }));
        Game.PressStart();
        return Game.Form(UIFormId.XsdhForm);
    }
}
