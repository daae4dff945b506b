namespace Tavoro.Content;

/// <summary>All tables of <c>content/tables</c> whose head lines can be read.</summary>
sealed class SourceTables
{
    readonly ContentBuild build;
    readonly Dictionary<string, SourceTable> byName;

    public SourceTables(ContentBuild build)
    {
        this.build = build;
        All =
        [
            .. Directory.EnumerateFiles(Path.Combine(build.Content, "tables"), "*.tsv")
                .Select(file => Path.GetFileNameWithoutExtension(file))
                .Order(StringComparer.OrdinalIgnoreCase)
                .Select(name => new TableParser(build, name).Parse())
                .OfType<SourceTable>(),
        ];
        byName = All.ToDictionary(table => table.Name);
    }

    /// <summary>In the order of their names, which is the order of loading.</summary>
    public IReadOnlyList<SourceTable> All { get; }

    /// <summary>A table that a check cannot do without.</summary>
    public SourceTable this[string name]
    {
        get
        {
            if (byName.TryGetValue(name, out var table)) return table;
            build.Fault(SourceTable.FileOf(name), TableParser.NamesLine, "expected this table, but there is no such file");
            throw new CheckStoppedException();
        }
    }

    public bool Has(string name) => byName.ContainsKey(name);
}
