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

    /// <summary>The gold as last reported.</summary>
    public static BigNum Gold(Player player) => new(Profiles.Record(player).mMoneyKey, Profiles.Record(player).mMoneyJingDu);

    /// <summary>Replaces the saved gold. The client hears of it only with its next record, at a login or a relive.</summary>
    public static void SetGold(Player player, BigNum gold)
    {
        var record = Profiles.Record(player);
        (record.mMoneyKey, record.mMoneyJingDu) = (gold.Key, gold.JingDu);
    }

    // The answer names no amount: an echo would wipe what the client has earned meanwhile.
    [Command(Command_UpdateMoney)]
    static void SaveGold(Player player, UserSendData report) => SetGold(player, Amount(report));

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
        var (count, room) = (request.mLevel, new ParamDao(player.Tables).HeroMaxLevel - record.mRoleLevel);
        var isSound = count >= 1 && count <= room && IsAbout(Amount(request), HeroLevels.Price(record.mRoleLevel, count));
        if (!isSound) return new(HeroLevelReply.Refused);

        // The client's next report replaces this. It counts only when none comes, because the program has ended before the answer.
        SetGold(player, BigNum.Max(Gold(player) - Amount(request), BigNum.zero));
        record.mRoleLevel += count;
        TaskEvents.Report(player, TaskEvent.HeroLevel, record.mRoleLevel);
        TaskEvents.Report(player, TaskEvent.HeroLevelsBought, count);
        return new(record.mRoleLevel, count);
    }

    static bool IsAbout(BigNum offer, BigNum price) => offer >= price * (1 - PriceTolerance) && offer <= price * (1 + PriceTolerance);

    static BigNum Amount(UserSendData data)
    {
        Refusal.Unless(data.mNeedKey is >= 0 and < 10, ErrorCode.Silent);
        return new(data.mNeedKey, data.mNeedJingDu);
    }

    [Saved("income")]
    sealed class Income
    {
        public Dictionary<EnumMoneySource, BigNum> BySource = [];
    }
}
