namespace Tavoro.Hotfix;

/// <summary>Leads from the name of a table to its row class.</summary>
public static class DataTableExtension
{
    public const string DataRowClassPrefixName = "Tavoro.Hotfix.GM";

    /// <summary>The row class of a table, or null when there is no such table.</summary>
    public static Type? RowClassOf(string dataTableName) =>
        typeof(HotfixDataTable).Assembly.GetType(DataRowClassPrefixName + dataTableName) is { } type && type.IsSubclassOf(typeof(HotfixDataTable))
            ? type
            : null;
}
