/*
 * Tests the game centre against a running server: tickets, scores, the weekly board, the exchange
 * of points, and the menu while a start is unanswered. Some steps tap through the forms, while
 * others send the command directly by Start, Finish, Buy and Exchange, to reach refusals or to
 * spare a played round. Each test has its own game, which begins on a Monday evening; Pass moves
 * the clock, so the hours and days in the tests count from there.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;
using Tavoro.Server;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class GameCentreTests : IDisposable
{
    const int Boxing = GameCenterDao.Boxing, Ticket = (int)ArticleType.BoxingTicket;
    const string Menu = "Content/MenuNode";

    /// <summary>A Monday evening, with boxing open, merge-fruit not yet, a best score of 240, and 16 points.</summary>
    readonly Game game = Game.As(PreparedPlayer.Evening);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Tickets_are_spent_bought_up_to_a_limit_and_grow_back_every_three_hours()
    {
        var menu = game.Open(UIFormId.BoxingGameForm)[Menu];
        Assert.Equal(("5/5", false), (menu.Text("TicketNode/TicketText"), menu.Shows("TicketNode/AddIcon")));
        Assert.Equal(ErrorCode.Outdated, Buy());
        game.Close(UIFormId.BoxingGameForm);
        // Five tickets pay for five starts, and the sixth is refused.
        Assert.Equal([0, 0, 0, 0, 0, 70001], Enumerable.Range(0, 6).Select(_ => Start(Boxing)));

        var diamonds = Held(ArticleType.Diamond);
        game.Open(UIFormId.BoxingGameForm)[Menu].Tap("TicketNode");
        game.Form(UIFormId.MiniGameTicketForm).Tap("Content/Buy");
        Assert.Equal(("1/5", diamonds - 20), (menu.Text("TicketNode/TicketText"), Held(ArticleType.Diamond)));
        game.Close(UIFormId.BoxingGameForm);
        // The start spends the ticket bought through the form. That purchase counts towards the
        // limit too, so four more succeed and the fifth is refused.
        Assert.Equal([0, 0, 0, 0, 0, 70004], [Start(Boxing), Buy(), Buy(), Buy(), Buy(), Buy()]);

        for (var i = 0; i < 4; i++) Start(Boxing);
        Pass(TimeSpan.FromHours(8.9));
        // With no ticket left, 8.9 hours hold two full spans of three hours, so two have grown
        // back.
        Assert.Equal(2, Held(ArticleType.BoxingTicket));
        Assert.Equal(0, Buy());
        Pass(TimeSpan.FromHours(0.1));
        // Two grown and one bought make three; the ninth hour adds the fourth. A purchase
        // therefore does not restart the wait for the next ticket.
        Assert.Equal(4, Held(ArticleType.BoxingTicket));
        Pass(TimeSpan.FromDays(2));
        // Two days would bring sixteen more, but growth stops at five.
        Assert.Equal(5, Held(ArticleType.BoxingTicket));
    }

    [Fact]
    public void Each_ticket_buys_one_score_that_could_have_been_played_in_its_time()
    {
        Assert.Equal(ErrorCode.FeatureLocked, Start(GameCenterDao.MergeFruit));
        Assert.Equal(70003, Finish(10).Error);
        Start(Boxing);
        // Neither an impossible score nor one that comes too soon uses up the round: the same 1000
        // is accepted after twenty seconds.
        Assert.Equal([70003, 70003], [Finish(-1).Error, Finish(1000).Error]);
        game.Wait(20);
        Assert.Equal(26, Finish(1000).Read<NetIntValue>().Value);
        Assert.Equal(70003, Finish(10).Error);
        Assert.Equal(16 + 26, Held(ArticleType.MiniGamePoint));
    }

    [Fact]
    public void The_board_keeps_the_best_score_of_the_week_and_mails_its_tier()
    {
        var row = game.Open(UIFormId.GameCenterForm)["Content/MenuForm/Scroll View/Viewport/Content/0/GameNode"];
        Assert.Equal("240", row.Text("ScoreNode/Score"));
        // The lower score comes second, to show that it does not replace the better one.
        foreach (var score in (int[])[1200, 300])
        {
            Start(Boxing);
            game.Wait(20);
            Finish(score);
        }
        game.Settle();
        Assert.Equal(("1", "1200"), (row.Text("RankNode/Rank"), row.Text("ScoreNode/Score")));

        row.Tap("Mask/Bg");
        var tabs = game.Form(UIFormId.BoxingGameForm)[$"{Menu}/Content"].Tap("TagNode/TopNav/Root/Viewport/Content/1");
        Assert.Equal("我的段位：1%", tabs.Text("RewardForm/TitleNode/ClassNode/ClassText"));

        // A week later the tier's prize has been mailed and the board begins anew, so the player's
        // own entry is empty: no score, rank 0, class -1.
        Pass(TimeSpan.FromDays(7));
        var prize = Mail.GoodsOf(game.Server.For(game.Role, Mail.Box).mMailItemDatas.Single(mail => mail.mTitle == "拳王争霸：段位奖励"));
        Assert.Equal([20, 200, 3], prize.Select(goods => goods.nums));
        var ranking = game.Ask(Command_CheckMiniGameRanking, new NetIntValue(Boxing)).Read<NetKeyValue<int, GameFullRankingData>>();
        var own = ranking.mValue!.mPlayerRankData;
        Assert.Equal((0, 0, -1), (own.mScore, own.mRank, own.mClass));
    }

    [Fact]
    public void An_offer_takes_points_until_its_limit_and_returns_on_Monday()
    {
        var hub = game.Open(UIFormId.GameCenterForm).Tap("Content/BottomNav/Root/Viewport/Content/1");
        var offer = hub["Content/ExchangeForm/Scroll View/Viewport/Content/0/SmallContent1"];
        var button = offer.Node.Find<Button>("GetBtn");
        Assert.False(button.Interactable);
        Assert.Equal(ErrorCode.NotEnoughArticles, Exchange());

        game.OnServer(player => Inventory.Give(player, ArticleType.MiniGamePoint, 1000));
        var diamonds = Held(ArticleType.Diamond);
        offer.Tap("GetBtn");
        // The tap was the first of two permitted exchanges, so one request passes and the next is
        // refused. Each costs 160 points and gives 20 diamonds, which makes 320 and 40 below.
        Assert.Equal([0, 70005], [Exchange(), Exchange()]);
        game.Settle();
        Assert.Equal(("可兑换0次", false), (offer.Text("Progress"), button.Interactable));
        Assert.Equal((diamonds + 40, 1016 - 320), (Held(ArticleType.Diamond), Held(ArticleType.MiniGamePoint)));

        // Six days after Monday evening is Sunday evening, still within the week; three more hours
        // lead into Monday.
        Pass(TimeSpan.FromDays(6));
        Assert.Equal(70005, Exchange());
        Pass(TimeSpan.FromHours(3));
        Assert.Equal(0, Exchange());
    }

    [Fact]
    public void Neighbours_with_one_reward_share_a_line()
    {
        int[] rewards = [1, 1, 1, 3, 1];
        var offers = rewards.Select((count, id) => new ExchangeData { mId = id, mRewardList = [.. new RewardData[count]] });
        var lines = GameCenterExchangeForm.Lines([.. offers]);
        // A line takes two neighbours with one reward each. Offer 2 stands alone because 3 has
        // three rewards, and 4 because nothing follows it.
        Assert.Equal(["01", "2", "3", "4"], lines.Select(line => string.Concat(line.Select(offer => offer.mId))));
    }

    [Fact]
    public void A_start_without_an_answer_locks_the_menu_for_five_seconds()
    {
        var menu = game.Open(UIFormId.BoxingGameForm)[Menu];
        // Boxing is closed on the server after the menu has opened, so the menu still offers a
        // start that the server will not grant.
        game.Server.For(game.Role, player => Calendar.Override(player.World, player.Role.AreaId, Boxing, null, long.MaxValue));
        menu.Node.Find<Button>("EnterButton").Click();
        menu.Tap("ExitButton");
        Assert.Equal("请耐心等待", game.Tips[^1]);
        game.Wait(5);
        Assert.Equal("网络状态不佳", game.Tips[^1]);
        game.Until(() => menu.Text("TicketNode/TicketText") == "敬请期待");
        menu.Tap("ExitButton");
        Assert.False(game.IsOpen(UIFormId.BoxingGameForm));
    }

    [Fact]
    public void A_round_that_is_paid_for_begins_although_its_player_wants_to_leave_a_menu_that_has_long_waited()
    {
        var menu = game.Open(UIFormId.BoxingGameForm)[Menu];
        SlowLink.Lay(new(4000, 4000));

        game.Device.Tap(menu["EnterButton"].Node);
        // Six seconds outlast the five for which an unanswered start locks the menu, so Escape is
        // pressed when leaving is no longer held back by that lock.
        game.Wait(6);
        Assert.False(menu.Shows("EnterButton/WaitingRing"), "The whole form shows a ring by now.");
        game.Device.Press(Engine.Key.Escape);

        game.Until(() => Foreground.IsRoundRunning);
    }

    /// <summary>
    /// Gives the error code of the answer, where 0 means that the round was granted.
    /// </summary>
    int Start(int gameId) => game.Ask(Command_PlayMiniGame, new NetIntValue(gameId)).Error;

    ServerReply Finish(int score) => game.Ask(Command_PushMiniGameScore, new IntKeyIntValue(Boxing, score));

    int Buy() => game.Ask(Command_BuyTicket, new IntKeyIntValue(Boxing, Ticket)).Error;

    int Exchange() => game.Ask(Command_ExchangeMiniGameReward, new NetIntValue(1)).Error;

    /// <summary>Lets time jump, and plays on until a heartbeat has been heard.</summary>
    void Pass(TimeSpan span)
    {
        game.Device.Sleep(span);
        game.Wait(20);
    }
}
