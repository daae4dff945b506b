/*
 * Shows the player's points and what they buy, with a clock that runs to the next Monday. Opening
 * the page asks for the offers, and the reply is cut up by Lines and shown. After an exchange no
 * new list is needed: GameCenterDao has by then written the remaining count into the same offer
 * objects, so redrawing the cells is enough.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The page on which points buy the offers of the week.</summary>
sealed class GameCenterExchangeForm(Node node) : ActivityBase(node)
{
    readonly ItemList<ExchangeData[]> exchangeList = new(node.Find("Scroll View"), cell => new MiniGameExchangeItem(cell));

    /// <summary>The offers line by line: neighbours with one reward each share a line, any other has its own.</summary>
    public static IEnumerable<ExchangeData[]> Lines(List<ExchangeData> offers)
    {
        for (var i = 0; i < offers.Count; i++)
        {
            // The bounds test comes first, as the last offer has no neighbour to look at. Reward
            // counts of 1, 1, 1, 2 give three lines: the first two together, then the third and
            // the fourth alone.
            var shares = i + 1 < offers.Count && offers[i].mRewardList.Count == 1 && offers[i + 1].mRewardList.Count == 1;
            yield return shares ? [offers[i], offers[++i]] : [offers[i]];
        }
    }

    /// <summary>The next Monday's midnight, one to seven days ahead.</summary>
    public static DateTime EndTime(DateTime now) => now.Date.AddDays(7 - ((int)now.DayOfWeek + 6) % 7);

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        RefreshPoint();
        GameCenterDao.Instance.GetExchangeList(GameCenterDao.Boxing);
        RefreshExchangeTime();
        Timers.Every(Scope, 1, RefreshExchangeTime, realTime: true);
    }

    protected override void AddEvent()
    {
        Events.On(EventId_GameCenter, RefreshExchangeCurrency, RefreshPoint);
        Events.On(EventId_GameCenter, MiniGameExchange, exchangeList.Refresh);
        Events.On<NetKeyValue<int, List<ExchangeData>>>(
            EventId_GameCenter, MiniGameExchangeList, reply => exchangeList.Show(Lines(reply.mValue ?? [])));
    }

    void RefreshPoint()
    {
        var points = new BigNum((float)ArticleDao.Instance.GetArticleCount(ArticleType.MiniGamePoint), 0);
        Node.SetText("Currency/CurrencyNum", points.Show(isCurrency: true));
        exchangeList.Refresh();
    }

    void RefreshExchangeTime()
    {
        // Read once, so that the deadline and the time left belong to the same instant. On a
        // Wednesday EndTime adds 7 - (3 + 6) % 7 = 5 days, on a Monday 7, so the clock starts over
        // by itself at midnight.
        var now = GMTimeUtils.CurrentNetTime;
        var left = StringUtils.GetDayAndHourAndMinAndSec((int)(EndTime(now) - now).TotalSeconds);
        Node.SetText("RefreshTime", $"刷新时间：<color=#129712>{left}</color>");
    }
}
