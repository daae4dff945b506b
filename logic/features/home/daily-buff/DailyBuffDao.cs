namespace Tavoro.Hotfix;

/// <summary>The blessing of the day: asked for at login and again when it has ended, and shown by itself once a day.</summary>
public sealed class DailyBuffDao : BaseDao<DailyBuffDao>
{
    /// <summary>A blessing that has ended is asked for again at once, and then no more often than this.</summary>
    const float RetrySeconds = 30;

    static readonly string[] DayTexts = ["周一", "周二", "周三", "周四", "周五", "周末"];

    readonly RequestGate renewal = new(RetrySeconds);
    DailyBuffInfo info = new();

    /// <summary>The answer came while the feature was locked.</summary>
    bool awaitsUnlock;

    /// <summary>One of <see cref="DailyBuffInfo.Weekday"/> and <see cref="DailyBuffInfo.Festival"/>.</summary>
    public int DailyBuffType => info.mType;

    public string Title => info.mTitle;

    /// <summary>What holds today.</summary>
    public List<NetKeyValue<int, string>> Buff => info.mValue;

    /// <summary>What holds on each day of the week.</summary>
    public List<List<NetKeyValue<int, string>>> FullList => info.mList;

    /// <summary>The earliest date there is until a blessing has come.</summary>
    public DateTime EndTime { get; private set; }

    /// <summary>Today's place in <see cref="FullList"/>.</summary>
    public int TodayIndex => DailyBuffInfo.GetBuffIndex(GMTimeUtils.CurrentNetTime.DayOfWeek);

    static string CheckTimeKey => $"DailyBuffCheckTime_{UserDao.Instance.UserData.mRoleId}";

    static bool IsOpen => SystemDao.Instance.SystemIsOpen(EnumSystemId.DailyBuff);

    /// <summary>When the form was last opened, in seconds since 1970.</summary>
    static long CheckTime => long.TryParse(GameEntryBase.Setting.GetString(CheckTimeKey), out var seconds) ? seconds : 0;

    public override void InitData()
    {
        index = HaveTempPropertySystemType.DailyBuff;
        On<DailyBuffInfo>(Constant.SocketKey.Command_RspDailyBuff, RspDailyBuff);
    }

    public override void Init()
    {
        PullDailyBuff();
        Timers.Every(Scope.Session, 1, RenewIfDue);
    }

    public override void RstData()
    {
        info = new();
        EndTime = DateTime.MinValue;
        awaitsUnlock = false;
        renewal.Open();
    }

    public void PullDailyBuff()
    {
        awaitsUnlock = false;
        Send(Constant.SocketKey.Command_RspDailyBuff);
    }

    public bool HasBuff() => GMTimeUtils.CurrentNetTime <= EndTime;

    /// <summary>Opens the blessing with the table of the whole week.</summary>
    public void ShowDailyBuffForm()
    {
        if (HasBuff()) UiManager.Instance.ShowForm(UIFormId.DailyBuffForm);
    }

    /// <summary>Notes that the player has seen today's blessing.</summary>
    public void SetCheckTime() =>
        GameEntryBase.Setting.SetString(CheckTimeKey, $"{GMTimeUtils.CurrentTimeMillis() / TimeSpan.MillisecondsPerSecond}");

    public string GetDayOfWeekText(DayOfWeek day) => DayTexts[DailyBuffInfo.GetBuffIndex(day)];

    /// <summary>The entries in words; with <paramref name="wrap"/> one to a line.</summary>
    public string GetBuffString(IEnumerable<NetKeyValue<int, string>> list, bool wrap) =>
        string.Join(wrap ? "\n" : "    ", list.Select(Describe));

    static string Describe(NetKeyValue<int, string> entry)
    {
        var row = PropertyInfo.GetInfo(entry.mKey);
        return (EnumPropertyType)row.Id is EnumPropertyType.AutoUseSkills or EnumPropertyType.AutoClickWeakPoints
            ? row.Name
            : string.Format(row.Describe, TempPropertyDao.Instance.GetPropertyValueString(row.Id, new(entry.mValue)));
    }

    static DateTime EndOfDay()
    {
        var today = GMTimeUtils.CurrentNetTime.Date;
        return today.AddDays(today.DayOfWeek == DayOfWeek.Saturday ? 2 : 1);
    }

    void RspDailyBuff(DailyBuffInfo reply)
    {
        awaitsUnlock = !IsOpen;
        if (awaitsUnlock) return;

        info = reply;
        var end = reply.mEndTime > 0 ? GMTimeUtils.GetDateTimeM(reply.mEndTime) : EndOfDay();

        // Over a slow link a new one may have ended on its way.
        if (end != EndTime) renewal.Open();
        EndTime = end;

        Dictionary<int, PropertyInfo> power = [];
        foreach (var entry in Buff) power.AddExt(new(entry.mKey, new(entry.mValue)));
        PushProperty(power);
        Push(Constant.Notification.EventId_DailyBuff);

        var isNews = !GMTimeUtils.IsToday(GMTimeUtils.GetDateTime(CheckTime)) && UserDao.Instance.UserData.mLastOfflineTime > 0;
        if (isNews && HasBuff()) UiManager.Instance.AddAutoForm(UIFormId.DailyBuffForm);
    }

    // The unlock is watched, not heard: levels that surplus damage skips raise the record unannounced.
    void RenewIfDue()
    {
        var isDue = awaitsUnlock ? IsOpen : EndTime != DateTime.MinValue && !HasBuff();
        if (isDue && renewal.TryPass()) PullDailyBuff();
    }
}
