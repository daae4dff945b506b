/*
 * Pays through PayFor and checks the rewards that the sum, the day or the number of days unlocks.
 * The tests with a prepared player tap through the real forms and compare stones, red dots and
 * buttons, while the ladder test reads the server's numbers directly. DismissRewards comes before
 * the next tap or count, since a payment or a claim brings up a popup.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Shopping;
using static Tavoro.Hotfix.Constant.SocketKey;

/// <summary>What payments earn: the first recharge, the daily one, and the ladders of the activity hub.</summary>
public sealed class RechargeRewardTests
{
    [Fact]
    public void The_first_payment_brings_its_gift_and_opens_the_steps_that_are_reached()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        var home = game.Form(UIFormId.HomeForm).Tap("TopNode/LeftNode/FirstButton");
        var (form, stones) = (game.Form(UIFormId.FirstRechargeForm), Stones);
        // Nothing can be claimed before a payment; the same error returns once the open steps are
        // taken.
        Assert.Equal(ErrorCode.NotClaimable, game.Ask(Command_FirstRechargeGetReward).Error);

        game.PayFor(SixYuan);
        game.PayFor(SixYuan);
        game.DismissRewards();
        // The 400 stones have come without a claim. The 2 dots are steps that can now be claimed.
        Assert.Equal((stones + 400, 2, false), (Stones, RedDotDao.Instance.RedDotCount(40301), form.Shows("ContentNode/Button_Go")));

        // One tap takes both open steps: 200 more stones, and the dots go to 0.
        form.Tap("ContentNode/Button_Get");
        game.DismissRewards();
        Assert.Equal((stones + 600, 0), (Stones, RedDotDao.Instance.RedDotCount(40301)));
        Assert.Equal(ErrorCode.NotClaimable, game.Ask(Command_FirstRechargeGetReward).Error);

        // The steps that are left depend on the stage. When the last is claimed, the form closes
        // and its button leaves the home screen.
        game.SaveLevel(1000);
        form.Tap("ContentNode/Button_Get");
        game.Until(() => !game.IsOpen(UIFormId.FirstRechargeForm) && !home.Shows("TopNode/LeftNode/FirstButton"));
    }

    [Fact]
    public void A_daily_tier_is_claimed_once_and_begins_anew_at_midnight()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        Assert.Equal(1, RedDotDao.Instance.RedDotCount(32000));
        var tiers = game.Open(UIFormId.EveryDayRechagerForm)["ContentNode/ContentNode/Scroll View/Viewport/Content"];

        game.PayFor(ThirtyYuan);
        game.DismissRewards();
        var stones = Stones;
        tiers.Tap("0/ButtonNode/Button_Get");
        game.DismissRewards();

        // Progress is shown no higher than the tier's own goal: 30 yuan read as 6/6 on the first
        // and 30/68 on the third.
        Assert.Equal((stones + 100, "(6/6)", "(30/68)"), (Stones, tiers.Text("0/Text_Slider"), tiers.Text("2/Text_Slider")));
        Assert.Equal((true, 1), (tiers.Shows("0/ButtonNode/Image_Finish"), RedDotDao.Instance.RedDotCount(32000)));
        Assert.Equal([ErrorCode.AlreadyClaimed, ErrorCode.NotClaimable], new[] { 32001, 32003 }.Select(Claim));

        // The prepared evening is less than four hours from midnight. Tier 32002, left unclaimed,
        // can no longer be claimed on the new day.
        game.Skip(TimeSpan.FromHours(4));
        Assert.Equal(("(0/6)", 0, ErrorCode.NotClaimable),
            (tiers.Text("0/Text_Slider"), RedDotDao.Instance.RedDotCount(32000), Claim(32002)));

        int Claim(int tier) => game.Ask(Command_EveryDayRechargeGet, new NetIntValue(tier)).Error;
    }

    /// <summary>
    /// The payments are 30 and 6 yuan on one day and 6 two days later. Most pages add them up to
    /// 42, page 2 counts only today's 6, and page 3 counts the 2 days with a payment, not the 3
    /// payments.
    /// </summary>
    [Theory]
    [InlineData(1, 4, 42)]
    [InlineData(2, 5, 6)]
    [InlineData(3, 6, 2)]
    [InlineData(4, 7, 42)]
    [InlineData(5, 8, 42)]
    [InlineData(100200, 100200, 42)]
    public void Each_ladder_counts_its_own_way(int page, int activity, int progress)
    {
        using var game = Game.Connected();
        game.PayFor(ThirtyYuan);
        game.PayFor(SixYuan);
        game.PassDays(2);
        game.PayFor(SixYuan);

        var ladder = game.Ask(Command_RechargeData, new NetIntValue(page)).Read<RechargeData>();

        Assert.Equal((activity, progress), (ladder.mType, ladder.mRechargeItemDataList[0].mAccomplishNumber));
    }

    [Fact]
    public void A_page_of_the_hub_pays_its_tier_and_asks_for_its_own_ladder_when_that_ends()
    {
        using var game = Game.As(PreparedPlayer.Evening);
        game.PayFor(SixYuan);
        game.DismissRewards();
        var hub = game.Open(UIFormId.ActivityForm);
        // The bar has a place only for tabs with a page, so the others are filtered out before the
        // places are numbered.
        var place = ActivityDao.Instance.ClickActivityEnter(1).Where(tab => ActivityPages.Has(tab.Id)).Index()
            .Single(tab => tab.Item.Id == 7).Index;
        hub.Tap($"CommonBg/Bg/BottomNav/Root/Viewport/Content/{place}");
        var page = new View(game, hub["ContentNode"].Node.Children.Single(child => child.Active));
        var (tier, stones) = (page["ContentNode/Content/Scroll View/Viewport/Content/0"], Stones);

        tier.Tap("Content/GetBtn");
        game.DismissRewards();
        Assert.Equal((stones + 300, 0), (Stones, RedDotDao.Instance.RedDotCount(31305)));

        // Drops the requests made while opening the page, which could otherwise satisfy the check
        // below.
        game.Sent.Clear();
        game.Device.Sleep(TimeSpan.FromDays(14));
        game.Wait(1);
        // Activity 7 is asked for by its page number, which is 4.
        Assert.Contains(game.Sent, sent => sent is { Command: Command_RechargeData, RequestData: NetIntValue { Value: 4 } });
        Assert.Equal(ClaimState.Waiting, RechargeDao.Instance.TiersOf(7).First().Data.State);
    }
}
