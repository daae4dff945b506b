/*
 * Covers the packs that the server offers when something happens to the player. One test walks
 * through many days of triggers and notes which offer each step brings. The others start from
 * WithPacks, which hands out chosen packs directly, and check how the form shows and sells them
 * and what happens when their time is over.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class PushedPackTests
{
    /// <summary>For diamonds with three goods, for money with four, and for diamonds with one.</summary>
    const int Level70 = 50101, Level190 = 50102, FewStones = 50401;

    const int MissingPiece = 50501, NewYear = 50701;
    const string Page = "Background/ContentNode/PushGiftbagContentItem/ContentNode", Tabs = "Scroll View/Viewport/Content";

    static IEnumerable<int> Held => PushGiftbagDao.Instance.PushGiftbagData.mGiftbagInfos.Select(pack => pack.mId);

    // The clock starts on the 7th of January, the last day of the new year's pack.
    [Fact]
    public void Packs_come_one_a_day_by_their_triggers_and_marks_left_behind_bring_none()
    {
        using var game = Game.Connected();
        (int Days, Action Deed, int Pack)[] steps =
        [
            (0, () => game.SaveLevel(61), 0),
            (0, () => game.SaveLevel(195), NewYear),
            (0, SpendStones, 0),
            (1, () => { }, Level190),
            (0, () => { }, 0),
            (1, () => { }, MissingPiece),
            (1, () => Lose(2), 0),
            (0, () => game.SaveLevel(196), 0),
            (0, () => Lose(2), 0),
            (0, () => Lose(1), 50201),
            (1, SpendStones, FewStones),
            (2, SpendStones, 0),
            (0, () => game.OnServer(player => TaskEvents.Report(player, TaskEvent.Relives, 5)), 50302),
            (7, () => { }, 50601),
        ];

        // The steps share one player and one clock, so each depends on those before it. Level 195
        // passes the marks 70 and 190, yet that day brings the new year's pack, the next day
        // brings Level190, and Level70 never comes. Two defeats, a won level and two more defeats
        // bring nothing; the third defeat after the win does.
        foreach (var (place, (days, deed, pack)) in steps.Index())
        {
            // Drops the pushes of earlier steps, so that an offer is counted for the step that
            // caused it.
            game.Received.Clear();
            game.Skip(TimeSpan.FromDays(days));
            deed();
            game.Ask(Command_HeartBeat);
            var offered = game.Received.Where(reply => reply.Command == Command_PushGiftbagAdd)
                .Select(reply => reply.Read<GiftbagInfo>().mId);
            // No offer gives 0, and two offers in one step make SingleOrDefault throw. The place
            // is compared along with the pack so that a failure tells which step it was.
            Assert.Equal((place, pack), (place, offered.SingleOrDefault()));
        }

        void Lose(int times)
        {
            for (; times > 0; times--) game.Ask(Command_BattleFail, new UserSendData { mLevel = 196 });
        }

        void SpendStones() => game.OnServer(player =>
        {
            // One stone is given first, so there is something to spend even when the player has
            // none; then the whole stock is taken.
            Inventory.Give(player, Stone, 1);
            Inventory.Take(player, Stone, Inventory.Count(player, Stone));
        });
    }

    [Fact]
    public void A_pack_that_has_popped_up_sells_nothing_to_a_finger_that_taps_on_until_it_pauses()
    {
        using var game = WithPacks(FewStones);
        UiManager.Instance.ShowUnasked(() => UiManager.Instance.ShowForm(UIFormId.PushGiftbagForm, FewStones));
        var (button, diamonds) = (game.Form(UIFormId.PushGiftbagForm)[$"{Page}/Btn_Buy1"].Node, Diamonds);
        // Ten presses 0.2 seconds apart must buy nothing, however long they go on.
        for (var taps = 0; taps < 10; taps++) Press();
        Assert.Equal(diamonds, Diamonds);

        // Together with the wait inside Press this makes a pause of half a second, after which a
        // press counts as meant.
        game.Wait(0.3);
        Press();
        Assert.True(Diamonds < diamonds);

        void Press()
        {
            // Raw input is pushed at the button's centre, so the press takes the way of a real
            // finger through whatever guards the form.
            Input.Push(InputEvent.Down(button.ScreenRect.Center));
            Input.Push(InputEvent.Up(button.ScreenRect.Center));
            game.Wait(0.2);
        }
    }

    [Fact]
    public void A_pack_shows_only_its_own_goods_and_is_gone_when_bought_and_the_form_with_the_last()
    {
        using var game = WithPacks(Level190, FewStones);
        var form = game.Open(UIFormId.PushGiftbagForm, Level190);
        Assert.Equal(4, GoodsShown());

        form.Tap($"{Tabs}/1");
        // The second tab holds the pack with one article, so the cells of the four shown before
        // must be hidden again.
        Assert.Equal((1, "(原价:240钻石)"), (GoodsShown(), form.Text($"{Page}/Btn_Buy1/BrforeDiscount")));

        var diamonds = Diamonds;
        form.Tap($"{Page}/Btn_Buy1");
        game.DismissRewards();
        // The form falls back to the pack that is left, with its four goods, and a single pack
        // needs no tab.
        Assert.Equal((diamonds - 150, 4, false), (Diamonds, GoodsShown(), form.Shows($"{Tabs}/0")));

        form.Tap($"{Page}/Btn_Buy1");
        game.Until(() => !game.IsOpen(UIFormId.PushGiftbagForm));

        // Counts active cells across all rows, since a row can also hold hidden ones.
        int GoodsShown() =>
            form[$"{Page}/Content/UIGoodsNode"].Node.Children.SelectMany(row => row.Children).Count(cell => cell.ActiveInTree);
    }

    [Fact]
    public void Packs_that_run_out_together_all_go_and_are_no_longer_sold()
    {
        using var game = WithPacks(Level70, Level190);

        game.PassDays(2);
        game.Wait(5);

        // Both packs end at the same time, which catches a removal that skips an entry. The server
        // must refuse the sale as well.
        Assert.Equal((0, 40202), (Held.Count(), game.PayFor(Level190)));
    }

    [Fact]
    public void A_pack_that_is_ordered_in_time_may_be_paid_for_after_its_end()
    {
        using var game = WithPacks(Level190);
        // The order is made while the pack still runs; the payment below names this order and not
        // the pack, and is accepted two days later.
        var order = (MallRspOrderId)game.Server.For(game.Role, player => player.Ask(Command_BuyCharge, new MallSendData(Level190)))!;

        game.PassDays(2);

        Assert.Equal(0, game.Ask(Command_MallToPayStatus, new NetKeyValue<string, int>(order.mOrderId!, MallDao.PaySucceeded)).Error);
    }

    /// <summary>
    /// Offers the packs on the server without their triggers or the limit of one a day, so a test
    /// can hold several at once.
    /// </summary>
    static Game WithPacks(params int[] ids)
    {
        var game = Game.LoggedIn();
        game.OnServer(player => Array.ForEach(ids, id => PushedPacks.Offer(player, player.Tables.Row<GMPurchasePushGiftbagInfo>(id))));
        return game;
    }
}
