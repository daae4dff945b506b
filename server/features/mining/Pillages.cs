/*
 * Runs one player's mine raids for a day: Search draws a list of mines, Raid empties one of them,
 * and Describe copies the state into a larger record. All of them share the saved Day, and a raid
 * can only hit a target that the last Search stored there. A person's mine points at a live dig
 * through DigBegan and is checked again whenever it is listed or raided, while a resident's mine
 * exists only in the list. Renew clears everything on a new day.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.MiningData;

/// <summary>
/// Raids on the mines of others, from a list that the server has offered. A person loses what is taken, once for each dig at most;
/// the mines of residents are made up with the list.
/// </summary>
static class Pillages
{
    const int MineEmpty = 10232, AlreadyVisited = 10233;
    const int SharePercentParam = 3345;
    const int Owners = 6, MostPersons = 2, MinesOfResident = 2, AllPercent = 100;

    /// <summary>Writes today's list and counts into a record for the client.</summary>
    public static void Describe(Player player, MiningData record)
    {
        var day = Of(player);
        record.mPillageDatas = Listed(player);
        record.mPillageRefreshCount = Math.Max(0, day.Lists - 1);
        record.mPillageCount = day.FreeRaids;
        record.mDiamondPillageCount = day.PaidRaids;
    }

    [Command(Command_MiningPillageData)]
    static RecPillageData Search(Player player)
    {
        Unlocks.Demand(player, EnumSystemId.MercenaryMiningPillage);
        var (day, rules) = (Of(player), Mines.Rules(player).Params);
        // Lists still holds the number handed out before this one: with a refresh count of 3, the
        // calls that find 0 to 3 are free, and the fifth list is the first to cost diamonds.
        if (day.Lists > rules.MinePillageRefreshCount) Inventory.Take(player, ArticleType.Diamond, rules.MinePillageRefreshCost);

        var persons = Some(player, MinesOfPersons(player), MostPersons);
        day.Targets = [.. persons.Concat(MinesOfResidents(player, Owners - persons.Length)).SelectMany(mines => mines)];
        return new() { mPillageDatas = Listed(player), mCount = day.Lists++ };
    }

    [Command(Command_MiningPillage)]
    static RecPillageData Raid(Player player, NetKeyValue<long, int> wish)
    {
        var day = Of(player);
        var target = day.Targets.Find(each => each.Owner == wish.mKey && each.Queue == wish.mValue)
            ?? throw new Refusal(ErrorCode.Outdated);
        // Built before the checks because both refusals below carry it, with the mine already
        // marked as pillaged.
        var emptied = new RecPillageData { mRoleId = target.Owner, mMineData = Entry(target, isPillaged: true) };
        Refusal.Unless(!target.IsTaken, AlreadyVisited, emptied);
        // A resident's mine has no DigBegan and passes without reaching another player; for a
        // person TryRob must succeed, and it already takes the stones from the owner.
        Refusal.Unless(target.DigBegan is null || TryRob(player.World.Reach(target.Owner), target), MineEmpty, emptied);

        // Free raids are used up first; after them the price follows the number of paid raids
        // before this one, starting from 0.
        if (day.FreeRaids < Mines.Rules(player).Params.MinePillageCount) day.FreeRaids++;
        else Inventory.Take(player, ArticleType.Diamond, MiningRules.PillagePrice(day.PaidRaids++));

        target.IsTaken = true;
        Inventory.Give(player, ArticleType.StrengthenStone, target.Stones);
        TaskEvents.Report(player, TaskEvent.MinesRaided);
        return emptied;
    }

    [On]
    static void Renew(Player player, NewDay _)
    {
        var day = Of(player);
        // With no targets left, a raid from yesterday's list is refused as outdated.
        day.Targets = [];
        day.Lists = 0;
        day.FreeRaids = 0;
        day.PaidRaids = 0;
    }

    static bool TryRob(Player owner, Target target)
    {
        // Queue counts from 1 but the shafts from 0, and Began tells the offered dig from a later
        // one in the same shaft.
        if (DigOf(owner, target) is not { } dig) return false;

        // Takes the share fixed when the list was drawn; the flag then makes DigOf return null, so
        // no second raid reaches this dig.
        dig.Stones -= target.Stones;
        dig.IsPillaged = true;
        Mines.Tell(owner);
        return true;
    }

    /// <summary>The dig that was offered; null once it is over or has been robbed.</summary>
    static Mines.Dig? DigOf(Player owner, Target target) =>
        Mines.Shafts(owner)[target.Queue - 1].Dig is { IsPillaged: false } dig && dig.Began == target.DigBegan ? dig : null;

    // Whoever cannot pillage yet is not pillaged either.
    static List<Target[]> MinesOfPersons(Player player)
    {
        var others = player.World.Persons(player.Role.AreaId).Where(person => person.RoleId != player.RoleId);
        // ToArray and ToList force the whole lazy query, others included, to run inside the Look
        // callback rather than after it.
        return player.World.Look(() => others
            .Where(person => Unlocks.IsOpen(person, EnumSystemId.MercenaryMiningPillage))
            .Select(person => DigsOf(person).ToArray())
            .Where(mines => mines.Length > 0)
            .ToList());
    }

    static IEnumerable<Target> DigsOf(Player person)
    {
        foreach (var (place, shaft) in Mines.Shafts(person).Index())
        {
            if (shaft.Dig is { IsPillaged: false } dig)
                yield return new() { Owner = person.RoleId, Queue = place + 1, Stones = ShareOf(person, dig.Stones), DigBegan = dig.Began };
        }
    }

    static IEnumerable<Target[]> MinesOfResidents(Player player, int count)
    {
        var diggers = Residents.Of(player.World, player.Role.AreaId)
            .Where(resident => Residents.Figures(resident).HasOpened((int)EnumSystemId.Mining));
        // The mines are drawn at random when the sequence is read; Search reads it once, so the
        // stones shown are the stones given.
        return Some(player, diggers, count).Select(resident => Enumerable.Range(1, MinesOfResident).Select(queue => new Target
        {
            Owner = resident.RoleId,
            Queue = queue,
            Stones = ShareOf(player, MiningRules.YieldOf(Mines.DrawMine(player.World), Mines.HighestTier(player))),
        }).ToArray());
    }

    static T[] Some<T>(Player player, IEnumerable<T> all, int count)
    {
        T[] shuffled = [.. all];
        player.World.Random.Shuffle(shuffled);
        return [.. shuffled.Take(count)];
    }

    /// <summary>
    /// Multiplying first keeps the fraction until the division cuts it: 55 stones at 30 percent
    /// give 1650 / 100 = 16.
    /// </summary>
    static int ShareOf(Player player, int stones) => stones * player.Params.GetIntValue(SharePercentParam) / AllPercent;

    static PillageData[] Listed(Player player) =>
    [
        .. Of(player).Targets.GroupBy(target => target.Owner).Select(mines =>
        {
            var owner = new Player(player.World, mines.Key);
            var summary = Friends.Summary<FriendData>(owner);
            return new PillageData
            {
                mRoleId = mines.Key,
                mName = summary.mName,
                mIcon = summary.mHeadId,
                mMineDatas = [.. mines.Select(mine => Entry(mine, IsEmpty(owner, mine)))],
            };
        }),
    ];

    /// <summary>
    /// A person's mine also shows as empty when the dig has ended or somebody else has robbed it
    /// since the list was drawn.
    /// </summary>
    static bool IsEmpty(Player owner, Target target) => target.IsTaken || (target.DigBegan is not null && DigOf(owner, target) is null);

    static PillageData.MineData Entry(Target target, bool isPillaged) =>
        new() { mId = target.Queue, mIsPillaged = isPillaged, mReward = target.Stones };

    static Day Of(Player player) => player.State<Day>();

    sealed class Target
    {
        public long Owner;
        public int Queue;
        public int Stones;

        /// <summary>Which of the queue's digs was offered; none for a resident's mine.</summary>
        public long? DigBegan;

        public bool IsTaken;
    }

    [Saved("mine-pillages")]
    sealed class Day
    {
        public List<Target> Targets = [];

        /// <summary>The lists handed out; the first is free, and so are some more.</summary>
        public int Lists;

        public int FreeRaids, PaidRaids;
    }
}
