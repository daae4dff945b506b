namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The server's own players, who fill the boards, guilds and mines of an area. They earn nothing and lose nothing.</summary>
static class Residents
{
    public const int Count = 120;

    /// <summary>Begins the name of each; no person can take a name that holds it.</summary>
    public const string Mark = "影·";

    const int LongestName = 6;

    /// <summary>The stronger wear finer frames: one step for each of these places in the roster that lies behind them.</summary>
    static readonly int[] FramesEndAt = [1, 3, 12, 40];

    /// <summary>The residents of an area, strongest first. They are made when first asked for.</summary>
    public static List<Player> Of(World world, int areaId) =>
        (world.Find<Roster>(areaId) ?? Settle(world, areaId)).RoleIds.ConvertAll(roleId => new Player(world, roleId));

    /// <summary>The figures of the resident with this place in the roster, in an area of this age.</summary>
    public static ResidentFigures Figures(int index, double age) => new(index, age);

    /// <summary>The present figures of a resident.</summary>
    public static ResidentFigures Figures(Player resident)
    {
        var role = resident.World.Look(() => resident.Role);
        var index = role.ResidentIndex ?? throw new ArgumentException($"Role {role.Id} is no resident.");
        return Figures(index, Age(resident.World, role.AreaId, resident.Now));
    }

    /// <summary>The age of an area now, or at any moment since the end of its previous day of play. Absence adds nothing.</summary>
    public static double Age(World world, int areaId, long time) =>
        Days.OfArea(world, areaId) is { } days ? days.Played - 1 + Period.DayOf(days.Last).ShareAt(time) : 0;

    // With dice of their own, an area has the same residents whenever they are first needed.
    static Roster Settle(World world, int areaId) => world.Realm.Documents.Within(looking: false, () =>
    {
        var dice = new Random(areaId * Count);
        return world.Add(areaId, new Roster([.. Enumerable.Range(0, Count).Select(index => Create(world, areaId, index, dice))]));
    });

    static long Create(World world, int areaId, int index, Random dice)
    {
        var id = world.NextId();
        world.Add(id, new Role { Id = id, AreaId = areaId, CreatedAt = world.Now, Day = world.Today, ResidentIndex = index });

        var name = Names(world, dice).First(name => RoleNames.Owner(world, name) is null);
        RoleNames.Reserve(new(world, id), name);

        var heads = world.Tables.All<GMPlayerHeadInfo>().Where(head => head.IsShow != 0).ToList();
        var (head, level) = (heads[dice.Next(heads.Count)], Figures(index, Age(world, areaId, world.Now)).HeroLevel);
        var record = world.Add(id, new GMUserData { mRoleId = id, mRoleName = name, mIconID = head.Id, mRoleLevel = level });
        var outfits = world.Tables.All<GMEquipSetInfo>();
        record.mRoleAniPartData = new(string.Join('|', outfits[index % outfits.Count].AniPartIds));
        record.mFrame = 1 + FramesEndAt.Count(end => index < end);
        return id;
    }

    static IEnumerable<string> Names(World world, Random dice)
    {
        var parts = world.Tables.All<GMPlayerNameInfo>();
        for (var tries = 0; tries < Count; tries++)
        {
            var name = parts[dice.Next(parts.Count)].Param1 + parts[dice.Next(parts.Count)].Param2;
            if (name.Length <= LongestName) yield return Mark + name;
        }

        while (true) yield return $"{Mark}{world.NextId()}";
    }

    [Saved("residents")]
    sealed record Roster(List<long> RoleIds);
}
