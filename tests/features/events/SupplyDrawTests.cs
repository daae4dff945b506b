/*
 * Checks the supply draw: what a draw costs, when its prizes appear, how the first draw of a phase
 * is priced, what happens to gold whose answer was lost, and how often featured goods come. Most
 * tests set the player's tickets and diamonds to known counts, draw through the form or by a
 * direct request, and compare holdings with the prizes in the reply. The last one draws on the
 * server alone, to get enough draws for a statistic.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class SupplyDrawTests : EventTest
{
    const int Ticket = 10083;
    const string Buttons = "ContentNode/Content/ButtonNode";

    /// <summary>
    /// Tickets are used only if they cover the whole draw. With 9 tickets and 950 diamonds a draw
    /// of ten takes all 950 diamonds and leaves the 9 tickets alone.
    /// </summary>
    [Theory]
    [InlineData("One", 1, 0, "1", 1, 0)]
    [InlineData("One", 0, 50, "50", 0, 50)]
    [InlineData("Ten", 10, 950, "10", 10, 0)]
    [InlineData("Ten", 9, 950, "950", 0, 950)]
    public void A_draw_takes_what_its_button_shows(
        string button, int tickets, int diamonds, string shown, int ticketsTaken, int diamondsTaken)
    {
        Game.Hold(Ticket, tickets);
        Game.Hold(Diamond, diamonds);
        var form = Game.Open(UIFormId.PropsDeliveryForm);
        Assert.Equal((shown, true), (form.Text($"{Buttons}/Button_{button}/Num"), form.Shows($"{Buttons}/FirstTip")));

        form.Tap($"{Buttons}/Button_{button}");
        Collect();

        var prizes = Game.Received.Single(reply => reply.Command == Command_PropsDeliveryLotttery).Read<PropsDeliveryRewardData>().mReward;
        Assert.Equal((button == "One" ? 1 : 10, false), (prizes.Count, form.Shows($"{Buttons}/FirstTip")));
        // Prizes may themselves be tickets or diamonds, so what was won is added back before
        // comparing.
        Assert.Equal((tickets - ticketsTaken + Won(Ticket), diamonds - diamondsTaken + Won(Diamond)), (Held(Ticket), Held(Diamond)));

        int Won(int goods) => prizes.Where(prize => prize.mGoodsId == goods).Sum(prize => prize.mCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Prizes_wait_for_the_chest_to_burst_open_unless_the_player_leaves(bool isLeft)
    {
        Game.Hold(Ticket, 1);
        var form = Game.Open(UIFormId.PropsDeliveryForm);
        form[$"{Buttons}/Button_One"].Node.Get<Button>()!.Click();
        // Stops as soon as the prizes have reached the client, while the chest is still closed, so
        // that the form can be left in between.
        Game.Until(() => PropsDeliveryDao.Instance.Prizes != null);
        if (isLeft) Game.Close(UIFormId.PropsDeliveryForm);

        // A player who leaves sees the prizes within 0.3 seconds; one who stays sees them only in
        // the 0.3 seconds after that.
        Assert.Equal(isLeft, Game.Within(0.3, () => Game.IsOpen(UIFormId.MallArticleForm)));
        Assert.Equal(!isLeft, form.Shows("ContentNode/Image_ThemeIcon/Open"));
        Assert.True(Game.Within(0.3, () => Game.IsOpen(UIFormId.MallArticleForm)));
        Collect();
        Game.Wait(1);
        Assert.False(Game.IsOpen(UIFormId.MallArticleForm));
    }

    [Fact]
    public void Only_the_first_draw_of_each_phase_costs_half()
    {
        Game.Hold(Diamond, 50);
        var form = Game.Open(UIFormId.PropsDeliveryForm).Tap($"{Buttons}/Button_One");
        Collect();
        // The first draw may have won tickets or diamonds, so both are set again. 99 is one short
        // of the full price of 100, twice the halved 50.
        Game.Hold(Ticket, 0);
        Game.Hold(Diamond, 99);
        Assert.False(form[$"{Buttons}/Button_One"].Node.Get<Button>()!.Interactable);
        Assert.Equal((ErrorCode.NotEnoughDiamonds, ErrorCode.BadCount), (Draw(1), Draw(2)));

        Game.PassDays(14);
        Game.Wait(2);
        Assert.Equal(("50", 2), (form.Text($"{Buttons}/Button_One/Num"), PropsDeliveryDao.Instance.PropsDeliveryData!.mActivityTime));

        int Draw(int count) => Game.Ask(Command_PropsDeliveryLotttery, new NetIntValue(count)).Error;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Drawn_gold_is_repaid_in_the_next_session_only_if_it_never_arrived(bool arrives)
    {
        // Thirty draws of ten make it all but certain that gold is among the prizes; without gold
        // there would be nothing to repay.
        const int Draws = 30;
        Game.Hold(Ticket, 10 * Draws);
        for (var draw = 0; draw < Draws; draw++)
            HotfixCommandHandler.Instance.AddCommand(Command_PropsDeliveryLotttery, new NetIntValue(10), againSend: true);
        if (arrives) Game.Settle();
        else Game.LoseAnswers();
        Game.Relogin();
        // Read after the new login, so that a later rise can only be a repayment.
        var gold = UserDao.Instance.Money;

        Game.Skip(TimeSpan.Zero);

        Assert.Equal(!arrives, UserDao.Instance.Money > gold);
    }

    [Fact]
    public void The_goods_of_the_phase_come_ten_times_as_often()
    {
        const int Draws = 2000;
        var pool = TableSet.Shared.All<GMPropsDeliveryRewardInfo>();
        var featured = pool.Where(row => row.Type == 1).Sum(row => row.Weight);
        var others = pool.Where(row => row.Type != 1).Sum(row => row.Weight);

        var hits = Game.Server.For(Game.Role, player =>
        {
            Inventory.Give(player, Ticket, Draws);
            return Enumerable.Range(0, Draws / 10)
                .Select(_ => (PropsDeliveryRewardData)player.Ask(Command_PropsDeliveryLotttery, new NetIntValue(10))!)
                .Sum(reply => reply.mReward.Count(prize => prize.mRare));
        });

        // Featured rows count with ten times their weight: weights of 1 and 10 would give 10 / (10
        // + 10) = 0.5. For 2000 independent draws the standard deviation is at most about 0.011,
        // so 0.03 leaves room for chance.
        Assert.Equal(10.0 * featured / (10 * featured + others), (double)hits / Draws, tolerance: 0.03);
    }
}
