namespace Tavoro.Hotfix;

/// <summary>The prices, times and yields of the mines, on which client and server must agree.</summary>
public sealed class MiningRules(ITableSource tables)
{
    /// <summary>The own mercenaries of a dig.</summary>
    public const int TeamSize = 5;

    /// <summary>The most targets that the pillage page shows.</summary>
    public const int TargetCount = 8;

    /// <summary>The advert that ends a dig.</summary>
    public const int SpeedAdPlace = 1013;

    /// <summary>In place of an assist record's id: all that wait.</summary>
    public const int AllRecords = -1;

    const int NotForSale = 99999, FirstSoldQueue = 2;
    const int FirstPrice = 10, DrawPriceStep = 5, HighestDrawPrice = 500, PillagePriceStep = 10, HighestPillagePrice = 100;
    const int PlainAssists = 10, AssistsPerTier = 5;
    const int StrengthenLevelsPerBonus = 100, StrengthenBonus = 20;

    public ParamDao Params { get; } = new(tables);

    /// <summary>The diamonds for a mine after so many have been paid for today.</summary>
    public static int DrawPrice(int paid) => Math.Min(HighestDrawPrice, FirstPrice + DrawPriceStep * paid);

    /// <summary>The diamonds for a pillage after so many have been paid for today.</summary>
    public static int PillagePrice(int paid) => Math.Min(HighestPillagePrice, FirstPrice + PillagePriceStep * paid);

    /// <summary>The assist rewards that may be claimed, by the highest reincarnation of any mercenary.</summary>
    public static int MostAssists(int highestTier) => PlainAssists + AssistsPerTier * highestTier;

    /// <summary>The stones that each digger adds for the average strengthening of the worn gear.</summary>
    public static int BonusPerHead(int averageStrengthening) => averageStrengthening / StrengthenLevelsPerBonus * StrengthenBonus;

    /// <summary>The stones of a mine itself, by the highest reincarnation of any mercenary.</summary>
    public static int YieldOf(GMMiningInfo mine, int highestTier) => AtTier(mine.Yield, highestTier);

    /// <summary>The diamonds that open a queue.</summary>
    public int UnlockPrice(int queue) => queue < FirstSoldQueue ? NotForSale : Params.MiningQueueCost[queue - FirstSoldQueue];

    /// <summary>The diamonds that end a dig: each minute that has begun is paid.</summary>
    public int SpeedPrice(long millisecondsLeft) =>
        (int)Math.Ceiling(TimeSpan.FromMilliseconds(Math.Max(0, millisecondsLeft)).TotalMinutes) * Params.MiningSpeedCost;

    /// <summary>The seconds that these mercenaries add to a dig.</summary>
    public int SecondsOf(IEnumerable<int> team) => team.Sum(id => Digger(id)?.Time ?? 0);

    /// <summary>The stones that a mercenary of a tier adds to a dig.</summary>
    public int StonesOf(int mercenary, int tier) => AtTier(Digger(mercenary)?.BattleYield, tier);

    /// <summary>The stones that the owner of a lent mercenary gets for one dig.</summary>
    public int HelpYield(int mercenary, int highestTier) => AtTier(Digger(mercenary)?.HelpYield, highestTier);

    // The last entry serves all higher tiers.
    static int AtTier(int[]? stones, int tier) => stones is [_, ..] ? stones[Math.Clamp(tier, 0, stones.Length - 1)] : 0;

    GMMiningStrengthenInfo? Digger(int mercenary) => tables.Find<GMMiningStrengthenInfo>(mercenary);
}
