/*
 * Checks which entrances the home screen shows, in which bar and order, and where they lead. The
 * tests start activities with Run, set stage and features with Offer, change a single activity
 * with Announce, and compare the labels that Names reads from a bar. Two tests go through
 * Entrances.Enter instead and look at the form that is coming.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class EntranceTests : HomeTest
{
    const string Left = "TopNode/LeftNode", Middle = "TopNode/MiddleNode", Right = "TopNode/RightNode", RightTop = "TopNode/RightTopNode";
    const string FoldingBar = $"{Right}/PlayActivitiesButton/FlexibleActivityItem/Content";
    const int Festival = 32, SevenDays = 30800, Rush = 31701, DailyRecharge = 32000, Merge = 80101, Descent = 100701, Sealing = 100702;

    /// <summary>
    /// The features that several tests offer together; some ids, such as 30800, also serve as
    /// activity ids, and an entrance of that kind needs both.
    /// </summary>
    static readonly int[] MainFeatures = [40101, 31901, 30800, 31701, 41001, 32000, 80100];

    [Fact]
    public void An_entrance_shows_once_its_feature_is_reached_and_while_its_activity_runs()
    {
        Run(Festival, SevenDays, Rush, DailyRecharge, Merge);
        // At stage 1 the mall is the one entrance shown, locked, and a tap names the stage that
        // opens it.
        Offer(stage: 1, [40201, 40800, 31300, 31000, 32100, .. MainFeatures]);
        Assert.Equal(("", "商城"), (Names(Left), Names(Right)));
        Assert.True(Home.Shows($"{Right}/MallButton/EntranceLock"));
        Home.Tap($"{Right}/MallButton");
        Assert.Equal("8层开启", Game.Tips[^1]);

        Offer(stage: 1000, [40201, 40800, 31300, 31000, 32100, .. MainFeatures]);
        Assert.Equal(("节日庆典 七日目标 特权卡 冲榜 尊贵会员 每日累充", "同路庆典"), (Names(Left), Names(Middle)));
        Assert.Equal(("商城 福利 精彩活动", "任务 里程碑"), (Names(Right), Names(RightTop)));

        Assert.False(Home.Shows($"{Right}/MallButton/EntranceLock"));

        // The left column holds six entrances and the seventh stands in the middle. When the
        // seven-day goals close, that seventh one has to move up to the left.
        Announce(SevenDays, ActivityItemData.Closed);
        Assert.Equal(("节日庆典 特权卡 冲榜 尊贵会员 每日累充 同路庆典", ""), (Names(Left), Names(Middle)));

        // The columns are built anew with the form and must not list an entrance twice.
        Game.Close(UIFormId.HomeForm);
        Game.Open(UIFormId.HomeForm);
        Assert.Equal("商城 福利 精彩活动", Names(Right));
    }

    /// <summary>
    /// Folded, the column keeps the festival and the seven-day goals. After the new login only the
    /// latter runs, so it stands alone until the arrow unfolds the rest.
    /// </summary>
    [Fact]
    public void A_folded_column_keeps_only_its_lasting_entrances_and_stays_folded()
    {
        Run(Festival, SevenDays, Rush, DailyRecharge, Merge);
        Offer(stage: 1000, MainFeatures);
        Home.Tap($"{Left}/Arrow");
        Assert.Equal(("节日庆典 七日目标", ""), (Names(Left), Names(Middle)));

        Game.Relogin();
        Run(SevenDays, Rush);
        Offer(stage: 1000, MainFeatures);
        Assert.Equal("七日目标", Names(Left));
        Home.Tap($"{Left}/Arrow");
        Assert.Equal("七日目标 特权卡 冲榜 尊贵会员", Names(Left));
    }

    [Fact]
    public void The_review_area_waives_some_stages_and_hides_the_timed_entrances()
    {
        const int ReviewArea = 19999;
        // The area is static state shared with other tests, so it is put back before the
        // assertion, which might throw.
        var area = NetData.AreaId;
        Run(Festival, SevenDays);
        NetData.AreaId = ReviewArea;
        Offer(stage: 1, 40800, 31300, 40101, 40900);
        // Kept as text now, because the next Offer changes the bars.
        var early = (Names(Left), Names(Right));
        Offer(stage: 1000, 40101, 31901, 30800);
        NetData.AreaId = area;

        Assert.Equal((("特权卡 限时礼包", "商城 福利 精彩活动"), "特权卡 限时礼包"), (early, Names(Left)));
    }

    /// <summary>
    /// Both 32200 and 32201 are offered, yet one entrance stands for them and takes the name of the
    /// boss whose activity was opened. The wait lets the bar unfold before its position is
    /// compared: it must lie left of the right column.
    /// </summary>
    [Fact]
    public void The_folding_bar_opens_towards_the_middle_and_lists_one_world_boss()
    {
        Run(Descent);
        Offer(stage: 1000, 32300, 30501, 20401, 32200, 32201);
        Assert.False(Home.Shows(FoldingBar));

        Home.Tap($"{Right}/PlayActivitiesButton");
        Game.Wait(1);
        Assert.Equal("野外首领 无尽之塔 小游戏 世界首领", Names(FoldingBar));
        Assert.True(Home[$"{FoldingBar}/32200"].Node.Position.X < Home[Right].Node.Position.X);

        Announce(Sealing, ActivityItemData.Open);
        Assert.Equal("野外首领 无尽之塔 小游戏 封印首领", Names(FoldingBar));
        Home.Tap($"{Right}/PlayActivitiesButton");
        Assert.False(Home.Shows(FoldingBar));
    }

    [Fact]
    public void An_entrance_leads_to_its_form()
    {
        (int Entrance, int Form)[] ways =
        [
            (1, 31301), (2, 30801), (4, 31701), (5, 40801), (6, 40301), (7, 31001), (8, 40101), (9, 31901), (10, 70001), (30501, 30501),
            (32100, 32100), (32200, 32200), (32201, 32200), (32400, 20401), (32500, 100800), (41001, 41001),
        ];
        Assert.All(ways, way =>
        {
            Entrances.Enter(way.Entrance);
            Assert.True(IsComing((UIFormId)way.Form));
            // Two ways share the form 32200, so the form is closed after each step; otherwise the
            // earlier one could satisfy the later check.
            UiManager.Instance.CloseForm((UIFormId)way.Form);
        });
    }

    /// <summary>
    /// Stage, features and activities would fill both columns here, so what is missing is due to
    /// the package flag alone.
    /// </summary>
    [Fact]
    public void The_reduced_package_has_no_left_column_and_of_the_right_one_only_the_mall()
    {
        GameEntry.GmConfig.IsBanhaoPack = true;
        Run(Festival, SevenDays, Rush, DailyRecharge, Merge);
        Offer(stage: 1000, [40201, 40800, 31300, .. MainFeatures]);

        Assert.Equal((false, "商城"), (Home.Shows(Left), Names(Right)));
    }

    /// <summary>
    /// Version 14 is the first that may enter. Exactly one of the two forms must be on its way, and
    /// the download page is opened only by the button in the first.
    /// </summary>
    [Theory]
    [InlineData(13, true)]
    [InlineData(14, false)]
    public void A_program_too_old_for_the_small_games_offers_the_download(int version, bool isTooOld)
    {
        const string Page = "https://example.org/download";
        GameEntry.GmConfig.DownloadUrl = Page;
        StatedVersions.Instance.Code = version;

        Entrances.Enter((int)EnumHomeFormButton.MiniGameButton);
        Assert.Equal((isTooOld, !isTooOld), (IsComing(UIFormId.TipsForm), IsComing(UIFormId.MiniGameEntryForm)));
        if (!isTooOld) return;

        Game.Form(UIFormId.TipsForm).Tap("Main/CustomButton/1");
        Assert.Equal([new Uri(Page)], Game.Device.BrowsedPages);
    }

    /// <summary>
    /// Joins the labels of the bar's direct, visible children in their order. Children without a
    /// Text_Name are left out, and a bar with nothing to show gives an empty text. A locked
    /// entrance is listed like an open one.
    /// </summary>
    string Names(string bar) => string.Join(' ', Home[bar].Node.Children.Where(button => button.ActiveInTree)
        .Select(button => button.TryFind<Text>("Text_Name")?.Value).OfType<string>());
}
