/*
 * Keeps the mercenary that a role lends and a list of the digs made with it. Borrowing by a friend
 * and the daily visit of residents both end in Thank, which adds a waiting record and pushes the
 * list to the owner. Claim marks waiting records as claimed and pays their stones, up to a daily
 * limit. A new day clears only the count of claims, so unclaimed records stay for later.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.MiningData;
using AssistData = Hotfix.MiningData.BattleInfoData.AssistData;

/// <summary>Mercenaries lent between friends. Each dig with one earns its owner a reward, of which so many a day may be claimed.</summary>
static class Assists
{
    const int HelperGone = 10226;
    const int BorrowingResidentsParam = 3344;
    const int MostRecords = 50, Favourites = 7;

    /// <summary>The mercenary that a role lends, and who has dug with it.</summary>
    [Command(Command_MiningBattleRecord, ReadOnly = true)]
    public static BattleInfoData Record(Player player) =>
        new() { mConfigId = Of(player).Mercenary, mAssistCount = Of(player).ClaimedToday, mAssistDatas = Of(player).Records };

    /// <summary>Digs with the mercenary that a friend offers, for which a person is rewarded. Anybody else's is refused.</summary>
    public static HelpData Borrow(Player player, long roleId)
    {
        var friend = Friends.Demand(player, roleId);
        // The offer is settled before Thank, so an owner with nothing to lend gets no record.
        var helper = OfferOf(friend) ?? throw new Refusal(HelperGone);
        if (!friend.IsResident) Thank(friend, player);
        return helper;
    }

    [Command(Command_MiningHelp, ReadOnly = true)]
    static NetArray<HelpData> Offers(Player player) => new(Friends.Of(player).Select(OfferOf).OfType<HelpData>());

    [Command(Command_MiningBattle)]
    static NetIntValue Lend(Player player, NetIntValue mercenary)
    {
        Unlocks.Demand(player, EnumSystemId.MercenaryMiningBattle);
        Of(player).Mercenary = Mercenaries.Demand(player, mercenary.Value).mConfigId;
        // The first mercenary lent is borrowed at once, without waiting for the daily event.
        // Changing it later that day brings no second visit, as the date is checked.
        LendToResidents(player);
        return new(mercenary.Value);
    }

    [Command(Command_MiningBattleGetReward)]
    static NetArray<int> Claim(Player player, NetIntValue recordId)
    {
        var (loans, all) = (Of(player), recordId.Value == MiningRules.AllRecords);
        var left = MiningRules.MostAssists(Mines.HighestTier(player)) - loans.ClaimedToday;
        Refusal.Unless(left > 0, ErrorCode.DailyLimit);

        // The latest come first, so TakeLast picks the oldest: with 4 waiting and 2 claims left,
        // the two oldest are paid. ToList fixes the choice before the statuses that it filters by
        // are changed.
        var due = loans.Records.Where(record => record.mStatus == AssistData.Waiting && (all || record.mId == recordId.Value))
            .TakeLast(left).ToList();
        Refusal.Unless(due.Count > 0, ErrorCode.AlreadyClaimed);

        due.ForEach(record => record.mStatus = AssistData.Claimed);
        loans.ClaimedToday += due.Count;
        Rewards.Give(player, [new(0, (int)ArticleType.StrengthenStone, due.Sum(record => record.mCount))]);
        return new(due.Select(record => record.mId));
    }

    [On]
    static void Renew(Player player, NewDay _) => Of(player).ClaimedToday = 0;

    [On]
    static void LendDaily(Player player, DayPlayed _) => LendToResidents(player);

    static HelpData? OfferOf(Player friend) => friend.World.Look(() =>
    {
        // A resident has no stored choice; its offer is worked out from its figures. One with 20
        // mercenaries and index 10 offers 20 - 10 % 7 = 17.
        var offered = friend.IsResident ? FavouriteOf(Residents.Figures(friend)) : Mercenaries.Find(friend, Of(friend).Mercenary);
        if (offered is null) return null;

        return new HelpData { mRoleId = friend.RoleId, mConfigId = offered.mConfigId, mReincarnation = offered.mReincarnation };
    });

    // One of its best few, or all the strong would offer the same face.
    static MercenaryItemData? FavouriteOf(ResidentFigures resident) => resident.HasOpened((int)EnumSystemId.MercenaryMiningBattle)
        ? new() { mConfigId = Math.Max(1, resident.Mercenaries - resident.Index % Favourites) }
        : null;

    static void LendToResidents(Player player)
    {
        var loans = Of(player);
        if (loans.Mercenary == 0 || loans.ResidentsCame == player.World.Today) return;

        // The day is marked before the friends are looked through, so it counts as used even if no
        // resident can borrow.
        loans.ResidentsCame = player.World.Today;
        var residents = Friends.Of(player).Where(friend => friend.IsResident && OfferOf(friend) != null).ToArray();
        // Shuffling before Take makes the few who borrow a random choice among the friends.
        player.World.Random.Shuffle(residents);
        foreach (var resident in residents.Take(player.Params.GetIntValue(BorrowingResidentsParam))) Thank(player, resident);
    }

    static void Thank(Player owner, Player borrower)
    {
        var loans = Of(owner);
        var records = loans.Records;
        // A full list loses its oldest claimed record, or, if none is claimed, its oldest waiting
        // one along with the reward. Making room before the insert keeps the list at 50.
        if (records.Count == MostRecords) records.Remove(records.FindLast(record => record.mStatus == AssistData.Claimed) ?? records[^1]);

        // Inserting at the front keeps the order that Claim and the removal above rely on. The
        // stones are fixed here, so a higher tier reached before the claim does not raise them.
        records.Insert(0, new()
        {
            mId = ++loans.LastId,
            mName = owner.World.Look(() => Profiles.Record(borrower).mRoleName),
            mCount = Mines.Rules(owner).HelpYield(loans.Mercenary, Mines.HighestTier(owner)),
            mStatus = AssistData.Waiting,
            mTimestamp = owner.Now,
        });
        owner.Push(Command_MiningBattleRecord, Record(owner));
    }

    static Loans Of(Player player) => player.State<Loans>();

    [Saved("mine-assists")]
    sealed class Loans
    {
        /// <summary>0 for none.</summary>
        public int Mercenary;

        /// <summary>The latest first.</summary>
        public List<AssistData> Records = [];

        /// <summary>
        /// It only counts up, so the id of a dropped record is not given out again.
        /// </summary>
        public int LastId;
        public int ClaimedToday;

        /// <summary>The last day on which residents borrowed.</summary>
        public DateOnly ResidentsCame;
    }
}
