namespace Tavoro.Framework;

/// <summary>The columns of one row that share a stem and differ in a number, such as Cost1 and Cost2.</summary>
public readonly struct NumberedColumns<T>(string stem, params (int Number, T Value)[] columns)
{
    public int Count => columns.Length;

    /// <summary>The value of the column whose name ends in <paramref name="id"/>.</summary>
    public T Get(int id)
    {
        foreach (var (number, value) in columns)
        {
            if (number == id) return value;
        }
        throw new FrameworkException($"Get{stem} with invalid id '{id}'.");
    }

    /// <summary>The value at a position, counted from 0.</summary>
    public T At(int index) =>
        (uint)index < (uint)Count ? columns[index].Value : throw new FrameworkException($"Get{stem}At with invalid index '{index}'.");
}
