namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

static class TableBenchmarks
{
    [Benchmark]
    public static void Load()
    {
        Console.WriteLine($"  all tables, the first time in this process: {Measure.Milliseconds(() => TableSet.Load()):0.#} ms");

        var tables = DataTableNameList.DataTableNames.Select(name => (File: FileOf(name), Columns: ColumnTypesOf(name))).ToList();
        Measure.Compare("all tables", () => TableSet.Load(), "BinaryReader", ReadAllBare);

        void ReadAllBare() => tables.ForEach(table => ReadBare(table.File, table.Columns));
    }

    /// <summary>Decodes every cell and keeps the texts of each row under its id; builds no rows and splits no lists.</summary>
    static void ReadBare(string file, Type[] columns)
    {
        var rows = new Dictionary<int, string[]>();
        using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(file)));
        while (reader.BaseStream.Position < reader.BaseStream.Length)
        {
            reader.Read7BitEncodedInt();
            var texts = rows[reader.Read7BitEncodedInt()] = new string[columns.Length];
            for (var index = 0; index < columns.Length; index++)
            {
                var type = columns[index];
                if (type == typeof(int)) reader.Read7BitEncodedInt();
                else if (type == typeof(string)) texts[index] = reader.ReadString();
                else if (type == typeof(float)) reader.ReadSingle();
                else reader.ReadBoolean();
            }
        }
    }

    static string FileOf(string name) => ResourceFiles.PathOf(AssetUtility.GetDataTableAsset(name));

    // Lists are stored as texts; doubles and vectors take the room of several floats.
    static Type[] ColumnTypesOf(string name) =>
    [
        .. DataTableExtension.RowClassOf(name)!.GetProperties().Where(column => column.CanWrite && column.Name != "Id")
            .SelectMany(column => column.PropertyType switch
            {
                { IsArray: true } => [typeof(string)],
                { Name: nameof(Double) or nameof(Vector2) } => Enumerable.Repeat(typeof(float), 2),
                { Name: nameof(Vector3) } => Enumerable.Repeat(typeof(float), 3),
                var type => [type],
            }),
    ];
}
