namespace Tavoro.Content;

/// <summary>What the four head lines say of one column.</summary>
sealed record Column(string Name, CellType Type, string[] Checks, string Description);

/// <summary>One file of <c>content/tables</c>: its columns, the first of them the id, and its well-formed rows.</summary>
sealed class SourceTable(ContentBuild build, string name, IReadOnlyList<Column> columns)
{
    readonly List<SourceRow> rows = [];
    readonly Dictionary<int, SourceRow> byId = [];
    readonly Dictionary<string, int> positions = columns.Index().ToDictionary(column => column.Item.Name, column => column.Index);

    public string Name => name;

    public IReadOnlyList<Column> Columns => columns;

    /// <summary>The rows in file order.</summary>
    public IReadOnlyList<SourceRow> Rows => rows;

    /// <summary>How many columns stand before the comment cell of the text form; null in the two tables that have none.</summary>
    public int? CommentPosition => name switch
    {
        "UISoundInfo" or "MuseumInfo" => null,
        "MallInfo" => 2,
        _ => 1,
    };

    public static string FileOf(string table) => $"tables/{table}.tsv";

    public bool Has(int id) => byId.ContainsKey(id);

    public SourceRow? Find(int id) => byId.GetValueOrDefault(id);

    public int PositionOf(string column) => positions[column];

    public void Add(SourceRow row)
    {
        if (byId.TryAdd(row.Id, row)) rows.Add(row);
        else row.Fault("Id", $"an id of its own, but line {byId[row.Id].Line} has it too");
    }

    public void Fault(int line, string text) => build.Fault(FileOf(name), line, text);
}
