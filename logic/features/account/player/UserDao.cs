using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// The player: record, gold, MP, hero level, counters, statistics, profile and appearance.
/// Gold and MP change here at once and are reported to the server; all else changes when the server says so.
/// </summary>
public sealed partial class UserDao : BaseDao<UserDao>
{
    const float RecoveryTickSeconds = 1;

    /// <summary>Owns the timers of the current record: the next record, or the end of the session, stops them.</summary>
    readonly Scope recordScope = new(Scope.Session);

    /// <summary>The gold of the current record; an empty purse without one.</summary>
    Purse purse;

    HeroMP mp = new();

    public UserDao() => purse = new(recordScope);

    /// <inheritdoc cref="BigNum.ShowsExponent"/>
    public static bool ScientificNum { get => BigNum.ShowsExponent; set => BigNum.ShowsExponent = value; }

    /// <summary>The player's record; a blank one outside a session.</summary>
    public GMUserData UserData { get; private set; } = new();

    /// <inheritdoc cref="Purse.Held"/>
    public BigNum Money { get => purse.Held; set => purse.Held = value; }

    /// <inheritdoc cref="Purse.Spare"/>
    public BigNum SpareMoney => purse.Spare;

    /// <inheritdoc cref="Purse.IsBuying"/>
    public bool IsBuying => purse.IsBuying;

    /// <inheritdoc cref="HeroMP.Held"/>
    public float MP { get => mp.Held; set => mp.Held = value; }

    public float MaxMP => mp.Cap;

    /// <inheritdoc cref="HeroMP.Recovery"/>
    public float RecoveryMP => mp.Recovery;

    public override void InitData()
    {
        index = HaveTempPropertySystemType.User;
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
        purse.ReportDrops();
        UserData = userData;
        purse = new(recordScope, userData, before: purse);
        SetClock();
        mp = new(userData, before: mp);
        Timers.Every(recordScope, RecoveryTickSeconds, mp.Recover);
        ChackGameDataEnum();
        RefreshAppearance();
        StartStatistics();
        ScientificNum = GameEntryBase.Setting.GetBool(Constant.DataKey.ScientificNotation, true);
        UpdatePro();
    }

    public override void RstData()
    {
        recordScope.End();
        UserData = new();
        purse = new(recordScope);
        mp = new();
        dicGameData.Clear();
        statistics = new();
        ListAllBadgeData = [];
        ListAllFrameData = [];
        avatarChoices.Clear();
    }

    /// <summary>Reports at once the gold, MP and statistics that are waiting for their next report.</summary>
    public void SaveProgress()
    {
        purse.SaveDrops();
        mp.SaveRecovery();
        SendPlayerProperty();
    }

    /// <summary>Reports gold and MP again, since the latest reports may have died with a link.</summary>
    public void RepeatReports()
    {
        SaveMoney();
        SaveMP();
    }

    /// <summary>Whether the gold held pays for <paramref name="num"/>.</summary>
    public bool IsMoreMoney(BigNum num) => Money >= num;

    /// <summary>Whether the gold pays for <paramref name="price"/> as well as for the purchases under way.</summary>
    public bool CanAfford(BigNum price) => SpareMoney >= price;

    /// <inheritdoc cref="Purse.Buy"/>
    public void BuyWithGold(string command, object request, BigNum price) => purse.Buy(command, request, price);

    /// <inheritdoc cref="Purse.Add"/>
    public void AddMoney(BigNum num, EnumMoneySource path) => purse.Add(num, path);

    /// <inheritdoc cref="Purse.AddDrop"/>
    public void AddDropMoney(BigNum num, int uiFormId, EnumMoneySource path) => purse.AddDrop(num, uiFormId, path);

    /// <inheritdoc cref="Purse.Spend"/>
    public void CostMoney(BigNum num) => purse.Spend(num);

    /// <summary>Replaces the gold and saves it, without announcing it.</summary>
    public void SetMoney(BigNum num)
    {
        Money = num;
        SaveMoney();
    }

    /// <inheritdoc cref="Purse.Save"/>
    public void SaveMoney() => purse.Save();

    /// <inheritdoc cref="Purse.CountIncome"/>
    public void StatisticsMoney(BigNum money, EnumMoneySource path) => purse.CountIncome(money, path);

    /// <summary>Whether the MP held pays for <paramref name="num"/> before any discount.</summary>
    public bool IsMoreMP(float num) => MP >= num;

    /// <inheritdoc cref="HeroMP.Add"/>
    public void AddMP(float num) => mp.Add(num);

    /// <summary>Pays for a skill, less the player's discount and refund. Ask <see cref="IsMoreMP"/> first.</summary>
    public void CostMP(float num) => mp.Spend(num);

    /// <inheritdoc cref="HeroMP.Fill"/>
    public void AddMaxMp() => mp.Fill();

    /// <inheritdoc cref="HeroMP.Save"/>
    public void SaveMP() => mp.Save();

    /// <summary>Gives the power totals what every hero has by birth: the base critical rate.</summary>
    public void UpdatePro()
    {
        var crit = new PropertyInfo((int)EnumPropertyType.Crit, ParamDao.Instance.HeroBaseCrit);
        PushProperty(new() { [crit.Id] = crit });
    }

    static BigNum Total(EnumPropertyType property) => TempPropertyDao.Instance.GetTempPropertyValueByID(property);

    void ListenForGold()
    {
        Events.On<ServerReply>(ServerReply.EventId, reply => purse.TakeAnswer(reply));
        On(Command_UpdateMoney, reply => purse.TakeAmount(reply));
    }

    void ListenForMP()
    {
        On(Command_UpdateMP, () => mp.Announce());
        Events.On(TempPropertyItemUpdate, $"{(int)EnumPropertyType.MaxMP}", OnMPLimitsChanged);
        Events.On(TempPropertyItemUpdate, $"{(int)EnumPropertyType.MPRecovery}", OnMPLimitsChanged);
        Events.On(TempPropertyItemUpdate, $"{(int)EnumPropertyType.CrossServerLeagueMPRecover}", OnMPLimitsChanged);
        Events.On(EventId_CrossServerLeague, OnMPLimitsChanged);
    }

    void OnMPLimitsChanged()
    {
        mp.RefreshLimits();
        mp.Announce();
    }

    void SetClock()
    {
        if (UserData.mLoginTime < 1) return;

        GMTimeUtils.CheckNowTime();
        GMTimeUtils.SetNetTime(UserData.mLoginTime / TimeSpan.MillisecondsPerSecond);
    }
}
