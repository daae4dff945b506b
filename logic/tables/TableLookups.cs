namespace Tavoro.Hotfix;

/// <summary>The short ways to a row, the same on the client's registry and on a <see cref="TableSet"/>.</summary>
public static class TableLookups
{
    extension(ITableSource tables)
    {
        /// <summary>The table of a row class; throws when it is not loaded.</summary>
        public IDataTable<T> Table<T>() where T : HotfixDataTable =>
            tables.GetDataTable<T>() ?? throw new FrameworkException($"Data table '{typeof(T).FullName}' is not loaded.");

        /// <summary>A row that must exist; throws with table and id when it does not.</summary>
        public T Row<T>(int id) where T : HotfixDataTable =>
            tables.Find<T>(id) ?? throw new FrameworkException($"No row '{id}' in data table '{typeof(T).FullName}'.");

        /// <summary>The row with this id, or null.</summary>
        public T? Find<T>(int id) where T : HotfixDataTable => tables.Table<T>().GetDataRow(id);

        /// <summary>All rows in file order.</summary>
        public IReadOnlyList<T> All<T>() where T : HotfixDataTable => tables.Table<T>().Rows;
    }
}
