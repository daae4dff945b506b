namespace Tavoro.Hotfix;

/// <summary>A store of recharge ladders, by their activities.</summary>
/// <param name="pageEvent">Pushed with the activity's id when its ladder has arrived.</param>
/// <param name="claimEvent">Pushed with the tier's id when it has been claimed.</param>
public abstract class RechargeStore<T>(string pageCommand, string claimCommand, int pageEvent, int claimEvent) : BaseDao<T>
    where T : RechargeStore<T>, new()
{
    readonly Dictionary<int, RechargeData> mDict = [];

    public IReadOnlyDictionary<int, RechargeData> Dict => mDict;

    public override void InitData()
    {
        On<RechargeData>(pageCommand, RecPage);
        On<RechargeGetAward>(claimCommand, RecClaim);
    }

    public override void RstData() => mDict.Clear();

    /// <summary>The ladder of an activity; null until it has arrived.</summary>
    public RechargeData? GetRechargeData(int id) => mDict.GetValueOrDefault(id);

    /// <summary>The tiers of an activity as rows take them; none until they have arrived.</summary>
    public IEnumerable<RechargeItemInfo> TiersOf(int id) =>
        GetRechargeData(id)?.mRechargeItemDataList.Select(tier => new RechargeItemInfo(id, tier)) ?? [];

    protected void RequestPage(int page)
    {
        GMDebug.Log($"获取充值奖励数据:{page}");
        Query(pageCommand, new NetIntValue(page));
    }

    protected void RequestTier(int tierId)
    {
        GMDebug.Log($"领取充值奖励:{tierId}");
        Send(claimCommand, new NetIntValue(tierId));
    }

    void RecPage(RechargeData page)
    {
        GMDebug.Log($"接收到页面数据：{page.mType}");
        mDict[page.mType] = page;
        Push(pageEvent, userData: page.mType);
    }

    void RecClaim(RechargeGetAward reply)
    {
        GMDebug.Log($"接收到奖励领取结果：{(reply.mValue == NetValue.Refused ? "不允许领取奖励" : "领取奖励成功")}");
        if (reply.mValue == NetValue.Refused) return;

        foreach (var tier in mDict.Values.SelectMany(page => page.mRechargeItemDataList).Where(tier => tier.mId == reply.mId))
            tier.mState = RechargeItemData.Claimed;
        Push(claimEvent, userData: reply.mId);
    }
}
