/*
 * Spends stones to raise either a worn part or a single piece of gear. Strengthening adds a chosen
 * number of levels to the part, which keeps them whichever piece it wears. Upgrading draws a
 * random gain for one piece and scales its affixes with it. Both check the level cap first, and
 * price the step from the level held before the raise.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The strengthening of parts and the upgrading of pieces.</summary>
static class Forge
{
    /// <summary>The strengthening of all five parts together.</summary>
    public static int StrengthenLevels(Player player) => Gear.Record(player).mPosData.Sum(part => part.mStrengthen);

    // The discount is taken off the sum, as the button shows it.
    [Command(Command_Strengthen)]
    static IntKeyIntValue Strengthen(Player player, IntKeyIntValue wish)
    {
        Unlocks.Demand(player, EnumSystemId.EquipStrengthen);
        var (part, steps) = (Gear.WornPart(player, wish.mKey), wish.mValue);
        // The lower bound keeps a request from lowering the part, and the upper one keeps the sum
        // below from overflowing.
        Refusal.Unless(steps is >= 1 and <= StrengthenPrices.MostLevels, ErrorCode.BadCount);
        Refusal.Unless(part.mStrengthen + steps <= player.Params.EquipStrengthenMaxLevel, ErrorCode.HighestLevel);

        var stones = Discounts.RoundedUp(player, Discounts.Strengthening, StrengthenPrices.Stones(part.mStrengthen, steps));
        Inventory.Take(player, ArticleType.StrengthenStone, stones);
        Inventory.Take(player, ArticleType.AdvancedStone, StrengthenPrices.AdvancedStones(part.mStrengthen, steps));
        part.mStrengthen += steps;

        TaskEvents.Report(player, TaskEvent.Strengthenings, steps);
        TaskEvents.Report(player, TaskEvent.StrengthenLevels, StrengthenLevels(player));
        return new(part.mPos, part.mStrengthen);
    }

    // An affix grows as a whole here, because that is what the page has promised.
    [Command(Command_EquipUpgrade)]
    static EquipUpgradeDao.EquipUpgradeData Upgrade(Player player, NetIntValue sId)
    {
        Unlocks.Demand(player, EnumSystemId.EquipUpgrade);
        var piece = Gear.Owned(player, sId.Value);
        var room = player.Params.EquipUpgradeMaxLevel - piece.mLevel;
        Refusal.Unless(room > 0, ErrorCode.HighestLevel);
        Inventory.Take(player, ArticleType.UpgradeStone, EquipUpgradeDao.CostAt(piece.mLevel));

        var (dice, outcomes) = (player.World.Random, player.Tables.All<GMEquipUpGradeInfo>());
        var outcome = dice.Pick(outcomes, row => row.Prob);
        // Next excludes its upper bound, hence the + 1. A roll of 3 with room for 2 gains 2.
        var gain = Math.Min(dice.Next(outcome.StartLevel, outcome.EndLevel + 1), room);
        piece.mLevel += gain;
        // The factor comes from the capped gain alone, as mValue already holds earlier growth. A
        // factor of 1.5 turns 1.2 into 1.8, where GearRolls.Make would give 1.3.
        foreach (var affix in piece.mSkills) affix.mValue *= GearGrowth.OfSkill(gain);

        Gear.Tell(player, piece);
        return new() { mValue = outcome.Id, mLevel = gain };
    }
}
