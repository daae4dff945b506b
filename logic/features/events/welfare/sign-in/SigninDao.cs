using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>The daily sign-in: a status for each day of the round.</summary>
public sealed class SigninDao : BaseDao<SigninDao>
{
    /// <summary>The place of the advert that makes up for a day.</summary>
    public const int AdvertPlace = 1015;

    /// <summary>The type of a request that agrees to the price of a missed day.</summary>
    public const int Pays = 1;

    /// <summary>When the statuses last came from the server.</summary>
    DateTime today;

    /// <summary>By the day, in the table's order.</summary>
    public OrderedDictionary<int, SigninInfoData> DicSignin { get; } = [];

    /// <summary>Today's place in the round, as the server last said.</summary>
    public int CurrDay { get; private set; }

    /// <summary>The price of making up for a day: the first that is held, else the last. The server goes by the same rule.</summary>
    public static RewardData ChooseCost(IReadOnlyList<RewardData> costs, Func<int, double> held) =>
        costs.FirstOrDefault(cost => held(cost.mId) >= cost.nums, costs[^1]);

    public override void InitData()
    {
        foreach (var row in HotfixGameEntry.DataTable.All<GMActivityWelfareSigninInfo>()) DicSignin[row.Id] = new(row);
        On<SigninData>(Command_SigninInfo, RecInfo);
        On<SigninData.SigninItemData>(Command_SigninEnter, RecEnter);
    }

    public override void RstData()
    {
        foreach (var day in DicSignin.Values) day.status = EnumSigninStatus.Unknown;
        CurrDay = 0;
        today = default;
    }

    /// <summary>Asks for the statuses, unless they have come today.</summary>
    public void ReqInfo()
    {
        if (!GMTimeUtils.IsToday(today)) Query(Command_SigninInfo);
    }

    /// <summary>Signs a day; for a missed one the server takes the price.</summary>
    public void ReqEnter(int configDay)
    {
        // Past midnight the day that still shows as free is a missed one, and has a price.
        var status = GetDataByConfigDay(configDay)?.status;
        if (status == EnumSigninStatus.NotSignin && !GMTimeUtils.IsToday(today)) ReqInfo();
        else if (configDay >= 1) Send(Command_SigninEnter, new NetIntValue(configDay, status == EnumSigninStatus.AdSignin ? Pays : 0));
    }

    /// <summary>The entry of a day, or null.</summary>
    public SigninInfoData? GetDataByConfigDay(int configDay) => DicSignin.GetValueOrDefault(configDay);

    void RecInfo(SigninData value)
    {
        CurrDay = value.mCurrDay;
        today = GMTimeUtils.CurrentNetTime;
        foreach (var day in value.mSigninItemDatas.DistinctBy(day => day.mConfigDay))
            GetDataByConfigDay(day.mConfigDay)?.status = day.mStatus;
        Push(EventId_Signin, SigninInfo);
    }

    void RecEnter(SigninData.SigninItemData value)
    {
        if (GetDataByConfigDay(value.mConfigDay) is not { } entry)
        {
            GMDebug.Error($"SigninDao.RecEnter.value.mConfigDay is error, mConfigDay：{value.mConfigDay}");
            return;
        }

        entry.status = value.mStatus;
        Push(EventId_Signin, SigninEnter, value.mConfigDay);
        PushTaskEvent(TaskEvent.SignIns, 1);

        var signed = DicSignin.Values.Count(day => day.status == EnumSigninStatus.Signedin);
        Push(EventId_StatisticsTrack, SignDay, new Dictionary<string, object> { ["sign_day"] = signed });
    }

    /// <summary>A day of the table with its status.</summary>
    public sealed class SigninInfoData(GMActivityWelfareSigninInfo row)
    {
        public GMActivityWelfareSigninInfo info => row;

        public EnumSigninStatus status { get; set; } = EnumSigninStatus.Unknown;

        /// <summary>The day's gift; null when its row names none.</summary>
        public UIGoodsData? Gift => Tool.GetRewards(row.Reward) is [var first, ..] ? new(first) : null;
    }
}
