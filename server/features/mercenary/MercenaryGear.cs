namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The mercenaries' arms and relics. Each kind is unlocked in table order for diamonds, then forged with metal.</summary>
static class MercenaryGear
{
    /// <summary>The levels of the unlocked arms, by mercenary.</summary>
    public static Dictionary<int, int> Arms(Player player) => player.State<Levels>().Arms;

    /// <summary>The levels of the unlocked relics, by mercenary.</summary>
    public static Dictionary<int, int> Relics(Player player) => player.State<Levels>().Relics;

    /// <summary>Levels as the client is sent them.</summary>
    public static List<T> Pieces<T>(Dictionary<int, int> levels) where T : MercenaryGearData, new() =>
        [.. levels.Select(piece => new T { mConfigId = piece.Key, mLevel = piece.Value })];

    /// <summary>Puts a mercenary's arms at a level without any price, and tells the tasks.</summary>
    public static void SetArms(Player player, int id, int level)
    {
        if (!Arms(player).ContainsKey(id)) TaskEvents.Report(player, TaskEvent.MercenaryGearUnlocked);
        Arms(player)[id] = level;
        TaskEvents.Report(player, TaskEvent.MercenaryGearLevels, Arms(player).Values.Sum());
    }

    [Command(Command_MercenaryUpgradeEquip)]
    static NetKeyValue<int, int> RaiseArms(Player player, NetIntValue id)
    {
        var offers = player.Tables.All<GMMercenaryEquipInfo>().Select(row => new Offer(row.Id, row.UnlockCost));
        SetArms(player, id.Value, PayNextLevel(player, id.Value, Arms(player), offers, EnumSystemId.MercenaryEquipEquip));
        return new(id.Value, Arms(player)[id.Value]);
    }

    [Command(Command_MercenaryUpgradeGodeEquip)]
    static NetKeyValue<int, int> RaiseRelic(Player player, NetIntValue id)
    {
        var offers = player.Tables.All<GMMercenaryGodEquipInfo>().Select(row => new Offer(row.ConfigId, row.UnlockCost));
        Relics(player)[id.Value] = PayNextLevel(player, id.Value, Relics(player), offers, EnumSystemId.MercenaryEquipGodEquip);
        return new(id.Value, Relics(player)[id.Value]);
    }

    static int PayNextLevel(Player player, int id, Dictionary<int, int> levels, IEnumerable<Offer> offers, EnumSystemId feature)
    {
        if (levels.TryGetValue(id, out var level))
        {
            foreach (var (article, count) in MercenaryRules.ForgeCost(level)) Inventory.Take(player, article, count);
            return level + 1;
        }
        Unlocks.Demand(player, feature);
        var next = offers.FirstOrDefault(offer => !levels.ContainsKey(offer.Mercenary));
        Refusal.Unless(next?.Mercenary == id, ErrorCode.PrerequisiteMissing);
        Inventory.Take(player, ArticleType.Diamond, next.Diamonds);
        return 1;
    }

    sealed record Offer(int Mercenary, int Diamonds);

    [Saved("mercenary-gear")]
    sealed class Levels
    {
        public Dictionary<int, int> Arms = [], Relics = [];
    }
}
