namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class FirstMinutesTests : TutorialTest
{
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
        Assert.InRange(Time.Now - start, seconds, seconds + 0.5);

        Game.Form(UIFormId.GuideForm);
        Pupil.Follow();
        Game.Settle();
        Game.Relogin();
        Assert.Equal((false, false), (Game.IsOpen(UIFormId.XsdhForm), Guides.Guiding));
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

    [Fact]
    [Trait("kind", "slow")]
    public void Who_spends_every_coin_and_follows_the_finger_gets_all_that_it_shows_with_one_thing_on_the_screen_at_a_time()
    {
        EnterAsNewPlayer().Tap("Content/SkipButton");
        var most = 0;
        Timers.Every(Scope.Session, 0, () => most = Math.Max(most, Unasked.Count(Game.IsOpen)));

        while (!Guides.CheckGuideComplete(GuideTypes.Drop) && Time.Now < 15 * 60)
        {
            Pupil.Follow();
            Game.Device.Tap(new Vector2(540, 700));
            if (UserDao.Instance.CanUpgradeLevel(isAll: true) is { AddLevel: > 0 } offer) UserDao.Instance.UpgradeLevel(offer.AddLevel);
            Game.Wait(0.2);
        }

        int[] guides = [1, 2, 10, 5, 9, 4, 3, 16];
        Assert.Equal(guides.SelectMany(type => GuideDao.GetGuideInfos().Where(step => step.GuideType == type)).Select(step => step.Id),
            Seen.Distinct());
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
