namespace Tavoro.Hotfix;

/// <summary>The player's statistics, and which of them the server has yet to hear.</summary>
sealed class StatisticsLedger
{
    const int Sum = 1;
    const int Latest = 2;
    const int Largest = 3;

    readonly Dictionary<int, BigNum> values = [];
    readonly Dictionary<int, BigNum> uploaded = [];

    /// <summary>Whether the server's totals are merged in. Until then the values are partial, and must not replace them.</summary>
    public bool IsComplete { get; private set; }

    public bool IsEmpty => values.Count == 0;

    /// <summary>Counts a value by the rule of its statistic; a negative value and an unknown id are left out.</summary>
    public void Merge(int id, BigNum value)
    {
        if (value.Key < 0 || HotfixGameEntry.DataTable.Find<GMStatisticsPlayerPropertyInfo>(id) is not { } row) return;

        values[id] = !values.TryGetValue(id, out var held) ? value : row.Type switch
        {
            Sum => held + value,
            Latest => value,
            Largest => BigNum.Max(value, held),
            _ => held,
        };
    }

    /// <summary>Merges the server's totals, once: a second answer would double the sums.</summary>
    public void Complete(PlayerProperData totals)
    {
        if (IsComplete) return;

        IsComplete = true;
        foreach (var total in totals.mValueList) Merge(total.mId, new(total.mValue));
    }

    /// <summary>The statistics that have changed since this was last asked.</summary>
    public List<PlayerProperty> TakeChanges()
    {
        var changes = values.Except(uploaded).ToList();
        foreach (var (id, value) in changes) uploaded[id] = value;
        return changes.ConvertAll(change => new PlayerProperty { mId = change.Key, mValue = change.Value.SaveString() });
    }
}
