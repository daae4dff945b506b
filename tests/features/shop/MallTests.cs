/*
 * Walks through the mall as a player does: tabs, packs with limits, links to certain goods, and
 * free boxes with a countdown. OpenMall shows the form on a page and waits until MallDao holds
 * that page's data, which the tests need before they tap or read. Purchases then run through the
 * forms or through MallDao, and the results are read from both the texts on screen and the data
 * behind them. Counting the page requests shows whether the client updates a limit itself or asks
 * again.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class MallTests : IDisposable
{
    const string Packs = "ContentNode/MidNode/Node2/Scroll View/Viewport/Content";
    const string Boxes = "ContentNode/MidNode/Node3/Scroll View/Viewport/Content";
    const string Tabs = "ContentNode/ImgDown/BottomNav/Root/Viewport/Content";

    const int ThriceADay = 40201053;

    readonly Game game = Game.LoggedIn();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_free_pack_is_gone_with_its_red_dot_until_midnight_even_while_the_mall_stays_open()
    {
        var (mall, stones) = (OpenMall(40201), Stones);
        var dots = RedDotDao.Instance.RedDotCount(40211);

        mall.Tap($"{Packs}/0/Content/BtnBuy");
        game.DismissRewards();
        Assert.Equal((stones + 40, "限购0次", dots - 1),
            (Stones, mall.Text($"{Packs}/0/Content/BtnBuy/DescText"), RedDotDao.Instance.RedDotCount(40211)));
        Assert.False(mall.Shows($"{Packs}/0/RedDotNode"));

        // The mall is not reopened here, so the dot can come back only if the open form takes
        // notice of the new day.
        game.PassDays(1);
        game.Until(() => mall.Shows($"{Packs}/0/RedDotNode"));
    }

    [Fact]
    public void A_limit_falls_although_its_page_is_out_of_sight()
    {
        var mall = OpenMall(40201);
        mall.Tap($"{Tabs}/1");

        game.PayFor(40201033);
        game.DismissRewards();
        mall.Tap($"{Tabs}/0");

        // One of three is bought while another tab is in front. Two page requests are enough for
        // the opening and the visit to the other tab, so neither the payment nor the return may
        // cause a third.
        Assert.Equal(("限购2次", 2), (mall.Text($"{Packs}/2/Content/BtnBuy/DescText"), game.CountSent(Command_RequsetGiftPrizes)));
    }

    [Fact]
    public void A_limit_falls_once_though_the_answer_to_the_purchase_was_lost()
    {
        game.GiveDiamonds(1000);
        OpenMall(40201);
        Assert.Equal(3, Left());

        MallDao.Instance.BuyMallGoods(GoodsSource.GiftPage, ThriceADay, cost: 90, num: 1);
        // Drops the answer to a purchase that was just sent. The limit must still go from 3 to 2,
        // and the extra second leaves time for a repeated answer to lower it wrongly to 1.
        Game.LoseAnswers();
        game.DismissRewards();
        game.Wait(1);

        Assert.Equal(2, Left());

        static int Left() => MallDao.Instance.GetGiftPrizesDataByType(40201)!.mValue.Single(pack => pack.mId == ThriceADay).mLimit;
    }

    [Fact]
    public void A_link_points_at_its_goods_until_they_are_tapped_and_the_next_opening_keeps_the_tab()
    {
        game.GiveDiamonds(1000);
        var (mall, diamonds) = (OpenMall(40203, goods: 40203061), Diamonds);
        // Pages list the cheapest goods first, so the linked pack of 670 diamonds sits at place
        // 11. Its guide mark must show on arrival and vanish with the tap.
        var dearest = mall[$"{Packs}/11/Content"];
        Assert.True(dearest.Shows("Guide"));

        dearest.Tap("BtnBuy");
        Assert.Equal("670钻石", game.Form(UIFormId.BuyGiftForm).Text("Main/Price"));
        game.ConfirmPack();
        game.DismissRewards();
        Assert.Equal((diamonds - 670, false), (Diamonds, dearest.Shows("Guide")));

        mall.Tap("ContentNode/ImgTop/BtnClose");
        // Opened without a type, the mall has to come back to the monthly page, as its description
        // shows.
        Assert.StartsWith("每月", game.Open(UIFormId.MallForm).Text("ContentNode/ImgTop/ImgDesc/TextDesc"));
    }

    [Fact]
    public void Every_shortage_that_names_goods_of_the_mall_leads_to_them()
    {
        game.SaveLevel(8);
        game.Relogin();
        // Picks the rows that lead to the mall and name certain goods. The check that some exist
        // is needed, because Assert.All passes on an empty list.
        var rows = HotfixGameEntry.DataTable.All<GMRequireItemInfo>().Where(row => row is { FormId: (int)UIFormId.MallForm, Data: > 0 });

        Assert.NotEmpty(rows);
        Assert.All(rows, row =>
        {
            RequireItemForm.GoToSource(row);
            game.Wait(0.3);
            var page = MallDao.Instance.GetGiftPrizesDataByType(row.SystemId)!.mValue;
            // The place in the page's data is also the index of the node in the list, so the guide
            // mark is looked for there.
            var place = page.FindIndex(goods => goods.mId == row.Data);
            Assert.True(game.Form(UIFormId.MallForm).Shows($"{Packs}/{place}/Content/Guide"), $"Article {row.Id}");
        });
    }

    [Fact]
    public void A_free_box_opens_only_after_its_time_which_each_advert_shortens_by_an_hour()
    {
        var (mall, stones) = (OpenMall(40205), Stones);
        var box = mall[$"{Boxes}/FreeBoxNode/MallFreeBoxItem1"];
        // Asks for a speed-up without having watched an advert. The box must still be refused and
        // show almost four hours.
        game.Ask(Command_MallSpeedUpFreeBox);
        Assert.Equal(ErrorCode.TooEarly, game.Ask(Command_MallOpenFreeBox, new MallSendData(mType: 1)).Error);
        Assert.StartsWith("03:5", box.Text("TimeNode/Time"));

        // Four adverts take off the full four hours and leave one of the day's five, which is the
        // 1/5 on the button. Opening the box then starts a new countdown from four hours.
        for (var view = 0; view < 4; view++)
        {
            mall.Tap($"{Boxes}/TitleNode1/BtnYellow2");
            game.Wait(1);
        }
        Assert.Equal(("已达成", "广告加速1/5"), (box.Text("TimeNode/Time"), mall.Text($"{Boxes}/TitleNode1/BtnYellow2/Text")));

        box.Tap();
        game.DismissRewards();
        Assert.Equal((stones + 30, 0), (Stones, RedDotDao.Instance.RedDotCount(40215)));
        game.Wait(1);
        Assert.StartsWith("03:59", box.Text("TimeNode/Time"));
    }

    [Fact]
    public void Boxes_at_zero_ask_for_their_page_once_a_second()
    {
        OpenMall(40205);
        // With the server stopped no answer can replace the zeros set next, so the boxes stay due
        // throughout. Asking once a second gives one to three requests in 2.5 seconds, where
        // asking in each frame would give far more.
        game.Server.Stop();
        MallDao.Instance.GetGiftPrizesDataByType(40205)!.mFreeBoxData.ForEach(box => box.mOpenTimestamp = 0);
        var before = game.CountSent(Command_RequsetGiftPrizes);

        game.Wait(2.5);

        Assert.InRange(game.CountSent(Command_RequsetGiftPrizes) - before, 1, 3);
    }

    /// <summary>
    /// A goods id of 0 means that no pack is to be pointed at. The data is null until the page's
    /// first answer, hence the wait before the form is handed out.
    /// </summary>
    View OpenMall(int type, int goods = 0)
    {
        UiManager.Instance.ShowForm(UIFormId.MallForm, (EnumSystemId)type, goods);
        game.Until(() => MallDao.Instance.GetGiftPrizesDataByType(type) != null);
        game.Settle();
        return game.Form(UIFormId.MallForm);
    }
}
