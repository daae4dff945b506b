using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The player's membership. Claims and purchases change nothing here: the server follows each with the whole record.</summary>
public sealed partial class VipDao : BaseDao<VipDao>
{
    /// <summary>The requests of <see cref="SendData"/>.</summary>
    public const int Pull = 1, ClaimBox = 2, ClaimPresent = 3, BuyPack = 4;

    /// <summary>The values of the column CostType.</summary>
    public const int ForDiamonds = 1, ForGold = 2, ForYuan = 3;

    /// <summary>What an answer says in its value, unless it is a refusal.</summary>
    public const int Accepted = 1;

    const string LogColor = "FFCC00";

    /// <summary>The grade of the last record; none before the first of a session.</summary>
    int? mCurrGrade;

    /// <summary>Null until the server has answered.</summary>
    public VipData? VipData { get; private set; }

    /// <summary>0 for none.</summary>
    public int VIPGrade => VipData?.mGrade ?? 0;

    public override void InitData()
    {
        index = HaveTempPropertySystemType.VIPSystem;
        On<VipData>(Command_VipAllData, RecAllData);
        On<GetBoxData>(Command_VipGetBoxReward, reply =>
        {
            GMDebug.Log($"领取VIP系统宝箱奖励：{reply.mGrade}");
            Report(reply.mValue, "领取宝箱奖励", failureTip: "领取宝箱奖励失败");
            Push(EventId_VIPGetBoxReward, userData: reply.mGrade);
        });
        On<NetIntValue>(Command_VipGetEveryDayReward, reply =>
        {
            GMDebug.Log($"领取VIP系统每日奖励：{reply.Value}");
            Report(reply.Value, "领取每日奖励", failureTip: "领取每日奖励失败");
            Push(EventId_VIPGetFreeReward);
        });
        On<BuyGiftBagData>(Command_VipBuyGiftBag, reply =>
        {
            GMDebug.Log($"购买VIP礼包回复：{reply.mId}");
            Report(reply.mValue, "购买礼包", failureTip: "购买尊贵礼包失败");
            Push(EventId_VIPBuyGiftBag, userData: reply.mId);
        });
    }

    public override void Init()
    {
        GMDebug.Log($"数值测试IsNumABTest：{UserDao.Instance.IsNumABTest()}", LogColor);
        SendData(Pull);
    }

    public override void RstData()
    {
        VipData = null;
        mCurrGrade = null;
    }

    /// <summary>Sends a request; <paramref name="y"/> is the grade of a box, or the id of a pack for diamonds or gold.</summary>
    public void SendData(int x, int y = 0)
    {
        switch (x)
        {
            case Pull:
                GMDebug.Log("获取页面所有数据", LogColor);
                Query(Command_VipAllData);
                break;
            case ClaimBox:
                GMDebug.Log("领取宝箱奖励", LogColor);
                Send(Command_VipGetBoxReward, new NetIntValue(y));
                break;
            case ClaimPresent:
                GMDebug.Log("领取每日奖励", LogColor);
                Send(Command_VipGetEveryDayReward);
                break;
            case BuyPack:
                GMDebug.Log("购买礼包", LogColor);
                Buy(y);
                break;
        }
    }

    /// <summary>The packs that can be bought, then those of higher grades, then those that are sold out.</summary>
    public List<VipGiftBagData> ChangeGiftBagPos(List<VipGiftBagData> list) =>
        [.. list.Where(HasRow).OrderBy(pack => (pack.mLimitNum < 1, pack.mLimitNum >= 1 && GetVIPGiftBagInfo(pack.mId)!.Type > VIPGrade))];

    /// <summary>Hands the bonuses of the present grade to the power totals.</summary>
    public void ChangeHeroData()
    {
        if (!UserDao.Instance.IsVipABTest() || GetVIPSystem(VIPGrade) is not { } grade) return;

        Dictionary<int, PropertyInfo> bonuses = [];
        foreach (var bonus in grade.mProperty) bonuses.AddExt(new(bonus.pid, bonus.GetValues()));
        PushProperty(bonuses);
    }

    /// <summary>Counts anew what waits behind the entrance.</summary>
    public void RefreshEnterRedPoint() => RefreshEnterRedPointNew(isFirst: false);

    static void Report(int value, string deed, string failureTip)
    {
        GMDebug.Log(value == NetValue.Refused ? $"{deed}失败" : $"{deed}成功");
        if (value == NetValue.Refused) UiManager.Instance.ShowTips(failureTip);
    }

    void Buy(int packId)
    {
        var request = new NetIntValue(packId);
        if (GetVIPGiftBagInfo(packId) is not { CostType: ForGold } row) Send(Command_VipBuyGiftBag, request);
        else if (UserDao.Instance.CanAfford(new(row.Cost, 0)))
            UserDao.Instance.BuyWithGold(Command_VipBuyGiftBag, request, new(row.Cost, 0));
        else UiManager.Instance.ShowTips("金币不足");
    }

    bool HasRow(VipGiftBagData pack)
    {
        var isKnown = GetVIPGiftBagInfo(pack.mId) != null;
        if (!isKnown) GMDebug.LogWarning($"Pack {pack.mId} has no row in VipStoreInfo.");
        return isKnown;
    }

    void RecAllData(VipData data)
    {
        GMDebug.Log($"收到VIP系统所有数据{data.mGrade}");
        var isFirst = mCurrGrade is null;
        VipData = data;
        if (data.mGrade != mCurrGrade) ChangeGrade(showsTip: !isFirst && UserDao.Instance.IsVipABTest());

        data.mVipGiftBagDataList = ChangeGiftBagPos(data.mVipGiftBagDataList);
        ChangeHeroData();
        Push(EventId_VIPAllData);
        RefreshEnterRedPointNew(isFirst);
    }

    void ChangeGrade(bool showsTip)
    {
        GMDebug.Log($"{mCurrGrade}---vip等级提升：{VIPGrade}");
        if (showsTip) UiManager.Instance.AddAutoForm(UIFormId.VIPTipForm);
        mCurrGrade = VIPGrade;
        Push(EventId_VIPBroadcast);
    }

    // Whoever has no grade is invited once after each login.
    void RefreshEnterRedPointNew(bool isFirst)
    {
        var boxes = Grades.Count(grade => grade.mIsBoxReward == VipGradeData.Claimable);
        var beckons = VIPGrade > 0 ? VipData is { mIsEveryDayReward: true } : isFirst;
        RedDotDao.Instance.RefreshRedDotData((int)EnumSystemId.VIPSystem, boxes + (beckons ? 1 : 0));
    }
}
