namespace Tavoro.Server;

/// <summary>
/// The game's time. It follows the machine's clock, but never runs back: where that has been set back, the game goes on from where it
/// was, ahead of the clock and at its pace. So no day comes twice, and none waits until a wrong date has come true.
/// </summary>
sealed class GameClock(TimeProvider machine)
{
    /// <summary>For a clock that is put right by no more than this, the game stands still.</summary>
    static readonly TimeSpan Correction = TimeSpan.FromMinutes(1);

    DateTimeOffset? latest;

    /// <summary>Puts the game ahead of the clock for good, from the next command on.</summary>
    public static void Advance(World world, TimeSpan time)
    {
        // What made up for a clock goes into it: the leap would else pass for that clock put right.
        var (ordered, overSetBack) = LeadsOf(world);
        world.Add("", new Leads(ordered + overSetBack + time, TimeSpan.Zero));
    }

    /// <summary>The moment of a command that begins now.</summary>
    public DateTimeOffset Read(World world)
    {
        var leads = LeadsOf(world);
        var (clock, last) = (machine.GetUtcNow().ToOffset(World.Zone) + leads.Time, latest ?? Days.LatestOf(world));
        var lead = LeadOver(last - clock, leads.OverSetBack, isStart: latest is null);
        var time = clock + lead > last ? clock + lead : last;
        if (lead != leads.OverSetBack)
        {
            world.Add("", leads with { OverSetBack = lead });
            Log.Warning($"Server: the clock was changed to {clock:yyyy-MM-dd HH:mm}. The game goes on from {time:yyyy-MM-dd HH:mm}.");
        }

        latest = time;
        return time;
    }

    /// <summary>How far the game has to be ahead.</summary>
    /// <param name="gap">From the clock to the latest moment of the game.</param>
    /// <param name="lead">How far it has been ahead.</param>
    /// <param name="isStart">Whether the server has just started: a leap leaves few clients behind then.</param>
    static TimeSpan LeadOver(TimeSpan gap, TimeSpan lead, bool isStart)
    {
        // A clock that has been put right is nearer to the game by itself.
        if (gap.Duration() < (gap - lead).Duration()) lead = TimeSpan.Zero;

        // Whole days, as soon as they are enough or the next start allows a leap: then midnight is midnight again.
        TimeSpan[] leads = [TimeSpan.FromDays(lead.Days), isStart && lead.Days > 0 ? TimeSpan.FromDays(lead.Days + 1) : lead, gap];
        return leads.First(enough => enough >= gap - Correction);
    }

    static Leads LeadsOf(World world) => world.Realm.Documents.Peek<Leads>("") ?? new(TimeSpan.Zero, TimeSpan.Zero);

    /// <param name="Time">What testers have ordered.</param>
    /// <param name="OverSetBack">What makes up for a clock that was set back.</param>
    [Saved("clock-lead")]
    sealed record Leads(TimeSpan Time, TimeSpan OverSetBack);
}
