namespace Tavoro.Server;

/// <summary>Turns the days of areas and roles. Nothing ticks: a day turns when somebody comes who needs it.</summary>
static class Days
{
    /// <summary>The days of an area; null until its first person has come.</summary>
    public static AreaDays? OfArea(World world, int areaId) => world.Realm.Documents.Peek<AreaDays>(areaId);

    /// <summary>Keeps a clock that was set back from bringing a date again: time stands at the start of the latest one.</summary>
    public static DateTimeOffset NoEarlierThanLatest(World world, DateTimeOffset time) =>
        world.Realm.Documents.Peek<Latest>("") is { } latest && World.StartOf(latest.Date) is var start && time < start ? start : time;

    /// <summary>How far testers have put the game's time ahead of the clock.</summary>
    public static TimeSpan LeadOf(World world) => world.Realm.Documents.Peek<Lead>("")?.Time ?? TimeSpan.Zero;

    /// <summary>Puts the game's time ahead for good, from the next command on.</summary>
    public static void Advance(World world, TimeSpan time) => world.Add("", new Lead(LeadOf(world) + time));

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

    [Saved("clock-lead")]
    sealed record Lead(TimeSpan Time);

    [Saved("latest-day")]
    sealed record Latest(DateOnly Date);
}

/// <summary>The first and the last date on which an area was played, and how many such dates it has had.</summary>
[Saved("area-days")]
sealed record AreaDays(DateOnly First, DateOnly Last, int Played);
