namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>
/// What a role has earned between two logins, or while its machine slept during one, paid once. The eggs follow from the time alone;
/// levels and gold depend on the party's power, so the client names them and the server cuts them to what can be.
/// </summary>
static class OfflineEarnings
{
    const int NothingEarned = 50401;

    /// <summary>The shares that a watched advert adds.</summary>
    const int AdvertShares = 1;

    /// <summary>Bonuses come and go between the client's reckoning and its report of a boss's gold.</summary>
    const float GoldTolerance = 100;

    /// <summary>The moment from which the client is to count the time away: the last log-out, less what was slept through before it.</summary>
    public static long AwaySince(Player player) => player.Role.LastOffline - player.State<Absence>().Slept;

    /// <summary>The milliseconds of earlier absences whose earnings are still to be claimed.</summary>
    public static long CarriedOver(Player player) => player.State<Absence>().CarriedOver;

    [On]
    static void NoteSleep(Player player, HeardAgain heard)
    {
        if (new TimeAway(heard.Silence, player.Params).Pays) player.State<Absence>().Asleep += heard.Silence;
    }

    [On]
    static void NoteAbsence(Player player, LoggingIn _)
    {
        var absence = player.State<Absence>();
        absence.CarriedOver = absence.IsOnOffer ? absence.Milliseconds : 0;
        absence.Slept = absence.Asleep;
        absence.Asleep = 0;
        absence.Milliseconds = player.Role.LastOffline > 0 ? player.Now - AwaySince(player) + absence.CarriedOver : 0;
        absence.IsOnOffer = new TimeAway(absence.Milliseconds, player.Params).Pays && Unlocks.IsOpen(player, EnumSystemId.Offline);
    }

    [Command(Command_SendOfflineProfit)]
    static void Claim(Player player, OfflineData claim)
    {
        var (absence, progress) = (player.State<Absence>(), Battle.Record(player));
        var away = new TimeAway(absence.Milliseconds, player.Params);
        Refusal.Unless(absence.IsOnOffer && away.Pays, NothingEarned);
        Refusal.Unless(BigNum.TryParse(claim.mMoney, out var gold) && gold.Key >= 0 && claim.mOfflineLevel >= 0, ErrorCode.BadArgument);

        var furthest = player.Tables.All<GMMonsterHpInfo>()[^1].Level;
        var target = progress.mMapLevel + Math.Min(claim.mOfflineLevel, away.Levels(progress.mMapLevel, furthest));
        var mostGold = MostGoldOfKill(player, target) * TimeAway.Step(furthest)
            * PropertyReports.Bonus(player, EnumPropertyType.OfflineReward);
        var shares = Shares(player, claim.mWatchTv);

        absence.Milliseconds = 0;
        progress.mMapLevel = Math.Min(target, progress.mMaxMapLevel);
        Pay(player, (gold < mostGold ? gold : mostGold) * shares, away.Eggs * shares);
    }

    /// <summary>The hit points at the target, times the gold for each that the last boss reported has paid, or 1 if that is more.</summary>
    static BigNum MostGoldOfKill(Player player, int target)
    {
        var weakening = PropertyReports.Bonus(player, EnumPropertyType.EnemyHpDelRoi);
        var goldPerHp = player.State<BattleStanding>().BossGold * weakening / EnemyHp(Battle.Record(player).mMapLevel);
        return EnemyHp(target) * BigNum.Max(goldPerHp, BigNum.one) * GoldTolerance;

        static BigNum EnemyHp(int level) => new(BindBattleDao.ToCalEnemyHp(level));
    }

    static int Shares(Player player, bool hasWatchedAdvert)
    {
        var asked = new CardsAsked();
        player.Raise(asked);
        return TimeAway.BaseShares + TimeAway.CardShares.Where(card => asked.Held.Contains(card.Card)).Sum(card => card.Shares)
            + (hasWatchedAdvert ? AdvertShares : 0);
    }

    static void Pay(Player player, BigNum gold, int eggs)
    {
        const int GoldId = (int)ArticleType.Money;
        MallRspData stated = new() { mId = GoldId, mGoodsId = GoldId, mType = MallRspData.Gold, mMoneyCount = gold.SaveString() };
        OwedGold.Deliver(player, new([stated, .. Rewards.GiveUnseen(player, [new(0, (int)ArticleType.PegEgg, eggs)])]));
    }

    [Saved("absence")]
    sealed class Absence
    {
        /// <summary>The time away before the present login; 0 once it is paid.</summary>
        public long Milliseconds;

        /// <summary>The part of it that the session before has left unclaimed.</summary>
        public long CarriedOver;

        /// <summary>The part of it that the session before has slept through.</summary>
        public long Slept;

        /// <summary>What the present session has slept through.</summary>
        public long Asleep;

        /// <summary>Whether the present login came with earnings.</summary>
        public bool IsOnOffer;
    }
}

/// <summary>Raised when a role's privilege cards matter. The feature that keeps them names those that have not expired.</summary>
sealed record CardsAsked
{
    public HashSet<VIPCardType> Held { get; } = [];
}
