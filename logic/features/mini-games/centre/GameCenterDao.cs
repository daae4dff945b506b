using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The game centre's talk with the server: tickets, scores, rankings and the exchange. Each reply goes on as an event.</summary>
public sealed class GameCenterDao : BaseDao<GameCenterDao>
{
    /// <summary>The games, by the ids of their activities.</summary>
    public const int Boxing = 37, MergeFruit = 38;

    /// <summary>One object for each offer, so that whoever holds it sees later changes.</summary>
    readonly Dictionary<int, ExchangeData> ExchangeDict = [];

    readonly Dictionary<int, int> TicketCanBuyDict = [];
    readonly Dictionary<int, GameRankingData?> ownRanks = [];

    public override void InitData()
    {
        Announce<NetIntValue>(Command_PlayMiniGame, MiniGameStart);
        Announce<NetIntValue>(Command_PushMiniGameScore, MiniGameResult);
        Announce<NetKeyValue<int, List<ExchangeData>>>(Command_GetMiniGameExchangeList, MiniGameExchangeList, RecExchangeList);
        Announce<IntKeyIntValue>(Command_ExchangeMiniGameReward, MiniGameExchange, RecExchange);
        Announce<IntKeyIntValue>(Command_BuyTicket, RefreshCanBuyTicket, RecTicket);
        Announce<IntKeyIntValue>(Command_CheckTicket, RefreshCanBuyTicket, RecTicket);
        Announce<NetKeyValue<int, GameFullRankingData>>(Command_CheckMiniGameRanking, MiniGameRefreshRanking);
        Announce<GameRankingRewards>(Command_CheckMiniGameRankingReward, MiniGameRefreshRankingReward);
        Announce<NetArray<NetKeyValue<int, GameRankingData>>>(Command_CheckAllGameRank, MiniGameAllGameRank, RecOwnRanks);
    }

    public override void RstData()
    {
        ExchangeDict.Clear();
        TicketCanBuyDict.Clear();
        ownRanks.Clear();
    }

    /// <summary>Asks to play a game for one ticket.</summary>
    public void StartGame(int gameId) => Send(Command_PlayMiniGame, new NetIntValue(gameId));

    /// <summary>Reports the score of the game that was started; the answer says what it earned.</summary>
    public void FinishGame(int gameId, int score) => Send(Command_PushMiniGameScore, new IntKeyIntValue(gameId, score));

    public void GetExchangeList(int gameId) => Query(Command_GetMiniGameExchangeList, new NetIntValue(gameId));

    public void ExchangeReward(int rewardId) => Send(Command_ExchangeMiniGameReward, new NetIntValue(rewardId));

    public void BuyTicket(int ticketId, int gameId) => Send(Command_BuyTicket, new IntKeyIntValue(gameId, ticketId));

    /// <summary>Asks how many more of a ticket may be bought.</summary>
    public void CheckTicket(int ticketId, int gameId) => Query(Command_CheckTicket, new IntKeyIntValue(gameId, ticketId));

    public void CheckMiniGameRanking(int gameId) => Query(Command_CheckMiniGameRanking, new NetIntValue(gameId));

    public void CheckMiniGameRankingReward(int gameId) =>
        Query(Command_CheckMiniGameRankingReward, new NetIntValue(gameId));

    /// <summary>Asks for the player's own row in each of these games.</summary>
    public void CheckAllGameRank(List<int> idList) => Query(Command_CheckAllGameRank, new NetArray<int>(idList));

    /// <summary>How many more of a ticket may be bought; 0 until the server has said.</summary>
    public int GetTrickCanBuy(int ticketId) => TicketCanBuyDict.GetValueOrDefault(ticketId);

    /// <summary>The player's own row in a game, as the server has last told it; null until it has.</summary>
    public GameRankingData? OwnRank(int gameId) => ownRanks.GetValueOrDefault(gameId);

    void Announce<TReply>(string command, string key, Action<TReply>? keep = null) => On<TReply>(command, reply =>
    {
        keep?.Invoke(reply);
        Push(EventId_GameCenter, key, reply);
    });

    void RecExchangeList(NetKeyValue<int, List<ExchangeData>> reply) => reply.mValue = reply.mValue?.ConvertAll(offer =>
    {
        if (!ExchangeDict.TryAdd(offer.mId, offer)) ExchangeDict[offer.mId].Copy(offer);
        return ExchangeDict[offer.mId];
    });

    void RecExchange(IntKeyIntValue reply) => ExchangeDict.GetValueOrDefault(reply.mKey)?.mCanExchange = reply.mValue;

    void RecOwnRanks(NetArray<NetKeyValue<int, GameRankingData>> reply)
    {
        foreach (var row in reply.Items) ownRanks[row.mKey] = row.mValue;
    }

    void RecTicket(IntKeyIntValue reply) => TicketCanBuyDict[reply.mKey] = reply.mValue;
}
