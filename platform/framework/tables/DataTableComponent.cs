namespace Tavoro.Framework;

/// <summary>Whatever hands out tables by their row class.</summary>
public interface ITableSource
{
    /// <summary>The table of a row class, or null when it was never loaded.</summary>
    IDataTable<T>? GetDataTable<T>() where T : class, IDataRow;
}

/// <summary>A registry of tables by row class and name. Only one thread may create and destroy them.</summary>
public sealed class DataTableComponent : ITableSource
{
    readonly Dictionary<TypeNamePair, DataTableBase> tables = [];

    public int Count => tables.Count;

    public bool HasDataTable<T>(string name = "") where T : IDataRow => tables.ContainsKey(new(typeof(T), name));

    public IDataTable<T>? GetDataTable<T>() where T : class, IDataRow => GetDataTable<T>("");

    public IDataTable<T>? GetDataTable<T>(string name) where T : class, IDataRow => (IDataTable<T>?)GetDataTable(typeof(T), name);

    public DataTableBase? GetDataTable(Type dataRowType, string name = "") =>
        tables.TryGetValue(new(dataRowType, name), out var table) ? table : null;

    /// <summary>All tables in the order of their creation.</summary>
    public DataTableBase[] GetAllDataTables() => [.. tables.Values];

    /// <summary>Registers a table that has been read already, and may serve other registries too.</summary>
    public void Share(DataTableBase table) => tables.Add(new(table.Type, table.Name), table);

    /// <summary>Forgets a table, and says whether it was there. Its rows stay with any registry that shares it.</summary>
    public bool DestroyDataTable<T>(string name = "") where T : IDataRow => tables.Remove(new(typeof(T), name));

    /// <summary>Registers an empty table, for the caller to fill.</summary>
    public DataTableBase CreateDataTable(Type dataRowType, string name = "")
    {
        var key = new TypeNamePair(dataRowType, name);
        if (!dataRowType.IsAssignableTo(typeof(IDataRow)))
            throw new FrameworkException($"Data row type '{dataRowType.FullName}' is invalid.");
        if (tables.ContainsKey(key)) throw new FrameworkException($"Already exist data table '{key}'.");
        return tables[key] = (DataTableBase)Activator.CreateInstance(typeof(DataTable<>).MakeGenericType(dataRowType), name)!;
    }
}
