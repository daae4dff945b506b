namespace Tavoro.Hotfix;

/// <summary>The damage of the last five real seconds, whose sum the home screen shows as its DPS.</summary>
sealed class DamageWindow
{
    const double Seconds = 5;

    readonly Queue<(double Time, BigNum Damage)> reports = [];

    public void Add(BigNum damage) => reports.Enqueue((Time.Real, damage));

    public BigNum Sum()
    {
        while (reports.TryPeek(out var oldest) && Time.Real > oldest.Time + Seconds) reports.Dequeue();

        var sum = BigNum.zero;
        foreach (var report in reports) sum += report.Damage;
        return sum;
    }

    public void Clear() => reports.Clear();
}
