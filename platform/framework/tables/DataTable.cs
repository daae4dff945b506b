/*
 * Keeps rows twice, in a list for the order in which they were added and in a dictionary for
 * lookup by id, with the rows of lowest and highest id at hand. The base class parses the data and
 * fills the table through Reserve, CreateRow and Add. Each change must keep list, dictionary and
 * both extremes in step.
 */
using System.Collections;

namespace Tavoro.Framework;

/// <summary>The rows of one row class. Once filled, any number of threads may read it.</summary>
public sealed class DataTable<T>(string name = "") : DataTableBase(new(typeof(T), name)), IDataTable<T> where T : class, IDataRow, new()
{
    readonly List<T> rows = [];
    readonly Dictionary<int, T> byId = [];

    public override int Count => rows.Count;

    public IReadOnlyList<T> Rows => field ??= rows.AsReadOnly();

    public T? MinIdDataRow { get; private set; }

    public T? MaxIdDataRow { get; private set; }

    public T? this[int id] => GetDataRow(id);

    public bool HasDataRow(int id) => byId.ContainsKey(id);

    public bool HasDataRow(Predicate<T> condition) => rows.Exists(Checked(condition));

    public T? GetDataRow(int id) => byId.TryGetValue(id, out var row) ? row : null;

    public T? GetDataRow(Predicate<T> condition) => rows.Find(Checked(condition));

    public T[] GetDataRows(Predicate<T> condition) => [.. rows.FindAll(Checked(condition))];

    public T[] GetDataRows(Comparison<T> comparison) => GetDataRows(_ => true, comparison);

    public T[] GetDataRows(Predicate<T> condition, Comparison<T> comparison)
    {
        var found = GetDataRows(condition);
        // Sorts a copy, so the table keeps its order. The sort is not stable: rows that compare as
        // equal may change places.
        Array.Sort(found, comparison ?? throw new FrameworkException("Comparison is invalid."));
        return found;
    }

    public T[] GetAllDataRows() => [.. rows];

    public override bool RemoveDataRow(int id)
    {
        if (!byId.Remove(id, out var removed)) return false;

        rows.Remove(removed);
        // The removed row may have been an extreme, so both are searched anew; an empty table
        // gives null.
        MinIdDataRow = rows.MinBy(row => row.Id);
        MaxIdDataRow = rows.MaxBy(row => row.Id);
        return true;
    }

    public override void RemoveAllDataRows()
    {
        rows.Clear();
        byId.Clear();
        MinIdDataRow = MaxIdDataRow = null;
    }

    public IEnumerator<T> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private protected override void Reserve(int moreRows)
    {
        rows.EnsureCapacity(Count + moreRows);
        byId.EnsureCapacity(Count + moreRows);
    }

    private protected override IDataRow CreateRow() => new T();

    /// <summary>
    /// Expects a row that is already parsed, since its id is read here. A duplicate id throws
    /// before the list changes. Ids 5, 2, 9 move the lowest from 5 to 2 and the highest from 5 to
    /// 9.
    /// </summary>
    private protected override void Add(IDataRow row)
    {
        var (id, added) = (row.Id, (T)row);
        if (!byId.TryAdd(id, added)) throw new FrameworkException($"Already exist '{id}' in data table '{FullName}'.");
        rows.Add(added);
        if (MinIdDataRow is null || id < MinIdDataRow.Id) MinIdDataRow = added;
        if (MaxIdDataRow is null || id > MaxIdDataRow.Id) MaxIdDataRow = added;
    }

    static Predicate<T> Checked(Predicate<T>? condition) => condition ?? throw new FrameworkException("Condition is invalid.");
}
