namespace Tavoro.Framework;

/// <summary>The rows of one table, to look up by id or to walk in file order. Positions are not ids.</summary>
public interface IDataTable<T> : IReadOnlyCollection<T> where T : class, IDataRow
{
    /// <summary>All rows in file order, without a copy.</summary>
    IReadOnlyList<T> Rows { get; }

    T? MinIdDataRow { get; }

    T? MaxIdDataRow { get; }

    /// <summary>The row with this id, or null.</summary>
    T? this[int id] { get; }

    bool HasDataRow(int id);

    bool HasDataRow(Predicate<T> condition);

    /// <summary>The row with this id, or null.</summary>
    T? GetDataRow(int id);

    /// <summary>The first row in file order that meets the condition, or null.</summary>
    T? GetDataRow(Predicate<T> condition);

    /// <summary>A new array of the rows that meet the condition, in file order.</summary>
    T[] GetDataRows(Predicate<T> condition);

    /// <summary>A new array of all rows, sorted.</summary>
    T[] GetDataRows(Comparison<T> comparison);

    /// <summary>A new array of the rows that meet the condition, sorted.</summary>
    T[] GetDataRows(Predicate<T> condition, Comparison<T> comparison);

    /// <summary>A new array of all rows, in file order.</summary>
    T[] GetAllDataRows();
}
