/*
 * Runs a tower fight as two messages: Start takes the stamina and notes the time, and End judges
 * the player's report against it. The prize, even that of a lost fight, is held in FightPrizes
 * until Claim pays it, which Visit and Start also do. The best grade leads on to Advance, which
 * raises the saved floor. The event handlers refill stamina, reset the day's purchases and answer
 * for the red dot, sharing the saved Climb with the commands.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The endless tower: one boss a floor, one stamina a fight. Only the best grade opens the next floor.</summary>
static class DragonTower
{
    const int NoStamina = 20401, NoSuchFight = 20402, SoldOut = 20403;
    const int FeatLine = 1007, FloorsBetweenLines = 10;

    /// <summary>The floors that a role has cleared.</summary>
    public static int Floor(Player player) => player.IsResident ? Residents.Figures(player).TowerFloor : player.State<Climb>().Floor;

    /// <summary>Lets a role stand above a floor.</summary>
    public static void Clear(Player player, int floor)
    {
        // The floor is taken as given, even if it is lower than the saved one. The task hears of
        // the floor now open, so clearing 9 reports 10.
        player.State<Climb>().Floor = floor;
        TaskEvents.Report(player, TaskEvent.TowerFloor, floor + 1);
    }

    [Command(Command_DragonTowerInfo)]
    static GMDragonTowerData.InfoData Visit(Player player)
    {
        Claim(player);
        return Info(player);
    }

    [Command(Command_DragonTowerStart)]
    static NetIntValue Start(Player player)
    {
        // These checks come before the stamina is taken, so that their refusals cost nothing. A
        // fight that was never reported is overwritten by the new start, and its stamina stays
        // spent.
        Unlocks.Demand(player, EnumSystemId.DragonTower);
        Refusal.Unless(!IsAtTop(player), ErrorCode.HighestLevel);
        Refusal.Unless(HasStamina(player), NoStamina);
        Inventory.Take(player, ArticleType.DragonTowerPower, 1);
        Claim(player);
        player.State<Climb>().FightStart = player.Now;
        TaskEvents.Report(player, TaskEvent.TowerFights);
        return new(Floor(player) + 1);
    }

    [Command(Command_DragonTowerEnd)]
    static GMDragonTowerData.EndData End(Player player, GMDragonTowerData.ReqEndData report)
    {
        var climb = player.State<Climb>();
        var (start, level) = (climb.FightStart ?? throw new Refusal(NoSuchFight), climb.Floor + 1);
        // Cleared before the grading, so that one start admits one report; a second finds null and
        // is refused.
        climb.FightStart = null;

        var row = DragonTowerRules.RowOf(player.Tables, level);
        // A tap is worth the highest saved level, and at least 1, which keeps the division from
        // zero. A health of 1000 at level 300 takes 4 taps, rounded up from 3.33.
        var tapsToWin = (long)Math.Ceiling((double)DragonTowerRules.HealthOf(level) / Math.Max(1, Battle.Record(player).mMaxMapLevel));
        int[] limits = [row.SScoreTime, row.AScoreTime, row.BScoreTime];
        var grade = TapJudge.Grade(player, start, report.mSeconds, report.Value, tapsToWin, limits);
        // Indexed by grade: 0 is a lost fight, and 1 to 3 follow the order of the limits above.
        string[] prizeByGrade = [row.FailReward, row.SReward, row.AReward, row.BReward];
        FightPrizes.Hold(player, EnumSystemId.DragonTower, Tool.GetRewards(prizeByGrade[grade]));
        if (grade == DragonTowerRules.BestGrade) Advance(player, level);
        return new() { mValue = grade, mIsMax = IsAtTop(player) };
    }

    [Command(Command_DragonTowerGetReward)]
    static void Claim(Player player) => FightPrizes.Pay(player, EnumSystemId.DragonTower);

    [Command(Command_DragonTowerBuyPower)]
    static NetIntValue BuyStamina(Player player, NetIntValue count)
    {
        Unlocks.Demand(player, EnumSystemId.DragonTower);
        var (climb, rules) = (player.State<Climb>(), player.Params);
        Refusal.Unless(count.Value >= 1, ErrorCode.BadCount);
        Refusal.Unless(count.Value <= rules.DragonTowerBuyPowerCount - climb.Purchases, SoldOut);
        // Each unit is priced by how many were bought before it today: with 3 bought, 2 more cost
        // the prices for 3 and for 4.
        var price = Enumerable.Range(climb.Purchases, count.Value).Sum(before => DragonTowerRules.StaminaPrice(rules, before));
        Inventory.Take(player, ArticleType.Diamond, price);
        Inventory.Give(player, ArticleType.DragonTowerPower, count.Value);
        climb.Purchases += count.Value;
        return new(climb.Purchases);
    }

    [On]
    static void Ration(Player player, ArticleAsked asked) => asked.IsRationed |= asked.Id == (int)ArticleType.DragonTowerPower;

    /// <summary>
    /// Calls the other overload directly, so that no DayPlayed is raised for other features to
    /// hear.
    /// </summary>
    [On]
    static void Refill(Player player, CountsRenewed _) => Refill(player, new DayPlayed());

    [On]
    static void Refill(Player player, DayPlayed _) =>
        Inventory.TopUp(player, ArticleType.DragonTowerPower, player.Params.DragonTowerChallengeCount);

    [On]
    static void Restock(Player player, NewDay _)
    {
        if (player.State<Climb>().Purchases == 0) return;

        // Reset before the push, because Info reads this count.
        player.State<Climb>().Purchases = 0;
        player.Push(Command_DragonTowerInfo, Info(player));
    }

    [On]
    static void Count(Player player, CountingDots dots) =>
        dots.Invite(EnumSystemId.DragonTower, Unlocks.IsOpen(player, EnumSystemId.DragonTower) && HasStamina(player) && !IsAtTop(player));

    static void Advance(Player player, int floor)
    {
        Clear(player, floor);
        if (floor % FloorsBetweenLines == 0) Chat.Post(player, ChatType.System, FeatLine, [floor]);
        RedDots.Refresh(player);
    }

    static GMDragonTowerData.InfoData Info(Player player) =>
        new() { mKey = player.State<Climb>().Purchases, mValue = Floor(player) + 1, mIsMax = IsAtTop(player) };

    static bool HasStamina(Player player) => Inventory.Count(player, ArticleType.DragonTowerPower) > 0;

    static bool IsAtTop(Player player) => Floor(player) >= player.Params.DragonTowerMaxLevel;

    [Saved("dragon-tower")]
    sealed class Climb
    {
        public int Floor;

        /// <summary>Of stamina, today.</summary>
        public int Purchases;

        /// <summary>When the fight began whose report is awaited.</summary>
        public long? FightStart;
    }
}
