using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The rewards for what is recharged within a day.</summary>
public sealed class EveryDayRechargeDao : BaseDao<EveryDayRechargeDao>
{
    /// <summary>The requests of <see cref="SendData"/>.</summary>
    public const int Pull = 1, Claim = 2;

    const int Granted = 1;

    /// <summary>The entrance has had the dot with which it invites the player once after each login.</summary>
    bool mFirst;

    /// <summary>Null until the server has answered.</summary>
    public EveryDayRechargeData? EveryDayRechargeData { get; private set; }

    public List<ItemTaskEventInfo> Tiers => EveryDayRechargeData?.mEveryDayRechargeItemList ?? [];

    /// <summary>How a tier stands.</summary>
    public static ClaimState StateOf(ItemTaskEventInfo tier) =>
        ClaimState.Of(tier.mIsReward, tier.mEventList is [{ mIsComplete: true }, ..]);

    public override void InitData()
    {
        On<EveryDayRechargeData>(Command_EveryDayRechargeData, RecData);
        On<EveryDayRechargeGetData>(Command_EveryDayRechargeGet, RecClaim);
    }

    public override void Init() => SendData(Pull);

    public override void RstData()
    {
        EveryDayRechargeData = null;
        mFirst = false;
    }

    /// <summary>Asks for the tiers, or claims the tier <paramref name="y"/>.</summary>
    public void SendData(int x, int y = 0)
    {
        if (x == Pull) Query(Command_EveryDayRechargeData);
        else if (x == Claim) Send(Command_EveryDayRechargeGet, new NetIntValue(y));
    }

    public ItemTaskEventInfo? GetItemData(int id) => Tiers.Find(tier => tier.mId == id);

    /// <summary>The time that the period has left.</summary>
    public string GetCountDown() => CountdownFormat.Default.Until(EveryDayRechargeData?.mFinishTime ?? 0);

    public void RefreshEnterRedPoint()
    {
        var count = Tiers.Count(tier => StateOf(tier) == ClaimState.Claimable) + (mFirst ? 0 : 1);
        mFirst = true;
        RedDotDao.Instance.RefreshRedDotData((int)EnumSystemId.EveryDayRecharge, count);
    }

    void RecData(EveryDayRechargeData data)
    {
        GMDebug.Log($"收到每日累充所有数据，结束时间：{GMTimeUtils.GetDateTimeM(data.mFinishTime)}");
        GMDebug.Log($"当前网络时间：{GMTimeUtils.CurrentNetTime}");
        EveryDayRechargeData = data;
        Announce();
    }

    void RecClaim(EveryDayRechargeGetData reply)
    {
        GMDebug.Log($"收到每日累充领取奖励回复：{(reply.mValue == Granted ? "领取奖励成功" : "领取奖励失败")}");
        if (Tiers.FindIndex(tier => tier.mId == reply.mId) is >= 0 and var place)
        {
            if (reply.mTaskData is { } fresh) Tiers[place] = fresh;
            else Tiers[place].mIsReward |= reply.mValue == Granted;
        }
        Announce();
    }

    void Announce()
    {
        Push(EventId_DayRechargeData);
        RefreshEnterRedPoint();
    }
}
