namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// The hero's gold, MP and level. The client earns and spends gold and MP itself and reports them up to some seconds late,
/// so the server keeps what it is told, and refuses nothing for lack of either.
/// </summary>
static class Heroes
{
    /// <summary>Prices are cut to three digits, and the client has two ways to reach one: they may differ in the last digit.</summary>
    const float PriceTolerance = 0.02f;

    const int MostUnheardPurchases = 200;

    /// <summary>The gold as last reported.</summary>
    public static BigNum Gold(Player player) => new(Profiles.Record(player).mMoneyKey, Profiles.Record(player).mMoneyJingDu);

    /// <summary>Replaces the saved gold. The client hears of it only with its next record, at a login or a relive.</summary>
    public static void SetGold(Player player, BigNum gold)
    {
        var record = Profiles.Record(player);
        record.mMoneyKey = gold.Key;
        record.mMoneyJingDu = gold.JingDu;
    }

    /// <summary>Takes the price of the purchase that is being agreed to, which the client has sent through its BuyWithGold.</summary>
    public static void PayGold(Player player, BigNum price)
    {
        SetGold(player, Less(Gold(player), price));

        var purchases = player.State<GoldPurchases>().Unheard;
        purchases.Add(new(player.RequestIndex, price));
        if (purchases.Count > MostUnheardPurchases) purchases.RemoveAt(0);
    }

    /// <summary>Whether the price that a request names is the right one.</summary>
    public static bool IsAbout(BigNum offer, BigNum price) =>
        offer >= price * (1 - PriceTolerance) && offer <= price * (1 + PriceTolerance);

    /// <summary>The amount of gold that a request names; one that is none is refused.</summary>
    public static BigNum Amount(float key, int jingDu)
    {
        Refusal.Unless(key is >= 0 and < 10, ErrorCode.Silent);
        return new(key, jingDu);
    }

    // The answer names no amount: an echo would wipe what the client has earned meanwhile.
    [Command(Command_UpdateMoney)]
    static void SaveGold(Player player, GoldReport report)
    {
        var purchases = player.State<GoldPurchases>().Unheard;
        purchases.RemoveAll(purchase => report.mUnanswered?.Contains(purchase.Request) != true);
        SetGold(player, purchases.Aggregate(Amount(report), (gold, purchase) => Less(gold, purchase.Price)));
        OwedGold.Confirm(player, report.mReceipt);
    }

    // Request indexes begin anew with the client, and the snapshot's gold has every price taken off.
    [On]
    static void ForgetPurchases(Player player, LoggingIn _) => player.State<GoldPurchases>().Unheard.Clear();

    [Command(Command_StatisticsMoney)]
    static void CountIncome(Player player, UserSendData report)
    {
        var source = (EnumMoneySource)report.mMoneyType;
        Refusal.Unless(Enum.IsDefined(source), ErrorCode.Silent);

        var totals = player.State<Income>().BySource;
        totals[source] = totals.GetValueOrDefault(source) + Amount(report);
        TaskEvents.Report(player, TaskEvent.GoldEarned, Amount(report));
    }

    [Command(Command_UpdateMP)]
    static void SaveMP(Player player, UserSendData report)
    {
        Refusal.Unless(float.IsFinite(report.mValue), ErrorCode.Silent);
        Profiles.Record(player).mMP = Math.Max(0, report.mValue);
    }

    // A request that was priced before the previous one was answered names too low a price, and buys nothing.
    [Command(Command_HeroUpgrade)]
    static HeroLevelReply BuyLevels(Player player, UserSendData request)
    {
        var record = Profiles.Record(player);
        var (count, room) = (request.mLevel, player.Params.HeroMaxLevel - record.mRoleLevel);
        var isSound = count >= 1 && count <= room && IsAbout(Amount(request), HeroLevels.Price(record.mRoleLevel, count));
        if (!isSound) return new(NetValue.Refused);

        PayGold(player, Amount(request));
        record.mRoleLevel += count;
        TaskEvents.Report(player, TaskEvent.HeroLevel, record.mRoleLevel);
        TaskEvents.Report(player, TaskEvent.HeroLevelsBought, count);
        return new(record.mRoleLevel, count);
    }

    static BigNum Amount(UserSendData data) => Amount(data.mNeedKey, data.mNeedJingDu);

    static BigNum Less(BigNum gold, BigNum price) => BigNum.Max(gold - price, BigNum.zero);

    sealed record Purchase(int Request, BigNum Price);

    [Saved("gold-purchases")]
    sealed class GoldPurchases
    {
        /// <summary>Those that are paid here, and whose answer the client may not have had yet.</summary>
        public List<Purchase> Unheard = [];
    }

    [Saved("income")]
    sealed class Income
    {
        public Dictionary<EnumMoneySource, BigNum> BySource = [];
    }
}
