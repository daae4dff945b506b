namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The appearances of all gear and exhibits that a role has ever had. Those that it wears stand in its player record.</summary>
static class Wardrobe
{
    const int NotCollected = 10311;

    /// <summary>Adds the appearance of a row of the gear table, if it has one.</summary>
    public static void Collect(Player player, int gearId)
    {
        var look = player.Tables.Row<GMEquipInfo>(gearId).AniPartId;
        if (look > 0 && player.State<Looks>().Collected.Add(look)) Announce(player, [look]);
    }

    [Command(Command_EquipSetInfo, ReadOnly = true)]
    static NetKeyValue<List<int>, List<EquipSetData.SetData>> All(Player player) =>
        new(Worn(player), BySet(player, player.State<Looks>().Collected));

    [Command(Command_EquipSetEquip)]
    static NetArray<int> Wear(Player player, NetArray<int> looks)
    {
        Refusal.Unless(looks.Count is >= 1 and <= RoleAniPartData.PartCount, ErrorCode.BadCount);
        Refusal.Unless(looks.Items.All(player.State<Looks>().Collected.Contains), NotCollected);

        var figure = Profiles.Record(player).mRoleAniPartData ?? new();
        foreach (var look in looks.Items) figure[player.Tables.All<GMEquipInfo>().First(gear => gear.AniPartId == look).Part - 1] = look;
        Dress(player, figure);
        return new(Worn(player));
    }

    [Command(Command_EquipSetDel)]
    static void TakeOff(Player player) => Dress(player, new());

    [On]
    static void CatchUp(Player player, Reconnected _)
    {
        if (player.State<Looks>().Collected is { Count: > 0 } looks) Announce(player, looks);
    }

    static void Announce(Player player, HashSet<int> looks) =>
        player.Push(Command_EquipSetActive, new NetArray<EquipSetData.SetData>(BySet(player, looks)));

    // Ahead of the answer, on which the wardrobe draws the hero anew.
    static void Dress(Player player, RoleAniPartData figure) =>
        player.Push(Command_PullHeroAniPart, new RolePartData(Profiles.Record(player).mRoleAniPartData = figure));

    static List<int> Worn(Player player) =>
        [.. Enumerable.Range(0, RoleAniPartData.PartCount).Select(part => Profiles.Record(player).mRoleAniPartData?[part] ?? 0)];

    static List<EquipSetData.SetData> BySet(Player player, HashSet<int> looks) =>
    [
        .. player.Tables.All<GMEquipSetInfo>()
            .Select(set => new EquipSetData.SetData(set.Id, [.. set.AniPartIds.Where(looks.Contains)]))
            .Where(set => set.mAniPartIds.Length > 0),
    ];

    [Saved("wardrobe")]
    sealed class Looks
    {
        public HashSet<int> Collected = [];
    }
}
