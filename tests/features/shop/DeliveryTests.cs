/*
 * Lets the server give goods and checks both what the client credits and how it shows them: in a
 * popup, as a flight or not at all. Rewards.Give is the usual way in; where a test needs special
 * entries it sends the message Command_RspRewardMall itself. The client credits the goods and
 * MallArticleForm shows lists one after another, with taps that first complete and then close a
 * list. Tests tap the device at screen points, not at buttons, and move time on to see animations
 * end.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>Goods that the server delivers: what the client credits, and the popup.</summary>
public sealed class DeliveryTests : IDisposable
{
    const int EnemyGold = 3, GoldMountain = 2, Mana = 7, Diamond = (int)ArticleType.Diamond, DrawTicket = 10083;
    const string Cells = "Root/Scroll View/Viewport/Content";

    readonly Game game = Game.LoggedIn();

    static UserDao User => UserDao.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(RewardShow.Popup, true)]
    [InlineData(RewardShow.None, false)]
    public void Gold_and_MP_are_credited_once_with_or_without_the_popup(RewardShow show, bool isShown)
    {
        // The worth is worked out before the gift, as 25 times the gold of an ordinary enemy.
        // Client and server must then both hold exactly this sum, so gold credited twice would
        // show.
        var worth = BattleDao.Instance.CalEnemyGod(isBoss: false, ignoreBossProperty: false) * 25;
        User.MP = 0;

        game.OnServer(player => Rewards.Give(player, [new(0, EnemyGold, 25), new(0, Mana, 30), new(0, Diamond, 2)], show));

        Assert.Equal((worth, worth, 302), (User.Money, game.Server.For(game.Role, Heroes.Gold), ArticleDao.Instance.Diamond));
        Assert.InRange(User.MP, 30, 31);
        Assert.Equal(isShown, game.IsOpen(UIFormId.MallArticleForm));
    }

    /// <summary>
    /// Four pieces of enemy gold fly as a handful without a popup, and a mountain of gold does the
    /// opposite. After 2.5 seconds no handful may be left on the stage in either case.
    /// </summary>
    [Theory]
    [InlineData(EnemyGold, false)]
    [InlineData(GoldMountain, true)]
    public void A_little_gold_flies_to_the_counter_and_only_a_mountain_of_it_gets_the_popup(int gold, bool isShown)
    {
        game.OnServer(player => Rewards.Give(player, [new(0, gold, 4)]));

        Assert.True(User.Money > BigNum.zero);
        Assert.Equal((isShown, !isShown), (game.IsOpen(UIFormId.MallArticleForm), Stage.Root.GetAllInChildren<CoinHandful>().Any()));
        game.Wait(2.5);
        Assert.Empty(Stage.Root.GetAllInChildren<CoinHandful>());
    }

    /// <summary>
    /// A flight is asked for in both cases, but the draw ticket overrides it and opens the popup.
    /// The flying nodes must be gone two seconds later.
    /// </summary>
    [Theory]
    [InlineData(Diamond, false)]
    [InlineData(DrawTicket, true)]
    public void Small_goods_fly_to_the_city_where_that_is_wished_and_rare_ones_get_the_popup_all_the_same(int article, bool isShown)
    {
        game.OnServer(player => Rewards.Give(player, [new(0, article, 3)], RewardShow.Flight));

        Assert.Equal((isShown, !isShown), (game.IsOpen(UIFormId.MallArticleForm), game.Screen.Shows("GoodsNum")));
        game.Wait(2);
        Assert.False(game.Screen.Shows("GoodsNum") || game.Screen.Shows("FlyingReward"));
    }

    /// <summary>
    /// A text wins over everything, so 4e3 gives 4000. Without one, key and mJingDu make 2 * 10^2 =
    /// 200. With mJingDu at 0 the plain count of 9 is used.
    /// </summary>
    [Theory]
    [InlineData("4e3", 2, 2, 9, 4000)]
    [InlineData(null, 2, 2, 9, 200)]
    [InlineData(null, 2, 0, 9, 9)]
    public void Gold_without_a_formula_is_what_the_entry_says(string? text, float key, int jingDu, int count, int gold)
    {
        MallRspData entry = new() { mMoneyCount = text, mKey = key, mJingDu = jingDu, mCount = count };

        game.Receive(Constant.SocketKey.Command_RspRewardMall, new NetArray<MallRspData>([entry]));

        Assert.Equal(gold, User.Money);
    }

    [Fact]
    public void Lists_that_arrive_together_are_each_shown_once_however_fast_the_taps()
    {
        // All three lists are given within one call on the server, so they reach the client before
        // the first popup can be closed.
        game.Server.For(game.Role, player =>
        {
            for (var count = 1; count <= 3; count++) Rewards.Give(player, [new(0, Diamond, count)]);
        });
        var popup = game.Form(UIFormId.MallArticleForm);

        List<string> shown = [];
        // Each pass notes the number on show and taps at once. The same list may be seen in
        // several passes, which Distinct folds into one; a list that the taps skipped would be
        // missing from the result.
        game.Until(() =>
        {
            if (popup.Shows("Root")) shown.Add(popup.Text($"{Cells}/0/UIGoodsItem/Number"));
            game.Device.Tap(new Vector2(20, 20));
            return !game.IsOpen(UIFormId.MallArticleForm);
        });

        Assert.Equal(["1", "2", "3"], shown.Distinct());
    }

    /// <summary>A relive from the first level is worth five.</summary>
    [Fact]
    public void Relic_stones_are_shown_as_they_were_given_and_add_up_behind_a_guide()
    {
        // While Guiding is set the popup is held back, and both gifts gather until ShowHeldRewards
        // is called. Two gifts of 3 at 5 stones each make 30, shown as one sum.
        GuideHooks.Instance.Guiding = true;
        for (var gift = 0; gift < 2; gift++) game.OnServer(player => Rewards.Give(player, [new(0, ReliveRules.StoneGoods, 3)]));
        GuideHooks.Instance.Guiding = false;
        MallDao.Instance.ShowHeldRewards();

        var popup = game.Form(UIFormId.MallArticleForm);
        Assert.Equal((30, "30"), (GameSteps.Held(ArticleType.GodEquipStone), popup.Text($"{Cells}/0/UIGoodsItem/Number")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bonus_on_relic_stones_holds_for_the_next_purchase(bool isLinkDead)
    {
        const int ReliveWorth = 40202131, Price = 85, StoneBonus = (int)EnumPropertyType.RelicStoneAdd;
        // The property doubles the stones of a relive, so the one bought gives 5 * 2 = 10. With a
        // dead link the cut comes after the step that follows this change, and the sum must be the
        // same.
        User.PushProperty(new() { [StoneBonus] = new(StoneBonus, 2) }, HaveTempPropertySystemType.Talent);
        game.Step();
        if (isLinkDead) game.Server.CutLink(game.Role);

        MallDao.Instance.BuyMallGoods(GoodsSource.GiftPage, ReliveWorth, Price, 1);
        game.Until(() => GameSteps.Held(ArticleType.GodEquipStone) > 0);

        Assert.Equal(10, GameSteps.Held(ArticleType.GodEquipStone));
    }

    /// <summary>
    /// After 0.9 seconds the first cell has faded in and the tenth has not begun. The first tap
    /// shows all cells at once instead of closing.
    /// </summary>
    [Fact]
    public void A_tap_completes_a_ten_draw_and_the_next_closes_it()
    {
        var ten = Enumerable.Repeat(new RewardData(0, Diamond, 1), 10);
        game.Server.For(game.Role, player => Rewards.Give(player, ten, RewardShow.TenDraw));
        var popup = game.Form(UIFormId.MallArticleForm);
        game.Wait(0.9);
        Assert.Equal((1, 0), (popup[$"{Cells}/0"].Node.Alpha, popup[$"{Cells}/9"].Node.Alpha));

        game.Device.Tap(new Vector2(20, 20));
        Assert.Equal(1, popup[$"{Cells}/9"].Node.Alpha);

        // This tap falls just inside the scroll view, which must not swallow it: it has to close
        // the popup like one beside the list.
        game.Device.Tap(popup["Root/Scroll View"].Node.ScreenRect.Min + new Vector2(10));
        Assert.False(game.IsOpen(UIFormId.MallArticleForm));
    }

    /// <summary>
    /// A tap after 0.4 seconds leads from the unveiling to the grid, even for a single article.
    /// After 3 seconds the title has already named the article and its count, so the tap closes the
    /// popup without a grid.
    /// </summary>
    [Theory]
    [InlineData(1, 0.4, true)]
    [InlineData(1, 3, false)]
    [InlineData(10, 0.4, true)]
    public void Rare_goods_have_one_moment_that_any_tap_ends(int count, double seconds, bool isGridNext)
    {
        var goods = Enumerable.Range(0, count).Select(_ => new MallRspData { mId = Diamond, mType = 1, mCount = 30, mRare = true });
        game.Server.For(game.Role, player => player.Push(Constant.SocketKey.Command_RspRewardMall,
            new NetArray<MallRspData>([.. goods]) { mType = (int)RewardShow.TenDraw }));
        var popup = game.Form(UIFormId.MallArticleForm);
        game.Wait(seconds);
        Assert.Equal((true, false), (popup.Shows("Unveiling"), popup.Shows("Root")));
        if (!isGridNext) Assert.Equal("钻石x30", popup.Text("Unveiling/Title/Text"));

        game.Device.Tap(new Vector2(20, 20));
        Assert.Equal(isGridNext, game.IsOpen(UIFormId.MallArticleForm));
        if (!isGridNext) return;

        // The grid comes up complete after the tap: its last cell is fully visible without a wait.
        Assert.Equal((false, 1), (popup.Shows("Unveiling"), popup[$"{Cells}/{count - 1}"].Node.Alpha));
        game.Wait(0.25);
        game.Device.Tap(new Vector2(20, 20));
        Assert.False(game.IsOpen(UIFormId.MallArticleForm));
    }

    /// <summary>
    /// Gold and diamonds each send one node off when the popup closes. With the mall opened over
    /// the screen their goals are hidden, so none may start, though the popup closes just the same.
    /// </summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void Rewards_fly_off_only_where_their_goal_is_in_sight(bool isCovered, int flying)
    {
        if (isCovered) game.Open(UIFormId.MallForm);
        game.OnServer(player => Rewards.Give(player, [new(0, EnemyGold, 1), new(0, Diamond, 1)]));
        game.Wait(0.3);

        game.Device.Tap(new Vector2(20, 20));

        Assert.False(game.IsOpen(UIFormId.MallArticleForm));
        Assert.Equal(flying, Stage.Root.Children.Count(node => node.Name == "FlyingReward"));
    }
}
