/*
 * Checks how goods are named, pictured and counted, with UIGoodsData as the description of an item
 * and UIGoodsItem as the cell that draws it. Each test runs in a logged-in Game that Dispose ends,
 * and cells and bars are cloned from real layouts onto Stage.Root. Give adds articles on the
 * server, so a held count that a cell shows has travelled through the game instead of being
 * written into the client.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class GoodsTests : IDisposable
{
    const int Diamond = 10002, Pickaxe = 10004, Iron = 10005, GoldenGoods = 10008, SkyGold = 2, Piglet = 40001;

    readonly Game game = Game.LoggedIn();

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_article_wins_over_goods_and_a_pet_lends_its_name()
    {
        // The first id is looked up as an article and the second as goods or a pet. The second
        // only decides when the first leads to nothing, as 987654 and 0 do.
        Assert.Equal("钻石", new UIGoodsData(Diamond, Pickaxe, 1).Name);
        Assert.Equal("矿工镐", new UIGoodsData(987654, Pickaxe, 1).Name);
        Assert.Equal(TableSet.Shared.Row<GMPetInfo>(Piglet).Icon, new UIGoodsData(0, Piglet, 1).Icon);

        // Ids that no table has give empty texts and quality 0 instead of an exception, and the
        // count is still printed.
        var unknown = new UIGoodsData(987654, 987654, 999);
        Assert.Equal(("", "", 0, "999"), (unknown.Name, unknown.Icon, unknown.Quality, unknown.StringNum));
    }

    [Fact]
    public void Gold_that_grows_with_progress_shows_its_worth()
    {
        // The worth depends on the map level, so the level is set before CalSSkillGod is asked.
        BattleDao.Instance.mBattleData.mMapLevel = 50;
        var worth = BattleDao.Instance.CalSSkillGod() * 5;

        // Rules out that the comparison below passes with a bare count of 5.
        Assert.NotEqual("5", worth.Show(isCurrency: true));
        Assert.Equal(worth.Show(isCurrency: true), new UIGoodsData(0, SkyGold, 5).StringNum);
    }

    [Fact]
    public void A_cell_used_again_keeps_nothing_of_its_former_item()
    {
        var icon = new UIGoodsItem(Cell(), UIGoodsItem.GlowByQuality);
        icon.SetData(new(0, GoldenGoods, 1) { ShowName = true });
        var glow = icon.Node.Find("Effect").Children.Single();
        // Must reuse the glow that is there; a second one would make Single throw.
        icon.SetExternalRect();
        Assert.Same(glow, icon.Node.Find("Effect").Children.Single());

        // Only Bg and Icon stay active, so glow and name are gone, and ShowNumBg brings no
        // background while ShowNum is false.
        icon.SetData(new(0, Pickaxe, 2) { ShowNum = false, ShowNumBg = true, ShowTips = false });

        Assert.Same(Sprites.Find("Icon/pickaxe"), icon.Node.Find<Image>("Icon").Sprite);
        Assert.Equal(["Bg", "Icon"], icon.Node.Children.Where(child => child.Active).Select(child => child.Name));
        Assert.False(icon.Node.TakesPointer);
    }

    [Theory]
    [InlineData(3, "<Color=#FF2D17>3</Color>/5")]
    [InlineData(5, "<Color=#63CB16>5</Color>/5")]
    public void A_price_shows_whether_enough_is_held(int held, string label)
    {
        // Holding exactly the price, 5 of 5, already counts as enough.
        Give(Iron, held);
        var icon = new UIGoodsItem(Cell());
        icon.SetData(new(Iron, 0, 5) { ShowCarry = true });

        Assert.Equal(label, icon.Node.Find<Text>("Number").Value);
    }

    [Fact]
    public void A_preview_shows_the_best_first_and_each_icon_tells_what_it_is()
    {
        var chest = new UIGoodsItem(Cell());
        chest.SetData(new(0, Diamond, 1, () => Assert.Fail("The list comes before the action.")));
        chest.ChangeShowInfo(true, [new(0, Pickaxe, 2), new(0, GoldenGoods, 1)]);
        chest.ShowInfo();

        var preview = game.Form(UIFormId.RewardGoodsForm);
        // The pickaxe was passed first but is found at 1, so the golden goods were sorted ahead of
        // it to 0.
        preview.Tap("Content/Scroll View/Viewport/Content/1");

        var details = game.Form(UIFormId.GoodsInfoForm);
        Assert.Equal("矿工镐", details.Text("CommonBg/Bg/Title"));
        Assert.Equal("2", details["Content/Bg/Effect"].Node.Children.Single(light => light.Active).Name);
    }

    [Fact]
    public void A_currency_bar_follows_its_article_also_through_a_change_and_an_absence()
    {
        var form = Layouts.Instantiate("Equip/EquipForm");
        var node = form.SelfAndDescendants().First(node => node.TryFind("Bg/BtnAdd") != null).Clone(Stage.Root);
        var (bar, view) = (new CurrencyCommon(node, ArticleType.Money), new View(game, node));
        game.Settle();
        UserDao.Instance.AddMoney(new(70), EnumMoneySource.GMMoney);
        game.Settle();
        Assert.Equal((UserDao.Instance.Money.Show(isCurrency: true), false), (view.Text("Bg/Num"), view.Shows("Bg/BtnAdd")));

        bar.SetData(Iron);
        Give(Iron, 4);
        game.Wait(0.5);
        Assert.Equal(("4", true), (view.Text("Bg/Num"), view.Shows("Bg/BtnAdd")));

        // The change from 4 to 9 happens out of sight, and the bar must be right at once on its
        // return, without a step between.
        node.Active = false;
        Give(Iron, 5);
        node.Active = true;
        Assert.Equal("9", view.Text("Bg/Num"));
    }

    static Node Cell() =>
        Layouts.Instantiate("Common/RewardGoodsForm").Find("Content/Scroll View/Viewport/Content/UIGoodsItem").Clone(Stage.Root);

    void Give(int article, int count) => game.OnServer(player => Server.Inventory.Give(player, article, count));
}
