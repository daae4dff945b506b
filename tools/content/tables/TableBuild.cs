namespace Tavoro.Content;

/// <summary>The step of the content build that checks the tables and turns them into files to ship and row classes to compile.</summary>
static class TableBuild
{
    /// <summary>The tables for which the host has row classes of its own.</summary>
    static readonly string[] HostTables = ["EntityInfo", "PropertyInfo", "SoundInfo", "UIFormInfo"];

    /// <summary>Writes the resources, and the row classes into <paramref name="codeFolder"/>; nothing when a table has a fault.</summary>
    public static void Run(ContentBuild build, string codeFolder)
    {
        var faults = build.Faults.Count;
        var tables = Read(build);
        if (build.Faults.Count > faults) return;

        UnbuiltList.Build(build, tables.Single(table => table.Name == "SystemInfo"));
        WriteFiles(build, tables);
        WriteRowClasses(build, tables, Path.GetFullPath(codeFolder));
    }

    /// <summary>All tables whose head lines can be read, by name.</summary>
    public static List<SourceTable> Read(ContentBuild build) =>
    [
        .. Directory.EnumerateFiles(Path.Combine(build.Content, "tables"), "*.tsv")
            .Select(file => Path.GetFileNameWithoutExtension(file))
            .Order(StringComparer.OrdinalIgnoreCase)
            .Select(name => new TableParser(build, name).Parse())
            .OfType<SourceTable>(),
    ];

    static void WriteFiles(ContentBuild build, List<SourceTable> tables)
    {
        foreach (var table in tables)
        {
            build.Write(TableFiles.BinaryPath(table.Name), TableFiles.Binary(table));
            build.Write(TableFiles.TextPath(table.Name), TableFiles.Text(table));
        }

        var names = tables.Select(table => table.Name).ToHashSet();
        foreach (var file in Directory.GetFiles(Path.Combine(build.Resources, TableFiles.Folder), "*", SearchOption.AllDirectories))
        {
            if (!names.Contains(Path.GetFileNameWithoutExtension(file))) File.Delete(file);
        }
    }

    static void WriteRowClasses(ContentBuild build, List<SourceTable> tables, string folder)
    {
        var logic = new RowClassWriter("Tavoro.Hotfix", "HotfixDataTable");
        var host = new RowClassWriter("Tavoro", "DataRowBase");
        logic.AddNameList(tables);
        foreach (var table in tables)
        {
            logic.AddRowClass(table);
            if (HostTables.Contains(table.Name)) host.AddRowClass(table);
        }
        build.Write(Path.Combine(folder, "LogicRows.g.cs"), logic.ToBytes());
        build.Write(Path.Combine(folder, "HostRows.g.cs"), host.ToBytes());
    }
}
