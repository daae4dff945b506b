namespace Tavoro.Content;

/// <summary>The step of the content build that checks the tables and turns them into files to ship and row classes to compile.</summary>
static class TableBuild
{
    const string StampFile = ".tables";

    /// <summary>The tables for which the host has row classes of its own.</summary>
    static readonly string[] HostTables = ["EntityInfo", "PropertyInfo", "SoundInfo", "UIFormInfo"];

    /// <summary>Writes the resources, and the row classes into <paramref name="codeFolder"/>; nothing when a table has a fault.</summary>
    public static void Run(ContentBuild build, string codeFolder)
    {
        var (stamp, sources) = (Path.Combine(build.Resources, StampFile), Fingerprint(build));
        if (Directory.Exists(codeFolder) && File.Exists(stamp) && File.ReadAllText(stamp) == sources) return;

        if (ReadChecked(build) is not { } tables) return;
        WriteFiles(build, tables.All);
        WriteRowClasses(build, tables.All, Path.GetFullPath(codeFolder));
        if (build.Faults.Count == 0) File.WriteAllText(stamp, sources);
    }

    /// <summary>The tables, or null when one has a fault. A stage of checks runs only when the one before has passed.</summary>
    public static SourceTables? ReadChecked(ContentBuild build)
    {
        var faults = build.Faults.Count;
        var tables = new SourceTables(build);
        if (build.Faults.Count == faults) CheckCells(tables, new ArtNames(build));
        if (build.Faults.Count == faults) RuleSet.RunAll(tables);
        return build.Faults.Count == faults ? tables : null;
    }

    /// <summary>Changes whenever this tool does, or a file that this step reads. A layout only has to be there.</summary>
    static string Fingerprint(ContentBuild build)
    {
        IEnumerable<string> files =
        [
            .. FilesOf("tables").Concat(FilesOf("art")).Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}"),
            .. FilesOf("layouts").Select(file => file.FullName),
        ];
        return string.Join('\n', files.Order(StringComparer.Ordinal).Prepend($"{typeof(TableBuild).Module.ModuleVersionId}"));

        FileInfo[] FilesOf(string folder) =>
            new DirectoryInfo(Path.Combine(build.Content, folder)).GetFiles("*", SearchOption.AllDirectories);
    }

    static void CheckCells(SourceTables tables, ArtNames art)
    {
        var (texts, declared) = (new TextChecks(tables), new DeclaredChecks(tables, art));
        foreach (var table in tables.All)
        {
            texts.Run(table);
            declared.Run(table);
        }
    }

    static void WriteFiles(ContentBuild build, IReadOnlyList<SourceTable> tables)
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

    static void WriteRowClasses(ContentBuild build, IReadOnlyList<SourceTable> tables, string folder)
    {
        var logic = new RowClassWriter("Tavoro.Hotfix", "HotfixDataTable");
        var host = new RowClassWriter("Tavoro", "GMModelBase");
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
