namespace Tavoro.Content;

/// <summary>What the four head lines say of one column.</summary>
/// <param name="List">The list that is shipped in place of this column, which is an entry of it.</param>
sealed record Column(string Name, CellType Type, string[] Checks, string Description, string? List = null);

/// <summary>One file of <c>content/tables</c>: its columns, the first of them the id, and its rows.</summary>
sealed class SourceTable(ContentBuild build, string name, IReadOnlyList<Column> columns)
{
    readonly List<SourceRow> rows = [];
    readonly Dictionary<int, SourceRow> byId = [];
    readonly Dictionary<string, int> positions = columns.Index().ToDictionary(column => column.Item.Name, column => column.Index);

    public string Name => name;

    public IReadOnlyList<Column> Columns => columns;

    /// <summary>The columns of the shipped files, in their order.</summary>
    public IReadOnlyList<ShippedColumn> Shipped { get; } =
    [
        .. columns.Index()
            .Where(source => source.Item.Type != CellType.Note)
            .GroupBy(source => source.Item.List ?? source.Item.Name, (name, sources) => new ShippedColumn(name, [.. sources])),
    ];

    /// <summary>The rows in file order.</summary>
    public IReadOnlyList<SourceRow> Rows => rows;

    public IEnumerable<int> Ids => rows.Select(row => row.Id);

    /// <summary>How many columns stand before the comment cell of the text form; null in the two tables that have none.</summary>
    public int? CommentPosition => name switch
    {
        "UISoundInfo" or "MuseumInfo" => null,
        "MallInfo" => 2,
        _ => 1,
    };

    public static string FileOf(string table) => $"tables/{table}.tsv";

    public bool Has(int id) => byId.ContainsKey(id);

    /// <summary>A row that a check cannot do without.</summary>
    public SourceRow Row(int id) => byId.GetValueOrDefault(id) ?? throw Stop("Id", $"a row {id}, which is asked for by its number");

    public int PositionOf(string column) => positions.TryGetValue(column, out var position) ? position : throw Stop(column, "this column");

    /// <summary>The cells of one column, in file order.</summary>
    public IEnumerable<Cell> Cells(string column) => rows.Select(row => row[column]);

    /// <summary>The rows that hold a number in a column.</summary>
    public List<SourceRow> Where(string column, int value) => rows.FindAll(row => row[column].Int == value);

    /// <summary>The rows, grouped by the number in a column.</summary>
    public ILookup<int, SourceRow> By(string column) => rows.ToLookup(row => row[column].Int);

    public void Add(SourceRow row)
    {
        if (byId.TryAdd(row.Id, row)) rows.Add(row);
        else row["Id"].Fault($"an id of its own, but line {byId[row.Id].Line} has it too");
    }

    /// <summary>Fails the build, unless something holds of a column as a whole.</summary>
    public void Expect(bool holds, string column, string expected)
    {
        if (!holds) Fault(TableParser.NamesLine, $"column {column}: expected {expected}");
    }

    public void Fault(int line, string text) => build.Fault(FileOf(name), line, text);

    CheckStoppedException Stop(string column, string expected)
    {
        Expect(false, column, expected);
        return new();
    }
}
