/*
 * Checks the reward pass through the activity form and, beside it, through direct requests to the
 * server. Points come from daily tasks reported on the server, Buy unlocks the advanced rewards,
 * and passing days leads into the last days of a season and on to the next. The tests compare
 * goods held, error codes and the texts on the page, so a client that shows one thing while the
 * server does another fails.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class RewardPassTests : EventTest
{
    const int Piece = 10200;
    const string Tiers = $"ContentNode/Content/{Rows}", Offers = "ContentNode/Title/Title", Points = "ContentNode/Title/Exp/Exp";

    /// <summary>
    /// Looked up anew at each use, so the activity form has to be open first.
    /// </summary>
    View Page => PageIn(Game.Form(UIFormId.ActivityForm)["ContentNode"]);

    [Fact]
    public void A_tier_pays_its_free_reward_at_once_and_the_rest_after_the_purchase()
    {
        ClaimDailyTasks(20);
        Game.Open(UIFormId.ActivityForm);
        // Read after the tasks and before the first claim, so that later differences come from the
        // pass alone.
        var (diamonds, pieces) = (Held(Diamond), Held(Piece));
        Assert.Equal(("100", ErrorCode.NotClaimable), (Page.Text(Points), Claim(2)));

        Page.Tap($"{Tiers}/0/Content/GetBtn");
        Collect();
        // Without the purchase a second tap brings only a tip, and the direct claim is refused
        // too: the balance stays at the 15 free diamonds and no pieces.
        Page.Tap($"{Tiers}/0/Content/GetBtn");
        Assert.Equal(("继续领取", "请先解锁高级奖励"), (Page.Text($"{Tiers}/0/Content/GetBtn"), Game.Tips[^1]));
        Assert.NotEqual(0, Claim(1));
        Assert.Equal((diamonds + 15, pieces), (Held(Diamond), Held(Piece)));

        Buy();
        Page.Tap($"{Tiers}/0/Content/GetBtn");
        Collect();
        Assert.Equal((diamonds + 15 + 180 + 10, pieces + 5, ErrorCode.AlreadyClaimed), (Held(Diamond), Held(Piece), Claim(1)));
        Assert.True(Page.Shows($"{Tiers}/0/Content/GetFinish"));
    }

    [Fact]
    public void In_its_last_three_days_a_season_can_be_filled_up_and_the_next_begins_empty_and_locked()
    {
        Game.Open(UIFormId.ActivityForm);
        Buy();
        // After 24 days filling up is too early, after 25 it is offered, and after 28 the next
        // season runs.
        Game.PassDays(24);
        Game.Hold(Diamond, 5000);
        Assert.Equal((false, ErrorCode.TooEarly), (Page.Shows($"{Offers}/AddedProgressBtn"), Game.Ask(Command_RewardAddedProgress).Error));

        Game.PassDays(1);
        // Taken before the fill, which also pays every tier: the diamonds among the ladder's
        // rewards come back on top of 5000 - 2340, and tier 30 counts as claimed afterwards.
        var ladder = RewardDao.Instance.RewardFormData!.mRewardItemDataList;
        var diamondsInIt = ladder.SelectMany(tier => tier.mRewardItemInfoList.Append(tier.mRewardItemInfo!))
            .Where(goods => goods.gid == Diamond);
        Page.Tap($"{Offers}/AddedProgressBtn");
        Assert.Equal("是否消耗2340钻石，立即补满进度", Game.Form(UIFormId.TipsForm).Text("Main/Content/Text"));
        Game.Agree();
        Collect();
        Assert.Equal((5000 - 2340 + diamondsInIt.Sum(goods => goods.nums), "2400"), (Held(Diamond), Page.Text(Points)));
        Assert.Equal((ErrorCode.AlreadyClaimed, ErrorCode.HighestLevel), (Claim(30), Game.Ask(Command_RewardAddedProgress).Error));

        Game.PassDays(3);
        Assert.Equal(("20", true, ErrorCode.NotClaimable), (Page.Text(Points), Page.Shows($"{Offers}/UnLockBtn"), Claim(1)));
    }

    [Fact]
    public void An_ended_season_is_asked_for_once_in_ten_seconds_and_shows_nothing_of_the_one_before()
    {
        Game.Open(UIFormId.ActivityForm);
        // A season that ended long ago, with two tiers and no rewards in them; any third row or
        // award still visible must be left from the season before.
        var ended = new RewardFormData { mEndTime = 1, mRewardItemDataList = [new() { mId = 1 }, new() { mId = 2 }] };
        var asked = Game.CountSent(Command_RewardData);

        // Every answer is replaced before the page sees it.
        new Subscriptions().On(ServerReply.EventId, Command_RewardData, () => RewardDao.Instance.InitData(ended));
        Game.Receive(Command_RewardData, ended);
        // Fifteen seconds hold two requests ten seconds apart; a third would come only after
        // twenty.
        Game.Wait(15);

        Assert.Equal((asked + 2, "刷新时间：00天00小时00分00秒"), (Game.CountSent(Command_RewardData), Page.Text("ContentNode/Title/TimeBg/Time")));
        string[] gone = ["2", "0/Content/PrimaryAward", "0/Content/AdvancedAward2", "0/Content/AdvancedAward2Lock"];
        Assert.DoesNotContain(gone, path => Page.Shows($"{Tiers}/{path}"));
    }

    /// <summary>
    /// Goes past the page's buttons to the server and returns its error code, 0 for success.
    /// </summary>
    int Claim(int tier) => Game.Ask(Command_RewardGetAward, new NetIntValue(tier)).Error;

    void ClaimDailyTasks(int count) => Game.Server.For(Game.Role, player => TaskEvents.Report(player, TaskEvent.DailyTasksClaimed, count));

    void Buy()
    {
        Page.Tap($"{Offers}/UnLockBtn");
        Game.Agree();
        Collect();
    }
}
