/*
 * Times the loading of all data tables against a bare decoding of the same files, which shows what
 * the game's own loading costs on top. Load prints the first loading by itself, then compares
 * repeated ones with ReadBare, which walks each file cell by cell using the column types found by
 * reflection.
 */
using System.Reflection;
using System.Runtime.InteropServices;

namespace Tavoro.Benchmarks;

using Tavoro.Hotfix;

static class TableBenchmarks
{
    [Benchmark]
    public static void Load()
    {
        // Has to come before the comparison, or it would no longer be the first loading.
        Console.WriteLine($"  all tables, the first time in this process: {Measure.Milliseconds(() => TableSet.Load()):0.#} ms");

        // Paths and column types are found beforehand, so that reflection stays out of the
        // measured time.
        var tables = DataTableNameList.DataTableNames.Select(name => (File: FileOf(name), Columns: ColumnTypesOf(name))).ToList();
        Measure.Compare("all tables", () => TableSet.Load(), "BinaryReader", ReadAllBare);

        void ReadAllBare() => _ = tables.ConvertAll(table => ReadBare(table.File, table.Columns));
    }

    /// <summary>Decodes every cell with library calls alone, and keeps each row's texts and lists under its id.</summary>
    static Dictionary<int, object?[]> ReadBare(string file, Type[] columns)
    {
        var rows = new Dictionary<int, object?[]>();
        using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(file)));
        while (reader.BaseStream.Position < reader.BaseStream.Length)
        {
            // Each row starts with a number that is read only to get past it; the id follows.
            reader.Read7BitEncodedInt();
            var cells = rows[reader.Read7BitEncodedInt()] = new object?[columns.Length];
            for (var index = 0; index < columns.Length; index++) cells[index] = ReadCell(reader, columns[index]);
        }
        return rows;
    }

    static object? ReadCell(BinaryReader reader, Type type)
    {
        // Plain values are decoded but not kept, so their cells stay null. Lists are stored as
        // text: "1,2|3" becomes 1, 2, 3. Any other type is skipped by its size, a long by 8 bytes.
        if (type == typeof(int)) reader.Read7BitEncodedInt();
        else if (type == typeof(string)) return reader.ReadString();
        else if (type == typeof(float)) reader.ReadSingle();
        else if (type == typeof(bool)) reader.ReadBoolean();
        else if (type == typeof(int[])) return Array.ConvertAll(reader.ReadString().Split(',', '|'), int.Parse);
        else if (type == typeof(float[])) return Array.ConvertAll(reader.ReadString().Split(',', '|'), float.Parse);
        else if (type == typeof(string[])) return reader.ReadString().Split(',', '|');
        else reader.BaseStream.Position += Marshal.SizeOf(type);
        return null;
    }

    static string FileOf(string name) => ResourceFiles.PathOf(AssetUtility.GetDataTableAsset(name));

    /// <summary>
    /// The fields must come in the order of the cells: these carry no type, so one wrong column
    /// garbles the rest of the file.
    /// </summary>
    static Type[] ColumnTypesOf(string name) =>
    [
        .. DataTableExtension.RowClassOf(name)!.GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
            .Select(column => column.FieldType)
            .Where(type => !type.IsGenericType),
    ];
}
