using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>
/// The gold that the player holds while one record lasts. It is earned and spent here at once, and the server is told how much is left.
/// </summary>
/// <remarks>
/// The gold held includes the price of a purchase until its answer. The server takes the price when it agrees, and again from every
/// report that names the purchase as unanswered: so it keeps the right amount, at whatever moment the link or the program ends.
/// </remarks>
/// <param name="record">Owns the timers of the record.</param>
sealed class Purse(Scope record)
{
    const float SaveInterval = 2, RefreshInterval = 1;

    /// <summary>A drop more than so many decades below the gold held could not change it.</summary>
    const int NoticeableDecades = 5;

    const int MinusMoneyErrorCode = 10108;

    /// <summary>Whether there is a record. Without one the purse is nobody's, and its gold must not replace what the server holds.</summary>
    readonly bool isOwned;

    /// <summary>The prices of the purchases under way, by the index of their request.</summary>
    readonly Dictionary<int, BigNum> unansweredPrices = [];

    readonly Throttle announcement = new(RefreshInterval), dropSave = new(SaveInterval);

    /// <summary>Saves and reports the last drops of a run, which no later one comes to save.</summary>
    Job? lateSave;

    /// <summary>Dropped gold that achievements and statistics have not heard of yet.</summary>
    BigNum unreportedDrops;

    EnumMoneySource dropSource;
    bool wasMinusReported;

    /// <param name="record">Owns the timers of the record.</param>
    /// <param name="user">The record, with the gold to begin with.</param>
    /// <param name="before">The purse of the record before. What a relive has overtaken on its way is still to be paid.</param>
    public Purse(Scope record, GMUserData user, Purse before)
        : this(record)
    {
        isOwned = true;
        unansweredPrices = before.unansweredPrices;
        Held = new(user.mMoneyKey, user.mMoneyJingDu);
        if (Held < BigNum.zero) ClearMinus("UserDao.InitData()");
    }

    /// <summary>The gold held. Setting it neither saves nor announces it.</summary>
    public BigNum Held { get; set; }

    /// <summary>The gold held, less the prices of the purchases under way.</summary>
    public BigNum Spare => unansweredPrices.Values.Aggregate(Held, (gold, price) => gold - price);

    /// <summary>Whether a purchase is unanswered.</summary>
    public bool IsBuying => unansweredPrices.Count > 0;

    bool HasUnreportedDrops => unreportedDrops != BigNum.zero;

    /// <summary>Adds gold, and saves, announces and reports it at once.</summary>
    public void Add(BigNum amount, EnumMoneySource source)
    {
        Held += amount;
        if (Held < BigNum.zero) ClearMinus($"{source}\nUserDao.AddMoney({amount}) Money:{Held}");
        Save();
        Announce();
        ReportIncome(amount, source);
    }

    /// <summary>Adds gold from a kill or a coin: announced at most once a second, saved and reported at most every two.</summary>
    public void AddDrop(BigNum amount, int uiFormId, EnumMoneySource source)
    {
        if (Held.JingDu - amount.JingDu > NoticeableDecades) return;

        Held += amount;
        unreportedDrops += amount;
        dropSource = source;
        if (Held < BigNum.zero) ClearMinus($"{source}\nUserDao.AddDropMoney({amount},{uiFormId}) Money:{Held}");
        if (announcement.TryPass()) Announce();
        if (dropSave.TryPass()) SaveDrops();
        else if (lateSave is not { IsRunning: true }) lateSave = Timers.After(record, SaveInterval, SaveDrops);
    }

    /// <summary>Spends gold, or all that is left of it, and saves the rest. A purchase uses <see cref="Buy"/>.</summary>
    public void Spend(BigNum amount)
    {
        Held = BigNum.Max(Held - amount, BigNum.zero);
        Announce();
        Save();
    }

    /// <summary>
    /// The one way to buy with gold. The request is kept until it is answered, and its price is taken then, unless the answer is a
    /// refusal: an error, or the level -1.
    /// </summary>
    public void Buy(string command, object request, BigNum price)
    {
        if (HasUnreportedDrops) Save();

        var purchase = new HotfixNetData(command, request) { AgainSend = true };
        unansweredPrices[purchase.Index] = price;
        HotfixCommandHandler.Instance.AddCommand_A(purchase);
    }

    /// <summary>Pays for a purchase, if this is the answer to one.</summary>
    public void TakeAnswer(ServerReply reply)
    {
        if (!unansweredPrices.Remove(reply.Index, out var price)) return;
        if (reply.Error == 0 && reply.Read<HeroLevelReply>().mLevel != NetValue.Refused) Spend(price);
    }

    /// <summary>Takes the server's word for the gold held. A plain acknowledgement has no amount, and must not wipe it.</summary>
    public void TakeAmount(ServerReply reply)
    {
        if (Tool.DeSerialize<UserSendData>(reply.Data) is { mNeedKey: not 0 } gold) Held = new(gold.mNeedKey, gold.mNeedJingDu);
    }

    /// <summary>Tells the server how much gold is held. While a relive is unanswered, it would pass for the gold of the next run.</summary>
    public void Save()
    {
        if (SocketManager.Instance.Awaits(Command_HeroRecovery)) return;

        Tell(Command_UpdateMoney, new GoldReport
        {
            mNeedKey = Held.Key,
            mNeedJingDu = Held.JingDu,
            mUnanswered = [.. unansweredPrices.Keys],
            mReceipt = MallDao.Instance.LastReceipt,
        });
    }

    /// <summary>Saves and reports what has dropped since that was last done.</summary>
    public void SaveDrops()
    {
        if (!HasUnreportedDrops) return;

        lateSave?.Cancel();
        Save();
        ReportDrops();
    }

    /// <summary>Reports what has dropped, as the last that is heard of this purse: a relive replaces its gold.</summary>
    public void ReportDrops()
    {
        if (HasUnreportedDrops) ReportIncome(unreportedDrops, dropSource);
        unreportedDrops = BigNum.zero;
    }

    /// <summary>Tells the server's statistics of an income. Tasks count it, and no later report makes up for a lost one.</summary>
    public void CountIncome(BigNum amount, EnumMoneySource source)
    {
        var report = new UserSendData { mNeedKey = amount.Key, mNeedJingDu = amount.JingDu, mMoneyType = (int)source };
        Tell(Command_StatisticsMoney, report, againSend: true);
    }

    void ReportIncome(BigNum amount, EnumMoneySource source)
    {
        TaskNotification.Push(this, TaskEvent.GoldEarned, new(amount));
        CountIncome(amount, source);
    }

    void Announce() => GMNotification.Push(this, EventId_RefreshMoney);

    void Tell(string command, UserSendData report, bool againSend = false)
    {
        if (isOwned) HotfixCommandHandler.Instance.AddCommand(command, report, againSend);
    }

    // One report for each record is enough to find the cause.
    void ClearMinus(string cause)
    {
        if (!wasMinusReported) SelfStatistics.SendErrorToServer(MinusMoneyErrorCode, cause);
        wasMinusReported = true;
        Held = BigNum.zero;
    }
}
