using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The boards of the area, held while their form is open.</summary>
public sealed class RankDao : BaseDao<RankDao>
{
    /// <summary>The key of <see cref="EventId_RankEvent"/> that says that the homage has been paid.</summary>
    public const string Worshipped = nameof(RequestToWorship);

    /// <summary>In place of a type: every board.</summary>
    public const int AllTypes = 0;

    readonly Dictionary<int, RankData> mRankDataDic = [];

    public override void InitData()
    {
        On(Command_Rank, RecRank);
        OnError(Command_Rank, () => GMDebug.Log("排行榜数据请求请求返回失败"));
        OnError(Command_RankWorship, () => GMDebug.Log("排行榜膜拜返回失败"));
        On(Command_RankWorship, () =>
        {
            GMDebug.Log("排行榜膜拜返回成功");
            Push(EventId_RankEvent, Worshipped);
        });
    }

    public override void RstData() => ToClearRankData(AllTypes);

    /// <summary>Asks for a board, with the player's latest stage on it.</summary>
    public void RequestRankData(int type) => Query(Command_Rank, new RankRequestData(type));

    /// <summary>Pays homage to the first of a board, for a small reward.</summary>
    public void RequestToWorship(int type) => Send(Command_RankWorship, new RankRequestData(type));

    public RankData? GetRankDataByType(int type) => mRankDataDic.GetValueOrDefault(type);

    public RankPlayerData? GetRankPlayerDataByRank(int type, int rank) =>
        GetRankDataByType(type)?.mPlayerList.Find(entry => entry.mRank == rank);

    /// <summary>Forgets a board.</summary>
    public void ToClearRankData(int type)
    {
        if (type == AllTypes) mRankDataDic.Clear();
        else mRankDataDic.Remove(type);
    }

    void RecRank(ServerReply reply)
    {
        GMDebug.Log($"排行榜数据请求返回成功:{reply.Data}");
        if (Tool.DeSerialize<RankData>(reply.Data) is not { } board) return;

        mRankDataDic[board.mType] = board;
        Push(EventId_RankEvent, RequestRank);
    }
}
