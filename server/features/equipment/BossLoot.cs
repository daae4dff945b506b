/*
 * Rolls the rewards for cleared bosses. One StagesCleared event reaches three independent
 * handlers, which walk the same list of bosses, roll the world's dice and raise their own count in
 * the shared Tally. Gear is gathered and handed over in one call at the end, while gems and food
 * go to the inventory one at a time. A handler drops nothing when its parameter doesn't hold
 * exactly the expected number of values. NewDay sets the counts back to zero.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What bosses drop: gear, gems, pet food. A client only says how far it has come: daily limits bound what it gets.</summary>
static class BossLoot
{
    const int GearParam = 2902, GemParam = 2906, FoodParam = 2907;

    [On]
    static void DropGear(Player player, StagesCleared cleared)
    {
        if (player.Params.GetArrayValue<float>(GearParam) is not [var firstChance, var laterChance, var mostADay]) return;

        var (world, tally, drops) = (player.World, player.State<Tally>(), new List<GMEquipData.EquipData>());
        var opensAt = player.Tables.Row<GMSystemInfo>((int)EnumSystemId.Equip).UnlockVal;
        // TakeWhile is lazy, so it reads the count afresh before each boss, and a limit reached
        // inside the loop ends it.
        foreach (var (level, isFirst) in cleared.Bosses.TakeWhile(_ => tally.GearToday < mostADay))
        {
            // The bag opens on its weapons, and the tutorial has the player put one on.
            var isDue = level + 1 == opensAt && isFirst && !drops.Concat(Gear.Record(player).mEquipData).Any(IsWeapon);
            // A due weapon skips the dice, but still counts towards the day's limit and needs room
            // in the bag.
            if (!isDue && world.Random.NextSingle() >= (isFirst ? firstChance : laterChance)) continue;
            // The bag doesn't grow until AddAll, so this answer is the same on each pass, and
            // returning here loses no gathered piece.
            if (Gear.IsOverfull(player)) return;

            tally.GearToday++;
            // An old boss fought again gives gear of its own region, but levelled by the highest
            // stage reached.
            var gearLevel = GearRolls.LevelAt(world, Math.Max(level, cleared.FormerHighest));
            drops.Add(GearRolls.Roll(world, GearRolls.RowAt(world, level, isDue ? EnumPart.Weapon : null), gearLevel));
        }
        Gear.AddAll(player, drops);

        bool IsWeapon(GMEquipData.EquipData piece) => player.Tables.Row<GMEquipInfo>(piece.mConfigId).Part == (int)EnumPart.Weapon;
    }

    [On]
    static void DropGems(Player player, StagesCleared cleared)
    {
        if (player.Params.GetArrayValue<float>(GemParam) is not [var chance, var mostADay, var stagesPerLevel]) return;

        var (dice, tally, gems) = (player.World.Random, player.State<Tally>(), player.Tables.All<GMGemInfo>());
        var opensAt = player.Tables.Row<GMSystemInfo>((int)EnumSystemId.EquipGemForm).UnlockVal;
        foreach (var (level, _) in cleared.Bosses.TakeWhile(_ => tally.GemsToday < mostADay))
        {
            if (level < opensAt || dice.NextSingle() >= chance) continue;

            tally.GemsToday++;
            // With 50 stages per level, stage 120 gives 1 + 2 = level 3, capped at the highest
            // level in the table.
            var gemLevel = Math.Min(1 + (int)(level / stagesPerLevel), gems.Max(gem => gem.Level));
            Inventory.Give(player, dice.Pick(gems.Where(gem => gem.Level == gemLevel)).Id, 1);
        }
    }

    [On]
    static void DropFood(Player player, StagesCleared cleared)
    {
        if (player.Params.GetArrayValue<float>(FoodParam) is not [var chance, var mostADay]) return;

        var (dice, tally) = (player.World.Random, player.State<Tally>());
        var opensAt = player.Tables.Row<GMSystemInfo>((int)EnumSystemId.Pet).UnlockVal;
        foreach (var (level, _) in cleared.Bosses.TakeWhile(_ => tally.FoodToday < mostADay))
        {
            if (level < opensAt || dice.NextSingle() >= chance) continue;

            tally.FoodToday++;
            Inventory.Give(player, dice.Pick(PetRules.Foods(player.Tables)).Id, 1);
        }
    }

    [On]
    static void Renew(Player player, NewDay _)
    {
        var tally = player.State<Tally>();
        tally.GearToday = 0;
        tally.GemsToday = 0;
        tally.FoodToday = 0;
    }

    [Saved("boss-loot")]
    sealed class Tally
    {
        public int GearToday;
        public int GemsToday;
        public int FoodToday;
    }
}
