namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The arithmetic of a row of the table ActivityScheduleInfo.</summary>
static class Schedule
{
    /// <summary>The values of the column Origin.</summary>
    public const int OfArea = 1, OfRole = 2, OfMonday = 3, OfMonth = 4;

    /// <summary>How many days ahead a window without end keeps its end.</summary>
    public const int Horizon = 28;

    static readonly DateOnly FirstMonday = new(2026, 1, 5);

    /// <summary>The window that holds a date, if any.</summary>
    /// <param name="firstDay">That of the area or of the role, whichever the row counts from.</param>
    public static Period? WindowOn(GMActivityScheduleInfo row, DateOnly firstDay, DateOnly date)
    {
        if (row.Origin == OfMonth) return Period.MonthOf(date);

        var origin = row.Origin == OfMonday ? FirstMonday : firstDay;
        var elapsed = date.DayNumber - origin.DayNumber;
        if (row.Days is [1]) return Period.OfDays(origin, elapsed + Horizon) with { IsEndless = true };

        var cycle = row.Cycle == 0 ? 0 : (int)Math.Floor((double)elapsed / row.Cycle);
        var (day, windows) = (elapsed - cycle * row.Cycle + 1, row.Days.Length / 2);
        for (var window = 0; window < windows; window++)
        {
            var (first, last) = (row.Days[2 * window], row.Days[2 * window + 1]);
            if (first <= day && day <= last) return Period.OfDays(date.AddDays(first - day), last - first + 1, cycle * windows + window);
        }

        return null;
    }
}
