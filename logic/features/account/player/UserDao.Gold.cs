using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    const float SaveMoneyInterval = 2;
    const float RefreshMoneyInterval = 1;

    /// <summary>A drop more than so many decades below the gold held could not change it.</summary>
    const int NoticeableDecades = 5;

    const int MinusMoneyErrorCode = 10108;

    /// <summary>Dropped gold that achievements and statistics have not heard of yet.</summary>
    BigNum cacheEventMoney;

    EnumMoneySource dropSource;

    /// <summary>Saves and reports the last drops of a run, which no later one comes to save.</summary>
    Job? lateSave;

    double saveMoneyTime;
    double refreshMoneyTime;
    bool checkMinusMoney;

    /// <summary>The gold held. Setting it neither saves nor announces it.</summary>
    public BigNum Money { get; set; }

    bool HasUnreportedDrops => cacheEventMoney != BigNum.zero;

    /// <summary>Whether the gold held pays for <paramref name="num"/>.</summary>
    public bool IsMoreMoney(BigNum num) => Money >= num;

    /// <summary>Adds gold, and saves, announces and reports it at once.</summary>
    public void AddMoney(BigNum num, EnumMoneySource path)
    {
        Money += num;
        if (Money < BigNum.zero) ClearMinusMoney($"{path}\nUserDao.AddMoney({num}) Money:{Money}");
        SaveMoney();
        Push(EventId_RefreshMoney);
        ReportIncome(num, path);
    }

    /// <summary>Adds gold from a kill or a coin: announced at most once a second, saved and reported at most every two.</summary>
    public void AddDropMoney(BigNum num, int uiFormId, EnumMoneySource path)
    {
        if (Money.JingDu - num.JingDu > NoticeableDecades) return;

        Money += num;
        cacheEventMoney += num;
        dropSource = path;
        if (Money < BigNum.zero) ClearMinusMoney($"{path}\nUserDao.AddDropMoney({num},{uiFormId}) Money:{Money}");
        if (refreshMoneyTime < Time.Now) AnnounceDrops();
        if (saveMoneyTime <= Time.Now)
        {
            saveMoneyTime = Time.Now + SaveMoneyInterval;
            SaveDrops();
        }
        else if (lateSave is not { IsRunning: true }) lateSave = Timers.After(recordScope, SaveMoneyInterval, SaveDrops);
    }

    /// <summary>Spends gold, or all that is left of it, and saves the rest. A purchase uses <see cref="BuyWithGold"/>.</summary>
    public void CostMoney(BigNum num)
    {
        Money = BigNum.Max(Money - num, BigNum.zero);
        Push(EventId_RefreshMoney);
        SaveMoney();
    }

    /// <summary>Replaces the gold and saves it, without announcing it.</summary>
    public void SetMoney(BigNum num)
    {
        Money = num;
        SaveMoney();
    }

    /// <summary>Tells the server how much gold is held.</summary>
    public void SaveMoney() => Send(Command_UpdateMoney, new GoldReport
    {
        mNeedKey = Money.Key,
        mNeedJingDu = Money.JingDu,
        mUnanswered = [.. unansweredPrices.Keys],
        mReceipt = MallDao.Instance.LastReceipt,
    });

    /// <summary>Tells the server's statistics of an income. Tasks count it, and no later report makes up for a lost one.</summary>
    public void StatisticsMoney(BigNum money, EnumMoneySource path)
    {
        var report = new UserSendData { mNeedKey = money.Key, mNeedJingDu = money.JingDu, mMoneyType = (int)path };
        Send(Command_StatisticsMoney, report, againSend: true);
    }

    // A plain acknowledgement has no amount, and must not wipe the gold.
    void ListenForGold() => On(Command_UpdateMoney, (ServerReply reply) =>
    {
        if (Tool.DeSerialize<UserSendData>(reply.Data) is { mNeedKey: not 0 } gold) Money = new(gold.mNeedKey, gold.mNeedJingDu);
    });

    void StartGold()
    {
        Money = new(UserData.mMoneyKey, UserData.mMoneyJingDu);
        checkMinusMoney = true;
        if (Money < BigNum.zero) ClearMinusMoney("UserDao.InitData()");
        checkMinusMoney = true;
    }

    void AnnounceDrops()
    {
        refreshMoneyTime = Time.Now + RefreshMoneyInterval;
        Push(EventId_RefreshMoney);
    }

    void SaveDrops()
    {
        lateSave?.Cancel();
        SaveMoney();
        ReportDrops();
    }

    void ReportDrops()
    {
        if (HasUnreportedDrops) ReportIncome(cacheEventMoney, dropSource);
        cacheEventMoney = BigNum.zero;
    }

    void ReportIncome(BigNum amount, EnumMoneySource path)
    {
        TaskNotification.Push(this, TaskEvent.GoldEarned, new(amount));
        StatisticsMoney(amount, path);
    }

    // One report for each record is enough to find the cause.
    void ClearMinusMoney(string cause)
    {
        if (checkMinusMoney) SelfStatistics.SendErrorToServer(MinusMoneyErrorCode, cause);
        Money = BigNum.zero;
        checkMinusMoney = false;
    }
}
