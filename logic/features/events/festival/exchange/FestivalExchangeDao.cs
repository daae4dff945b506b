using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The exchanges of the festivals.</summary>
public sealed class FestivalExchangeDao : BaseDao<FestivalExchangeDao>
{
    /// <summary>The activities.</summary>
    public const int Spring = 35, Lantern = 36;

    /// <summary>The values of the first parameter of <see cref="SendData"/>.</summary>
    public const int AskPage = 1, Exchange = 2, AskProp = 3;

    readonly Dictionary<int, FestivalExchangeData> mDataDict = [];

    public IReadOnlyDictionary<int, FestivalExchangeData> DataDict => mDataDict;

    public override void InitData()
    {
        On<FestivalExchangeData>(Command_FestivalExchangeData, RecPage);
        On<ExchangeGetRewardData>(Command_FestivalExchangeGetAward, RecExchange);
    }

    /// <summary>Asks for the exchanges that are open, since their festival names their tabs.</summary>
    public override void Init()
    {
        foreach (var id in new[] { Spring, Lantern }.Where(ActivityDao.Instance.IsOpen)) SendData(AskPage, id);
    }

    public override void RstData() => mDataDict.Clear();

    /// <summary>Sends a request about the activity <paramref name="y"/> and its offer <paramref name="z"/>.</summary>
    public void SendData(int x, int y, int z = 0)
    {
        if (x == AskPage) Query(Command_FestivalExchangeData, new NetIntValue(y));
        else if (x == Exchange) Send(Command_FestivalExchangeGetAward, new IntKeyIntValue(y, z));
        else if (x == AskProp) Query(Command_FestivalExchangeProp, new IntKeyIntValue(y, z));
    }

    /// <summary>The state of an exchange activity; null while it is not loaded.</summary>
    public FestivalExchangeData? GetFestivalExchangeData(int id) => mDataDict.GetValueOrDefault(id);

    void RecPage(FestivalExchangeData page)
    {
        mDataDict[page.mId] = page;
        Push(EventId_FestivalExchange, InitExchangeData);
    }

    void RecExchange(ExchangeGetRewardData reply)
    {
        reply.ApplyTo(GetFestivalExchangeData(reply.ActivityId)?.mFestivalExchangeItemDataList);
        GMDebug.Log(reply.mValue == ExchangeGetRewardData.Done ? "春节兑换成功" : "春节兑换失败");
        Push(EventId_FestivalExchange, RefreshExchangeData, reply.mId);
    }
}
