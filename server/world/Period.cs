namespace Tavoro.Server;

/// <summary>One window of an activity, in milliseconds since 1970. Its <paramref name="Start"/> tells it from every other.</summary>
/// <param name="End">The first moment that lies outside.</param>
/// <param name="Round">How many windows of the activity came before: it picks the festival, the phase or the event in turn.</param>
/// <param name="IsEndless">It never ends: <paramref name="End"/> only keeps some days ahead of the present one.</param>
readonly record struct Period(long Start, long End, int Round = 0, bool IsEndless = false)
{
    const int DaysPerWeek = 7;

    public static Period OfDays(DateOnly first, int days, int round = 0) => new(StartOf(first), StartOf(first.AddDays(days)), round);

    /// <summary>A date, from midnight to midnight.</summary>
    public static Period DayOf(DateOnly date) => OfDays(date, 1);

    /// <summary>The week of a date, from Monday on.</summary>
    public static Period WeekOf(DateOnly date) => OfDays(date.AddDays(-DaysSinceMonday(date)), DaysPerWeek);

    public static Period MonthOf(DateOnly date) => OfDays(new(date.Year, date.Month, 1), DateTime.DaysInMonth(date.Year, date.Month));

    public bool Contains(long time) => Start <= time && time < End;

    /// <summary>Which of its days a moment falls on, from 1.</summary>
    public int DayAt(long time) => World.DateOf(time).DayNumber - World.DateOf(Start).DayNumber + 1;

    /// <summary>How much of it has passed at a moment, from 0 to 1.</summary>
    public double ShareAt(long time) => Math.Clamp((double)(time - Start) / (End - Start), 0, 1);

    static int DaysSinceMonday(DateOnly date) => (date.DayOfWeek - DayOfWeek.Monday + DaysPerWeek) % DaysPerWeek;

    static long StartOf(DateOnly date) => World.StartOf(date).ToUnixTimeMilliseconds();
}
