using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>One page of the guilds that can be joined, and the details of one of them.</summary>
public sealed class UnionListDao : BaseDao<UnionListDao>
{
    /// <summary>The page as it has come.</summary>
    public UnionListData mUnionListData { get; private set; } = new();

    /// <summary>The page in the order in which it is shown.</summary>
    public List<AllUnionData> mAllUnionList { get; private set; } = [];

    /// <summary>The guild whose details were asked for last.</summary>
    public long CurUnionId { get; private set; }

    public OtherUnionList? mOtherUnionList { get; private set; }

    public override void InitData()
    {
        On<UnionListDataList>(Command_UnionListData, page =>
        {
            InitData(page);
            Push(EventId_AllUnionData, "", page);
        });
        On(Command_UnionOtherData, RecDetails);
        OnError(Command_UnionOtherData, SendUnionListData);
    }

    /// <summary>Takes a page.</summary>
    public void InitData(UnionListData data)
    {
        mUnionListData = data;
        mAllUnionList = data.mAllUnionList;
    }

    public override void RstData()
    {
        mUnionListData = new();
        mAllUnionList = [];
        mOtherUnionList = null;
        CurUnionId = 0;
    }

    /// <summary>A guild of the page, or null.</summary>
    public AllUnionData? GetUnionData(long id) => mUnionListData.mAllUnionList.Find(guild => guild.mUnionId == id);

    /// <summary>Shows the guilds of one join mode ahead of the others, both in the page's order.</summary>
    public void PutFirst(int joinMode) => mAllUnionList = [.. mUnionListData.mAllUnionList.OrderBy(guild => guild.mStatus != joinMode)];

    /// <summary>Asks for the list of guilds, as a rule just before its form opens.</summary>
    public void SendUnionListData() => Query(Command_UnionListData);

    /// <summary>Asks for the details of a guild.</summary>
    public void SendOtherUnionListData(long unionId)
    {
        CurUnionId = unionId;
        Query(Command_UnionOtherData, new SendUnionId(unionId));
    }

    // Another guild may have been tapped meanwhile, whose details follow.
    void RecDetails(ServerReply reply)
    {
        if (reply.Request is SendUnionId { mUnionId: var id } && id != CurUnionId) return;

        mOtherUnionList = reply.Read<OtherUnionList>();
        Push(EventId_OtherUnionData, "", CurUnionId);
    }
}
