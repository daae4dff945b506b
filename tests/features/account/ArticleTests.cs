/*
 * Checks the article store on the client: counts pushed by the server, and the test for whether
 * enough is held. PlayerBench plays the server's replies and collects the events and tips that
 * follow, while ArticleDao.Instance holds the counts.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

public sealed class ArticleTests : IDisposable
{
    readonly PlayerBench bench = new();
    readonly ArticleDao articles = ArticleDao.Instance;

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// The texts after the id are the events expected before the general one, which each id raises
    /// last.
    /// </summary>
    [Theory]
    [InlineData(10002, "1002")]
    [InlineData(10006, "1003  1.5e20", "19001 100007 1")]
    [InlineData(10031, "18801 RefreshExchangeCurrency 10031")]
    [InlineData(10037, "40002 RefreshExchangeCurrency")]
    [InlineData(10036, "40002 RefreshTicket")]
    [InlineData(10004)]
    [InlineData(777)]
    public void A_pushed_count_replaces_the_former_one_and_tells_those_who_show_it(int id, params string[] events)
    {
        var push = $$"""{"mValue":[{"mID":{{id}},"mNum":5,"mNumString":"1.5e20"}]}""";
        // The first push gives a former amount to replace. It comes before Hear, so its events are
        // not in the list.
        bench.Reply(Command_ArticleEditor, push.Replace("1.5e20", "1e20"));
        var heard = bench.Hear(
            EventId_RefreshDiamond, EventId_RefreshGodEquip, EventId_FestivalExchange,
            EventId_GameCenter, EventId_TaskEvent, EventId_Article);

        bench.Reply(Command_ArticleEditor, push);

        Assert.Equal(5, articles.GetArticleCount(id));
        Assert.Equal([.. events, $"4000 ArticleEditor {id}"], heard);
    }

    /// <summary>
    /// Three are held. A known article is named in the tip, an unknown one gets a general text, and
    /// id 0 or a negative need fails without a tip.
    /// </summary>
    [Theory]
    [InlineData(10050, 3, true, "")]
    [InlineData(10002, 0, true, "")]
    [InlineData(10050, 4, false, "脆甜胡萝卜不足")]
    [InlineData(777, 1, false, "材料不足")]
    [InlineData(0, 5, false, "")]
    [InlineData(10050, -1, false, "")]
    public void A_check_names_what_is_short(int id, int needed, bool isEnough, string tip)
    {
        articles.InitData(new() { mGoodsItemDatas = [new() { mID = 10050, mNum = 3 }] });

        Assert.Equal(isEnough, articles.ItemIsEnough(id, needed, showTips: true));
        Assert.Equal(tip, string.Concat(bench.Tips));
    }
}
