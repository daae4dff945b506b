namespace Tavoro.Hotfix;

/// <summary>Loads the client's tables by their names.</summary>
public static class DataTableExtension
{
    public const string DataRowClassPrefixName = "Tavoro.Hotfix.GM";

    const int Priority = 100;

    /// <summary>The row class of a table, or null when there is no such table.</summary>
    public static Type? RowClassOf(string dataTableName)
    {
        var type = typeof(HotfixDataTable).Assembly.GetType(DataRowClassPrefixName + dataTableName);
        return type?.BaseType == typeof(HotfixDataTable) ? type : null;
    }

    /// <summary>
    /// Creates a table and starts to read it; one <see cref="PreloadEventArgs"/> tells the outcome. A suffix behind '_' chooses another
    /// file for the same table. A name that leads to no table is warned about, and no event follows.
    /// </summary>
    public static void LoadDataTable(this DataTableComponent tables, string dataTableName, ResourceComponent? resources = null)
    {
        if (string.IsNullOrEmpty(dataTableName) || dataTableName.Split('_') is not ([var name, ..] and { Length: <= 2 }))
            Log.Warning("Data table name is invalid.");
        else if (RowClassOf(name) is not { } rowClass)
            Log.Warning($"Can not get data row type with class name '{DataRowClassPrefixName}{name}'.");
        else
            new DataProvider(tables.CreateDataTable(rowClass), resources ?? GameEntryBase.Resource).ReadData(dataTableName, Priority);
    }
}
