namespace Tavoro.Hotfix;

/// <summary>All tables, loaded in one go and never changed: safe on any thread, and independent of a running client.</summary>
public sealed class TableSet : ITableSource
{
    static readonly Lazy<TableSet> Built = new(Load);

    readonly DataTableComponent tables = new();

    TableSet()
    {
    }

    /// <summary>The tables of this program's resources, loaded when first asked for.</summary>
    public static TableSet Shared => Built.Value;

    public int Count => tables.Count;

    internal DataTableComponent Registry => tables;

    /// <summary>Reads every table anew from the files that came with the program: an update's may not fit these row classes.</summary>
    public static TableSet Load()
    {
        var set = new TableSet();
        foreach (var name in DataTableNameList.DataTableNames)
        {
            var file = ResourceFiles.Packaged.PathOf(AssetUtility.GetDataTableAsset(name));
            set.tables.CreateDataTable(DataTableExtension.RowClassOf(name)!).ParseData(File.ReadAllBytes(file));
        }
        return set;
    }

    public IDataTable<T>? GetDataTable<T>() where T : class, IDataRow => tables.GetDataTable<T>();
}
