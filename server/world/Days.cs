namespace Tavoro.Server;

/// <summary>Turns the days of areas and roles. Nothing ticks: a day turns when somebody comes who needs it.</summary>
static class Days
{
    /// <summary>The days of an area; null until its first person has come.</summary>
    public static AreaDays? OfArea(World world, int areaId) => world.Realm.Documents.Peek<AreaDays>(areaId);

    /// <summary>The latest moment that the save knows of, by its last date and by when a player was last heard.</summary>
    public static DateTimeOffset LatestOf(World world)
    {
        if (world.Realm.Documents.Peek<Latest>("") is not { } latest) return default;

        var start = World.StartOf(latest.Date);
        var heard = world.Look(world.All<Role>).Select(role => role.LastSeen - start.ToUnixTimeMilliseconds());
        return start.AddMilliseconds(heard.Append(0).Max());
    }

    /// <summary>Notes that a role's own client is heard today.</summary>
    public static void Attend(Player player)
    {
        Turn(player);
        if (player.Role.PlayedDay >= player.World.Today) return;

        player.Role.PlayedDay = player.World.Today;
        player.Raise(new DayPlayed());
    }

    /// <summary>Brings a role, and before it its area, to the present day.</summary>
    public static void Turn(Player player)
    {
        var (role, today) = (player.Role, player.World.Today);
        TurnArea(player.World, role.AreaId);
        if (role.Day >= today) return;

        var previous = role.Day;
        role.Day = today;
        player.Raise(new NewDay(previous));
    }

    public static void TurnArea(World world, int areaId)
    {
        var (days, today) = (OfArea(world, areaId), world.Today);
        if (days?.Last >= today) return;

        world.Add(areaId, new AreaDays(days?.First ?? today, today, (days?.Played ?? 0) + 1));
        world.Add("", new Latest(today));
        world.Raise(new AreaNewDay(areaId, days?.Last));
    }

    [Saved("latest-day")]
    sealed record Latest(DateOnly Date);
}

/// <summary>The first and the last date on which an area was played, and how many such dates it has had.</summary>
[Saved("area-days")]
sealed record AreaDays(DateOnly First, DateOnly Last, int Played);
