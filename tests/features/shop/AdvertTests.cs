/*
 * Plays rewarded adverts through the client's AdDao and, in one test, through raw protocol
 * messages, and compares the stones held before and after. A view that counts goes from PlayAd
 * through the platform's advert to the server, which adds the stones and keeps the day's count.
 * Most tests start a logged-in Game; the protocol test talks to a TestServer through a
 * ProtocolClient, so it can send ends that no start preceded. Game time moves by Wait, Until or
 * Sleep, and results are read after that.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class AdvertTests
{
    /// <summary>Five views a day, each for 60 stones.</summary>
    const int Supplies = 1014, Stone = 10013;

    const int Uncounted = 1001;

    static AdDao Ads => AdDao.Instance;

    static double Stones => ArticleDao.Instance.GetArticleCount(Stone);

    /// <summary>
    /// The loop ends when PlayAd refuses the sixth view, which is also what raises the one tip. The
    /// bound of nine stops a run in which it never refuses. Five views at 60 stones make the 300.
    /// </summary>
    [Fact]
    public void A_place_pays_for_each_view_of_the_day_and_again_after_midnight()
    {
        using var game = Game.LoggedIn();
        var (before, ends) = (Stones, 0);
        new Subscriptions().On(Constant.Notification.EventId_Ad, Constant.Notification.AdEnd, () => ends++);

        while (Ads.PlayAd(Supplies) && ends < 9) game.Wait(0.8);

        Assert.Equal((5, before + 300, "广告看完了，下次吧~"), (ends, Stones, game.Tips.Single()));
        // The answer says 5 when the day's views are used up, so its value counts views taken, not
        // views left.
        Assert.Equal(5, game.Ask(Command_AdStart, new NetIntValue(Supplies)).Read<IntKeyIntValue>().Value);

        game.Device.Sleep(TimeSpan.FromDays(1));
        // The heartbeat is the first exchange after the day has passed, and the count is read
        // after its answer.
        game.Ask(Command_HeartBeat);
        Assert.Equal(5, Ads.GetLeftCount(Supplies));
    }

    /// <summary>
    /// Seven ends are sent in each case. Three starts still pay for one end, so starts do not add
    /// up, and with the card the daily limit stops the payment at five, which is 5 * 60 = 300
    /// stones.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(3, false, 1)]
    [InlineData(0, true, 5)]
    public async Task An_end_pays_only_after_a_start_or_with_the_card(int starts, bool hasCard, int paid)
    {
        using var server = new TestServer(null, hasCard ? [typeof(CardForAll)] : []);
        using var client = await ProtocolClient.Entered(server.Address);
        var before = Held();

        for (var start = 0; start < starts; start++) await client.Ask(Command_AdStart, new NetIntValue(Supplies));
        for (var end = 0; end < 7; end++) await client.Ask(Command_AdEnd, new IntKeyIntValue(Supplies, 0));

        Assert.Equal(before + paid * 60, Held());

        long Held() => server.For(client.RoleId, player => Inventory.Count(player, Stone));
    }

    [Fact]
    public void An_advert_that_ends_while_the_link_is_down_pays_once_it_is_back()
    {
        using var game = Game.LoggedIn();
        var before = Stones;

        Ads.PlayAd(Supplies);
        game.Until(() => GameEntry.Platform.IsShowingAd);
        game.Server.CutLink(game.Role);
        game.Until(() => Stones > before);
        // The extra second gives a second payment time to arrive, which the exact sum of 60 would
        // then expose.
        game.Wait(1);

        Assert.Equal((before + 60, 4), (Stones, Ads.GetLeftCount(Supplies)));
    }

    [Fact]
    public void An_advert_that_is_broken_off_pays_nothing_and_frees_the_next()
    {
        using var game = Game.LoggedIn();

        Ads.PlayAd(Supplies);
        game.Until(() => GameEntry.Platform.IsShowingAd);
        GameEntry.Platform.OnVideoAdReward($"4#{(int)CallBackStatus.CALL_SKIPPED}#{Supplies}");
        game.Wait(1);

        Assert.Equal((5, "广告加载中"), (Ads.GetLeftCount(Supplies), game.Tips.Single()));
        Assert.True(Ads.PlayAd(Supplies));
    }

    /// <summary>
    /// The second ShowAd comes at 2.9 seconds and is turned away with the tip. PlayAd is called
    /// without tips, so Single still finds one. After 0.6 more, 3.5 seconds have passed and the
    /// next advert starts.
    /// </summary>
    [Fact]
    public void An_uncounted_advert_calls_back_and_keeps_others_away_for_three_seconds()
    {
        using var game = Game.LoggedIn();
        var watched = 0;

        Ads.ShowAd(Uncounted, () => watched++);
        game.Wait(2.9);
        Ads.ShowAd(Uncounted, () => watched++);
        Assert.False(Ads.PlayAd(Supplies, isShowTips: false));
        game.Wait(0.6);

        Assert.Equal((1, "广告加载中"), (watched, game.Tips.Single()));
        Assert.True(Ads.PlayAd(Supplies));
    }

    /// <summary>
    /// Handed to TestServer by its type in the cases with the card; it answers yes to each question
    /// whether the player holds the advert card.
    /// </summary>
    static class CardForAll
    {
        [On]
        static void Vouch(Player _, AdvertCardAsked asked) => asked.IsHeld = true;
    }
}
