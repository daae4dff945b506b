namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>Gems: each is either an article of the inventory or sits in a slot of its part, never both.</summary>
static class Gems
{
    const int WrongPart = 10303, TooFewToMerge = 10307;
    const int Empty = 0;

    /// <summary>The levels of all inlaid gems together.</summary>
    public static int Levels(Player player) =>
        Gear.Record(player).mPosData.SelectMany(part => part.mGems).Sum(gem => player.Tables.Find<GMGemInfo>(gem)?.Level ?? 0);

    [Command(Command_GemInlay)]
    static GemDao.InlayRecData Inlay(Player player, GemDao.InlayReqData wish)
    {
        var slots = SlotsOf(player, wish.mPart);
        Refusal.Unless(player.Tables.Find<GMGemInfo>(wish.mId)?.Part == wish.mPart, WrongPart);

        Put(player, slots, wish.mSlot, wish.mId);
        TaskEvents.Report(player, TaskEvent.GemLevels, Levels(player));
        return new(0, wish.mPart, wish.mSlot, wish.mId);
    }

    [Command(Command_GemDemount)]
    static IntKeyIntValue Demount(Player player, IntKeyIntValue slot)
    {
        Put(player, SlotsOf(player, slot.mKey), slot.mValue, Empty);
        return new(slot.mKey, slot.mValue);
    }

    // The best gem that is held replaces the poorest in the part, as long as that is a gain; the others stay where they are.
    [Command(Command_GemOneKeyInlay)]
    static NetKeyValue<int[], int> InlayBest(Player player, NetIntValue part)
    {
        var slots = SlotsOf(player, part.Value);
        var levels = player.Tables.All<GMGemInfo>().Where(gem => gem.Part == part.Value).ToDictionary(gem => gem.Id, gem => gem.Level);
        while (true)
        {
            var best = levels.Keys.Where(gem => Inventory.Count(player, gem) > 0).DefaultIfEmpty(Empty).MaxBy(levels.GetValueOrDefault);
            var poorest = slots.Index().MinBy(slot => levels.GetValueOrDefault(slot.Item));
            if (levels.GetValueOrDefault(best) <= levels.GetValueOrDefault(poorest.Item)) break;

            Put(player, slots, poorest.Index, best);
        }

        TaskEvents.Report(player, TaskEvent.GemLevels, Levels(player));
        return new(slots, part.Value);
    }

    // The answer is 0, or else the stage that such a gem needs.
    [Command(Command_GemMerge)]
    static NetIntValue Merge(Player player, IntKeyIntValue wish)
    {
        var (lesser, made) = (GemAt(wish.mValue - 1), GemAt(wish.mValue));
        var stage = player.Params.GemOpenLevel(wish.mValue);
        if (Battle.Record(player).mMaxMapLevel < stage) return new(stage);

        Refusal.Unless(Inventory.Count(player, lesser) >= GemDao.GemsPerMerge, TooFewToMerge);
        Inventory.Take(player, lesser, GemDao.GemsPerMerge);
        Inventory.Give(player, made, 1);
        return new(0);

        int GemAt(int level) => player.Tables.All<GMGemInfo>().FirstOrDefault(gem => gem.Part == wish.mKey && gem.Level == level)?.Id
            ?? throw new Refusal(ErrorCode.NoSuchRow);
    }

    static int[] SlotsOf(Player player, int part)
    {
        Unlocks.Demand(player, EnumSystemId.EquipGemForm);
        return Gear.WornPart(player, part).mGems;
    }

    static void Put(Player player, int[] slots, int slot, int gem)
    {
        Refusal.Unless(slot >= 0 && slot < slots.Length, ErrorCode.BadArgument);
        if (gem != Empty) Inventory.Take(player, gem, 1);
        if (slots[slot] != Empty) Inventory.Give(player, slots[slot], 1);
        slots[slot] = gem;
    }
}
