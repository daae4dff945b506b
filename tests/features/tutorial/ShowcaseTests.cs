namespace Tavoro.Tests;

using Tavoro.Hotfix;

// The showcases of stage 6 and 12 pay 20 diamonds each, and the guide of the first 10 more.
public sealed class ShowcaseTests : TutorialTest
{
    [Fact]
    public void Showcases_that_a_leap_has_passed_all_pay_and_show_one_at_each_new_level()
    {
        // What else these stages pay is out of the way beforehand.
        Start(stage: 5);
        Game.SaveLevel(13);
        Game.Settle();
        UiManager.Instance.CloseAllFormOutsideDefaultGroup();
        var diamonds = Diamonds;

        Reach(12);
        Assert.Equal("佣兵营地开张", Game.Form(UIFormId.GuideShowForm).Text("Main/GuideShow/Title/Text"));
        Assert.Equal((diamonds + 20, false), (Diamonds, Game.IsOpen(UIFormId.MallArticleForm)));
        Pupil.Follow();

        // The gifts have waited for the guide's end, and the next showcase waits for them.
        Reach(13);
        Game.Wait(2);
        Assert.Equal((true, false), (Game.IsOpen(UIFormId.MallArticleForm), Game.IsOpen(UIFormId.GuideShowForm)));
        Game.DismissRewards();
        Game.Form(UIFormId.GuideShowForm);
        Pupil.Follow();

        Assert.Equal([9001, 9002, 9003, 4001, 4002, 4003], Seen);
        Assert.Equal(diamonds + 30, Diamonds);
    }

    [Fact]
    public void A_showcase_whose_claim_was_lost_comes_after_the_next_login_and_one_that_was_paid_does_not()
    {
        Start(stage: 6);
        Game.SaveLevel(12);
        Game.Relogin();
        var diamonds = Diamonds;

        Reach(13);

        Assert.Equal("主城大门敞开", Game.Form(UIFormId.GuideShowForm).Text("Main/GuideShow/Title/Text"));
        Assert.Equal((diamonds + 10, 0), (Diamonds, GuideShowDao.Instance.NeedOpenForm.Count));
    }

    [Fact]
    public void A_showcase_that_is_closed_from_outside_lets_the_game_go_on()
    {
        Start(stage: 5);
        Reach(6);

        Game.Close(UIFormId.GuideShowForm);

        Assert.Equal((false, true), (Guides.Guiding, Game.IsOpen(UIFormId.MallArticleForm)));
    }

    void Reach(int level)
    {
        Progress.mMapLevel = Progress.mMaxMapLevel = level;
        BattleDao.Instance.SaveLevel(must: true);
        GMNotification.Push(this, Constant.Notification.EventId_BattleMaxLevelUpdate);
        Game.Settle();
    }
}
