/*
 * Tests the boxing game in two ways. The swing of the bag is checked on a SandBagSwing stepped by
 * hand, with no game running: its speeds, the grades of its window, and its return after a blow.
 * The last test plays two rounds through the form, where TouchAt sets the bag's angle just before
 * a touch, so that the grade does not hang on timing.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

public sealed class BoxingTests
{
    const string Result = "Content/BattleNode/ResultNode/FlagContent";

    [Theory]
    [InlineData(0, 160, 156.77, 78.38)]
    [InlineData(3, 250, 244.95, 122.47)]
    [InlineData(9, 400, 391.92, 195.96)]
    public void The_bag_gets_faster_up_to_the_fifth_level(int level, double fastest, double upToTheTop, double gentlest)
    {
        var swing = new SandBagSwing(level);
        // The expected speeds are rounded to two decimals, hence the tolerance. In each row the
        // last is half of the second: 244.95 / 2 is about 122.47.
        Assert.Equal([fastest, upToTheTop, gentlest], [swing.levelMaxSpeed, swing.stableSpeed, swing.levelMinSpeed],
            (double a, double b) => Math.Abs(a - b) < 0.01);
    }

    /// <summary>
    /// The middle is -5, ten away from either edge: 5 and -15 still lie within the window, while
    /// -15.01 is out of it.
    /// </summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(4.9f, 1)]
    [InlineData(-1, 1)]
    [InlineData(-5, 7)]
    [InlineData(-8, 3)]
    [InlineData(-15, 1)]
    [InlineData(-15.01f, -1)]
    public void A_blow_is_graded_by_its_distance_from_the_middle_of_the_window(float angle, int grade)
    {
        var swing = new SandBagSwing(0);
        swing.Hit();
        swing.angle = angle;
        Assert.Equal(grade, swing.CheckHit());
    }

    [Fact]
    public void Every_swing_comes_back_through_the_window_whether_it_turns_or_goes_over_the_top()
    {
        Stage.Dice = new(1);
        foreach (var swing in Enumerable.Range(0, 6).Select(level => new SandBagSwing(level)))
        {
            var sides = new HashSet<bool>();
            for (var blow = 0; blow < 200; blow++)
            {
                swing.Hit();
                // Stops at the first step in reach. The cap of 800 steps turns a bag that never
                // returns into a failed assertion instead of an endless loop.
                for (var step = 0; step < 800 && (!swing.canHit || swing.CheckHit() == SandBagSwing.OutOfReach); step++)
                    swing.CheckNextAngle(Time.RealDelta);
                Assert.True(swing.canHit && swing.CheckHit() >= SandBagSwing.Good);
                sides.Add(swing.boxerRight);
            }
            Assert.Equal(2, sides.Count);
        }
    }

    [Fact]
    public void A_game_runs_through_tutorial_fever_and_knockout_to_its_points()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        var page = game.Play<BoxingGameBattleForm>(UIFormId.BoxingGameForm);
        var (form, points) = (game.Form(UIFormId.BoxingGameForm), ArticleDao.Instance.GetArticleCount(ArticleType.MiniGamePoint));
        game.Touch();
        game.Until(() => page.Pause);
        game.Wait(3);
        // The tutorial holds the bag just inside the edge at 5, and three seconds of waiting must
        // not move it.
        Assert.Equal(4.9f, page.Swing.angle, 0.001f);
        game.Touch();
        Assert.Equal((30, false), (page.score, page.Pause));

        for (var blow = 0; blow < 3; blow++) TouchAt(game, page, -5);
        game.Until(() => page.state == BoxingState.Fever);
        var start = Time.Now;
        for (var tap = 0; tap < 10; tap++) game.Touch();
        game.Until(() => page.state == BoxingState.Charging);
        // Each of the ten taps takes 0.12 seconds off the fever's four: 4 - 1.2 = 2.8.
        Assert.Equal(4 - 10 * 0.12, Time.Now - start, 0.06);

        game.Until(() => page.level == 1);
        game.Touch();
        // 30 lies ahead of the window, so this blow comes too early and ends the round.
        TouchAt(game, page, 30);
        game.Until(() => form.Shows(Result));
        Assert.Equal(("186", "按早了!"), (form.Text($"{Result}/ResultScoreContent/ResultScore"), form.Text($"{Result}/ResultText")));
        game.Wait(2);
        Assert.Equal("6", form.Text($"{Result}/ResultPointContent/ResultPoint"));
        Assert.Equal(points + 6, ArticleDao.Instance.GetArticleCount(ArticleType.MiniGamePoint));

        game.Touch();
        game.Play<BoxingGameBattleForm>(UIFormId.BoxingGameForm);
        game.Touch();
        game.Until(() => form.Shows(Result));
        Assert.Equal(("15", "反应慢半拍"), (form.Text($"{Result}/ResultScoreContent/ResultScore"), form.Text($"{Result}/ResultText")));
    }

    /// <summary>
    /// Waits until the bag can be hit, then sets the angle last, because the touch is handled in
    /// the very next step.
    /// </summary>
    static void TouchAt(Game game, BoxingGameBattleForm page, float angle)
    {
        game.Until(() => page.Swing.canHit);
        page.Swing.RelativeAngle = angle;
        game.Touch();
    }
}
