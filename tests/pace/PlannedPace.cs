namespace Tavoro.Tests;

/// <summary>The pace that the tables aim at. The residents keep the same one.</summary>
static class PlannedPace
{
    public const int DiamondsADay = 300;

    /// <summary>How far play may stray from the plan, up or down.</summary>
    public const double Tolerance = 1.5;

    static readonly (int Day, int Stage)[] Marks = [(1, 125), (2, 300), (4, 700), (8, 1200), (31, 3000), (91, 6000)];

    /// <summary>
    /// The highest stage at the end of an evening; the first goes a little past the hour, and the second comes a day later.
    /// </summary>
    public static int StageOn(int day)
    {
        var (from, to) = Marks.Zip(Marks.Skip(1)).First(leg => day <= leg.Second.Day);
        return from.Stage + (to.Stage - from.Stage) * (day - from.Day) / (to.Day - from.Day);
    }
}
