namespace Tavoro.Hotfix;

/// <summary>
/// The player: record, gold, MP, hero level, counters, statistics, profile and appearance.
/// Gold and MP change here at once and are reported to the server; all else changes when the server says so.
/// </summary>
public sealed partial class UserDao : BaseDao<UserDao>
{
    /// <summary>Owns the timers of the current record: the next record, or the end of the session, stops them.</summary>
    readonly Scope recordScope = new(Scope.Session);

    /// <inheritdoc cref="BigNum.ShowsExponent"/>
    public static bool ScientificNum { get => BigNum.ShowsExponent; set => BigNum.ShowsExponent = value; }

    /// <summary>The player's record; a blank one before the first login.</summary>
    public GMUserData UserData { get; private set; } = new();

    public override void InitData()
    {
        index = HaveTempPropertySystemType.User;
        ListenForPurchases();
        ListenForGold();
        ListenForMP();
        ListenForLevels();
        ListenForCounters();
        ListenForStatistics();
        ListenForProfile();
        ListenForAppearance();
        ListenForNotices();

        // A request without a link would start a reconnect, and a mere look at the store must not.
        if (SocketManager.Instance.IsConnceted) GetAvatarInfo();
    }

    /// <summary>Takes the record of a login or a relive in place of the former one.</summary>
    public void InitData(GMUserData userData)
    {
        recordScope.End();
        ReportDrops();
        UserData = userData;
        StartGold();
        SetClock();
        MPCoroutine();
        ChackGameDataEnum();
        RefreshAppearance();
        StartStatistics();
        ScientificNum = GameEntryBase.Setting.GetBool(Constant.DataKey.ScientificNotation, true);
        UpdatePro();
    }

    public override void RstData()
    {
        recordScope.End();
        cacheEventMoney = BigNum.zero;
        lastRecoveryTime = null;
        statistics = new();
        ListAllBadgeData = [];
        ListAllFrameData = [];
        unansweredPrices.Clear();
    }

    /// <summary>Reports at once the gold, MP and statistics that are waiting for their next report.</summary>
    public void SaveProgress()
    {
        if (HasUnreportedDrops) SaveDrops();
        if (mpCount > 0) SaveMP();
        SendPlayerProperty();
    }

    /// <summary>Reports gold and MP again, since the latest reports may have died with a link.</summary>
    public void RepeatReports()
    {
        SaveMoney();
        SaveMP();
    }

    /// <summary>Gives the power totals what every hero has by birth: the base critical rate.</summary>
    public void UpdatePro()
    {
        var crit = new PropertyInfo((int)EnumPropertyType.Crit, ParamDao.Instance.HeroBaseCrit);
        PushProperty(new() { [crit.Id] = crit });
    }

    static BigNum Total(EnumPropertyType property) => TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    void SetClock()
    {
        if (UserData.mLoginTime < 1) return;

        GMTimeUtils.CheckNowTime();
        GMTimeUtils.SetNetTime(UserData.mLoginTime / TimeSpan.MillisecondsPerSecond);
    }
}
